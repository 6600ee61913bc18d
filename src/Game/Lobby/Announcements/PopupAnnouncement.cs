namespace Quorvane.Lobby;

public sealed class PopupAnnouncement(AnnouncementManager announcements) : Popup
{
    protected override void OnOpening()
    {
        announcements.MarkShown();
        _ = announcements.LoadNotices();
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_settings_txt_notice,
        Column(
            Scroll("announcementList", Column(Cells(() => announcements.AnnouncementList, InnerWidth - 40, 140, CellOf)).Across(Align.Stretch).Padded(20, 24))
                .UpTo(760).ShownWhile(() => announcements.AnnouncementList.Count > 0),
            EmptyState("atlas_main_icon_mainpopupmail", static () => Lang.K.main_popup_notice_txt_empty, () => announcements.AnnouncementList.Count == 0))
            .Across(Align.Stretch).OnWell().Wide(InnerWidth),
        CloseButton(Close).Primary());

    private UIButton CellOf(Func<NoticeData> notice) => Touchable("btnAnnouncement", () => Read(notice()),
        Column(
            Label("txtAnnouncementTitle", () => notice().Title?.GetText() ?? "").Left(),
            Label("txtAnnouncementDate", () => notice().UpdatedAt, static time => TimeUtils.TimestampToLocalDay(time))
                .Styled(TextStyles.Small).Colored(Palette.Muted).Left()).Spaced(6).Across(Align.Stretch).Sharing(),
        Icon("ui_arrow", 40)).Spaced(20).Padded(28, 16).OnCard().Badged(() => !announcements.IsNoticeRead(notice().NoticeId));

    private void Read(NoticeData notice)
    {
        announcements.MarkRead(notice.NoticeId);
        UIManager.Instance.Pop<PopupInfo>(popup => popup.SetInfo(() => notice.Title?.GetText() ?? "", () => notice.Text?.GetText() ?? ""));
    }
}
