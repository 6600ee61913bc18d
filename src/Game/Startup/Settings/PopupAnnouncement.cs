using System.Globalization;

namespace Quorvane.Startup;

/// <summary>What there is to tell the players.</summary>
public sealed class PopupAnnouncement(SettingManager settings) : Popup
{
    protected override void Opening()
    {
        settings.MarkShown();
        _ = settings.LoadNotices();
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_settings_txt_notice,
        Column(
            Scroll("announcementList", Column(Cells(() => settings.AnnouncementList, Inner - 40, 140, CellOf)).Across(Side.Stretch).Padded(20, 24))
                .UpTo(760).ShownWhile(() => settings.AnnouncementList.Count > 0),
            Nothing("atlas_main_icon_mainpopupmail", static () => Lang.K.main_popup_notice_txt_empty, () => settings.AnnouncementList.Count == 0))
            .Across(Side.Stretch).OnWell().Wide(Inner),
        CloseButton(Close));

    private UIButton CellOf(Func<NoticeData> notice) => Touchable("btnAnnouncement", () => Read(notice()),
        Column(
            Label("txtAnnouncementTitle", () => notice().Title?.GetText() ?? "").Left(),
            Label("txtAnnouncementDate", () => notice().UpdatedAt, static time => TimeUtils.TimestampToLocalDateTime(time).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture))
                .Styled(TextStyles.Small).Coloured(Palette.Muted).Left()).Spaced(6).Across(Side.Stretch).Sharing(),
        Icon("ui_arrow", 40)).Spaced(20).Padded(28, 16).OnCard().Badged(() => !settings.IsNoticeRead(notice().NoticeId));

    private void Read(NoticeData notice)
    {
        settings.MarkRead(notice.NoticeId);
        UIManager.Instance.Pop<PopupInfo>(popup => popup.SetInfo(() => notice.Title?.GetText() ?? "", () => notice.Text?.GetText() ?? ""));
    }
}
