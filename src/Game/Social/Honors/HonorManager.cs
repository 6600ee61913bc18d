namespace Quorvane.Social;

/// <summary>
/// Who was the first to get somewhere. The player takes every honor that he has earned while nobody holds it, and gems for
/// each that has a holder, whoever that is.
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
    private bool _isAskedAgain;
    private bool _isOver;

    public HonorManager(ItemManager items, SaveManager saves, StageManager stages, ChallengeModeManager challenges, NetworkManager? network)
    {
        (_items, _saves, _stages, _challenges, _network) = (items, saves, stages, challenges, network);
        _subscriptions = Disposable.Combine(stages.OnNewBest.Subscribe(_ => TakeEarned()), challenges.OnNewStars.Subscribe(_ => TakeEarned()));
    }

    /// <summary>Gems wait for the player.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public RankData? GetHolder(HonorSlot slot) => _honors.GetValueOrDefault(slot.Key);

    public bool IsReceived(HonorSlot slot) => _saveData.ReceivedSlotKeys.Contains(slot.Key);

    public bool CanClaim(HonorSlot slot) => GetHolder(slot) is not null && !IsReceived(slot);

    public bool HasUnclaimedReward(HonorContentType type) => type.GetSlots().Any(CanClaim);

    /// <summary>Grants the gems of honors, of each once, and answers what to show.</summary>
    public List<ItemBase> ClaimRewards(IEnumerable<HonorSlot> slots)
    {
        var due = slots.Where(CanClaim).ToList();
        if (due.Count == 0)
            return [];
        due.ForEach(slot => _saveData.ReceivedSlotKeys.Add(slot.Key));
        var granted = _items.Add([new RewardData(CurrencyType.Gem, RewardGemAmount * due.Count)], ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.HonorReward, true);
        _saves.LateSaveData();
        CheckBadge();
        return granted;
    }

    /// <summary>Asks who holds what, and takes what the player has earned before anybody else.</summary>
    public async Task RefreshAsync()
    {
        if (_network?.DbManager is not { } tree)
            return;
        if (_isRefreshing)
        {
            _isAskedAgain = true;
            return;
        }
        _isRefreshing = true;
        try
        {
            Keep(await tree.GetHonor());
            var earned = FindEarned();
            // He may leave the game in the middle; his next one takes the rest.
            foreach (var slot in earned.TakeWhile(_ => !_isOver))
                await FunctionManager.SetHonor(slot.Key, RankEntry.Create(GetProgress(slot.Type)));
            if (earned.Count > 0)
                Keep(await tree.GetHonor());
        }
        finally
        {
            _isRefreshing = false;
        }
        if (!_isAskedAgain)
            return;
        _isAskedAgain = false;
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
        _isOver = true;
        _subscriptions.Dispose();
        _isBadge.Dispose();
    }

    /// <summary>What is known stays when the backend can't be read. An answer may come after the player has left.</summary>
    internal void Keep(Dictionary<string, RankData>? honors)
    {
        if (_isOver)
            return;
        _honors = honors ?? _honors;
        foreach (var own in _honors.Values.Where(holder => holder.numberId == _network?.GetUserNumberId()))
            own.portrait = _saves.GetSaveData().PlayData.Portrait?.GetPortraitCode() ?? 0;
        CheckBadge();
    }

    private void TakeEarned()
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
