namespace Quorvane.Progression;

/// <summary>The player's equipment: the bag, the stacks of generic merge ingredients, and what the hero wears.</summary>
public sealed partial class EquipmentManager(ItemManager itemManager, QuestManager questManager, CodexManager codexManager, StatManager statManager)
    : IItemHandler, IStatHandler, IContentLockBinder, IBadgeHandler
{
    private readonly Dictionary<EquipmentKey, EquipmentData> _equipmentData =
        DataLoader.DataLoad<EquipmentData>("Data/Equipments").ToDictionary(row => row.Key);

    private readonly OrderedDictionary<long, EquipmentItem> _pieces = [];
    private readonly OrderedDictionary<(EquipmentSlotType Slot, Tier Tier), EquipmentItem> _promotions = [];
    private readonly EquipmentItem?[] _equipped = new EquipmentItem?[EquipmentSlotTypeHelper.ValidLength];
    private EquipmentInventorySave _save = new();
    private StatData? _statData;

    private readonly Subject<EquipmentItem> _rareFound = new();
    private readonly Subject<(EquipmentItem Before, EquipmentItem After)> _merged = new();

    private readonly Subject<EquipmentItem> _ascensionPending = new();

    public ItemType ItemType => ItemType.Equipments;

    /// <summary>Emits each new piece of tier A or above, except higher grades and pieces returned by resets.</summary>
    public Observable<EquipmentItem> OnRareFound => _rareFound;

    /// <summary>Emits each piece replaced by a merge.</summary>
    public Observable<(EquipmentItem Before, EquipmentItem After)> OnMerged => _merged;

    /// <summary>Emits each piece that is put back while it could ascend.</summary>
    public Observable<EquipmentItem> OnAscensionPending => _ascensionPending;

    /// <summary>Rises with every change, so that screens know when to re-sort.</summary>
    public int Revision { get; private set; }

    /// <summary>Every owned piece, the oldest first.</summary>
    public IReadOnlyList<EquipmentItem> Inventory => _pieces.Values;

    /// <summary>The stacks of generic merge ingredients, one for each slot and tier.</summary>
    public IReadOnlyList<EquipmentItem> Promotions => _promotions.Values;

    /// <summary>By <see cref="EquipmentSlotType"/>.</summary>
    public IReadOnlyList<EquipmentItem?> Equipped => _equipped;

    public EquipmentItem? GetSlotEquipment(EquipmentSlotType slot) => slot.IsValid() ? _equipped[(int)slot] : null;

    public EquipmentData? GetEquipment(EquipmentKey key) => _equipmentData.GetValueOrDefault(key);

    public EquipmentItem? GetPromotion(EquipmentSlotType slot, Tier tier) => _promotions.GetValueOrDefault((slot, tier));

    public bool Owns(EquipmentItem piece) => _pieces.GetValueOrDefault(piece.Id) == piece;

    /// <summary>A new piece that nobody owns yet, with tier and grade clamped to the valid range.</summary>
    public EquipmentItem? GenerateEquipment(EquipmentKey key, Tier tier, int grade)
    {
        if (GetEquipment(key) is not { } kind)
            return null;
        tier = (Tier)Math.Clamp((int)tier, (int)Tier.D, (int)Tier.SS);
        return new(kind, new EquipmentSave { Key = key, Tier = tier, Grade = Math.Clamp(grade, 0, tier.GetMaxGrade()), Amount = 1 });
    }

    /// <summary>A piece that another player wears.</summary>
    public EquipmentItem? GenerateEquipment(EquipmentSaveSimple worn) =>
        GetEquipment(worn.Key) is { } kind ? new(kind, new EquipmentSave(worn)) : null;

    public static EquipmentItem GeneratePromotion(EquipmentKey key, Tier tier, BigInteger amount)
    {
        var kind = EquipmentData.CreatePromotion(key, tier);
        return new(kind, new EquipmentSave { Key = kind.Key, Tier = tier, Amount = (int)BigInteger.Max(1, amount) });
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _statData = statData as StatData;
        var itemData = saveData.ItemData;
        var isNew = itemData.Equip is null;
        _save = itemData.Equip ??= new EquipmentInventorySave();
        LoadInventory();
        if (isNew)
            GiveStarterKit();
        _currencyDisposable?.Dispose();
        _currencyDisposable = Disposable.Combine(
            itemManager.SubscribeCurrency(CurrencyType.UpgradeStone, _ => CheckBadgeLevelUp()),
            itemManager.SubscribeCurrency(CurrencyType.EquipmentRecipe, _ => CheckBadgeLevelUp()));
    }

    public void Dispose() => _currencyDisposable?.Dispose();

    private void GiveStarterKit()
    {
        var sword = new RewardData(ItemType.Equipments, nameof(EquipmentKey.Sword_Normal_0), 1, Tier.D, 0);
        foreach (var piece in itemManager.Add(sword, ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.EquipmentInitReward))
            Equip((EquipmentItem)piece);
        itemManager.Add(CurrencyType.UpgradeStone, 2, ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.EquipmentInitReward);
    }

    private void LoadInventory()
    {
        _pieces.Clear();
        _promotions.Clear();
        Array.Clear(_equipped);
        _save.InitializeEquippedEquipmentCache();
        foreach (var record in _save.Equipments)
            LoadPiece(record);
        LoadPromotions();
        _mergeStock = null;
    }

    private void LoadPiece(EquipmentSave record)
    {
        if (GetEquipment(record.Key) is not { } kind)
        {
            Log.Error($"[Equipment] Saved piece {record.Id} has an unknown key: {record.Key}");
            return;
        }
        record.Amount = 1;
        // Pieces are stored by id, so each needs its own.
        if (record.Id <= 0 || _pieces.ContainsKey(record.Id))
            record.Id = ++_save.Total;
        _save.Total = Math.Max(_save.Total, record.Id);
        var piece = new EquipmentItem(kind, record);
        _pieces.Add(record.Id, piece);
        if (!record.IsEquipped)
            return;
        GetSlotEquipment(piece.SubSlotType)?.SaveData.IsEquipped = false;
        SetSlot(piece.SubSlotType, piece);
    }

    /// <summary>Merges several records of a stack.</summary>
    private void LoadPromotions()
    {
        foreach (var record in _save.promotions.ToList())
        {
            var stack = new EquipmentItem(EquipmentData.CreatePromotion(record.Key, record.Tier), record);
            if (_promotions.TryAdd((stack.SubSlotType, stack.Tier), stack))
                continue;
            _promotions[(stack.SubSlotType, stack.Tier)].Add(stack.Amount);
            _save.promotions.Remove(record);
        }
    }
}
