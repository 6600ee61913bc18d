namespace Quorvane.Lobby;

public sealed class PopupBuyEnergy(EnergyShop shop) : Popup
{
    protected override Node Build() => Frame(static () => Lang.K.main_popup_buyenergy_title,
        Row(
            Offer(EnergyShop.EnergyPerAd, "txt_ad_remain", () => shop.AdsLeft, EnergyManager.MaxBuyAd,
                Button("btnAd", shop.WatchAd, static () => Lang.K.main_free)
                    .WithIcon("ui_gift").PrimaryWhile(() => shop.AdsLeft > 0).Guarded().EnabledWhile(() => shop.AdsLeft > 0).Wide(320)),
            Offer(EnergyShop.EnergyPerPurchase, "txt_gem_remain", () => shop.GemBuysLeft, EnergyManager.MaxBuyGem,
                Button("btnBuy", shop.BuyWithGems, Price("txt_gem_price", static () => CurrencyType.Gem, () => shop.GemPrice)).Guarded().Wide(320)
                    .ShownWhile(() => shop.GemBuysLeft > 0),
                Label("obSoldout", static () => Lang.K.main_soldout).Styled(TextStyles.Button).Colored(Palette.Muted).Sized(320, 108)
                    .ShownWhile(() => shop.GemBuysLeft < 1))).Spaced(24),
        Label("txt_refreshTime", TimeUtils.GetStringUntilNextDay).Colored(Palette.Muted),
        CloseButton(Close));

    private static Flow Offer(int energy, string name, Func<int> remaining, int max, params ReadOnlySpan<Node?> buttons)
    {
        var item = new CurrencyItem(CurrencyType.Energy, energy);
        return Column(
            ItemCell(() => item, 200),
            Label(name, remaining, count => Lang.K.main_labelled(Lang.K.main_daily_remain_count, $"{count}/{max}"))
                .Colored(Palette.Muted).RedWhile(() => remaining() < 1))
            .With(buttons).Spaced(24).Padded(24, 36).OnCard().Wide(400);
    }
}
