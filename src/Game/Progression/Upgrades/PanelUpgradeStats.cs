namespace Quorvane.Progression;

/// <summary>Four stats to raise for gold, and the rewards on the way to the next tier.</summary>
public sealed class PanelUpgradeStats : Flow
{
    private readonly UpgradeManager _upgrades;

    public PanelUpgradeStats(UpgradeManager upgrades) : base(isRow: false)
    {
        _upgrades = upgrades;
        this.Spaced(20).Padded(24, 8).Across(Align.Stretch).With(
            TierCard(),
            Tiles(2, [.. UpgradeManager.UpgradeStatTypes.Select(UpgradeCard)]).Spaced(20, 20));
        _upgrades.OnMilestone.Subscribe(ShowMilestone);
    }

    private UpgradeTierInfo Tier => _upgrades.UpgradeTierInfo.CurrentValue;

    private Flow TierCard() => Column(
        Row(
            Icon(() => Tier.MajorTier.GetImage()?.Name, 132),
            Column(
                Label("gradeText", () => Tier, static tier => tier.GetTierString()).Styled(TextStyles.Title).Left(),
                Label("currentLevelText", _upgrades.GetTotalStatLevel, static level => Lang.K.main_level(level)).Colored(Palette.Value).Left())
                .Spaced(2).Across(Align.Start).Sharing(),
            Button("btnPreview", static () => UIManager.Instance.Pop(PopupType.Popup_PreviewUpgrade), Icon("ui_info", 44)).Neutral().Sized(92, 84)).Spaced(24),
        new UpgradeProgressBar(_upgrades)).Spaced(26).Padded(36, 30).Across(Align.Stretch).OnCard();

    private Node UpgradeCard(StatType stat)
    {
        bool IsMax() => _upgrades.GetNormalizedStatLevelZeroToMax(stat) >= UpgradeManager.StatUpgradeMaxLevel;
        return Column(
            Row(Icon(stat.GetStatImageName()?.Name, 96), Label("StatNameText", () => stat.GetStatName()).Sized(38).Left().Sharing()).Spaced(16).Wide(400),
            Row(
                Label("StatValueText", () => _upgrades.GetCurrentStatValue(stat), value => "+" + UpgradeTexts.Value(stat, value))
                    .Styled(TextStyles.Title).Colored(Palette.Value),
                Label("StatGainText", () => _upgrades.GetNextStatGain(stat), gain => UpgradeTexts.Gain(stat, gain))
                    .Sized(28).Colored(Palette.Good).ShownWhile(() => !IsMax())).Spaced(16),
            Gauge("LevelText", () => _upgrades.GetNormalizedStatLevelZeroToMax(stat), static () => UpgradeManager.StatUpgradeMaxLevel).Sized(400, 40),
            BuyButton("btnUpgrade" + stat, showNotice => _upgrades.UpgradeStat(stat, showNotice),
                Price("CostText", static () => UpgradeManager.RequireCurrencyType, _upgrades.GetUpgradeCost))
                .PrimaryWhile(() => IsHighlighted(stat), ButtonKind.Secondary).Wide(380).ShownWhile(() => !IsMax()),
            Label("maxGroup", () => _upgrades.IsMaxTier() ? Lang.K.main_maxlevel : Lang.K.main_maxlevel_tier)
                .Styled(TextStyles.Button).Colored(Palette.Good).Sized(380, 108).ShownWhile(IsMax))
            .Spaced(20).Padded(24, 28).OnCard();
    }

    /// <summary>Highlights one affordable stat, so that Return upgrades it.</summary>
    private bool IsHighlighted(StatType stat) =>
        UpgradeManager.UpgradeStatTypes.FirstOrDefault(candidate => _upgrades.CanUpgradeStat(candidate, showNotice: false), StatType.None) == stat;

    private static void ShowMilestone(UpgradeMilestone milestone)
    {
        if (milestone.IsTierUp)
            UIManager.Instance.Pop<PopupTierUpResult>();
        else if (milestone.Rewards is [ItemAbility ability])
            UIManager.Instance.Pop<PopupGetAbility>(popup => popup.SetData(ability));
        else
            UIManager.Instance.PopGetReward(milestone.Rewards);
    }
}
