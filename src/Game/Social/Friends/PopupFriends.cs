namespace Quorvane.Social;

/// <summary>Friends, suggestions and incoming requests.</summary>
public sealed class PopupFriends : Popup
{
    internal const float PanelWidth = 860;

    private readonly FriendManager _friends;
    private readonly TabButtonGroup _tabs;
    private int _loadingCount;

    public PopupFriends(FriendManager friends)
    {
        _friends = friends;
        _tabs = new TabButtonGroup()
            .Tab("tabList", static () => Lang.K.main_popup_friend_tab_list, friends.HasGiftsToReceive)
            .Tab("tabAdd", static () => Lang.K.main_popup_friend_tab_add)
            .Tab("tabRequest", static () => Lang.K.main_popup_friend_tab_request, () => friends.RequestInCount > 0);
    }

    protected override Node Build() => Frame(static () => Lang.K.main_popup_friend_title,
        _tabs.Sized(PanelWidth, 112),
        Column(
            new PanelFriendList(_friends, Load).Wide(PanelWidth).Sharing().ShownWhile(() => _tabs.Selected.Value == 0),
            new PanelAddFriend(_friends, Load).Wide(PanelWidth).Sharing().ShownWhile(() => _tabs.Selected.Value == 1),
            new PanelRequestFriend(_friends, Load).Wide(PanelWidth).Sharing().ShownWhile(() => _tabs.Selected.Value == 2),
            Icon("ui_refresh", 110).Centered().Rotating().ShownWhile(() => _loadingCount > 0)).Wide(PanelWidth).Sharing(),
        CloseButton(Close))
        // Keeps the tabs in place, as the pages differ in height.
        .Pinned(0.5f, 0, 0, 240);

    protected override void OnOpening()
    {
        _tabs.SelectBadged();
        if (_friends.NeedsRefresh(TimeUtils.GetCurrentTime()))
            Load(Refresh);
    }

    private async Task Refresh()
    {
        var result = await _friends.RefreshAsync();
        if (!result.IsSuccess)
            FriendUIText.ToastError(result.Error);
    }

    /// <summary>Shows a spinner while it runs.</summary>
    private async void Load(Func<Task> action)
    {
        _loadingCount++;
        try
        {
            await action();
        }
        catch (BackendException exception)
        {
            Log.Error("[Friend] A backend call failed: " + exception.Message);
            FriendUIText.ToastError(FriendError.Unknown);
        }
        finally
        {
            _loadingCount--;
        }
    }
}
