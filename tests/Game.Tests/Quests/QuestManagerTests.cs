using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Quests;

public class QuestManagerTests
{
    private const long Monday = 1_000;
    private const long Tuesday = 2_000;

    [Fact]
    public void A_day_of_quests_fills_the_tracks_and_the_next_day_or_week_starts_them_again()
    {
        using var game = Start(out var progress);
        var quests = game.Register(new DailyQuestManager(game.Items, progress));
        quests.WeeklyReset(Monday);
        quests.DailyReset(Monday);
        var weekly = (QuestSaveData)quests.QuestDataTable[1].GetSaveData()!;

        foreach (var quest in quests.QuestDataTable)
            progress.UpdateProgress(quest.Type, quest.SubType, quest.Goal);
        Assert.True(quests.OnIsBadge.CurrentValue);
        foreach (var quest in quests.QuestDataTable.Concat(quests.QuestDataTable))
            quests.GetDailyQuest(quest);
        Assert.Equal(quests.DailyTrack.MaxPoint, quests.DailyTrack.Points);

        quests.GetAllDailyProgressReward();
        quests.GetAllDailyProgressReward();
        Assert.True(quests.OnIsBadge.CurrentValue);
        quests.GetAllWeeklyProgressReward();
        Assert.Equal((2, 10, 50), (game.Items.Get(CurrencyType.EquipCommonKey) - 10, game.Items.Get(CurrencyType.Energy), game.Items.Get(CurrencyType.Gem)));
        Assert.Equal(2, game.ShownNotices.All.Count);
        Assert.False(quests.OnIsBadge.CurrentValue);

        quests.DailyReset(Monday);
        quests.WeeklyReset(Monday);
        Assert.True(weekly.IsGet);
        quests.DailyReset(Tuesday);
        Assert.Equal((false, 0, 1), (weekly.IsGet, weekly.Progress, weekly.TotalGet));
        Assert.Equal((0, false), (quests.DailyTrack.Points, quests.DailyTrack.IsTaken(0)));
        Assert.True(quests.WeeklyTrack.Points >= 120 && quests.WeeklyTrack.IsTaken(0));
        Assert.Equal(1, quests.QuestDataTable.Single(quest => quest.Type == QuestType.Login).GetProgress());
        quests.WeeklyReset(Monday + 7);
        Assert.Equal((0, false), (quests.WeeklyTrack.Points, quests.WeeklyTrack.IsTaken(0)));
    }

    [Theory]
    [InlineData("PlayTime", 0, 270, 4, 80)]
    [InlineData("PlayTime", 3, 270, 4, 20)]
    [InlineData("PlayTime", 0, 59, 0, 0)]
    [InlineData("CatacombLevel", 2, 4, 4, 35)]
    [InlineData("Fire_Ice_Master", 18, 500, 20, 60)]
    [InlineData("Fire_Ice_Master", 20, 500, 20, 0)]
    public void A_repeat_quest_pays_every_finished_round(string key, int claimed, int progress, int claimedAfter, int gems)
    {
        using var game = new EconomySession();
        QuestDataExtension.AddQuestProgressCalculator(new QuestProgressCalculator(QuestType.None, quest => quest.GetSaveData()!.Progress));
        // A finished quest continues when its limit is raised.
        var record = new QuestSaveData { key = key, Progress = progress, TotalGet = claimed, IsGet = claimed >= 18 };
        game.Save.PlayData.RepeatQuest = new RepeatQuestSaveData { quests = [record, new() { key = "gone" }] };
        var quests = game.Register(new RepeatQuestManager(game.Items));
        var promised = RepeatQuestManager.GetRewards(quests.QuestDataTable.Single(row => row.Key == key)).Single();

        quests.ClaimAllCompleted();
        quests.ClaimAllCompleted();

        Assert.Equal((claimedAfter, claimedAfter == 20, gems), (record.TotalGet, record.IsGet, game.Items.Get(CurrencyType.Gem)));
        Assert.True(gems == 0 || promised.Amount == gems, $"{promised.Amount} gems were promised.");
        Assert.Equal(quests.QuestDataTable.Select(row => row.Key), game.Save.PlayData.RepeatQuest.quests.Select(saved => saved.key));
    }

    [Fact]
    public void Check_in_pays_all_days_that_were_played()
    {
        using var game = Start(out _);
        var event7 = game.Register(new CheckIn7EventManager(game.Items));
        foreach (var day in new[] { Monday, Monday, Tuesday, 3_000, 4_000 })
            event7.DailyReset(day);

        Assert.True(event7.OnIsBadge.CurrentValue);
        Assert.Empty(event7.ObtainRewards(5));
        event7.ObtainRewards(2);
        Assert.False(event7.OnIsBadge.CurrentValue);
        Assert.Empty(event7.ObtainRewards(4));
        Assert.Equal((700, 300, 5), (game.Items.Get(CurrencyType.Gem), game.Items.Get(CurrencyType.UpgradeStone), game.Items.Get(CurrencyType.EquipGoldenKey)));

        for (var day = 5_000; day < 12_000; day += 1_000)
            event7.DailyReset(day);
        event7.ObtainRewards(7);
        Assert.Equal((7, 7, 2_200), (event7.GetLoginDays(), event7.GetRewardIndex(), game.Items.Get(CurrencyType.Gem)));
    }

