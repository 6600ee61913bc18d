namespace Quorvane.Lobby;

public sealed class PopupSweep(FastBattles battles) : Popup
{
    private IReadOnlyList<ItemBase> _preview = [];

    protected override Node Build() => Frame(static () => Lang.K.main_popup_clearbattle_sweeptitle,
        Label("txtPreview", static () => Lang.K.main_popup_clearbattle_estimatedReward).Colored(Palette.Muted),
        Rewards("rewardGrid", () => _preview, static () => 1),
        Row(
            Offer("txtAdRemain", () => battles.AdsLeft, StageManager.GetMaxStageFastClearAdCount(),
                Button("btnAd", battles.WatchAd, static () => Lang.K.main_free).WithIcon("ui_gift").PrimaryWhile(() => battles.AdsLeft > 0).Guarded()
                    .EnabledWhile(() => battles.AdsLeft > 0).Wide(390)),
            Offer("txtClearRemain", () => battles.RemainingCount, StageManager.GetMaxStageFastClearCount(),
                Button("btnClear", battles.Buy, Price("txtPrice", static () => CurrencyType.Energy, static () => FastBattles.Price))
                    .PrimaryWhile(() => battles.AdsLeft < 1, ButtonKind.Secondary).Guarded().EnabledWhile(() => battles.RemainingCount > 0).Wide(390)))
            .Spaced(20),
        Button("btnClearAll", () => battles.Buy(battles.MaxCount),
            Label("txtAll", () => battles.MaxCount, static count => Lang.K.main_all_of_them(count)).Styled(TextStyles.Button),
            Price("txtPriceOfAll", static () => CurrencyType.Energy, () => battles.MaxCount * FastBattles.Price)).Spaced(20).Guarded().Wide(800)
            .ShownWhile(() => battles.MaxCount > 1 && battles.RemainingCount < int.MaxValue),
        CloseButton(Close));

    /// <summary>Possible rewards of that many battles, with the chance of uncertain ones.</summary>
    internal static Node Rewards(string name, Func<IReadOnlyList<ItemBase>> preview, Func<int> battleCount)
    {
        return Column(Scroll(name, Column(Tiles(5).Spaced(20, 30).Each(preview, Reward)).Padded(16, 24)).UpTo(536))
            .Padded(12, 12).Across(Align.Stretch).OnWell().Wide(800);

        Flow Reward(Func<ItemBase> item) => Column(
            ItemCell(item, 128),
            Label("txtChance", () => (item().DropChance, battleCount()),
                static odds => PopupGetChanceInfo.ChanceText(FastBattleRewards.GetSweepDisplayDropChance(odds.DropChance, odds.Item2)))
                .Sized(26).Colored(Palette.Value).High(32)).Spaced(10);
    }

    protected override void OnOpening() => _preview = battles.Preview();

    private static Flow Offer(string name, Func<int> remaining, int max, Button button) => Column(button,
        Label(name, remaining, count => count > max
            ? Lang.K.main_popup_subscription_adblock_desc_2
            : Lang.K.main_labelled(Lang.K.main_daily_remain_count, $"{count}/{max}"))
            .Colored(Palette.Muted).RedWhile(() => remaining() < 1)).Spaced(10);
}
