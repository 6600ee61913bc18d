using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public class StatueManagerTests
{
    [Fact]
    public void The_first_creation_is_free_and_every_copy_counts_once()
    {
        using var game = Start(out var statues);

        Assert.True(statues.OnIsBadge.CurrentValue);
        var creation = statues.Create()!;

        Assert.Equal((1, 10), (statues.RollingCount, statues.GetPrice()));
        Assert.False(statues.OnIsBadge.CurrentValue);
        Assert.Contains((QuestType.CreateStatue, -1, 1), game.Quests.Counted);
        Assert.All(creation.Reels, statue => Assert.Equal(creation.Tier, statue.Tier));
        Assert.Equal(
            Enumerable.Range(0, 3).Sum(creation.CopiesOf), (int)statues.StatueStorage.Aggregate(BigInteger.Zero, (sum, statue) => sum + statue.Save!.Total));
        Assert.True(StatCalculator.GetStat(creation.Reels[0].Stat) > 0);

        Assert.Null(statues.Create());
        Assert.Equal(CurrencyType.StatueStone, game.ShownNotices.All[^1]);
    }

    [Fact]
    public void Copies_raise_a_statue_until_it_is_full()
    {
        using var game = Start(out var statues);
        var attack = statues.GetStatue(StatueType.AttackPowerIncrease)!;

        Grant(game, attack, 10);
        Assert.Equal((5, 1), (attack.Save!.Level, (int)attack.Save.Exp));
        Assert.Equal([(QuestType.StatueLevel, -1, 5)], game.Quests.Counted);

        Grant(game, attack, 1_000);
        Assert.Equal((100, 78), (attack.Save.Level, (int)attack.Save.Exp));
        Assert.Equal(60_002, StatOf(StatType.Attack).ToDouble());
        Assert.DoesNotContain(statues.GetStatueChanceTable(), entry => entry.Key == attack.Key);
    }

    [Fact]
    public void Finished_tiers_leave_the_draw()
    {
        using var game = Start(out var statues);
        Assert.Equal([0.175f, 0.025f, 0.005f], statues.GetStatueChanceTable().Select(entry => MathF.Round(entry.DropChance, 4)).Distinct());

        foreach (var statue in statues.StatueStorage.Where(statue => statue.Tier != Tier.B))
            Grant(game, statue, 932);
        game.Give(CurrencyType.StatueStone, 1_000_000);

        Assert.Equal(Tier.B, statues.Create()!.Tier);
        Assert.Equal(1, statues.GetStatueChanceTable().Sum(entry => entry.DropChance), 0.0001);
        foreach (var statue in statues.StatueStorage)
            Grant(game, statue, 932);
        Assert.Null(statues.Create());
        Assert.False(statues.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void An_older_record_gets_entries_for_new_statues()
    {
        var save = new SaveData { PlayData = new PlayData { Statue = new StatueSaveData { Statues = [new StatueSave { Level = 4 }, null] } } };
        using var game = Start(out var statues, save);

        Assert.Equal((4, 24), (statues.GetTotalLevel(), statues.StatueStorage.Count(statue => statue.Save is not null)));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 10)]
    [InlineData(19, 10)]
    [InlineData(35, 30)]
    [InlineData(799, 790)]
    public void The_price_rises_with_the_total_level(int totalLevel, int price) => Assert.Equal(price, StatueManager.GetPrice(totalLevel));

    private static BigNumber StatOf(StatType stat)
    {
        StatCalculator.CalcPlayerStat(isShowChange: false);
        return StatCalculator.GetStat(stat);
    }

    private static void Grant(EconomySession game, StatueItem statue, int copies) =>
        game.Items.Add(new RewardData(ItemType.Statue, statue.Key, copies, Tier.None, 0),
            ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);

    private static EconomySession Start(out StatueManager statues, SaveData? save = null)
    {
        var game = new EconomySession(save);
        var quests = Main.Instance.Get<QuestManager>();
        statues = new StatueManager(game.Items, quests, Injector.Create<StageManager>(), Main.Instance.Get<SaveManager>(), Main.Instance.Get<StatManager>());
        Main.Instance.Register(statues);
        return game.Begin();
    }
}
