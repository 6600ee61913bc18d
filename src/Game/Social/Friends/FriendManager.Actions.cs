namespace Quorvane.Social;

// Calls to the backend.
public sealed partial class FriendManager
{
    private const int RecommendPageSize = 5;

    private List<RecommendEntry> _recommendPool = [];
    private int _recommendCursor;
    private Task<FriendResult<FriendGetData>>? _refreshTask;
    private bool _refreshPending;

    public bool NeedsRefresh(long now) => _friendData.Value is null || now - _lastRefreshAt >= RefreshCooldownMs;

    /// <summary>Fetches the friends. Concurrent calls share the task and make it fetch once more.</summary>
    public Task<FriendResult<FriendGetData>> RefreshAsync()
    {
        if (_refreshTask is { IsCompleted: false })
        {
            _refreshPending = true;
            return _refreshTask;
        }
        return _refreshTask = Fetch();
    }

    public async Task<FriendResult<FriendRequestResult>> RequestAsync(string targetId)
    {
        if (Client is not { } client)
            return Offline<FriendRequestResult>();
        var result = await client.FriendRequest(targetId);
        if (!result.IsSuccess)
            return result;
        _requestedIds.Add(targetId);
        if (result.Data?.Mutual is true)
            await RefreshAsync();
        return result;
    }

    public Task<FriendResult<FriendBatchResult>> AcceptAsync(IEnumerable<string> ids) => Change(client => client.FriendAccept(ids));

    public Task<FriendResult<FriendBatchResult>> RejectAsync(IEnumerable<string> ids) => Change(client => client.FriendReject(ids));

    public Task<FriendResult<FriendBatchResult>> DeleteAsync(IEnumerable<string> ids) => Change(client => client.FriendDelete(ids));

    /// <summary>Finds other players by name or number.</summary>
    public async Task<List<RecommendEntry>> SearchUsersAsync(string query)
    {
        if (Knights.Find(query) is { } knight)
            return [new RecommendEntry { Id = $"{knight}", Profile = new FriendProfile { Name = Knights.NameOf(knight) } }];
        var user = Client is { } client && query.Length > 0 ? await client.Search(query) : null;
        return user is { numberId: > 0 } && user.numberId != _network!.GetUserNumberId()
            ? [new RecommendEntry
                { Id = $"{user.numberId}", Profile = new FriendProfile { Name = user.name, Power = user.power, Portrait = user.portrait, Time = user.time } }]
            : [];
    }

    public async Task<FriendResult<FriendRecommendData>> LoadRecommendAsync()
    {
        if (Client is not { } client)
            return Offline<FriendRecommendData>();
        var result = await client.FriendRecommend();
        if (result.IsSuccess)
            SetRecommendPool(result.Data?.Recommend);
        return result;
    }

    /// <summary>The next few suggestions, starting over after the last.</summary>
    public List<RecommendEntry> GetNextRecommendPage()
    {
        var (page, scannedCount) = (new List<RecommendEntry>(), 0);
        for (; scannedCount < _recommendPool.Count && page.Count < RecommendPageSize; scannedCount++)
        {
            var entry = _recommendPool[(_recommendCursor + scannedCount) % _recommendPool.Count];
            if (entry?.Id is { Length: > 0 } id && !_requestedIds.Contains(id) && !IsFriend(id))
                page.Add(entry);
        }
        _recommendCursor = _recommendPool.Count == 0 ? 0 : (_recommendCursor + scannedCount) % _recommendPool.Count;
        return page;
    }

    internal void SetRecommendPool(List<RecommendEntry>? pool) => (_recommendPool, _recommendCursor) = (pool ?? [], 0);

    private static FriendResult<T> Offline<T>() where T : class => new(ResCode.Error, FriendError.Unknown, "offline", null);

    private async Task<FriendResult<FriendGetData>> Fetch()
    {
        FriendResult<FriendGetData> result;
        do
        {
            _refreshPending = false;
            result = Client is { } client ? await client.FriendGet() : Offline<FriendGetData>();
            if (!_disposed && result is { IsSuccess: true, Data: { } data })
                SetFriendData(data);
        }
        while (_refreshPending && !_disposed);
        return result;
    }

    private async Task<FriendResult<FriendBatchResult>> Change(Func<FriendDataManager, Task<FriendResult<FriendBatchResult>>> change)
    {
        if (Client is not { } client)
            return Offline<FriendBatchResult>();
        var result = await change(client);
        // A request that has expired since the last fetch is still listed here.
        if (result.IsSuccess || result.Error is FriendError.NoRequest)
            await RefreshAsync();
        return result;
    }
}
