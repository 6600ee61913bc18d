namespace Quorvane.Social;

/// <summary>The friends, last seen first, with energy gifts to send and to claim.</summary>
internal sealed class PanelFriendList : Flow
{
    private const float SendWidth = 140;
    private const float ReceiveWidth = 120;

    private readonly FriendManager _friends;
    private readonly Action<Func<Task>> _load;
    private IReadOnlyList<FriendRow> _rows = [];

    public PanelFriendList(FriendManager friends, Action<Func<Task>> load) : base(isRow: false)
    {
        (_friends, _load) = (friends, load);
        this.Spaced(16).Across(Align.Stretch).Bound(() => friends.FriendData.CurrentValue, static (panel, data) => panel._rows = ToRows(data)).With(
            Row(
                Label("txtFriendCount", () => friends.FriendCount,
                    static count => $"{Lang.K.main_popup_friend_tab_list} {count}/{FriendManager.MaxFriendCount}").Left().Sharing(),
                Label("txtGiftCount", () => friends.ReceivedCountToday(friends.CurrentDay),
                    static count => $"{Lang.K.main_popup_friend_txt_gift_count} {count}/{FriendManager.DailyGiftReceiveLimit}").Right())
                .Padded(24, 12).OnWell(),
            Row(
                Label(static () => CurrencyType.Energy.GetName()).Styled(TextStyles.Small).Colored(Palette.Muted).Wide(SendWidth),
                Label(static () => Lang.K.main_popup_friend_txt_gift).Styled(TextStyles.Small).Colored(Palette.Muted).Wide(ReceiveWidth))
                .Spaced(16).Padded(18, 0).Along(Align.End).ShownWhile(() => _rows.Count > 0),
            FriendWidgets.Rows(() => _rows, () => friends.FriendData.CurrentValue is null ? "" : Lang.K.main_popup_friend_txt_no_friend, 880, Friend),
            Row(
                Button("btnAllSend", () => SendGifts(_rows.Select(static row => row.Id)), static () => Lang.K.main_popup_friend_btn_all_send)
                    .Guarded().High(108).Sharing().EnabledWhile(friends.HasGiftsToSend),
                Button("btnAllReceive", () => ShowReceived(friends.ClaimAllGifts()), static () => Lang.K.main_popup_friend_btn_all_receive)
                    .Primary().Guarded().High(108).Sharing().EnabledWhile(friends.HasGiftsToReceive)).Spaced(20));
    }

    private static List<FriendRow> ToRows(FriendGetData? data) =>
    [
        .. (data?.Friends ?? []).OrderByDescending(static friend => friend.Value?.Profile?.Time ?? 0)
            .Select(static friend => new FriendRow(friend.Key, friend.Value?.Profile, () => FriendUIText.LastConnect(friend.Value?.Profile?.Time ?? 0))),
    ];

    private Flow Friend(Func<FriendRow> row) => FriendWidgets.ItemFriend(row,
        Button("btnSend", () => SendGifts([row().Id]), Icon("atlas_main_icon_energy", 50), Icon("ui_plus", 40)).Guarded().Sized(SendWidth, 92)
            .EnabledWhile(() => !_friends.HasSentToday(row().Id, _friends.CurrentDay)),
        Button("btnReceive", () => ShowReceived(_friends.ClaimGifts(row().Id)), Icon("atlas_main_icon_randomrewardbox", 60)).Guarded().Sized(ReceiveWidth, 92)
            .EnabledWhile(() => _friends.CanReceive(row().Id)));

    private void SendGifts(IEnumerable<string> ids) => _load(async () =>
    {
        if (await _friends.SendGiftsAsync(ids) is not { } result)
            return;
        if (result.IsSuccess)
            UIManager.Instance.PopToastMessage(Lang.K.main_popup_friend_toast_sent);
        else
            FriendUIText.ToastError(result.Error);
    });

    private static void ShowReceived(Dictionary<GiftType, long> granted)
    {
        foreach (var (type, amount) in granted)
            UIManager.Instance.PopToastMessage(Lang.K.main_get_message(FriendManager.ToCurrencyType(type)!.Value.GetName(), amount));
    }
}
