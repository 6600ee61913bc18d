namespace Quorvane.Dungeons;

/// <summary>
/// The mine's board: tiles that pickaxes break. After a number of them a chest turns up, and behind it a portal to the next
/// board. The mine's level is the number of battles won in it.
/// </summary>
public sealed partial class MineManager : ISaveHandler, IContentLockBinder, IBadgeHandler
{
    public const int MapColumn = 6;
    public const int MapSize = 36;
    public const int MaxPickaxeAmount = 30;
    public const float BasePickaxeRecoveryTime = 900;

    private readonly ItemManager _items;
    private readonly StageManager _stages;
    private readonly AbilityManager _abilities;
    private readonly TimedRecovery _recovery;
    private readonly ReactiveProperty<bool> _isBadge = new();
    private MineSaveData _saveData = new();
    private readonly QuestManager _quests;
    private readonly SaveManager _saves;
    private IContentLockManager? _locks;
    private IDisposable? _subscriptions;

    public MineManager(ItemManager items, QuestManager quests, StageManager stages, AbilityManager abilities, TimerManager timers, SaveManager saves)
    {
        (_items, _quests, _stages, _abilities, _saves) = (items, quests, stages, abilities, saves);
        _recovery = new TimedRecovery(timers, TimerManager.TimerType.PickaxeRecovery, () => GetMaxPickaxeAmount() - items.Get(CurrencyType.MinePickaxe),
            GetPickaxRecoveryTime, (pickaxes, isAway) => items.Add(CurrencyType.MinePickaxe, pickaxes, ActionLogType.Reward, ActionLogDetailType.Reward,
                isAway ? ItemTrace.PickaxeRecoveryOffline : ItemTrace.PickaxeRecovery));
    }

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>Row by row.</summary>
    public IReadOnlyList<MineTile> GetMap() => _saveData.Tiles ?? [];

    /// <summary>Battles won in the mine.</summary>
    public int GetMineLevel() => _stages.GetContentsLevel(BattleContents.Mine);

    /// <summary>Leaves out the level until a battle is won there.</summary>
    public static string NameOf(int level) => level > 0 ? Lang.K.main_mine_level(level) : BattleContents.Mine.GetBattleContentsName();

    public int GetOpenTileCount() => GetMap().Count(static tile => tile.IsOpen);

    public Tier GetBoxGrade() => _saveData.BoxGrade;

    public int GetBoxOpenCount() => _saveData.GetBoxCount;

    public int GetMaxPickaxeAmount() => (int)MathF.Round(MaxPickaxeAmount + _abilities.ValueOf(AbilityType.MaxPickaxe));

    /// <summary>Pickaxes are full: none recover.</summary>
    public bool ArePickaxesFull => _items.Get(CurrencyType.MinePickaxe) >= GetMaxPickaxeAmount();

    /// <summary>Seconds to recover a pickaxe.</summary>
    public float GetPickaxRecoveryTime() =>
        Math.Max(1, MathF.Round((1 - StatCalculator.GetStat(StatType.PickaxeRecovery).ToFloat()) * BasePickaxeRecoveryTime, 2));

    /// <summary>Possible rewards of a tile type at a level; a tile holds at most one.</summary>
    public List<RewardData> GetTileRewards(MineTileType type, int level)
    {
        CurrencyType[] currencies = [CurrencyType.Gold, CurrencyType.Gem, CurrencyType.UpgradeStone, CurrencyType.MinePickaxe, CurrencyType.StatueStone];
        return [.. currencies.Select(currency => new RewardData(currency, GetRewardAmount(currency, type, level))).Where(static reward => reward.Amount >= 1)];
    }

    public void SetContentLockManager(IContentLockManager contentLockManager) => _locks = contentLockManager;

    public void CheckBadge() =>
        _isBadge.Value = _locks?.IsLocked(ViewLocale.DungeonMine) is not true && _items.Get(CurrencyType.MinePickaxe) > 0;

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var playData = saveData.PlayData;
        var isNew = playData.Mine is null;
        _saveData = playData.Mine ??= new MineSaveData { RecoveryTime = -1 };
        if (_saveData.Tiles?.Length != MapSize)
            ResetMap();
        var missingPickaxes = GetMaxPickaxeAmount() - _items.Get(CurrencyType.MinePickaxe);
        if (isNew && missingPickaxes > 0)
            _items.Add(CurrencyType.MinePickaxe, missingPickaxes, ActionLogType.Reset, ActionLogDetailType.Acquire, ItemTrace.MinePickaxeInit);
        _recovery.Bind(() => _saveData.RecoveryTime, since => _saveData.RecoveryTime = since);
        _recovery.StartOnNextTick();
        _subscriptions?.Dispose();
        _subscriptions = Disposable.Combine(
            _abilities.GetAbilityObserver(AbilityType.MaxPickaxe)?.Subscribe(_ => _recovery.Refresh()) ?? Disposable.Empty,
            _items.SubscribeCurrency(CurrencyType.MinePickaxe, _ =>
            {
                _recovery.Refresh();
                CheckBadge();
            }));
    }

    public void Dispose()
    {
        _subscriptions?.Dispose();
        _isBadge.Dispose();
    }
}
