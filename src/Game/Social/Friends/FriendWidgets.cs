namespace Quorvane.Social;

internal static class FriendWidgets
{
    private const float RowHeight = 132;

    /// <summary>A player with action buttons. Pressing the row opens his profile.</summary>
    public static UIButton ItemFriend(Func<FriendRow> row, params Node[] actions) => Touchable("btnPortrait", () => UserInfoPopupPresenter.Show(row().NumberId),
        [
            PortraitWidgets.Portrait(() => row().NumberId, () => row().Profile?.Portrait ?? 0, 104),
            Column(
                Label("txtNickName", () => row().Profile?.Name ?? "").Left(),
                Label("txtTime", () => (Row: row(), FriendUIText.CurrentMinute), static state => state.Row.TimeText())
                    .Sized(26).Colored(Palette.Muted).Left()).Spaced(4).Across(Align.Stretch).Sharing(),
            .. actions,
        ]).Spaced(16).Padded(18, 10).OnCard();

    /// <summary>The rows, or a text if there are none.</summary>
    public static Flow Rows(Func<IReadOnlyList<FriendRow>> rows, Func<string> ifEmpty, float maxHeight, Func<Func<FriendRow>, Node> row) => Column(
        List("list", rows, PopupFriends.PanelWidth, RowHeight, row).UpTo(maxHeight).Wide(PopupFriends.PanelWidth).ShownWhile(() => rows().Count > 0),
        Row(Paragraph("emptyGroup", ifEmpty).Mid().Colored(Palette.Muted).Wide(640))
            .Along(Align.Middle).High(2 * RowHeight).ShownWhile(() => rows().Count == 0)).Sharing();
}

/// <param name="TimeText">When he was last seen, or when his request expires.</param>
internal sealed record FriendRow(string Id, FriendProfile? Profile, Func<string> TimeText)
{
    public long NumberId { get; } = long.TryParse(Id, out var number) ? number : 0;
}
