namespace Quorvane.Social;

/// <summary>Incoming requests, newest first.</summary>
internal sealed class PanelRequestFriend : Flow
{
    private readonly FriendManager _friends;
    private readonly Action<Func<Task>> _load;
    private IReadOnlyList<FriendRow> _rows = [];

    public PanelRequestFriend(FriendManager friends, Action<Func<Task>> load) : base(isRow: false)
    {
        (_friends, _load) = (friends, load);
        this.Spaced(16).Across(Align.Stretch).Bound(() => friends.FriendData.CurrentValue, static (panel, data) => panel._rows = ToRows(data)).With(
            FriendWidgets.Rows(() => _rows, () => friends.FriendData.CurrentValue is null ? "" : Lang.K.main_popup_friend_txt_no_request, 1010, RequestRow),
            Row(
                Button("btnAllDecline", () => Decline(AllIds), static () => Lang.K.main_popup_friend_btn_all_decline).Neutral().Guarded().High(108).Sharing()
                    .EnabledWhile(() => _rows.Count > 0),
                Button("btnAllAccept", () => Accept(AllIds), static () => Lang.K.main_popup_friend_btn_all_accept).Primary().Guarded().High(108).Sharing()
                    .EnabledWhile(() => _rows.Count > 0))
                .Spaced(20));
    }

    private string[] AllIds => [.. _rows.Select(static row => row.Id)];

    private static List<FriendRow> ToRows(FriendGetData? data) =>
    [
        .. (data?.RequestsIn ?? []).OrderByDescending(static request => request.Value?.Time ?? 0)
            .Select(static request => new FriendRow(request.Key, request.Value?.Profile, () => FriendUIText.RequestRemain(request.Value?.Time ?? 0))),
    ];

    private Flow RequestRow(Func<FriendRow> row) => FriendWidgets.ItemFriend(row,
        Button("btnCancel", () => Decline([row().Id]), Icon("ui_close", 44)).Neutral().Guarded().Sized(110, 92),
        Button("btnOk", () => Accept([row().Id]), Icon("ui_check", 52)).Guarded().Sized(110, 92));

    private void Accept(string[] ids) => _load(async () =>
    {
        var result = await _friends.AcceptAsync(ids);
        if (!result.IsSuccess)
            FriendUIText.ToastError(result.Error);
        else if (result.Data?.Skipped > 0)
            FriendUIText.ToastError(FriendError.FriendListFull);
    });

    private void Decline(string[] ids) => _load(async () =>
    {
        var result = await _friends.RejectAsync(ids);
        if (!result.IsSuccess)
            FriendUIText.ToastError(result.Error);
    });
}
