namespace Quorvane.Social;

/// <summary>The honors of one content: who reached each goal first, and gems for everybody once someone has.</summary>
public sealed class PopupAchievedRank(HonorManager honors) : Popup
{
    private const float RowWidth = InnerWidth - 32;
    private const float RowHeight = 180;

    private readonly CurrencyItem _reward = new(CurrencyType.Gem, HonorManager.RewardGemAmount);
    private IReadOnlyList<HonorSlot> _slots = [];
    private RecycledGrid _rows = null!;

    public void SetRankType(RankType rankType) => _slots = rankType.ToHonorContentType().GetSlots();

    protected override void OnOpening() => _ = honors.RefreshAsync();

    protected override Node Build() => Frame(static () => Lang.K.main_popup_achievedrank,
        Paragraph("txtHint", static () => Lang.K.main_popup_achievedrank_desc(HonorManager.RewardGemAmount))
            .Sized(28).Mid().Colored(Palette.Muted).Wide(InnerWidth),
        Scroll("scrollRect", Column(_rows = Cells(() => _slots, RowWidth, RowHeight, RowOf)).Across(Align.Stretch).Padded(16, 20))
            .UpTo(1100).Wide(InnerWidth).WhenShown(list => list.NowAndNextFrame(ScrollToReward)),
        CloseButton(Close));

    private static string BuildTitle(HonorSlot slot) => Lang.K.main_item_achievedrank_title(slot.Type.GetName(), slot.Type switch
    {
        HonorContentType.Challenge => Lang.K.main_item_achievedrank_title_challenge(slot.Milestone),
        HonorContentType.MainChapter => Lang.K.main_item_achievedrank_title_chapter(slot.Milestone),
        _ => Lang.K.main_item_achievedrank_title_default(slot.Milestone),
    });

    /// <summary>Scrolls to the first claimable gems or the top.</summary>
    private void ScrollToReward() => _rows.ShowInMiddle(Math.Max(0, _slots.ToList().FindIndex(honors.CanClaim)));

    private Flow RowOf(Func<HonorSlot> slot)
    {
        RankData? Holder() => honors.GetHolder(slot());
        return Row(
            Group(
                Touchable("btnUserInfo", () => UserInfoPopupPresenter.Show(Holder()!.numberId),
                        PortraitWidgets.Portrait(() => Holder() ?? new RankData(), 120)).Filling()
                    .Named("objPlayerInfo").ShownWhile(() => Holder() is not null),
                Group(FrameArt("well"), Icon("ui_lock", 60).Centered()).Filling().Named("objLock").ShownWhile(() => Holder() is null)).Sized(120, 120),
            Column(
                Label("txtTitle", slot, BuildTitle).Left(),
                Label("txtPlayerName", () => Holder()?.name ?? Lang.K.main_popup_achievedrank_txt_vacant).Sized(30).Left()
                    .Colored(() => Holder() is null ? Palette.Muted : Palette.Value),
                Label("txtDate", () => Holder()?.recordTime ?? 0,
                    static time => time > 0 ? TimeUtils.TimestampToLocalDay(time) : "")
                    .Styled(TextStyles.Small).Colored(Palette.Muted).Left()).Spaced(4).Across(Align.Stretch).Sharing(),
            Group(
                ItemCell(() => _reward, 120).TickedWhile(() => honors.IsReceived(slot())).Badged(() => honors.CanClaim(slot())),
                Touchable("btnClaim", Claim).Filling().ShownWhile(() => honors.CanClaim(slot()))).Sized(120, 120))
            .Spaced(20).Padded(22, 20).OnCard();
    }

    /// <summary>One press claims the gems of all honors here.</summary>
    private void Claim() => QuestWidgets.ShowRewards(honors.ClaimRewards(_slots));
}
