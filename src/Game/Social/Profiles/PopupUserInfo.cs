namespace Quorvane.Social;

/// <summary>A player's public profile: his progress and his equipment.</summary>
public sealed class PopupUserInfo(FriendManager friends) : Popup
{
    private readonly PlayerBuildView _build = new(InnerWidth);
    private UserSimpleData _userSimpleData = new();

    private string Id => _userSimpleData.numberId.ToString();

    private bool CanBeFriend => _userSimpleData.numberId != friends.OwnNumber
        && (!Knights.IsKnight(_userSimpleData.numberId) || Knights.IsResident(_userSimpleData.numberId));

    public void SetData(UserSimpleData userSimpleData)
    {
        _userSimpleData = userSimpleData;
        _build.SetData(userSimpleData.statData);
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_userinfo_title,
        Summary(),
        _build,
        FriendButtons(),
        CloseButton(Close));

    private Flow Summary() => Row(
        PortraitWidgets.Portrait(() => _userSimpleData.numberId, () => _userSimpleData.portrait, 190),
        Column(
            Label("txtName", () => _userSimpleData.name ?? "").Styled(TextStyles.Name).Left(),
            Row(Icon("Icon_Power", 42), Label("txtPower", () => _userSimpleData.power, PowerScore.TextOf).Colored(Palette.Value),
                Icon("atlas_main_status", 42), Label("txtChapter", () => _userSimpleData.ParseChapter(),
                    static stage => Main.Instance.Get<StageManager>().GetStageString(stage.Chapter, stage.Wave, showProgressScore: true)))
                .Spaced(12).Along(Align.Start),
            Row(
                Label("txtUid", () => _userSimpleData.numberId, static id => Lang.K.main_popup_settings_txt_user_id(id))
                    .Sized(26).Colored(Palette.Muted).Left().Sharing(),
                Button("btnCopyUid", () => UIManager.Instance.Copy(_userSimpleData.numberId.ToString()), static () => Lang.K.main_copy)
                    .Neutral().Sized(230, 76))
                .ShownWhile(() => !Knights.IsKnight(_userSimpleData.numberId)),
            Label("txtKnight", static () => Lang.K.main_popup_userinfo_txt_knight).Sized(26).Colored(Palette.Muted).Left()
                .ShownWhile(() => Knights.IsKnight(_userSimpleData.numberId)))
            .Spaced(8).Across(Align.Stretch).Sharing()).Spaced(24).Padded(20, 18).OnWell().Wide(InnerWidth);

    private Flow FriendButtons() => Row(
        Button("btnAddFriend", () => RunAction(FriendActions.Request), static () => Lang.K.main_item_friend_btn_add_friend).Primary().Guarded().Sized(340, 104)
            .ShownWhile(() => CanBeFriend && !friends.IsFriend(Id) && !friends.IsRequested(Id)),
        Label("friendRequestCompleteGroup", static () => Lang.K.main_item_friend_txt_add_friend_complete).Colored(Palette.Good).High(104)
            .ShownWhile(() => CanBeFriend && !friends.IsFriend(Id) && friends.IsRequested(Id)),
        Button("btnDelFriend", ConfirmDeleteFriend, static () => Lang.K.main_popup_friend_btn_delete).Neutral().Guarded().Sized(340, 104)
            .ShownWhile(() => CanBeFriend && friends.IsFriend(Id)));

    private void ConfirmDeleteFriend() => UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(
        Lang.K.main_notice, Lang.K.main_popup_friend_txt_delete_confirm,
        ok: () => RunAction(FriendActions.Delete), cancel: static () => { }, isDangerous: true));

    private void RunAction(Func<FriendManager, string, Task> action) => _ = UIManager.Instance.Load(async () =>
    {
        await action(friends, Id);
        return true;
    });
}
