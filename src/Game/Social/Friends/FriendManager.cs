namespace Quorvane.Social;

/// <summary>The player's friends as the backend last told them, what he may do with them, and the gifts of the day.</summary>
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

    /// <summary>The player's own number; 0 where nobody is signed in.</summary>
    public long OwnNumber => _network?.GetUserNumberId() ?? 0;

    /// <summary>None before the backend has answered.</summary>
    public ReadOnlyReactiveProperty<FriendGetData?> FriendData => _friendData;

    /// <summary>Somebody asks to be a friend, or a gift waits.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>The day in whose name gifts are sent and taken; 0 until the server has told it.</summary>
    public long CurrentDay { get; private set; }

    public int FriendCount => Friends.Count;

    public int RequestInCount => _friendData.Value?.RequestsIn?.Count ?? 0;

    private Dictionary<string, FriendEntry> Friends => _friendData.Value?.Friends ?? [];

    private FriendDataManager? Client => _network?.FriendDataManager;

    public bool IsFriend(string id) => Friends.ContainsKey(id);

    /// <summary>The player has asked him, and hasn't been answered yet.</summary>
    public bool IsRequested(string id) => _requestedIds.Contains(id) || _friendData.Value?.RequestsOut?.ContainsKey(id) is true;

    public void CheckBadge() => _isBadge.Value = RequestInCount > 0 || RemainingReceiveCount(CurrentDay) > 0 && GetClaimableSenders(Gifts, CurrentDay).Count > 0;

    public void DailyReset(long resetTime)
    {
        if (_friendSaveData.ResetTime >= resetTime)
            return;
        KeepOnly(_friendSaveData.ReceivedGiftDays, resetTime);
        KeepOnly(_friendSaveData.SentGiftDays, resetTime);
        StartCount(resetTime);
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

    private static void KeepOnly(Dictionary<string, long> days, long day)
    {
        foreach (var (id, noted) in days)
        {
            if (noted != day)
                days.Remove(id);
        }
    }
}
