namespace Quorvane.Tests.Economy;

public class CurrencyManagerTests
{
    [Fact]
    public void Unknown_currencies_leave_the_others_alone()
    {
        var save = new SaveData();
        save.CurrencyData.Currency = new()
        {
            ["Energy"] = new CurrencyItem(default, 12),
            ["Gem"] = new CurrencyItem(default, 5),
            ["Moonstone"] = new CurrencyItem(default, 99),
        };
        using var game = new EconomySession(save).Begin();

        Assert.Equal((12, 5, 0), (game.Items.Get(CurrencyType.Energy), game.Items.Get(CurrencyType.Gem), game.Items.Get(CurrencyType.RunePickaxe)));
        Assert.Equal(99, save.CurrencyData.Currency["Moonstone"].Amount);

        var shown = game.Items.Add(
            [new RewardData(ItemType.Currency, "gem", 100, Tier.None, 0), new RewardData(ItemType.Currency, "Moonstone", 1, Tier.None, 0)],
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.MailReceived);
        Assert.Equal(105, game.Items.Get(CurrencyType.Gem));
        Assert.Single(shown);
    }

    [Theory]
    [InlineData(CurrencyType.RandomRewardBox)]
    [InlineData(CurrencyType.RuneRandomBox_SS)]
    [InlineData(CurrencyType.EquipSummonTicketA)]
    public void A_new_box_puts_a_badge_on_the_bag_until_the_bag_is_opened(CurrencyType box)
    {
        SaveData save;
        using (var game = new EconomySession().Begin())
        {
            var currencies = Main.Instance.Get<CurrencyManager>();
            game.Give(CurrencyType.Gold, 1000);
            Assert.False(currencies.IsBadgeInventory.CurrentValue);
            game.Give(box, 3);
            Assert.True(currencies.IsBadgeInventory.CurrentValue);
            currencies.MarkInventorySeen();
            game.Take(box, 1);
            Assert.False(currencies.IsBadgeInventory.CurrentValue);
            save = game.Save;
        }

        using var next = new EconomySession(save).Begin();
        Assert.True(Main.Instance.Get<CurrencyManager>().IsBadgeInventory.CurrentValue);
    }

    [Fact]
    public void A_new_day_resets_the_daily_totals_once()
    {
        using var game = new EconomySession().Begin();
        game.Give(CurrencyType.Gold, 10);
        Main.Instance.Reset(ResetCycle.Daily, 1000);
        game.Give(CurrencyType.Gold, 5);
        Main.Instance.Reset(ResetCycle.Daily, 1000);

        Assert.Equal(5, game.Items.DailyGetItemAmount(ItemType.Currency, "Gold"));
        Assert.Equal(15, game.Items.AllGetItemAmount(ItemType.Currency, "Gold"));
    }
}
