namespace Quorvane.Tests.Economy;

public class ItemManagerTests
{
    [Theory]
    [InlineData(true, new[] { 30 }, 3)]
    [InlineData(false, new[] { 10, 10, 10 }, 1)]
    public void A_grant_is_totalled_once_however_it_is_shown(bool isMerge, int[] shownAmounts, int pieces)
    {
        using var game = new EconomySession().Begin();

        var shown = game.Items.Add(
            Enumerable.Range(0, 3).Select(_ => new CurrencyItem(CurrencyType.Gold, 10)),
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.StageClear, isMerge);

        Assert.Equal(shownAmounts, shown.Select(item => (int)item.Amount));
        Assert.Equal(pieces, shown[0].TotalAmount);
        Assert.Equal(30, game.Items.Get(CurrencyType.Gold));
        Assert.Equal(30, game.Items.DailyGetItemAmount(ItemType.Currency, "Gold"));
        Assert.Equal(30, game.Save.CurrencyData.Log[ItemType.Currency]["Gold"].all.logget[ItemTrace.StageClear]);
    }

    [Fact]
    public void Gold_and_golden_boxes_stay_apart()
    {
        using var game = new EconomySession().Begin();
        var shown = new List<ItemBase>();

        game.Items.MakeTotalItemBase(shown, [new CurrencyItem(CurrencyType.Gold, 1_000), new ArtifactBoxItem(ArtifactBoxTier.Gold, 1)], isMerge: true);

        Assert.Equal([(ItemType.Currency, 1_000), (ItemType.ArtifactBox, 1)], shown.Select(static item => (item.Type, (int)item.Amount)));
    }

    [Fact]
    public void A_grant_that_fails_leaves_nothing_behind()
    {
        using var game = new EconomySession();
        Main.Instance.Register(new BrokenHandler());
        game.Begin();
        game.Give(CurrencyType.Gem, 7);

        Assert.Throws<InvalidOperationException>(() => game.Items.Add(
            [
                new RewardData(CurrencyType.Gem, 100),
                new RewardData(ItemType.Ability, "maxenergy", 2, Tier.None, 0),
                new RewardData(ItemType.Portrait, "Boar", 1, Tier.None, 0),
            ],
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.MailReceived));

        Assert.Equal(7, game.Items.Get(CurrencyType.Gem));
        Assert.Equal(0, Main.Instance.Get<AbilityManager>().GetAbility(AbilityType.MaxEnergy)!.Stat);
        Assert.Equal(7, game.Items.AllGetItemAmount(ItemType.Currency, "Gem"));
        Assert.Empty(game.Quests.Counted);
    }

    [Fact]
    public void A_spend_above_the_balance_changes_nothing()
    {
        using var game = new EconomySession().Begin();
        game.Give(CurrencyType.Energy, 5);
        game.Give(CurrencyType.Gold, 100);

        Assert.False(game.Take(CurrencyType.Energy, 6));
        // Each alone is affordable, together they aren't.
        Assert.False(game.Items.Use(
            [new CurrencyItem(CurrencyType.Energy, 1), new CurrencyItem(CurrencyType.Gold, 60), new CurrencyItem(CurrencyType.Gold, 60)],
            ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.UsingItem));

        Assert.Equal((5, 100), (game.Items.Get(CurrencyType.Energy), game.Items.Get(CurrencyType.Gold)));
        Assert.Equal(0, game.Items.AllUseItemAmount(ItemType.Currency, "Gold"));
        Assert.Empty(game.Quests.Counted);
    }

    [Theory]
    [InlineData(CurrencyType.Energy, QuestType.UseEnergy, -1, 4)]
    [InlineData(CurrencyType.Energy, QuestType.RushEnergy, -1, 12)]
    [InlineData(CurrencyType.Gem, QuestType.UseGem, -1, 4)]
    [InlineData(CurrencyType.CatacombTicket, QuestType.DungeonFast, (int)BattleContents.Catacomb, 4)]
    [InlineData(CurrencyType.PvpTicket, QuestType.PlayPvp, -1, 4)]
    [InlineData(CurrencyType.RunePickaxe, QuestType.SummonRune, -1, 4)]
    public void Spending_counts_for_quests_once(CurrencyType currency, QuestType quest, int subType, int progress)
    {
        using var game = new EconomySession().Begin();
        game.Give(currency, 10);

        Assert.True(game.Take(currency, 4));

        Assert.Single(game.Quests.Counted, counted => counted == (quest, subType, progress));
        Assert.Equal(4, game.Items.DailyUseItemAmount(ItemType.Currency, currency.ToString()));
    }

    [Fact]
    public void A_shortage_shows_a_notice_only_on_request()
    {
        using var game = new EconomySession().Begin();

        Assert.True(game.Items.CheckAmount(CurrencyType.Gem, 0, showNotice: true));
        Assert.False(game.Items.CheckAmount(CurrencyType.Gem, 1));
        Assert.Empty(game.ShownNotices.All);

        Assert.False(game.Items.CheckAmount(CurrencyType.Gem, 1, showNotice: true));
        Assert.Equal([CurrencyType.Gem], game.ShownNotices.All);
    }
}
