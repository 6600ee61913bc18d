namespace Quorvane.Quests;

public sealed class PopupMailDetail(MailManager mails) : Popup
{
    private const float RewardSize = 140;

    private ItemMail _item = new(new MailData(), true);

    public void SetData(ItemMail item) => _item = item;

    protected override Node Build() => Frame(static () => Lang.K.main_popup_mail_title,
        Label("txtTitle", () => _item.Mail, static mail => mail.GetTitle()).Styled(TextStyles.Name).Wide(InnerWidth),
        Scroll("scrollText", Column(Paragraph("txtText", () => _item.Mail.GetText()).Wide(InnerWidth - 72)).Padded(36, 28))
            .UpTo(620).Wide(InnerWidth).OnWell().ShownWhile(() => _item.Mail.GetText().Length > 0),
        Scroll("scrollRewards", Column(Rewards()).Padded(20, 24)).UpTo(420).Wide(InnerWidth).ShownWhile(() => _item.Rewards.Count > 0),
        Row(Icon("ui_check", 56), Label("txtComplete", static () => Lang.K.main_item_mail_txt_complete).Colored(Palette.Good))
            .Spaced(12).Named("completeGroup").ShownWhile(() => _item.IsRead),
        Button("btnAction", Act, () => _item.IsRead ? Lang.K.main_close : Lang.K.main_receive).Primary().Guarded().Wide(400),
        CloseButton(Close)).RefreshedBy(mails.OnRefresh, CloseIfGone);

    private Tiles Rewards()
    {
        var rewards = Tiles(0).Spaced(20, 20).Each(() => _item.Rewards, static reward => RewardCell(reward, RewardSize)).Wide(InnerWidth - 40);
        rewards.Along = Align.Middle;
        return rewards;
    }

    /// <summary>A mail may expire while it is open.</summary>
    private void CloseIfGone()
    {
        if (!IsOpen || _item.IsRead || mails.FindMail(_item.Mail.MailId) is not null)
            return;
        UIManager.Instance.PopToastMessage(Lang.K.main_mail_expired);
        Close();
    }

    private void Act()
    {
        Close();
        if (!_item.IsRead)
            mails.ReceiveMail(_item.Mail);
    }
}
