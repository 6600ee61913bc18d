namespace Quorvane.Progression;

/// <summary>The whole ladder of tiers with the rewards of each. The badges on top lead to their tiers.</summary>
public sealed class PopupPreviewUpgrade(UpgradeManager upgrades) : Popup
{
    private const float RowHeight = 200;
    private const float RewardSize = 104;

    private static readonly IReadOnlyList<UpgradeTierInfo> Tiers =
        [.. UpgradeManager.UpgradeTierLimits.SelectMany(
            static limit => Enumerable.Range(1, limit.Value), static (limit, minor) => new UpgradeTierInfo(limit.Key, minor))];

    private Scroll? _list;

    private UpgradeTierInfo CurrentTier => upgrades.UpgradeTierInfo.CurrentValue;

    protected override Node Build() => Frame(static () => Lang.K.main_popup_preview_upgrade_title,
        Row([.. UpgradeManager.UpgradeTierLimits.Keys.Select(MajorTierButton)]).Spaced(8),
        _list = List("gridController", static () => Tiers, InnerWidth, RowHeight, TierRow)
            .Sized(InnerWidth, 1120).WhenShown(_ => Show(IndexOf(CurrentTier), 0)),
        CloseButton(Close));

    private static int IndexOf(UpgradeTierInfo tier) => tier.GetTotalMinorTier(UpgradeManager.UpgradeTierLimits) - 1;

    private UIButton MajorTierButton(UpgradeTierType tier) => Touchable("btn" + tier,
        () => Show(IndexOf(tier == CurrentTier.MajorTier ? CurrentTier : new UpgradeTierInfo(tier, 1)), 0.35f),
        new Ring(Palette.Value, 8).Filling().ShownWhile(() => CurrentTier.MajorTier == tier),
        Icon(tier.GetImage()?.Name, 92).Bound(() => tier > CurrentTier.MajorTier, static (badge, isAhead) => badge.Opacity = isAhead ? 0.45f : 1))
        .Sized(110, 110);

    private void Show(int index, float seconds) => ((RecycledGrid)_list!.Content).ShowInMiddle(index, seconds);

    private Node TierRow(Func<UpgradeTierInfo> tier) => Row(
        Column(
            Icon(() => tier().MajorTier.GetImage()?.Name, 96),
            Label("txtGrade", tier, static tier => tier.GetTierString()).Sized(26)).Spaced(4).Wide(230),
        Milestone(tier, 1), Milestone(tier, 2), Milestone(tier, 3),
        Label("txtPoint", () => (IndexOf(tier()) + 1) * UpgradeManager.MaxStatLevelPerTier, static level => Lang.K.main_level(level))
            .Sized(26).Colored(Palette.Muted).Sharing())
        .Spaced(18).Padded(16, 12).Sized(InnerWidth, RowHeight - 12)
        .With(FrameArt("card").Ordered(-2), new Box(default, 24) { Border = 6, BorderColor = Palette.Value }.Filling().Ordered(-1)
            .ShownWhile(() => IndexOf(tier()) == IndexOf(CurrentTier)));

    private Node Milestone(Func<UpgradeTierInfo> tier, int number)
    {
        ItemBase? reward = null;
        int Level() => IndexOf(tier()) * UpgradeManager.MaxStatLevelPerTier + number * UpgradeManager.LevelsPerMilestone;
        return Group(
            ItemCell(() => reward, RewardSize).TickedWhile(() => upgrades.GetTotalStatLevel() >= Level()).Pinned(0.5f, 0),
            Label("txtPoint", Level, static level => Lang.K.main_level(level)).Styled(TextStyles.Small).Colored(Palette.Muted).Pinned(0.5f, 1))
            .Sized(RewardSize, 148).Bound(Level, (_, level) => reward = upgrades.GetUpgradeReward(level));
    }
}
