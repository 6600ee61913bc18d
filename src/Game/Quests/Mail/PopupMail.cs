namespace Quorvane.Quests;

/// <summary>The mailbox: unread mails first, then read ones.</summary>
public sealed class PopupMail(MailManager mails) : Popup
{
    private const float RewardSize = 108;
    private const int MaxRewards = 5;

    private const float RowHeight = 240;

    /// <summary>Room for two lines.</summary>
    private const float TitleHeight = 80;

    private List<ItemMail> _items = [];

    protected override Node Build() => Frame(static () => Lang.K.main_popup_mail_title,
        Scroll("grid", Column(Cells(() => _items, InnerWidth - 32, RowHeight, CellOf)).Across(Align.Stretch).Padded(16, 20))
            .UpTo(1060).Wide(InnerWidth).ShownWhile(() => _items.Count > 0),
        EmptyState("atlas_main_icon_mainpopupmail", static () => Lang.K.main_popup_mail_txt_nothing, () => _items.Count == 0),
        Row(
            Button("btnRemoveAll", mails.DeleteAllReadMail, static () => Lang.K.main_popup_mail_btn_delete_all).Neutral()
                .EnabledWhile(() => mails.GetReadMailList().Count > 0).Wide(390),
            Button("btnGetAll", mails.ReceiveAllMail, static () => Lang.K.main_popup_mail_btn_get_all).Primary()
                .EnabledWhile(() => mails.GetUnreadMailList().Count > 0).Wide(390)).Spaced(20),
        CloseButton(Close)).RefreshedBy(mails.OnRefresh, SetMail);

    /// <summary>Retries a fetch that failed before.</summary>
    protected override void OnOpening() => mails.InitMail();

    private void SetMail() => _items =
    [
        .. mails.GetUnreadMailList().OrderByDescending(static mail => mail.Time).Select(static mail => new ItemMail(mail, false)),
        .. mails.GetReadMailList().OrderByDescending(static mail => mail.Time).Select(static mail => new ItemMail(mail, true)),
    ];

    private static Node CellOf(Func<ItemMail> item) => Touchable("btnMail", () => Open(item()),
        Column(
            Row(
                Label("txtTitle", () => item().Mail, static mail => mail.GetTitle()).Sized(34).Left().Sharing(),
                Label("txtTime", () => (item(), TimeUtils.GetCurrentTime() / TimeUtils.OneSecondMillisecond), static entry => entry.Item1.GetTimeText())
                    .Styled(TextStyles.Small).Colored(Palette.Muted).Right()).Spaced(20).High(TitleHeight),
            Row(
                Row().Spaced(16).Along(Align.Start)
                    .Each(() => item().Rewards.Take(MaxRewards).ToArray(), static reward => RewardCell(reward, RewardSize)).Sharing(),
                Label("txtMore", () => item().Rewards.Count - MaxRewards,
                    static hiddenCount => hiddenCount > 0 ? $"+{hiddenCount}" : "").Colored(Palette.Muted),
                Icon("ui_check", 64).Named("completeGroup").ShownWhile(() => item().IsRead)).Spaced(20).High(RewardSize))
            .Spaced(16).Across(Align.Stretch).Sharing())
        .Guarded().Padded(28, 18).OnCard().Badged(() => !item().IsRead)
        .Bound(() => item().IsRead, static (cell, isRead) => cell.Opacity = isRead ? 0.7f : 1);

    private static void Open(ItemMail item) => UIManager.Instance.Pop<PopupMailDetail>(popup => popup.SetData(item));
}
