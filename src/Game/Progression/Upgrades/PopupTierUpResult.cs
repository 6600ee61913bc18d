namespace Quorvane.Progression;

/// <summary>Celebrates a new tier, and shows how it boosts earlier upgrades. A tap skips ahead, the next one closes.</summary>
public sealed class PopupTierUpResult(UpgradeManager upgrades, CharacterManager heroes, EquipmentManager equipment) : Popup
{
    private const float FirstRowDelay = 0.5f;
    private const float RowInterval = 0.375f;
    private const float Pause = 1;

    private float _age;

    protected override bool ClosesOutside => false;

    private static int Rows => UpgradeManager.UpgradeStatTypes.Count;

    private int Tier => upgrades.UpgradeTierInfo.CurrentValue.GetTotalMinorTier(UpgradeManager.UpgradeTierLimits);

    private bool IsDone => _age > FirstRowDelay + Rows * RowInterval + Pause;

    protected override Node Build() => Group(
        Column(
            Group(
                Icon("rays", 900).Centred().Faded(0.55f).TurningForAWhile(),
                Icon(() => TierAt(0).MajorTier.GetImage()?.Name, 340).Named("imgTier").Centred(-180),
                HeroStage.Hero(heroes, equipment).Sized(360, 360).Centred(180)).Sized(900, 420),
            Ribbon(static () => Lang.K.main_popup_tierupresult_title),
            Row(
                Label("txtPrevTierName", () => Tier, _ => TierAt(-1).GetTierString()).Styled(TextStyles.Name).Coloured(Palette.Muted),
                Icon("ui_arrow", 52),
                Label("txtNextTierName", () => Tier, _ => TierAt(0).GetTierString()).Styled(TextStyles.Name).Coloured(Palette.Value)).Spaced(24),
            Column([.. UpgradeManager.UpgradeStatTypes.Select(StatRow)]).Spaced(14).Padded(36, 36).Across(Side.Stretch).OnPanel().Wide(860),
            Row(Label("txtClose", static () => Lang.K.main_touch_close)).Padded(40, 12).OnPill()
                .Bound(() => IsDone, static (text, isDone) => text.Opacity = isDone ? 1 : 0)).Spaced(32).Centred(),
        Anywhere(Tap))
        .Filling().EachFrame((_, seconds) => _age += seconds);

    protected override void Opening() => _age = 0;

    private UpgradeTierInfo TierAt(int step) => UpgradeManager.GetTierInfoInstance(Tier + step);

    private Node StatRow(StatType stat, int place) => Row(
        Icon(stat.GetStatImageName()?.Name, 60),
        Label("txtPrevStat", () => stat.GetStatName()).Left().Sharing(),
        Label("txtNextStat", () => ValueAt(stat, 0), value => UpgradeTexts.Value(stat, value)).Sized(36),
        Label("txtDeltaStat", () => ValueAt(stat, 0) - ValueAt(stat, -1), delta => delta > 0 ? "+" + UpgradeTexts.Value(stat, delta) : "")
            .Sized(32).Coloured(Palette.Good).Right().Wide(180))
        .Spaced(20).Padded(24, 0).OnWell().High(100)
        .Bound(() => _age > FirstRowDelay + place * RowInterval, static (row, isOut) =>
        {
            row.Opacity = isOut ? 1 : 0;
            if (isOut)
                row.Reveal(0);
        });

    private BigNumber ValueAt(StatType stat, int step) => UpgradeManager.GetStatValue(stat, Tier + step, upgrades.GetStatLevel(stat));

    private void Tap()
    {
        if (IsDone)
            Close();
        else
            _age = Math.Max(_age, FirstRowDelay + Rows * RowInterval);
    }
}
