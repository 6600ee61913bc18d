namespace Quorvane.Lobby;

public sealed class PopupSweep(FastBattles battles) : Popup
{
    private IReadOnlyList<ItemBase> _preview = [];

    protected override Node Build() => Frame(static () => Lang.K.main_popup_clearbattle_sweeptitle,
        Label("txtPreview", static () => Lang.K.main_popup_clearbattle_estimatedReward).Coloured(Palette.Muted),
        Group(Scroll("rewardGrid", Column(Tiles(5).Spaced(20, 16).Each(() => _preview, Reward)).Padded(16, 24)).Filling(12).WhenShown(static scroll => scroll.Progress = 0))
            .OnWell().Sized(800, 560),
        Row(
            Offer("txtAdRemain", () => battles.AdsLeft, StageManager.GetMaxStageFastClearAdCount(),
                Button("btnAd", battles.WatchAd, static () => Lang.K.main_free).WithIcon("ui_ad").PrimaryWhile(() => battles.AdsLeft > 0).Guarded().EnabledWhile(() => battles.AdsLeft > 0).Wide(390)),
            Offer("txtClearRemain", () => battles.Left, StageManager.GetMaxStageFastClearCount(),
                Button("btnClear", battles.Buy, Price("txtPrice", static () => CurrencyType.Energy, static () => FastBattles.Price))
                    .PrimaryWhile(() => battles.AdsLeft < 1).Guarded().EnabledWhile(() => battles.Left > 0).Wide(390))).Spaced(20),
        CloseButton(Close));

    /// <summary>With its chance, where it doesn't always come.</summary>
    private static Flow Reward(Func<ItemBase> item) => Column(
        ItemCell(item, 128),
        Label("txtChance", () => item().DropChance, static chance => PopupGetChanceInfo.ChanceText(Sweeps.GetSweepDisplayDropChance(chance)))
            .Sized(26).Coloured(Palette.Value).High(32)).Spaced(2);

    protected override void Opening() => _preview = battles.Preview();

    private static Flow Offer(string name, Func<int> left, int most, Button button) => Column(button,
        Label(name, left, now => now > most ? Lang.K.main_popup_subscription_adblock_desc_2 : Lang.K.main_labelled(Lang.K.main_daily_remain_count, $"{now}/{most}"))
            .Coloured(Palette.Muted).Red(() => left() < 1)).Spaced(10);
}
