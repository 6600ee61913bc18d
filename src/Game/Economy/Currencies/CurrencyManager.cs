namespace Quorvane.Economy;

/// <summary>Holds the currency balances. Add and spend only through <see cref="ItemManager"/>.</summary>
public sealed class CurrencyManager(QuestManager questManager) : ICurrencyHandler<CurrencyType>, IDailyResetHandler, IContentLockBinder
{
    private readonly CurrencyStorage<CurrencyItem, CurrencyType> _currencyStorage = new();
    private readonly ReactiveProperty<bool> _isBadgeInventory = new();
    private SaveData? _saveData;
    private IIdleIncome? _idleIncome;
    private RewardBoxRoller? _rewardBoxRoller;

    public ItemType ItemType => ItemType.Currency;

    /// <summary>Incremented on every balance change.</summary>
    public int Revision => _currencyStorage.Revision;

    /// <summary>Whether the inventory holds a box or ticket that the player hasn't seen this session.</summary>
    public ReadOnlyReactiveProperty<bool> IsBadgeInventory => _isBadgeInventory;

    /// <summary>A new save has no stage record yet when this service binds to it.</summary>
    private int Chapter => _saveData?.PlayData.Stage?.Chapter ?? 0;

    /// <summary>Boxes pay the chapter's idle income.</summary>
    public void BindManagers(IIdleIncome income) => _idleIncome = income;

    public void SetContentLockManager(IContentLockManager contentLockManager) =>
        _rewardBoxRoller = new RewardBoxRoller(() => Chapter, _idleIncome!, new ContentLockRewardBoxUnlockChecker(contentLockManager));

    /// <summary>Whether the currency is a box or ticket that can be opened from the inventory.</summary>
    public static bool IsUsable(CurrencyType type) => type is CurrencyType.Gold_2Hour or CurrencyType.Gold_8Hour or CurrencyType.Gold_24Hour
        or CurrencyType.EquipStone_2Hour or CurrencyType.EquipStone_8Hour or CurrencyType.EquipStone_24Hour
        or CurrencyType.UpgradeStone_2Hour or CurrencyType.UpgradeStone_8Hour or CurrencyType.UpgradeStone_24Hour
        or CurrencyType.WeaponSelectionTicketA or CurrencyType.EquipSelectionTicketA or CurrencyType.EquipSelectionTicketS
        or CurrencyType.RandomRewardBox || type.IsEquipmentSummonTicket() || type.IsRuneBox() || type.IsArtifactBox();

    public void MarkInventorySeen() => _isBadgeInventory.Value = false;

    public bool CanUse(CurrencyType type) => IsUsable(type) && GetAmount(type) > 0;

    /// <summary>The contents of one box, or the possible contents of a random one.</summary>
    public List<ItemBase> GetUsableReward(CurrencyType type) => type switch
    {
        CurrencyType.WeaponSelectionTicketA => [new CurrencyItem(type)],
        CurrencyType.RandomRewardBox => _rewardBoxRoller?.Preview() ?? [],
        _ when _idleIncome is null => [],
        CurrencyType.Gold_2Hour => GetIdleGold(2),
        CurrencyType.Gold_8Hour => GetIdleGold(8),
        CurrencyType.Gold_24Hour => GetIdleGold(24),
        CurrencyType.EquipStone_2Hour => GetIdleShards(2),
        CurrencyType.EquipStone_8Hour => GetIdleShards(8),
        CurrencyType.EquipStone_24Hour => GetIdleShards(24),
        CurrencyType.UpgradeStone_2Hour => GetIdleUpgradeStones(2),
        CurrencyType.UpgradeStone_8Hour => GetIdleUpgradeStones(8),
        CurrencyType.UpgradeStone_24Hour => GetIdleUpgradeStones(24),
        _ => [],
    };

    public List<ItemBase> OpenRandomRewardBox(int count) => _rewardBoxRoller?.Open(count) ?? [];

    public ItemBase Add(CurrencyType type, BigInteger amount)
    {
        var change = _currencyStorage.Add(type, amount);
        if (CanUse(type))
            _isBadgeInventory.Value = true;
        return change;
    }

    public ItemBase Use(CurrencyType type, BigInteger amount)
    {
        var change = _currencyStorage.Use(type, amount);
        if (type == CurrencyType.Gem)
            questManager.UpdateProgress(QuestType.UseGem, amount);
        return change;
    }

    public BigInteger GetAmount(CurrencyType type) => _currencyStorage.GetAmount(type);

    public IDisposable SubscribeCurrency(CurrencyType type, Action<BigInteger> onNext) => GetObservable(type).Subscribe(onNext);

    public Observable<BigInteger> GetObservable(CurrencyType type) => _currencyStorage.GetObservable(type);

    public void Reset(CurrencyType type) => throw new NotSupportedException("Only event currencies can be reset.");

    public List<ItemBase> Add(ItemBase item) => item is CurrencyItem currency ? [Add(currency.SubType, currency.Amount)] : [];

    public List<ItemBase> Add(RewardData reward) =>
        reward.ReadSubType<CurrencyType>(ItemType, "currency") is { } type ? [Add(type, reward.Amount.ToBigInteger())] : [];

    public void Use(ItemBase item)
    {
        if (item is CurrencyItem currency)
            Use(currency.SubType, currency.Amount);
    }

    /// <summary>Doesn't count as spending for quests.</summary>
    public void UndoAdd(ItemBase stored)
    {
        if (stored is CurrencyItem currency)
            _currencyStorage.Use(currency.SubType, currency.Amount);
    }

    public ItemBase? ConvertToDisplayItem(RewardData item) => item.ReadSubType<CurrencyType>(ItemType, "currency") is { } type
        ? new CurrencyItem(type, item.Amount.ToBigInteger()) { DropChance = item.DropChance }
        : null;

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData;
        _currencyStorage.Init(saveData.CurrencyData.Currency ??= []);
        _isBadgeInventory.Value = Enum.GetValues<CurrencyType>().Any(CanUse);
    }

    /// <summary>Resets the daily totals of every item.</summary>
    public void DailyReset(long resetTime)
    {
        if (_saveData?.CurrencyData is not { } record || record.LogDailyReset >= resetTime)
            return;
        record.LogDailyReset = resetTime;
        foreach (var log in record.Log.Values.SelectMany(logsOfType => logsOfType.Values))
            log.DailyReset();
    }

    public void Dispose()
    {
        _currencyStorage.Dispose();
        _isBadgeInventory.Dispose();
    }

    private List<ItemBase> GetIdleGold(float hours) =>
        [new CurrencyItem(CurrencyType.Gold, _idleIncome!.GetIdleRewardGoldPerHour(Chapter, hours, isClearBattle: false))];

    private List<ItemBase> GetIdleShards(float hours) =>
        [new CurrencyItem(CurrencyType.EquipStone, _idleIncome!.GetIdleRewardEquipStonePerHour(Chapter, hours, isClearBattle: false))];

    private List<ItemBase> GetIdleUpgradeStones(float hours) =>
        [new CurrencyItem(CurrencyType.UpgradeStone, _idleIncome!.GetIdleRewardUpgradeStonePerHour(Chapter, hours, isClearBattle: false))];
}
