namespace Quorvane.Social;

/// <summary>
/// Who reached each goal first. The player takes every honor he has earned that nobody holds yet, and gems for each honor that has a holder, whoever it is.
/// </summary>
public sealed class HonorManager : ISaveHandler, IBadgeHandler
{
    public const int RewardGemAmount = 50;

    private readonly ItemManager _items;
    private readonly SaveManager _saves;
    private readonly StageManager _stages;
    private readonly ChallengeModeManager _challenges;
    private readonly NetworkManager? _network;
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly IDisposable _subscriptions;
    private Dictionary<string, RankData> _honors = [];
    private HonorSaveData _saveData = new();
    private bool _isRefreshing;
    private bool _isRefreshPending;
    private bool _isDisposed;

    public HonorManager(ItemManager items, SaveManager saves, StageManager stages, ChallengeModeManager challenges, NetworkManager? network)
    {
        (_items, _saves, _stages, _challenges, _network) = (items, saves, stages, challenges, network);
        _subscriptions = Disposable.Combine(stages.OnNewBest.Subscribe(_ => ClaimEarned()), challenges.OnNewStars.Subscribe(_ => ClaimEarned()));
    }

    /// <summary>Gems can be claimed.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public RankData? GetHolder(HonorSlot slot) => _honors.GetValueOrDefault(slot.Key);

    public bool IsReceived(HonorSlot slot) => _saveData.ReceivedSlotKeys.Contains(slot.Key);

    public bool CanClaim(HonorSlot slot) => GetHolder(slot) is not null && !IsReceived(slot);

    public bool HasUnclaimedReward(HonorContentType type) => type.GetSlots().Any(CanClaim);

    /// <summary>Grants the gems of each honor once; returns what to show.</summary>
    public List<ItemBase> ClaimRewards(IEnumerable<HonorSlot> slots)
    {
        var claimable = slots.Where(CanClaim).ToList();
        if (claimable.Count == 0)
            return [];
        claimable.ForEach(slot => _saveData.ReceivedSlotKeys.Add(slot.Key));
        var granted = _items.Add([new RewardData(CurrencyType.Gem, RewardGemAmount * claimable.Count)],
            ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.HonorReward, true);
        _saves.LateSaveData();
        CheckBadge();
        return granted;
    }

    /// <summary>Fetches the holders, and claims what the player was first to earn.</summary>
    public async Task RefreshAsync()
    {
        if (_network?.DbManager is not { } database)
            return;
        if (_isRefreshing)
        {
            _isRefreshPending = true;
            return;
        }
        _isRefreshing = true;
        try
        {
            SetHonors(await database.GetHonor());
            var earned = FindEarned();
            // If the player quits midway, the next session claims the rest.
            foreach (var slot in earned.TakeWhile(_ => !_isDisposed))
                await FunctionManager.SetHonor(slot.Key, RankEntry.Create(GetProgress(slot.Type)));
            if (earned.Count > 0)
                SetHonors(await database.GetHonor());
        }
        finally
        {
            _isRefreshing = false;
        }
        if (!_isRefreshPending)
            return;
        _isRefreshPending = false;
        await RefreshAsync();
    }

    public void CheckBadge() => _isBadge.Value = HonorContentTypeExtension.AllSlots.Any(CanClaim);

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.PlayDataExt.Honor ??= new HonorSaveData();
        CheckBadge();
        _ = RefreshAsync();
    }

    public void Dispose()
    {
        _isDisposed = true;
        _subscriptions.Dispose();
        _isBadge.Dispose();
    }

    /// <summary>Keeps the known honors if the backend can't be read. The answer may come after disposal.</summary>
    internal void SetHonors(Dictionary<string, RankData>? honors)
    {
        if (_isDisposed)
            return;
        _honors = honors ?? _honors;
        foreach (var ownHonor in _honors.Values.Where(holder => holder.numberId == _network?.GetUserNumberId()))
            ownHonor.portrait = _saves.GetPortraitCode();
        CheckBadge();
    }

    private void ClaimEarned()
    {
        if (FindEarned().Count > 0)
            _ = RefreshAsync();
    }

    private List<HonorSlot> FindEarned() =>
        [.. HonorContentTypeExtension.AllSlots.Where(slot => GetHolder(slot) is null && slot.Milestone <= GetProgress(slot.Type))];

    private int GetProgress(HonorContentType type) => type switch
    {
        HonorContentType.MainChapter => _stages.GetHighestStageChapter() + 1,
        HonorContentType.Challenge => _challenges.GetTotalStarCount(),
        _ => Dungeon.Find(type.GetBoard()) is { } dungeon ? _stages.GetLevelsWon(dungeon.Contents) : 0,
    };
}
