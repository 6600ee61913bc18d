namespace Quorvane.Social;

/// <summary>Friend suggestions, a few at a time, and a search by name or number.</summary>
internal sealed class PanelAddFriend : Flow
{
    private readonly FriendManager _friends;
    private readonly Action<Func<Task>> _load;
    private readonly TextField _searchField;
    private bool _isLoading;
    private bool _isSearching;
    private bool _showsSearchResult;
    private FriendError _loadError;
    private IReadOnlyList<RecommendEntry> _page = [];
    private IReadOnlyList<FriendRow> _rows = [];

    public PanelAddFriend(FriendManager friends, Action<Func<Task>> load) : base(isRow: false)
    {
        (_friends, _load) = (friends, load);
        _searchField = TextField("txtSearchText", static _ => { }, static () => Lang.K.main_popup_friend_input_search_placeholder);
        _searchField.Submitted = Search;
        this.Spaced(16).Across(Align.Stretch).With(
            Row(
                _searchField.InWell().Sharing(),
                Button("btnDeleteSearchText", ClearSearch, Icon("ui_close", 40)).Neutral().Sized(92, 92).ShownWhile(() => _searchField.Value.Length > 0),
                Button("btnSearch", Search, static () => Lang.K.main_popup_friend_tab_add)
                    .Guarded().EnabledWhile(() => _searchField.Value.Trim().Length > 0).Sized(190, 92)).Spaced(14),
            Row(
                Label(static () => Lang.K.main_popup_friend_txt_recommend_friend).Colored(Palette.Muted).Left().Sharing(),
                Label("txtUid", () => _friends.OwnNumber, static number => Lang.K.main_popup_settings_txt_user_id(number)).Sized(26).Colored(Palette.Muted),
                Button("btnCopyUid", () => UIManager.Instance.Copy(_friends.OwnNumber.ToString()), static () => Lang.K.main_copy)
                    .Neutral().Sized(230, 76)).Spaced(16).Padded(10, 0),
            FriendWidgets.Rows(() => _rows, EmptyText, 800, Candidate),
            Button("btnRefresh", ShowMoreSuggestions, static () => Lang.K.main_popup_pvp_select_btn_refresh).WithIcon("ui_refresh"));
    }

    protected override void OnShown()
    {
        if (_page.All(entry => IsKnown(entry.Id!)))
            ShowMoreSuggestions();
    }

    private Flow Candidate(Func<FriendRow> row) => FriendWidgets.ItemFriend(row,
        Button("btnAddFriend", () => Request(row().Id), static () => Lang.K.main_item_friend_btn_add_friend).Guarded().Sized(190, 92)
            .ShownWhile(() => !IsKnown(row().Id)),
        Label("completeGroup", () => _friends.IsFriend(row().Id) ? Lang.K.main_popup_friend_tab_list : Lang.K.main_item_friend_txt_add_friend_complete)
            .Colored(Palette.Good).Wide(190).ShownWhile(() => IsKnown(row().Id)));

    private bool IsKnown(string id) => _friends.IsRequested(id) || _friends.IsFriend(id);

    /// <summary>Fetches more once every suggestion has been sent a request.</summary>
    private void ShowMoreSuggestions()
    {
        ClearSearch();
        if (TurnPage() || _isLoading)
            return;
        _isLoading = true;
        _load(async () =>
        {
            try
            {
                _loadError = (await _friends.LoadRecommendAsync()).Error;
            }
            finally
            {
                _isLoading = false;
            }
            TurnPage();
        });
    }

    private bool TurnPage()
    {
        _page = _friends.GetNextRecommendPage();
        if (!_showsSearchResult)
            Show(_page, isSearchResult: false);
        return _page.Count > 0;
    }

    private string EmptyText() => _showsSearchResult ? Lang.K.main_popup_friend_toast_no_search_result
        : _isLoading ? ""
        : _loadError is FriendError.None ? Lang.K.main_popup_friend_txt_nobody_new
        : FriendUIText.ErrorMessage(_loadError);

    /// <summary>Restores the previous suggestions.</summary>
    private void ClearSearch()
    {
        _searchField.SetQuietly("");
        Show(_page, isSearchResult: false);
    }

    private void Show(IReadOnlyList<RecommendEntry> entries, bool isSearchResult) =>
        (_showsSearchResult, _rows) = (isSearchResult,
            [.. entries.Select(static entry => new FriendRow(entry.Id ?? "", entry.Profile, () => FriendUIText.LastConnect(entry.Profile?.Time ?? 0)))]);

    private void Search()
    {
        var query = _searchField.PlainValue;
        if (_isSearching || query.Length == 0)
            return;
        _isSearching = true;
        _load(async () =>
        {
            try
            {
                var entries = await _friends.SearchUsersAsync(query);
                // The player may have cleared the search meanwhile.
                if (_searchField.Value.Length == 0)
                    return;
                Show(entries, isSearchResult: true);
                if (_rows.Count == 0)
                    UIManager.Instance.PopToastMessage(Lang.K.main_popup_friend_toast_no_search_result);
            }
            finally
            {
                _isSearching = false;
            }
        });
    }

    private void Request(string id) => _load(() => FriendActions.Request(_friends, id));
}
