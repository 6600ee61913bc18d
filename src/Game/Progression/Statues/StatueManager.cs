namespace Quorvane.Progression;

/// <summary>Statues that grow by copies of themselves. Each raises one stat of the hero.</summary>
public sealed partial class StatueManager(
    ItemManager itemManager, QuestManager questManager, StageManager stageManager, SaveManager saveManager, StatManager statManager)
    : IStatueHandler, IStatHandler, IContentLockBinder, IBadgeHandler
{
    private readonly ReactiveProperty<bool> _isBadge = new();
    private StatueSaveData _saveData = new();
    private IContentLockManager? _contentLockManager;
    private IDisposable? _currencyDisposable;

    /// <summary>Every statue, indexed by <see cref="StatueType"/>.</summary>
    public IReadOnlyList<StatueItem> StatueStorage { get; } = CreateStatues();

    /// <summary>The total level when all statues are maxed.</summary>
    public static int MaxTotalLevel { get; } = CreateStatues().Sum(static statue => statue.GetMaxLevel());

    public ItemType ItemType => ItemType.Statue;
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public int RollingCount => _saveData.RollCount;

    public StatueItem? GetStatue(StatueType type) => StatueStorage.ElementAtOrDefault((int)type);

    public int GetTotalLevel() => StatueStorage.Sum(LevelOf);

    public bool IsAllMaxLevel() => StatueStorage.All(statue => statue.IsMaxLevel());

    /// <summary>Whether no statue was ever made; the first one is free.</summary>
    public bool IsFirstCreate() => StatueStorage.All(statue => statue.Save is null or { Total.IsZero: true });

    /// <summary>Adds copies and levels the statue up as far as they go.</summary>
    public ItemBase? Add(StatueType type, BigInteger amount)
    {
        if (GetStatue(type) is not { Save: { } record } statue)
            return null;
        record.Exp += amount;
        record.Total += amount;
        CheckAndLevelUp(statue);
        return statue.Clone(amount);
    }

    public ItemBase? Use(StatueType type, BigInteger amount)
    {
        if (GetStatue(type) is not { Save: { } record } statue)
            return null;
        record.Exp -= amount;
        return statue.Clone(amount);
    }

    public List<ItemBase> Add(ItemBase item) => item is StatueItem statue ? ToList(Add(statue.SubType, statue.Amount)) : [];

    public List<ItemBase> Add(RewardData reward) =>
        reward.ReadSubType<StatueType>(ItemType, "statue") is { } type ? ToList(Add(type, reward.Amount.ToBigInteger())) : [];

    public void Use(ItemBase item)
    {
        if (item is StatueItem statue)
            Use(statue.SubType, statue.Amount);
    }

    public ItemBase? ConvertToDisplayItem(RewardData item) =>
        item.ReadSubType<StatueType>(ItemType, "statue") is { } type ? GetStatue(type)?.Clone(item.Amount.ToBigInteger()) : null;

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge() => CheckBadge(itemManager.Get(CreationCurrency));

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.PlayData.Statue ??= new StatueSaveData();
        var records = _saveData.Statues ?? [];
        if (records.Length < StatueStorage.Count)
            Array.Resize(ref records, StatueStorage.Count);
        _saveData.Statues = records;
        for (var i = 0; i < StatueStorage.Count; i++)
            StatueStorage[i].SetSaveData(records[i] ??= new StatueSave());
        _currencyDisposable?.Dispose();
        _currencyDisposable = itemManager.SubscribeCurrency(CreationCurrency, CheckBadge);
    }

    public void CalcStat(UserStatSourceData source, ContentStat contentStat)
    {
        foreach (var (statue, record) in StatueStorage.Zip(source.Statue?.Statues ?? []))
            contentStat.Statue[statue.Stat] = statue.GetStatValue(record?.Level ?? 0);
    }

    public void Dispose() => _currencyDisposable?.Dispose();

    private static int LevelOf(StatueItem statue) => statue.Save?.Level ?? 0;

    private static List<ItemBase> ToList(ItemBase? item) => item is null ? [] : [item];

    private void CheckAndLevelUp(StatueItem statue)
    {
        if (!statue.CanLevelUp())
            return;
        while (statue.CanLevelUp())
        {
            itemManager.Use(statue.SubType, statue.GetRequiredExp(), ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.StatueLevelUp);
            statue.LevelUp();
        }
        CheckBadge();
        questManager.UpdateProgress(QuestType.StatueLevel, GetTotalLevel());
        EventTracker.StatueLevel(GetTotalLevel());
    }

    private void CheckBadge(BigInteger stones) => _isBadge.Value =
        _contentLockManager?.IsLocked(ViewLocale.UpgradeStatue) is not true && !IsAllMaxLevel() && stones >= GetPrice();
}
