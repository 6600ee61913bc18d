namespace Quorvane.Progression;

/// <summary>Progress in the current tier, with the reward of each tenth level.</summary>
public sealed class UpgradeProgressBar : Node
{
    private const int MilestoneCount = 4;
    private const float MilestoneSize = 112;
    private const float BarWidth = 940;
    private const float TierTextWidth = 230;

    private readonly UpgradeManager _upgrades;

    public UpgradeProgressBar(UpgradeManager upgrades)
    {
        _upgrades = upgrades;
        this.High(196).With(Gauge("slider", () => LevelInTier, static () => UpgradeManager.MaxStatLevelPerTier).At(0, 142, BarWidth, 44));
        for (var number = 1; number <= MilestoneCount; number++)
            Add(Milestone(number * UpgradeManager.LevelsPerMilestone).CenterAt(number * BarWidth / MilestoneCount - MilestoneSize / 2, 66));
    }

    /// <summary>The level at which the current tier began. The last tier has no levels and shows the previous one's.</summary>
    private int FirstLevel => UpgradeManager.MaxStatLevelPerTier * (Tier.GetTotalMinorTier(UpgradeManager.UpgradeTierLimits) - (_upgrades.IsMaxTier() ? 2 : 1));

    private int LevelInTier => _upgrades.IsMaxTier() ? UpgradeManager.MaxStatLevelPerTier : _upgrades.GetTotalStatLevel() - FirstLevel;

    private UpgradeTierInfo Tier => _upgrades.UpgradeTierInfo.CurrentValue;

    private Node Milestone(int level)
    {
        ItemBase? reward = null;
        return Group(
            ItemCell(() => reward, MilestoneSize).Filling().ShownWhile(() => reward is not null),
            Group(
                Icon(() => NextTier.MajorTier.GetImage()?.Name, MilestoneSize - 24).Pinned(0.5f, 0).Named("TierIcon"),
                Label("TierText", () => NextTier, static tier => tier.GetTierString())
                    .Styled(TextStyles.Small.Outlined()).Right().At(MilestoneSize - TierTextWidth, MilestoneSize - 36, TierTextWidth, 40))
                .Filling().ShownWhile(() => reward is null),
            Icon("ui_check", 64).Pinned(1, 0, -14, -10).ShownWhile(() => LevelInTier >= level))
            .Sized(MilestoneSize, MilestoneSize).Bound(() => FirstLevel, (_, firstLevel) => reward = _upgrades.GetUpgradeReward(firstLevel + level));
    }

    private UpgradeTierInfo NextTier => _upgrades.IsMaxTier()
        ? Tier
        : UpgradeManager.GetTierInfoInstance(Tier.GetTotalMinorTier(UpgradeManager.UpgradeTierLimits) + 1);
}
