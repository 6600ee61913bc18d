namespace Quorvane.Events;

/// <summary>The harvest board with the basket that merging fills, the sow and harvest buttons, and the upgrades.</summary>
internal sealed class Harvest2048BoardView : Flow
{
    private const float ActionHeight = 116;

    private readonly Harvest2048Content _content;
    private readonly HarvestField _field;

    public Harvest2048BoardView(Harvest2048Content content) : base(isRow: false)
    {
        (_content, _field) = (content, new HarvestField(content));
        this.Spaced(12).Along(Align.Middle).With(
            EventWidgets.RemainTime(() => content.Parent.Period).Colored(Palette.Muted),
            Basket(),
            _field,
            Row(SowOrGetCharges(), Button("btnHarvest", _field.Harvest,
                    PictureOf(content.Crop),
                    Column(
                        Label(static () => Lang.K.minigame_harvest_2048_harvest).Styled(TextStyles.Button),
                        Label("txtHarvestPreview", () => content.Board.Sum, static sum => $"+{sum}").Outlined().Colored(Palette.Value)).Spaced(0))
                .Badged(() => content.Board.IsFullAndBlocked).Sized(400, ActionHeight)).Spaced(24),
            Row(
                Upgrade(Harvest2048UpgradeType.AdvancedTile, static () => Lang.K.minigame_harvest_2048_up_advanced),
                Upgrade(Harvest2048UpgradeType.MaxCharge, static () => Lang.K.minigame_harvest_2048_up_cap),
                Upgrade(Harvest2048UpgradeType.ChargeSpeed, static () => Lang.K.minigame_harvest_2048_up_speed)).Spaced(12).Wide(InnerWidth));
    }

    private Flow Basket()
    {
        ItemBase? reward = null;
        return Row(
            Column(
                Label(static () => Lang.K.minigame_harvest_2048_score).Styled(TextStyles.Small).Colored(Palette.Muted),
                Label("txtScore", () => _content.TotalScore, static score => score.GetFullString()).Styled(TextStyles.Button)).Spaced(0).Wide(190),
            Gauge("txtGauge", () => _content.GaugeProgress, () => _content.GaugeRequirement).Sharing(),
            ItemCell(() => reward, 84).Bound(() => _content.GaugeStage, (_, _) => reward = _content.GaugeReward),
            _content.Parent.GetContent<EventRankScoreReporter>() is { } scores
                ? Button("btnRanking", () => ShowRanking(scores), Icon("atlas_main_icon_mainranking", 56)).Neutral().Sized(84, 84)
                : null,
            Button("btnInfo", ShowInfo, Icon("ui_info", 44)).Neutral().Sized(84, 84)).Spaced(20).Wide(InnerWidth);
    }

    /// <summary>
    /// Without charges, the sow button gives way to an offer of more, if there is one and the
    /// field has room. Each variant shows the charges and the time until the next free one.
    /// </summary>
    private Node SowOrGetCharges()
    {
        bool NeedsCharges() => _content.Charges < 1 && _content.Board.HasRoom;
        bool OffersAd() => NeedsCharges() && _content.AdChargeRemaining > 0;
        bool OffersGem() => NeedsCharges() && !OffersAd() && _content.CanBuyChargeWithGem;
        return Group(
            Button("btnSpawn", _field.Sow,
                    PictureOf(_content.Charge),
                    Column(Label(static () => Lang.K.minigame_harvest_2048_spawn_btn).Styled(TextStyles.Button), Charges()).Spaced(0))
                .PrimaryWhile(() => _content.Board.HasRoom, ButtonKind.NotYet).Filling().Badged(() => _content.OnIsBadge.CurrentValue)
                .ShownWhile(() => !OffersAd() && !OffersGem()),
            Button("btnAdCharge", GetForAd, Column(
                    Label("txtAdsLeft", () => _content.AdChargeRemaining,
                            static remaining => $"+{Harvest2048Config.AdChargeAmount} ({remaining}/{Harvest2048Config.AdChargeDailyLimit})")
                        .Styled(TextStyles.Button),
                    Charges()).Spaced(0))
                .WithIcon("ui_gift").Primary().Guarded().Filling().ShownWhile(OffersAd),
            // Return must sow, never buy.
            Button("btnGemCharge", AskForGems, Column(
                    Row(
                        Label(() => $"+{_content.Config.GemChargeAmount}").Styled(TextStyles.Button),
                        Price("txtPrice", static () => CurrencyType.Gem, () => _content.GemChargePrice)).Spaced(16),
                    Charges()).Spaced(0))
                .Guarded().Filling().ShownWhile(OffersGem)).Sized(400, ActionHeight);
    }

    private Label Charges() => Label("txtCharges", () => (_content.Charges, _content.ChargeCap, GetRemainingSeconds()),
        static state => $"{StockText(state.Charges, state.ChargeCap)}  {DescribeRecovery(state.Item3)}").Outlined();

