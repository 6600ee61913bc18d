namespace Quorvane.Dungeons;

/// <summary>The player's weekly reward as things stand, and the rewards of each tier and rank.</summary>
public sealed class PopupPvpRewardList : Popup
{
    private const float RowHeight = 136;
    private const float RewardSize = 100;

    private readonly TabButtonGroup _tabs = new();
    private readonly PvpTierModel[] _tiers = [.. PvpTierTable.Tiers.Reverse()];
    private IReadOnlyList<ItemBase> _rewards = [];
    private PvpTier _tier;
    private int _rank;

    /// <summary>The player's rating, and his rank or 0.</summary>
    public void Set(long score, int rank)
    {
        (_tier, _rank) = (PvpTierTable.GetTier(score), rank);
        _rewards = PvpTierTable.GetWeeklyRewards(_tier, rank);
    }

    protected override Node Build()
    {
        _tabs.Tab("tabTier", static () => Lang.K.main_popup_pvp_reward_list_tab_tier).Tab("tabRank", static () => Lang.K.main_popup_pvp_reward_list_tab_rank);
        return Frame(static () => Lang.K.main_panel_pvp_btn_reward,
            Paragraph("txtDescription", static () => Lang.K.main_popup_pvp_reward_list_txt_desc).Mid().Colored(Palette.Muted).Wide(780),
            MyReward(),
            _tabs.Sized(InnerWidth, 112),
            Group(
                List("tiers", () => _tiers, InnerWidth, RowHeight, TierRow).Filling().ShownWhile(() => _tabs.Selected.Value == 0),
                List("ranks", static () => PvpTierTable.RankMultipliers, InnerWidth, RowHeight, RankRow).Filling().ShownWhile(() => _tabs.Selected.Value == 1))
                .Sized(InnerWidth, 5.5f * RowHeight),
            CloseButton(Close));
    }

    protected override void OnOpening() => _tabs.Select(0);

    private Flow MyReward() => Row(
        RankingWidgets.TierBadge(() => _tier, 120),
        Column(
            Label(static () => Lang.K.main_popup_pvp_reward_list_txt_myreward).Colored(Palette.Muted).Left(),
            Label("txtMyRank", () => (_tier, _rank), static standing => RankText(standing._tier, standing._rank)).Styled(TextStyles.Button).Left(),
            Label("txtMultiplier", () => PvpTierTable.GetRankMultiplierX10(_rank),
                static tenths => Lang.K.main_popup_pvp_reward_list_my_txt_tier(PvpRankMultiplier.ToMultiplierText(tenths))).Colored(Palette.Value).Left())
            .Spaced(4).Across(Align.Stretch).Sharing(),
        ItemRow(() => _rewards, RewardSize)).Spaced(20).Padded(24, 16).OnCard().Wide(InnerWidth);

    private static string RankText(PvpTier tier, int rank) =>
        rank is > 0 and <= PvpRankingCache.RankingCount ? Lang.K.main_popup_pvp_reward_list_txt_rank_single(rank) : tier.GetName();

    private Flow TierRow(Func<PvpTierModel> tier) => Row(
        RankingWidgets.TierBadge(() => tier().Tier, 96),
        Column(
            Label("txtTier", () => tier().Tier, static tier => tier.GetName())
                .Styled(TextStyles.Button).Left().Colored(() => tier().Tier == _tier ? Palette.Value : Palette.Cream),
            Label("txtRate", () => tier().Tier, PvpTierTable.GetRange).Colored(Palette.Muted).Left()).Spaced(2).Across(Align.Stretch).Sharing(),
        ItemRow(() => PvpTierTable.GetWeeklyRewards(tier().Tier, 0), RewardSize)).Spaced(20).Padded(24, 10).OnCard();

    private Flow RankRow(Func<PvpRankMultiplier> band) => Row(
        Icon(() => band().MinRank switch { 1 => "Icon_GradeBadge_Gold", 2 => "Icon_GradeBadge_Silver", 3 => "Icon_GradeBadge_Bronze", _ => "" }, 84),
        Label("txtRank", band, static band => TextOf(band)).Styled(TextStyles.Button).Left().Sharing()
            .Colored(() => band().Contains(_rank) ? Palette.Value : Palette.Cream),
        Label("txtMultiplier", band, static band => band.GetMultiplierText()).Styled(TextStyles.Button)).Spaced(20).Padded(24, 10, 36, 10).OnCard();

    private static string TextOf(PvpRankMultiplier band) => band switch
    {
        { MaxRank: int.MaxValue } => Lang.K.main_popup_pvp_reward_list_txt_rank_range_after(band.MinRank),
        _ when band.MinRank == band.MaxRank => Lang.K.main_popup_pvp_reward_list_txt_rank_single(band.MinRank),
        _ => Lang.K.main_popup_pvp_reward_list_txt_rank_range(band.MinRank, band.MaxRank),
    };
}
