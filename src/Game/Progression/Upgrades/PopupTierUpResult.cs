namespace Quorvane.Progression;

/// <summary>Celebrates a new tier, and shows how it boosts earlier upgrades. A tap skips ahead, the next one closes.</summary>
public sealed class PopupTierUpResult(UpgradeManager upgrades, CharacterManager heroes, EquipmentManager equipment) : Popup
{
    private const float FirstRowDelay = 0.5f;
    private const float RowInterval = 0.375f;
    private const float FinalPause = 1;

    private float _elapsed;

    protected override bool ClosesOutside => false;

    private static int RowCount => UpgradeManager.UpgradeStatTypes.Count;

    private int TotalMinorTier => upgrades.UpgradeTierInfo.CurrentValue.GetTotalMinorTier(UpgradeManager.UpgradeTierLimits);

    private bool IsDone => _elapsed > FirstRowDelay + RowCount * RowInterval + FinalPause;

    protected override Node Build() => Group(
        Column(
            Group(
                Icon("rays", 900).Centered().Faded(0.55f).RotatingForAWhile(),
                Icon(() => TierAt(0).MajorTier.GetImage()?.Name, 340).Named("imgTier").Centered(-180),
                HeroScene.Hero(heroes, equipment).Sized(360, 360).Centered(180)).Sized(900, 420),
            Ribbon(static () => Lang.K.main_popup_tierupresult_title),
            Row(
                Label("txtPrevTierName", () => TotalMinorTier, _ => TierAt(-1).GetTierString()).Styled(TextStyles.Name).Colored(Palette.Muted),
                Icon("ui_arrow", 52),
                Label("txtNextTierName", () => TotalMinorTier, _ => TierAt(0).GetTierString()).Styled(TextStyles.Name).Colored(Palette.Value)).Spaced(24),
            Column([.. UpgradeManager.UpgradeStatTypes.Select(StatRow)]).Spaced(14).Padded(36, 36).Across(Align.Stretch).OnPanel().Wide(860),
            Row(Label("txtClose", static () => Lang.K.main_touch_close)).Padded(40, 12).OnPill()
                .Bound(() => IsDone, static (text, isDone) => text.Opacity = isDone ? 1 : 0)).Spaced(32).Centered(),
        TapAnywhere(SkipOrClose))
        .Filling().EachFrame((_, seconds) => _elapsed += seconds);

    protected override void OnOpening() => _elapsed = 0;

    private UpgradeTierInfo TierAt(int offset) => UpgradeManager.GetTierInfoInstance(TotalMinorTier + offset);

    private Node StatRow(StatType stat, int index) => Row(
        Icon(stat.GetStatImageName()?.Name, 60),
        Label("txtPrevStat", () => stat.GetStatName()).Left().Sharing(),
        Label("txtNextStat", () => ValueAt(stat, 0), value => UpgradeTexts.Value(stat, value)).Sized(36),
        Label("txtDeltaStat", () => ValueAt(stat, 0) - ValueAt(stat, -1), delta => delta > 0 ? "+" + UpgradeTexts.Value(stat, delta) : "")
            .Sized(32).Colored(Palette.Good).Right().Wide(180))
        .Spaced(20).Padded(24, 0).OnWell().High(100)
        .Bound(() => _elapsed > FirstRowDelay + index * RowInterval, static (row, isRevealed) =>
        {
            row.Opacity = isRevealed ? 1 : 0;
            if (isRevealed)
                row.Reveal(0);
        });

    private BigNumber ValueAt(StatType stat, int offset) => UpgradeManager.GetStatValue(stat, TotalMinorTier + offset, upgrades.GetStatLevel(stat));

    private void SkipOrClose()
    {
        if (IsDone)
            Close();
        else
            _elapsed = Math.Max(_elapsed, FirstRowDelay + RowCount * RowInterval);
    }
}
