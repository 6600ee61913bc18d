using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public class UpgradeManagerTests
{
    private static readonly BigInteger PriceOfEverything = 127_460_000;

    [Fact]
    public void The_whole_ladder_can_be_climbed()
    {
        using var game = Start(out var upgrades);
        var milestones = new List<UpgradeMilestone>();
        upgrades.OnMilestone.Subscribe(milestones.Add);
        game.Give(CurrencyType.Gold, PriceOfEverything);

        for (var level = 0; level < UpgradeManager.UpgradeMaxLevel; level++)
            upgrades.UpgradeStat(UpgradeManager.UpgradeStatTypes[level % 4]);

        Assert.True(upgrades.IsMaxTier());
        Assert.Equal((4_080, 0), (upgrades.GetTotalStatLevel(), game.Items.Get(CurrencyType.Gold)));
        Assert.Equal((306, 102), (milestones.Count(milestone => milestone.Rewards.Count == 1), milestones.Count(milestone => milestone.IsTierUp)));
        Assert.Equal((102, 1_020), (game.Items.Get(CurrencyType.MasteryPotion), game.Items.Get(CurrencyType.Energy)));
        Assert.Equal(Enumerable.Range(2, 102),
            game.Quests.Counted.Where(static quest => quest.Type is QuestType.UpgradeLevel).Select(static quest => (int)quest.Progress));
        Assert.Equal(177_480, upgrades.GetCurrentStatValue(StatType.Attack).ToDouble(), 0.1);
        Assert.Equal(3.417, upgrades.GetCurrentStatValue(StatType.Defence).ToDouble(), 0.001);
        Assert.True(StatCalculator.GetStat(StatType.Hp) >= 887_400 + 500);

        game.Give(CurrencyType.Gold, PriceOfEverything);
        Assert.False(upgrades.UpgradeStat(StatType.Attack));
        Assert.Equal((string)Lang.K.main_already_max_level, game.ShownNotices.All[^1]);
        Assert.False(upgrades.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void A_stat_waits_for_the_others_at_each_tier()
    {
        using var game = Start(out var upgrades);
        game.Give(CurrencyType.Gold, 1_050);

        for (var level = 0; level < 9; level++)
            Assert.True(upgrades.UpgradeStat(StatType.Attack));
        // The tenth level is a milestone, at which a held button stops.
        Assert.False(upgrades.UpgradeStat(StatType.Attack));
        Assert.Equal((10, 50), (upgrades.GetStatLevel(StatType.Attack), game.Items.Get(CurrencyType.Gold)));

        Assert.False(upgrades.UpgradeStat(StatType.Attack));
        Assert.False(upgrades.UpgradeStat(StatType.Hp));
        Assert.Equal((10, 50), (upgrades.GetTotalStatLevel(), game.Items.Get(CurrencyType.Gold)));
    }

    [Fact]
    public void Gold_left_from_one_tier_is_no_news_in_the_next()
    {
        using var game = Start(out var upgrades);
        game.Give(CurrencyType.Gold, 4_150);
        for (var level = 0; level < 40; level++)
        {
            Assert.True(upgrades.OnIsBadge.CurrentValue);
            upgrades.UpgradeStat(UpgradeManager.UpgradeStatTypes[level % 4]);
        }
        Assert.Equal((40, false), (upgrades.GetTotalStatLevel(), upgrades.OnIsBadge.CurrentValue));
    }

    [Theory]
    [InlineData(1, UpgradeTierType.Bronze, 1, 100)]
    [InlineData(4, UpgradeTierType.Silver, 1, 800)]
    [InlineData(19, UpgradeTierType.Platinum, 1, 7_600)]
    [InlineData(103, UpgradeTierType.GrandMaster, 30, 72_100)]
    [InlineData(104, UpgradeTierType.Bronze, 1, 100)]
    public void Each_tier_has_its_place_and_price(int total, UpgradeTierType major, int minor, int price)
    {
        var tier = UpgradeManager.GetTierInfoInstance(total);

        Assert.Equal((major, minor, price), (tier.MajorTier, tier.MinorTier, UpgradeManager.GetUpgradeCost(tier)));
    }

    [Fact]
    public void Every_tier_has_a_reward_to_show()
    {
        using var game = Start(out var upgrades);

        Assert.All(Enumerable.Range(0, 103), tier => Assert.NotNull(upgrades.GetUpgradeReward(tier * 40 + 30)));
    }

    private static EconomySession Start(out UpgradeManager upgrades)
    {
        var game = new EconomySession();
        upgrades = Injector.Create<UpgradeManager>();
        Main.Instance.Register(upgrades);
        return game.Begin();
    }
}
