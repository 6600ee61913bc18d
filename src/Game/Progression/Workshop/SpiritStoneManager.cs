namespace Quorvane.Progression;

/// <summary>The spirit stones: those kept, the new ones that wait for a decision, and the one in each element's slot.</summary>
public sealed partial class SpiritStoneManager(
    ItemManager itemManager, QuestManager questManager, StageManager stageManager, SaveManager saveManager, StatManager statManager)
    : IItemHandler, IStatHandler, IContentLockBinder, IBadgeHandler
{
    /// <summary>The capacity shown on screens; it isn't enforced.</summary>
    public const int MaxStoreCount = 40;

    /// <summary>Elements whose slot opens with a chapter.</summary>
    private static readonly Dictionary<SkillAttribute, int> SlotChapters = new()
    {
        [SkillAttribute.Wind] = 4,
        [SkillAttribute.Light] = 6,
        [SkillAttribute.Dark] = 9,
    };

    private readonly List<SpiritStoneItem> _inventory = [];
    private readonly List<SpiritStoneItem> _tempStones = [];
    private readonly SpiritStoneItem?[] _equippedStones = new SpiritStoneItem?[ValidAttributes.Count];
    private readonly ReactiveProperty<bool> _isBadge = new();
    private SpiritStoneWorkshopSave _saveData = new();
    private StatData? _statData;
    private IContentLockManager? _contentLockManager;
    private IDisposable? _currencyDisposable;

    public static IReadOnlyList<SkillAttribute> ValidAttributes { get; } =
        [SkillAttribute.Fire, SkillAttribute.Ice, SkillAttribute.Lightning, SkillAttribute.Wind, SkillAttribute.Light, SkillAttribute.Dark];

    public WorkshopManager Workshop { get; } = new(questManager);

    public SpiritStoneStats Stats { get; } = new();

    /// <summary>The kept stones, including the equipped ones.</summary>
    public IReadOnlyList<SpiritStoneItem> Inventory => _inventory;

    /// <summary>New stones, to be equipped or sold.</summary>
    public IReadOnlyList<SpiritStoneItem> TempStones => _tempStones;

    /// <summary>Rises with every change, so that screens know when to re-sort.</summary>
    public int Revision { get; private set; }

    public SettingAutoStone AutoStoneSetting { get; private set; } = new();

    public ItemType ItemType => ItemType.EquipStone;
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public SpiritStoneItem? GetEquippedStone(SkillAttribute attribute) => _equippedStones.ElementAtOrDefault((int)attribute);

    public bool CheckSlotLock(SkillAttribute attribute) =>
        SlotChapters.TryGetValue(attribute, out var chapter) && stageManager.GetHighestStageToInt() < stageManager.GetStageToInt(chapter, 0);

    /// <summary>Tells the player how to open a slot.</summary>
    public string GetSlotLockDescription(SkillAttribute attribute) =>
        Lang.K.lockType_StageClear(stageManager.GetStageString(SlotChapters.GetValueOrDefault(attribute), 0, false));

    /// <summary>Puts a stone into its element's slot. The one that was there is kept.</summary>
    public void Attach(SpiritStoneItem stone)
    {
        StoreGem(stone);
        GetEquippedStone(stone.EquipSlotType)?.IsEquipped = false;
        stone.IsEquipped = true;
        SetSlot(stone.EquipSlotType, stone);
    }

    public void Detach(SpiritStoneItem stone)
    {
        stone.IsEquipped = false;
        if (GetEquippedStone(stone.EquipSlotType) == stone)
            SetSlot(stone.EquipSlotType, null);
    }

    public bool Owns(SpiritStoneItem stone) => _saveData.Stones.ContainsKey(stone.SaveData.Id);

    /// <summary>Sells an owned stone; returns the shards paid for it.</summary>
    public int Dismantle(SpiritStoneItem stone)
    {
        if (!Owns(stone))
            return 0;
        itemManager.Use(stone, ActionLogType.Sell, ActionLogDetailType.Sell, ItemTrace.EquipStoneSell);
        var price = SpiritStoneOdds.GetSalePrice(stone.Tier);
        itemManager.Add(CurrencyType.EquipStone, price, ActionLogType.Sell, ActionLogDetailType.Acquire, ItemTrace.EquipStoneSell);
        return price;
    }

    /// <summary>What equipping the stone would do to the hero's battle power.</summary>
    public BigNumber GetPower(SpiritStoneItem stone)
    {
        var save = saveManager.GetSaveData();
        var abilities = StatCalculator.GetAbilityStats();
        var source = StatCalculator.GetUserStatData(save);
        var powerBefore = StatCalculator.CalcBattlePower(StatCalculator.Calc(source, abilities));
        source.EquippedSpiritStones.RemoveAll(equipped => equipped.SkillAttribute == stone.EquipSlotType);
        source.EquippedSpiritStones.Add(stone.SaveData);
        return StatCalculator.CalcBattlePower(StatCalculator.Calc(source, abilities)) - powerBefore;
    }

    public List<ItemBase> Add(ItemBase item)
    {
        if (item is not SpiritStoneItem stone)
            return [];
        if (_saveData.Stones.TryAdd(stone.SaveData.Id, stone.SaveData))
        {
            (stone.IsInventory ? _inventory : _tempStones).Add(stone);
            Revision++;
            Workshop.AddExp(1);
            CheckBadge();
        }
        return [stone];
    }

    public List<ItemBase> Add(RewardData reward) => [];

    public void Use(ItemBase item)
    {
        if (item is not SpiritStoneItem stone || !_saveData.Stones.Remove(stone.SaveData.Id))
            return;
        Detach(stone);
        _inventory.Remove(stone);
        _tempStones.Remove(stone);
        Revision++;
        CheckBadge();
    }

    public ItemBase ConvertToDisplayItem(RewardData item) => Stats.CreateItem(new SpiritStoneSave(-1) { Tier = item.Tier });

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge() => CheckBadge(itemManager.Get(CurrencyType.EquipStone));

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.ItemData.SpiritStone ??= new SpiritStoneWorkshopSave();
        var settings = saveData.PlayDataExt.Setting ??= new SettingSaveData();
        AutoStoneSetting = settings.autoStone ??= SpiritStoneAutoCreateFilter.NewSettings;
        _statData = statData as StatData;
        Workshop.Bind(_saveData);
        LoadStones();
        _currencyDisposable?.Dispose();
        _currencyDisposable = itemManager.SubscribeCurrency(CurrencyType.EquipStone, CheckBadge);
    }

    public void CalcStat(UserStatSourceData source, ContentStat contentStat) =>
        Stats.CalcEquippedStats(source.EquippedSpiritStones, contentStat.Workshop);

    public void Dispose()
    {
        _currencyDisposable?.Dispose();
        Workshop.Dispose();
    }

    private void LoadStones()
    {
        _inventory.Clear();
        _tempStones.Clear();
        foreach (var attribute in ValidAttributes)
            SetSlot(attribute, null);
        foreach (var stone in _saveData.Stones.Values.Select(Stats.CreateItem))
        {
            (stone.IsInventory ? _inventory : _tempStones).Add(stone);
            if (stone.IsEquipped)
                Attach(stone);
        }
    }

    private void StoreGem(SpiritStoneItem stone)
    {
        if (_tempStones.Remove(stone))
            _inventory.Add(stone);
        stone.IsInventory = true;
    }

    private void SetSlot(SkillAttribute attribute, SpiritStoneItem? stone)
    {
        _equippedStones[(int)attribute] = stone;
        Revision++;
        _statData?.EquippedStones[(int)attribute] = stone?.SaveData;
        statManager.ScheduleUpdate();
    }

    /// <summary>A stone is waiting, or there are shards for one.</summary>
    private void CheckBadge(BigInteger shards) => _isBadge.Value =
        _contentLockManager?.IsLocked(ViewLocale.CharacterWorkshop) is not true && (shards >= Price || PendingStone is not null);
}
