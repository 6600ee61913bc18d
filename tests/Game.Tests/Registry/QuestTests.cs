namespace Quorvane.Tests.Registry;

public class QuestTests
{
    [Theory]
    [InlineData(ResetCycle.Repeat, 5, 0, 24, 1, false, 2)]
    [InlineData(ResetCycle.Repeat, 5, 2, 24, 1, false, 1)]
    [InlineData(ResetCycle.Repeat, 5, 0, 9, 0, false, 0)]
    [InlineData(ResetCycle.Repeat, 0, 0, 24, 0, false, 1)]
    [InlineData(ResetCycle.Repeat, 0, 0, 24, 1, false, 0)]
    [InlineData(ResetCycle.Daily, 0, 0, 10, 0, false, 1)]
    [InlineData(ResetCycle.Daily, 0, 0, 24, 1, true, 0)]
    public void Counts_the_rounds_that_can_be_claimed(
        ResetCycle cycle, int increaseGoal, int maxCount, int progress, int claimed, bool isGet, int expected)
    {
        using var game = new RegistrySession();
        QuestDataExtension.AddQuestProgressCalculator(new StoredProgress());
        var quest = Quest(QuestType.Login, -1, cycle, increaseGoal, maxCount);
        quest.SetQuestData(new QuestSaveData { Progress = progress, TotalGet = claimed, IsGet = isGet });

        Assert.Equal(expected, quest.GetRemainClearCount());
    }

    [Fact]
    public void A_report_for_one_kind_counts_for_any_kind_too()
    {
        using var game = new RegistrySession();
        var quests = new QuestHolder(
            Quest(QuestType.SummonEquip, 3), Quest(QuestType.SummonEquip, -1), Quest(QuestType.SummonEquip, 4));
        Main.Instance.Register(quests);
        var manager = Main.Instance.Get<QuestManager>();

        manager.UpdateProgress(QuestType.SummonEquip, 3, 10);
        manager.UpdateProgress(QuestType.SummonEquip, 1);

        Assert.Equal([10, 11, 0], quests.Progress);
    }

    [Fact]
    public void A_new_day_counts_as_a_login()
    {
        using var game = new RegistrySession();
        var quests = new QuestHolder(
            Quest(QuestType.BuyEnergy, -1), Quest(QuestType.Login, -1), Quest(QuestType.Login, -1, ResetCycle.Weekly));
        var manager = Main.Instance.Get<QuestManager>();
        Main.Instance.Register(quests);
        manager.UpdateProgress(QuestType.BuyEnergy, 5);
        manager.UpdateProgress(QuestType.Login, 5);

        manager.ResetQuest(quests, ResetCycle.Daily);

        Assert.Equal([0, 1, 6], quests.Progress);
    }

    private static BasicQuestData Quest(
        QuestType type, int subType, ResetCycle cycle = ResetCycle.Daily, int increaseGoal = 0, int maxCount = 0) =>
        new("key", type, subType, cycle, null, 10, increaseGoal, 0, null, 0, ViewLocale.Main, maxCount, false);

    private sealed class StoredProgress : IQuestProgressCalculator
    {
        public QuestType HandleType => QuestType.None;

        public BigInteger CalculateProgress(IQuestData quest) => quest.GetSaveData()?.Progress ?? 0;
    }

    private sealed class QuestHolder : IQuestHandler
    {
        private readonly BasicQuestData[] _quests;

        public QuestHolder(params BasicQuestData[] quests)
        {
            _quests = quests;
            foreach (var quest in quests)
                quest.SetQuestData(new QuestSaveData());
        }

        public IEnumerable<BigInteger> Progress => _quests.Select(quest => quest.GetSaveData()!.Progress);

        public IEnumerable<IQuestData> GetQuests() => _quests;
    }
}