    /// <summary>Seconds until the next charge; 0 when full.</summary>
    private int GetRemainingSeconds() => _content.Charges < _content.ChargeCap ? (int)MathF.Ceiling(_content.GetNextChargeRemainingSeconds()) : 0;

    private static string DescribeRecovery(int remainingSeconds) => remainingSeconds > 0 ? Clock(remainingSeconds) : Lang.K.minigame_harvest_2048_charge_full;

    private void GetForAd() => AdManager.Instance.ShowReward(_ => _content.GrantAdCharge(), "harvest2048_charge_ad");

    private void AskForGems()
    {
        var price = _content.GemChargePrice;
        if (!new Purse(CurrencyType.Gem).CheckWithNotice(price))
            return;
        var (gems, charges) = ($"{CurrencyType.Gem.GetName()} x{price}", $"{_content.Charge.GetName()} x{_content.Config.GemChargeAmount}");
        UIManager.Instance.Pop<PopupNotice>(notice => notice.SetData(
            Lang.K.main_popup_notice_confirmpurchase, Lang.K.main_popup_notice_confirmbuy(gems, charges),
            ok: () => _content.TryBuyChargeWithGem(), cancelLabel: Lang.K.main_cancel));
    }

    private void ShowRanking(EventRankScoreReporter scores) =>
        UIManager.Instance.Pop<PopupEventRanking>(popup => popup.SetBoard(scores.CreateBoard(() => _content.TotalScore)));

    private static void ShowInfo() => UIManager.Instance.Pop<PopupInfo>(static popup =>
        popup.SetInfo(static () => Lang.K.minigame_MinigameHarvest2048, static () => Lang.K.minigame_desc_MinigameHarvest2048));

    private UIButton Upgrade(Harvest2048UpgradeType type, Func<string> name)
    {
        var card = Touchable("btnUpgrade" + type, () => { },
            Column(
                Label("txtTitle", name).Styled(TextStyles.Small),
                Label("txtDesc", () => _content.GetUpgradeLevel(type), level => Describe(type, level)).Styled(TextStyles.Small).Colored(Palette.Good),
                Row(
                    Label("txtLevel", () => _content.GetUpgradeLevel(type), static level => Lang.K.main_level(level))
                        .Styled(TextStyles.Small).Colored(Palette.Muted),
                    Price("txtPrice", () => _content.Crop, () => _content.GetUpgradePrice(type), 28))
                    .Spaced(16).ShownWhile(() => !_content.IsUpgradeMaxed(type)),
                Label(static () => Lang.K.main_max).Colored(Palette.Value).ShownWhile(() => _content.IsUpgradeMaxed(type))).Spaced(2).Padded(12, 0))
            .OnCard().High(140).Sharing().Badged(() => _content.CanUpgrade(type));
        card.Clicked = () =>
        {
            if (!_content.TryUpgrade(type))
                return;
            SFXManager.Instance.PlaySound(SFXType.UI_Levelup);
            card.Animate(0.26f, Easing.Swing, progress => card.Scale = new Vector2(1 + 0.08f * progress));
        };
        return card;
    }

    /// <summary>The effect of this level and of the next.</summary>
    private string Describe(Harvest2048UpgradeType type, int level)
    {
        var isMaxed = level >= _content.Config.UpgradeMaxLevel;
        var (current, next) = (EffectOf(type, level), EffectOf(type, level + 1));
        return (type, isMaxed) switch
        {
            (Harvest2048UpgradeType.AdvancedTile, false) => Lang.K.minigame_harvest_2048_up_advanced_desc(current, next),
            (Harvest2048UpgradeType.AdvancedTile, true) => Lang.K.minigame_harvest_2048_up_advanced_desc_max(current),
            (Harvest2048UpgradeType.MaxCharge, false) => Lang.K.minigame_harvest_2048_up_cap_desc(current, next),
            (Harvest2048UpgradeType.MaxCharge, true) => Lang.K.minigame_harvest_2048_up_cap_desc_max(current),
            (_, false) => Lang.K.minigame_harvest_2048_up_speed_desc(current, next),
            _ => Lang.K.minigame_harvest_2048_up_speed_desc_max(current),
        };
    }

    private string EffectOf(Harvest2048UpgradeType type, int level) => type switch
    {
        Harvest2048UpgradeType.AdvancedTile => $"{MathF.Round(100 * _content.Config.GetAdvancedTileChance(level))}",
        Harvest2048UpgradeType.MaxCharge => $"{_content.Config.GetChargeCap(level)}",
        _ => Clock((int)MathF.Ceiling(Harvest2048Config.GetChargeIntervalSeconds(level))),
    };

    private static Image PictureOf(EventCurrencyType currency) => new Image { Sprite = new Purse(currency).Icon }.Sized(64, 64);

    private static string Clock(int seconds) => $"{seconds / 60}:{seconds % 60:00}";
}
