using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Lobby;

public sealed class IdleRewardTests
{
    [Theory]
    [InlineData(0.9, 0)]
    [InlineData(3, 3)]
    [InlineData(6, 6)]
    [InlineData(9000, 6)]
    public void Idle_rewards_pile_up_for_six_hours(double away, int paid)
    {
        using var game = new HeadlessGame(1);
        var rewards = Injector.Create<IdleRewards>();
        game.Stages.SetStageFastClearTime(TimeUtils.GetCurrentTime() - (long)(away * 3_600_000));
        var gold = game.Items.Get(CurrencyType.Gold);
        // Without a fast battle left, the badge shows only when idle rewards are full.
        game.Stages.UseStageFastClear(StageManager.DefaultStageFastClearCount);
        game.Stages.CheckBadge();
        Assert.Equal(away >= 6, game.Stages.OnIsBadgeStageFastClear.CurrentValue);

        rewards.Grant(rewards.Draw());

        Assert.Equal(paid * rewards.GoldPerHour, (int)(game.Items.Get(CurrencyType.Gold) - gold));
        Assert.Equal(paid > 0, rewards.Time < 1000);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Collecting_often_loses_nothing_and_matches_the_shown_rate(bool isAdFree)
    {
        using var game = new HeadlessGame(1);
        game.Stages.Record!.Chapter = 17;
        if (isAdFree)
            BuyAdRemoval();
        var rewards = Injector.Create<IdleRewards>();
        var now = TimeUtils.GetCurrentTime();
        game.Stages.SetStageFastClearTime(now);
        var (gold, stones, shards) = (game.Items.Get(CurrencyType.Gold), game.Items.Get(CurrencyType.RelicStone), game.Items.Get(CurrencyType.EquipStone));

        for (var visit = 1; visit <= 15; visit++)
        {
            TimeUtils.UpdateServerTime(now + visit * 25 * TimeUtils.OneMinuteMillisecond);
            rewards.Grant(rewards.Draw());
        }

        Assert.Equal(6 * rewards.GoldPerHour, (int)(game.Items.Get(CurrencyType.Gold) - gold));
        Assert.Equal(6 * rewards.ShardsPerHour, (int)(game.Items.Get(CurrencyType.EquipStone) - shards));
        Assert.Equal(12, game.Items.Get(CurrencyType.RelicStone) - stones);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Five_fast_battles_drop_reward_boxes_as_often_as_shown(bool isAdFree)
    {
        const int tries = 3000;
        using var game = new HeadlessGame(1);
        if (isAdFree)
            BuyAdRemoval();

        var lucky = Enumerable.Range(0, tries).Count(_ => game.Stages.Definitions.GetIdleRewardData(0, 10 * TimeUtils.OneHourMillisecond, true, isAdFree, false)
            .Exists(static item => item.GetKey() == nameof(CurrencyType.RandomRewardBox)));

        Assert.Equal(FastBattleRewards.GetSweepDisplayDropChance(BattleStageDataManager.RandomRewardBoxDropChancePerHour, 5), lucky / (float)tries, 0.03f);
    }

    [Fact]
    public void Many_fast_battles_bring_about_as_much_as_shown()
    {
        const int tries = 500;
        using var game = new HeadlessGame(1);
        game.Stages.Record!.Chapter = 17;
        var shown = Injector.Create<FastBattleRewards>().GetSweepRewardsList(17, true, 50)
            .Where(static item => item is ItemRewardPreview { IsExpected: true }).ToList();
        var found = Enumerable.Range(0, tries)
            .SelectMany(_ => game.Stages.Definitions.GetIdleRewardData(17, 100 * TimeUtils.OneHourMillisecond, true, false, false))
            .ToLookup(static item => item.GetKey(), static item => (int)item.Amount);
        Assert.Contains(shown, static item => item.GetKey() == nameof(CurrencyType.Gem));
        Assert.All(shown, item => Assert.Equal(1, (float)item.Amount / found[item.GetKey()].Sum() * tries, 0.2f));
    }

    [Fact]
    public void One_more_fast_battle_never_shows_fewer_pages()
    {
        using var game = new HeadlessGame(1);
        var rewards = Injector.Create<FastBattleRewards>();
        var shown = Enumerable.Range(1, 40).Select(Pages).ToList();
        Assert.Equal(shown.Order(), shown);

        Main.Instance.Get<AbilityManager>().Add(new ItemAbility(AbilityType.PreSkillSelect, 1));
        Assert.True(Pages(40) > shown[^1], "Augments bring pages as soon as the hero may pick some.");

        int Pages(int count) => (int)rewards.GetSweepRewardsList(17, true, count).OfType<SkillItem>().Single().Amount;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_ads_fast_battles_have_no_daily_limit(bool isAdFree)
    {
        using var game = new HeadlessGame(1);
        if (isAdFree)
            BuyAdRemoval();
        game.Items.Add(CurrencyType.Energy, 1000, default, default, default);
        game.Stages.UseStageFastClear(StageManager.DefaultStageFastClearCount);
        Assert.Equal(isAdFree, Injector.Create<FastBattles>(Injector.Create<FastBattleRewards>()).Buy(20));
    }

    private static void BuyAdRemoval()
    {
        Main.Instance.Reset(ResetCycle.Monthly, TimeUtils.GetCurrentTime());
        Assert.True(Main.Instance.Get<ShopManager>().FinalizePurchase(nameof(PidType.zv_remove_ad), 1, PurchaseSource.Purchase, isAd: false));
    }
}