    [Fact]
    public void The_beginners_event_opens_a_day_at_a_time_and_ends_after_thirty()
    {
        using var game = Start(out var progress);
        var event7 = game.Register(new Quest7DaysEventManager(game.Items));
        var locked = event7.GetQuestData(3).Single(quest => quest.Type == QuestType.BuyCommonShop);
        var unlocked = event7.GetQuestData(3).Single(quest => quest.Type == QuestType.GetMineTreasureBox);
        event7.DailyReset(Monday);
        event7.DailyReset(Monday);
        Assert.Equal(1, event7.GetOpenDays());

        progress.UpdateProgress(locked.Type, 5);
        progress.UpdateProgress(unlocked.Type, 5);
        Assert.Equal((0, 5), (locked.GetProgress(), unlocked.GetProgress()));
        Assert.Empty(event7.ObtainQuest(unlocked));
        event7.ObtainDayQuests(1);
        Assert.False(event7.OnIsBadge.CurrentValue, "A finished quest of a later day must not light the badge.");
        game.Take(CurrencyType.Event7DayQuestPoint, game.Items.Get(CurrencyType.Event7DayQuestPoint));

        event7.DailyReset(Tuesday);
        event7.DailyReset(3_000);
        progress.UpdateProgress(locked.Type, 5);
        event7.ObtainDayQuests(3);
        event7.ObtainDayQuests(3);
        Assert.DoesNotContain(event7.GetQuestData(3), static quest => quest.IsBadge.Value);
        // Three logins, treasures and purchases.
        Assert.Equal(50, game.Items.Get(CurrencyType.Event7DayQuestPoint));

        game.Give(CurrencyType.Event7DayQuestPoint, 200);
        event7.ObtainTotalReward();
        event7.ObtainTotalReward();
        Assert.Equal(4, game.Items.Get(CurrencyType.EquipLegendaryKey));

        game.World.Clock.Advance(TimeSpan.FromDays(29.99));
        Assert.False(event7.HasEnded);
        game.World.Clock.Advance(TimeSpan.FromDays(0.02));
        game.Give(CurrencyType.Event7DayQuestPoint, 500);
        Assert.Empty(event7.ObtainTotalReward());
        Assert.Empty(event7.ObtainDayQuests(1));
    }

    [Fact]
    public void Level_quests_read_the_current_level_instead_of_counting()
    {
        using var game = Start(out var progress);
        game.Save.ItemData = new ItemData { SpiritStone = new SpiritStoneWorkshopSave { Level = 6 } };
        game.Save.PlayData.Statue = new StatueSaveData { Statues = [new StatueSave { Level = 15 }, null, new StatueSave { Level = 8 }] };
        var quests = game.Register(new RepeatQuestManager(game.Items));

        progress.UpdateProgress(QuestType.WorkshopLevel, 100);
        progress.UpdateProgress(QuestType.StatueLevel, 100);

        Assert.Equal((6, 23), (Progress(quests, QuestType.WorkshopLevel), Progress(quests, QuestType.StatueLevel)));
        Assert.True(quests.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void Every_quest_has_a_title_a_key_and_a_valid_reward()
    {
        using var game = Start(out var progress);
        var daily = game.Register(new DailyQuestManager(game.Items, progress)).QuestDataTable;
        var repeated = game.Register(new RepeatQuestManager(game.Items)).QuestDataTable;
        var event7 = game.Register(new Quest7DaysEventManager(game.Items));
        var beginners = Enumerable.Range(1, 7).SelectMany(event7.GetQuestData).ToList();

        Assert.All(daily.Concat(repeated), quest => Assert.False(quest.GetTitle().StartsWith("###"), quest.Key));
        Assert.All(beginners, quest => Assert.False(quest.GetTitle().StartsWith("###"), quest.Key));
        Assert.Distinct(daily.Select(quest => quest.Key));
        Assert.Distinct(repeated.Select(quest => quest.Key));
        Assert.Distinct(beginners.Select(quest => quest.Key));
        Assert.All(repeated, quest => Assert.Equal(quest.ResetCycle == ResetCycle.Repeat, quest.IncreaseGoal > 0));
        Assert.All(repeated.SelectMany(quest => quest.Reward).Concat(beginners.Select(quest => quest.Reward)),
            reward => Assert.NotNull(game.Items.ConvertToDisplayItem(reward)));
        Assert.True(beginners.Sum(quest => quest.EventPoint) >= event7.TotalTrack.MaxPoint);
        // No hero gets further in the first weeks; see `./bench days`.
        Assert.All(beginners.Where(quest => quest.Type == QuestType.ReachCombatLevel), quest => Assert.InRange((int)quest.Goal, 1, 20));
    }

    private static BigInteger Progress(RepeatQuestManager quests, QuestType type) =>
        quests.QuestDataTable.Single(quest => quest.Type == type).GetProgress();

    private static EconomySession Start(out QuestManager progress)
    {
        var game = new EconomySession();
        progress = Main.Instance.Get<QuestManager>();
        var upgrades = new UpgradeManager(game.Items, progress, Main.Instance.Get<SaveManager>(), Main.Instance.Get<StatManager>());
        QuestProgressCalculator.RegisterAll(Injector.Create<StageManager>(), upgrades, Main.Instance.Get<SaveManager>());
        return game;
    }
}

internal static class QuestSession
{
    /// <summary>Registers a service and binds the save data.</summary>
    public static T Register<T>(this EconomySession game, T manager) where T : IManager
    {
        Main.Instance.Register(manager);
        game.Begin();
        Main.Instance.InitBadge();
        return manager;
    }
}
