namespace Quorvane.Tests.Economy;

public class StatCalculatorTests
{
    [Fact]
    public void A_new_hero_has_the_base_stats()
    {
        using var game = new EconomySession().Begin();

        StatCalculator.InitPlayerBaseStat();

        Assert.Equal((2, 500, 5), (Stat(StatType.Attack), Stat(StatType.Hp), Stat(StatType.MoveSpeed)));
        Assert.Equal(102, StatCalculator.BattlePower.Value.ToDouble(), 0.01);
        Assert.Empty(game.ShownNotices.All);
    }

    /// <summary>A stat's multipliers add up; a content's own multiplier applies on top, but only where it helps.</summary>
    [Theory]
    [InlineData(0.25, 187.5)]
    [InlineData(-0.25, 150)]
    public void Bonuses_from_different_sources_multiply(float runes, double expected)
    {
        using var game = new EconomySession();
        Main.Instance.Register(new FirstSource(stats => stats.Equipments[StatType.Attack] = 98));
        Main.Instance.Register(new SecondSource(stats =>
        {
            stats.Mastery[StatType.Attack_Mult] = 0.2f;
            stats.Rune[StatType.Rune_Attack_Mult] = runes;
            stats.Rune[StatType.Rune_Hp_Mult] = 1;
        }));
        game.Begin();
        game.Items.Add(new ItemAbility(AbilityType.Attack, 0.3f), ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.RepeatQuestReward);

        Assert.Equal(expected, StatCalculator.GetStat(StatType.Attack).ToDouble(), 0.01);
        Assert.Equal(1_000, Stat(StatType.Hp));
        Assert.Equal(0.5, StatCalculator.GetStat(StatType.Attack_Mult).ToDouble(), 0.001);
        Assert.Single(game.ShownNotices.All);
    }

    /// <summary>For a hero whose attack and health alone are worth 100 each.</summary>
    [Theory]
    [InlineData(StatType.Penetration, 250)]
    [InlineData(StatType.Defence, 250)]
    [InlineData(StatType.Evasion, 250)]
    [InlineData(StatType.CritChance, 275)]
    [InlineData(StatType.All_AttackSpeed, 250)]
    [InlineData(StatType.Sword_Speed_Mult, 232.5)]
    [InlineData(StatType.Fire_AttributeDamage, 217.5)]
    public void Every_battle_stat_adds_power(StatType stat, double expected)
    {
        var stats = new Dictionary<StatType, BigNumber> { [StatType.Attack] = 100, [StatType.Hp] = 500, [StatType.CritDamage] = 1.5f, [stat] = 0.5f };

        Assert.Equal(expected, StatCalculator.CalcBattlePower(stats).ToDouble(), 0.01);
    }

    /// <summary>Otherwise the next hero would seem to have grown or shrunk.</summary>
    [Fact]
    public void A_finished_game_reports_no_more_changes()
    {
        using var game = new EconomySession().Begin();
        var stats = Main.Instance.Get<StatManager>();
        Main.Instance.Clear();

        stats.ScheduleUpdate();

        Assert.Empty(game.ShownNotices.All);
        Assert.Null(StatCalculator.GetPlayerStat());
    }

    [Fact]
    public void Lower_orders_run_first_and_equal_ones_as_registered()
    {
        using var game = new EconomySession();
        var order = new List<string>();
        Main.Instance.Register(new FirstSource(_ => order.Add("equipment")));
        Main.Instance.Register(new SecondSource(_ => order.Add("runes")));
        Main.Instance.Register(new EarlySource(_ => order.Add("artifacts")));
        var manager = Main.Instance.Get<StatManager>();
        manager.InitOrderedHandlers();

        using (manager.CalcStat())
        {
        }

        Assert.Equal(["artifacts", "equipment", "runes"], order);
    }

    [Fact]
    public void Pooled_records_come_back_empty_and_only_once()
    {
        using var game = new EconomySession();
        var manager = Main.Instance.Get<StatManager>();
        var first = manager.CalcStat();
        first.Character[StatType.Attack] = 5;
        first.Dispose();
        first.Dispose();

        var (second, third) = (manager.CalcStat(), manager.CalcStat());

        Assert.NotSame(second, third);
        Assert.Empty(second.Character);
    }

    [Fact]
    public void Lists_show_a_contents_multiplier_beside_the_common_one()
    {
        using var game = new EconomySession();
        var stats = new[] { StatType.GoldGain_Idle, StatType.Rune_Attack_Mult, StatType.Rune_Defence_Mult, StatType.Attack_Mult, StatType.Attack }
            .Select(stat => KeyValuePair.Create(stat, (BigNumber)0.155f));

        var groups = StatCategory.Group(StatCategory.Order(stats));

        Assert.Equal([StatType.Attack], groups[0].Select(entry => entry.Key));
        Assert.Equal([StatType.Attack_Mult, StatType.Rune_Attack_Mult], groups[1].Select(entry => entry.Key));
        Assert.Equal([StatType.Rune_Defence_Mult], groups[2].Select(entry => entry.Key));
        Assert.Equal([StatType.GoldGain_Idle], groups[3].Select(entry => entry.Key));
        Assert.Equal("15.5%", StatCategory.FormatValue(StatType.CritChance, 0.155));
        Assert.Equal("0.05%", StatCategory.FormatValue(StatType.Evasion, 0.0005));
        Assert.Equal("0.15s", StatCategory.FormatValue(StatType.Knockback, 0.15));
    }

    private static int Stat(StatType type) => StatCalculator.GetStat(type).ToInt();

    private class StatSource(Action<ContentStat> write) : IStatHandler
    {
        public void CalcStat(UserStatSourceData source, ContentStat contentStat) => write(contentStat);
    }

    private sealed class FirstSource(Action<ContentStat> write) : StatSource(write);

    private sealed class SecondSource(Action<ContentStat> write) : StatSource(write);

    private sealed class EarlySource(Action<ContentStat> write) : StatSource(write), IStatHandler
    {
        public int StatCalcOrder() => 10;
    }
}
