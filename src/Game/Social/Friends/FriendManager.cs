namespace Quorvane.Social;

/// <summary>The player's friends as last fetched, their requests, and the gifts of the day.</summary>
public sealed partial class FriendManager : ISaveHandler, IBadgeHandler, IDailyResetHandler
{
    public const int MaxFriendCount = 30;
    public const int RequestExpiryDays = 7;
    public const long RefreshCooldownMs = TimeUtils.OneHourMillisecond;

    private readonly ItemManager _items;
    private readonly NetworkManager? _network;
    private readonly ReactiveProperty<FriendGetData?> _friendData = new();
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly HashSet<string> _requestedIds = [];
    private readonly IDisposable _subscriptions;
    private FriendSaveData _friendSaveData = new();
    private long _lastFlagUpdatedAt;
    private long _lastRefreshAt;
    private bool _disposed;

    public FriendManager(ItemManager items, NetworkManager? network)
    {
        (_items, _network) = (items, network);
        _subscriptions = Disposable.Combine(
            TimeUtils.SubscribeTimeChange(time =>
            {
                CurrentDay = time.Day;
                CheckBadge();
            }),
            SubscribeData.FriendFlag.Subscribe(flag =>
            {
                if (flag is null || flag.UpdatedAt <= _lastFlagUpdatedAt)
                    return;
                _lastFlagUpdatedAt = flag.UpdatedAt;
                _ = RefreshAsync();
            }));
    }

    /// <summary>The player's own number; 0 if nobody is signed in.</summary>
    public long OwnNumber => _network?.GetUserNumberId() ?? 0;

    /// <summary>Null until the backend has answered.</summary>
    public ReadOnlyReactiveProperty<FriendGetData?> FriendData => _friendData;

    /// <summary>A friend request or a gift is waiting.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>The day that gifts are sent and claimed for; 0 until the server time is known.</summary>
    public long CurrentDay { get; private set; }

    public int FriendCount => Friends.Count;

    public int RequestInCount => _friendData.Value?.RequestsIn?.Count ?? 0;

    private Dictionary<string, FriendEntry> Friends => _friendData.Value?.Friends ?? [];

    private FriendDataManager? Client => _network?.FriendDataManager;

    public bool IsFriend(string id) => Friends.ContainsKey(id);

    /// <summary>Whether a request to this player is pending.</summary>
    public bool IsRequested(string id) => _requestedIds.Contains(id) || _friendData.Value?.RequestsOut?.ContainsKey(id) is true;

    public void CheckBadge() =>
        _isBadge.Value = RequestInCount > 0 || RemainingReceiveCount(CurrentDay) > 0 && GetClaimableSenders(Gifts, CurrentDay).Count > 0;

    public void DailyReset(long resetTime)
    {
        if (_friendSaveData.ResetTime >= resetTime)
            return;
        RemoveOtherDays(_friendSaveData.ReceivedGiftDays, resetTime);
        RemoveOtherDays(_friendSaveData.SentGiftDays, resetTime);
        ResetOldCount(resetTime);
        _friendSaveData.ResetTime = resetTime;
        CheckBadge();
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _friendSaveData = saveData.PlayDataExt.Friend ??= new FriendSaveData();
        _friendSaveData.ReceivedGiftDays ??= [];
        _friendSaveData.SentGiftDays ??= [];
    }

    public void Dispose()
    {
        _disposed = true;
        _subscriptions.Dispose();
        _friendData.Dispose();
        _isBadge.Dispose();
    }

    internal void SetFriendData(FriendGetData data)
    {
        _lastRefreshAt = TimeUtils.GetCurrentTime();
        _requestedIds.RemoveWhere(id => data.Friends?.ContainsKey(id) is true);
        _friendData.Value = data;
        CheckBadge();
    }

    private static void RemoveOtherDays(Dictionary<string, long> days, long day)
    {
        foreach (var (id, markedDay) in days)
        {
            if (markedDay != day)
                days.Remove(id);
        }
    }
}
