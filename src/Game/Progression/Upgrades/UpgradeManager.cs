namespace Quorvane.Progression;

/// <summary>Upgrades four hero stats for gold. Their total level climbs a ladder of tiers.</summary>
public sealed partial class UpgradeManager(ItemManager itemManager, QuestManager questManager, SaveManager saveManager, StatManager statManager)
    : ISaveHandler, IStatHandler, IContentLockBinder, IBadgeHandler
{
    public const int LevelsPerMilestone = 10;

    /// <summary>The level in a tier that grants the table's reward.</summary>
    private const int TableRewardLevel = 30;

    private readonly IReadOnlyList<ItemBase?> _rewardData =
        DataLoader.DataLoad<ItemSerializationData>("Data/UpgradeTierReward").ConvertAll(ItemRegistry.CreateItem);

    private readonly ReactiveProperty<UpgradeTierInfo> _upgradeTierInfo = new(new UpgradeTierInfo());
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly Subject<UpgradeMilestone> _milestones = new();
    private UpgradeSaveData _saveData = NewRecord();
    private IContentLockManager? _contentLockManager;
    private IDisposable? _currencyDisposable;

    /// <summary>The current tier.</summary>
    public ReadOnlyReactiveProperty<UpgradeTierInfo> UpgradeTierInfo => _upgradeTierInfo;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>Emits each milestone once its rewards are granted.</summary>
    public Observable<UpgradeMilestone> OnMilestone => _milestones;

    private int TotalMinorTier => _saveData.TierInfo!.GetTotalMinorTier(UpgradeTierLimits);

    public int GetTotalStatLevel() => _saveData.GetTotalStatLevel();

    public int GetStatLevel(StatType stat) => ReadStatLevel(_saveData, stat);

    /// <summary>A stat's level within the current minor tier.</summary>
    public int GetNormalizedStatLevelZeroToMax(StatType stat) =>
        IsMaxTier() ? StatUpgradeMaxLevel : GetStatLevel(stat) - StatUpgradeMaxLevel * (TotalMinorTier - 1);

    public BigNumber GetCurrentStatValue(StatType stat) => GetStatValue(stat, TotalMinorTier, GetStatLevel(stat));

    /// <summary>What the next level adds. The last one of a tier also boosts all earlier ones.</summary>
    public BigNumber GetNextStatGain(StatType stat) => (GetTotalStatLevel() + 1) % MaxStatLevelPerTier == 0
        ? GetStatValue(stat, TotalMinorTier + 1, GetStatLevel(stat) + 1) - GetCurrentStatValue(stat)
        : GetStatValue(stat, TotalMinorTier, 1);

    public BigInteger GetUpgradeCost() => GetUpgradeCost(_saveData.TierInfo!);

    public bool IsMaxTier() => _saveData.TierInfo is { MajorTier: UpgradeTierType.GrandMaster } tier
        && tier.MinorTier >= UpgradeTierLimits[UpgradeTierType.GrandMaster];

    /// <summary>The reward for reaching that total level; null for most.</summary>
    public ItemBase? GetUpgradeReward(int totalStatLevel) => (totalStatLevel % MaxStatLevelPerTier) switch
    {
        10 => new CurrencyItem(CurrencyType.MasteryPotion, 1),
        20 => new CurrencyItem(CurrencyType.Energy, 10),
        // Cloned, as the row is shown again after being granted.
        TableRewardLevel => _rewardData.ElementAtOrDefault(totalStatLevel / MaxStatLevelPerTier)?.Clone(),
        _ => null,
    };

    /// <summary>How often the levels so far have granted that ability.</summary>
    public int CountGrants(AbilityType type) => _rewardData.Take((GetTotalStatLevel() + MaxStatLevelPerTier - TableRewardLevel) / MaxStatLevelPerTier)
        .Count(reward => reward is ItemAbility ability && ability.SubType == type);

    /// <summary>Whether one more level can be bought; can show a notice if gold is short.</summary>
    public bool CanUpgradeStat(StatType stat, bool showNotice) =>
        UpgradeStatTypes.Contains(stat) && GetNormalizedStatLevelZeroToMax(stat) < StatUpgradeMaxLevel
        && itemManager.CheckAmount(RequireCurrencyType, GetUpgradeCost(), showNotice);

    /// <summary>Buys one level. Also false when that reached a milestone, so that a held button stops there.</summary>
    public bool UpgradeStat(StatType stat, bool showNotice = true)
    {
        if (GetNormalizedStatLevelZeroToMax(stat) >= StatUpgradeMaxLevel)
        {
            Notices.Current?.Toast(Lang.K.main_already_max_level);
            return false;
        }
        if (!CanUpgradeStat(stat, showNotice))
            return false;
        itemManager.Use(RequireCurrencyType, GetUpgradeCost(), ActionLogType.Upgrade, ActionLogDetailType.Use, ItemTrace.GrowthUpgrade);
        _saveData.SetStatLevel(IndexOf(stat), GetStatLevel(stat) + 1);
        var milestone = ReachMilestone(GetTotalStatLevel());
        questManager.UpdateProgress(QuestType.UpgradeStatus, 1);
        _ = saveManager.Save();
        statManager.ScheduleUpdate();
        if (milestone is not null)
            _milestones.OnNext(milestone);
        return milestone is null;
    }

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge() => CheckBadge(itemManager.Get(RequireCurrencyType));

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.PlayData.Upgrade ??= new UpgradeSaveData();
        _saveData.Initialize();
        if (statData is StatData stats)
            stats.Upgrade = _saveData;
        PublishTier();
        _currencyDisposable?.Dispose();
        _currencyDisposable = itemManager.SubscribeCurrency(RequireCurrencyType, CheckBadge);
    }

    public void CalcStat(UserStatSourceData source, ContentStat contentStat)
    {
        if (source.Upgrade is not { TierInfo: { } tier } record)
            return;
        var totalMinorTier = tier.GetTotalMinorTier(UpgradeTierLimits);
        foreach (var stat in UpgradeStatTypes)
            contentStat.CharacterUpgrade[stat] = GetStatValue(stat, totalMinorTier, ReadStatLevel(record, stat));
    }

    public void Dispose()
    {
        _currencyDisposable?.Dispose();
        _milestones.Dispose();
    }

    private static UpgradeSaveData NewRecord()
    {
        var record = new UpgradeSaveData();
        record.Initialize();
        return record;
    }

    private static int IndexOf(StatType stat) => Array.IndexOf(Stats, stat);

    private static int ReadStatLevel(UpgradeSaveData record, StatType stat) => record.GetStatLevel(IndexOf(stat));

    private UpgradeMilestone? ReachMilestone(int totalLevel)
    {
        if (totalLevel % LevelsPerMilestone != 0)
            return null;
        if (totalLevel % MaxStatLevelPerTier == 0)
        {
            TierUp();
            return new UpgradeMilestone(IsTierUp: true, []);
        }
        return new UpgradeMilestone(IsTierUp: false, GetUpgradeReward(totalLevel) is { } reward
            ? itemManager.Add(reward, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.GrowthUpgrade, isMerge: true)
            : []);
    }

    private void TierUp()
    {
        _saveData.TierInfo = GetTierInfoInstance(TotalMinorTier + 1);
        PublishTier();
        questManager.UpdateProgress(QuestType.UpgradeLevel, TotalMinorTier);
        CheckBadge();
        EventTracker.UpgradeTier(_saveData.TierInfo.MajorTier, _saveData.TierInfo.MinorTier);
    }

    /// <summary>Publishes a copy, so that subscribers can't change the record.</summary>
    private void PublishTier() => _upgradeTierInfo.Value = new UpgradeTierInfo(_saveData.TierInfo!);

    private void CheckBadge(BigInteger gold) => _isBadge.Value =
        _contentLockManager?.IsLocked(ViewLocale.Upgrade) is not true && GetTotalStatLevel() < UpgradeMaxLevel && gold >= GetUpgradeCost();
}
