namespace Quorvane.Progression;

/// <summary>The player's runes: what he owns of each kind, and the three that he wears.</summary>
public sealed partial class RuneManager(ItemManager itemManager, StatManager statManager, IEnumerable<RuneItem>? metaData = null)
    : IItemHandler, IStatHandler, IContentLockBinder, IBadgeHandler
{
    private readonly OrderedDictionary<RuneKey, RuneItem> _runes = ByKey(metaData ?? DataLoader.DataLoad<RuneItem>("Data/Rune"));
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly ReactiveProperty<bool> _isBadgeSlot = new();
    private RuneSaveData _saveData = new();
    private StatData? _statData;
    private IContentLockManager? _contentLockManager;

    public ItemType ItemType => ItemType.Rune;
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>An empty slot could be filled.</summary>
    public ReadOnlyReactiveProperty<bool> IsBadgeSlot => _isBadgeSlot;

    /// <summary>A rune has enough spare copies for a level.</summary>
    public bool CanLevelUpAny { get; private set; }

    /// <summary>Every kind, owned or not, in the table's order.</summary>
    public IReadOnlyList<RuneItem> GetRuneList() => _runes.Values;

    public List<RuneItem> GetRuneList(Tier tier) => [.. _runes.Values.Where(rune => rune.Tier == tier)];

    public RuneItem? GetRune(RuneKey key) => _runes.GetValueOrDefault(key);

    /// <summary>Another player's rune; null if this game doesn't know its kind.</summary>
    public RuneItem? GenerateRune(RuneItemSaveSimple? simpleData)
    {
        if (simpleData is null || GetRune(simpleData.Key) is not { } meta)
            return null;
        var rune = meta.Clone(withSaveData: false);
        rune.SaveData = new RuneItemSaveData { Key = simpleData.Key, Level = simpleData.Level, EquippedSlot = simpleData.EquippedSlot };
        return rune;
    }

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge()
    {
        var isUnlocked = _contentLockManager?.IsLocked(ViewLocale.CharacterRune) is not true;
        _isBadgeSlot.Value = isUnlocked && HasEquippableEmptySlot();
        CanLevelUpAny = _runes.Values.Any(rune => CheckAvailableLevelUp(rune, useMasterPiece: false, showNotice: false));
        _isBadge.Value = _isBadgeSlot.Value || isUnlocked && CanLevelUpAny;
    }

    /// <summary>Keeps one entry per kind in the record, and corrects invalid slots.</summary>
    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.PlayData.Rune ??= new RuneSaveData();
        _statData = statData as StatData;
        var records = (_saveData.runeList ?? []).DistinctBy(record => record.Key).ToDictionary(record => record.Key);
        foreach (var rune in _runes.Values)
            rune.SaveData = records.GetValueOrDefault(rune.SubType) ?? new RuneItemSaveData { Key = rune.SubType };
        _saveData.runeList = [.. _runes.Values.Select(rune => rune.SaveData!)];
        UnlockSlots();
        var worn = GetEquippedRunes(_saveData).ToDictionary(entry => entry.Rune, entry => entry.Slot);
        foreach (var rune in _runes.Values)
            rune.SaveData!.EquippedSlot = (int)worn.GetValueOrDefault(rune);
        UpdateStatData();
    }

    public void Dispose()
    {
        _isBadge.Dispose();
        _isBadgeSlot.Dispose();
    }

    private static OrderedDictionary<RuneKey, RuneItem> ByKey(IEnumerable<RuneItem> rows)
    {
        var runes = new OrderedDictionary<RuneKey, RuneItem>();
        foreach (var row in rows)
            runes.TryAdd(row.SubType, row);
        return runes;
    }
}
