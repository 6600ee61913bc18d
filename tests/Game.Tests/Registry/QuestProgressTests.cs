namespace Quorvane.Tests.Registry;

public sealed class QuestProgressTests : IDisposable
{
    private readonly Session _session = new(new World());

    public QuestProgressTests() => QuestDataExtension.AddQuestProgressCalculator(new Calculator(QuestType.None));

    public void Dispose() => _session.Dispose();

    [Theory]
    [InlineData(false, 7, 17, true)]
    [InlineData(true, 7, 10, false)]
    [InlineData(true, 12, 12, true)]
    public void Progress_adds_up_or_keeps_the_best(bool isAchieve, int progress, int stored, bool isTaken)
    {
        var quest = new Quest { IsAchieve = isAchieve };

        Assert.Equal(isTaken, IQuestData.ApplyProgress(quest, QuestType.MineLevel, -1, progress));
        Assert.Equal((stored, isTaken), (quest.Record.Progress, quest.IsBadgeChecked));
    }

    [Fact]
    public void Locked_quests_and_other_kinds_take_nothing()
    {
        Assert.False(IQuestData.ApplyProgress(new Quest { Locked = true }, QuestType.MineLevel, -1, 1));
        Assert.False(IQuestData.ApplyProgress(new Quest(), QuestType.MineLevel, 2, 1));
        Assert.False(IQuestData.ApplyProgress(new Quest(), QuestType.Login, -1, 1));
    }

    [Fact]
    public void A_calculator_replaces_what_is_stored()
    {
        var quest = new Quest();
        QuestDataExtension.AddQuestProgressCalculator(new Calculator(QuestType.MineLevel) { Fixed = 50 });

        Assert.True(IQuestData.ApplyProgress(quest, QuestType.MineLevel, -1, 7));
        Assert.Equal((10, 50, true), (quest.Record.Progress, quest.GetProgress(), quest.IsCompleted()));

        QuestDataExtension.ClearQuestProgressCalculator();
        Assert.Equal(0, quest.GetProgress());
    }

    private sealed class Quest : IQuestData
    {
        public QuestSaveData Record { get; } = new() { Progress = 10 };
        public bool Locked { get; init; }
        public bool IsBadgeChecked { get; private set; }
        public BigInteger Goal => 50;
        public QuestType Type => QuestType.MineLevel;
        public ResetCycle ResetCycle => ResetCycle.None;
        public int SubType => -1;
        public bool IsAchieve { get; init; }

        public IQuestSaveData GetSaveData() => Record;
        public void CheckBadge() => IsBadgeChecked = true;
        public BigInteger GetCurrentGoal() => Goal;
        public bool IsLocked() => Locked;
    }

    private sealed class Calculator(QuestType type) : IQuestProgressCalculator
    {
        public BigInteger? Fixed { get; init; }
        public QuestType HandleType => type;
        public BigInteger CalculateProgress(IQuestData quest) => Fixed ?? quest.GetSaveData()!.Progress;
    }
}
