namespace Quorvane.Progression;

/// <summary>The player's relics: their progress, and the one that is equipped.</summary>
public sealed partial class RelicManager(
    ItemManager itemManager, StatManager statManager, IRelicUnlockChecker unlockChecker, IEnumerable<RelicItem>? metaData = null)
    : IItemHandler, IStatHandler, IContentLockBinder, IBadgeHandler
{
    private readonly OrderedDictionary<RelicKey, RelicItem> _relics = ByKey(metaData ?? DataLoader.DataLoad<RelicItem>("Data/Relic"));
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly ReactiveProperty<bool> _isBadgeChallenge = new();
    private RelicSaveData _saveData = new();
    private IContentLockManager? _contentLockManager;
    private IDisposable? _currencyDisposable;

    public ItemType ItemType => ItemType.Relic;
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>A relic can be claimed or promoted for free.</summary>
    public ReadOnlyReactiveProperty<bool> IsBadgeChallenge => _isBadgeChallenge;

    public IReadOnlyList<RelicItem> GetRelicList() => _relics.Values;

    public RelicItem? GetRelic(RelicKey key) => _relics.GetValueOrDefault(key);

    public static bool IsOwned(RelicItem relic) => relic.SaveData is { IsOwned: true };

    public RelicItem? GetEquipped() => GetRelic(_saveData.EquippedKey) is { } relic && IsOwned(relic) ? relic : null;

    public bool Equip(RelicItem relic)
    {
        if (!IsOwned(relic))
            return false;
        _saveData.EquippedKey = relic.SubType;
        statManager.ScheduleUpdate();
        return true;
    }

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge()
    {
        var isOpen = _contentLockManager?.IsLocked(ViewLocale.CharacterRelic) is not true;
        _isBadgeChallenge.Value = isOpen && _relics.Values.Any(relic => GetAvailableChallenge(relic) is not RelicChallengeType.None);
        _isBadge.Value = isOpen && _relics.Values.Any(HasBadge);
    }

    /// <summary>Whether the relic offers any action now.</summary>
    public bool HasBadge(RelicItem relic) => GetAvailableChallenge(relic) is not RelicChallengeType.None || CanUnlockSkill(relic) || CanLevelUpOnce(relic);

    /// <summary>Keeps one valid entry per relic in the record.</summary>
    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _saveData = saveData.PlayData.Relic ??= new RelicSaveData();
        var records = (_saveData.relicList ?? []).DistinctBy(record => record.Key).ToDictionary(record => record.Key);
        foreach (var relic in _relics.Values)
            relic.SaveData = ClampToLimits(relic, records.GetValueOrDefault(relic.SubType));
        _saveData.relicList = [.. _relics.Values.Select(relic => relic.SaveData!)];
        if (GetEquipped() is null)
            _saveData.EquippedKey = RelicKey.None;
        _currencyDisposable ??= Disposable.Combine(
            itemManager.SubscribeCurrency(CurrencyType.RelicStone, _ => CheckBadge()),
            itemManager.SubscribeCurrency(CurrencyType.RareRelicStone, _ => CheckBadge()));
    }

    public List<ItemBase> Add(ItemBase item) => item is RelicItem relic ? Grant(GetRelic(relic.SubType)) : [];

    public List<ItemBase> Add(RewardData reward) => reward.ItemType is ItemType.Relic ? Grant(RelicOf(reward)) : [];

    public void Use(ItemBase item)
    {
    }

    public ItemBase? ConvertToDisplayItem(RewardData item) => RelicOf(item)?.Clone(withSaveData: false);

    public void CalcStat(UserStatSourceData source, ContentStat contentStat)
    {
        if (source.Relic is not { } record)
            return;
        AddStats(record, contentStat.Relic);
        if (GetEquippedUniqueSkill(record) is { } skill)
            contentStat.EquipmentSkills.Add(skill);
    }

    public void Dispose()
    {
        _currencyDisposable?.Dispose();
        _isBadge.Dispose();
    }

    private static OrderedDictionary<RelicKey, RelicItem> ByKey(IEnumerable<RelicItem> rows)
    {
        var relics = new OrderedDictionary<RelicKey, RelicItem>();
        foreach (var row in rows.Where(row => row.SubType is not RelicKey.None))
            relics.TryAdd(row.SubType, row);
        return relics;
    }

    /// <summary>The record clamped to the relic's limits; it may be another player's.</summary>
    private static RelicItemSaveData ClampToLimits(RelicItem relic, RelicItemSaveData? record)
    {
        if (record is not { IsOwned: true })
            return new RelicItemSaveData { Key = relic.SubType };
        var tier = Math.Clamp(record.Tier, 0, Math.Max(0, relic.MaxTier));
        var levelCap = Math.Max(1, RelicBalance.GetLevelCap(relic.MaxLevel, tier));
        var level = Math.Min(record.Level, levelCap);
        return new RelicItemSaveData
        {
            Key = relic.SubType,
            Tier = tier,
            Level = level,
            Exp = level < levelCap ? Math.Max(0, record.Exp) : 0,
            SkillLevel = record.SkillLevel > 0 ? RelicBalance.GetSkillLevel(tier) : 0,
        };
    }

    private void AddStats(RelicSaveData save, Dictionary<StatType, BigNumber> stats)
    {
        foreach (var record in (save.relicList ?? []).Where(record => record is { IsOwned: true }).DistinctBy(record => record.Key))
        {
            if (GetRelic(record.Key) is not { } relic)
                continue;
            var clamped = ClampToLimits(relic, record);
            foreach (var stat in relic.OwnedStats)
                stats[stat.StatType] = stats.GetValueOrDefault(stat.StatType) + RelicBalance.GetStatValue(stat, clamped.Level, clamped.Tier);
        }
    }

    /// <summary>Every relic adds stats, but only the equipped one brings its skill into battle.</summary>
    private LoadoutSkill? GetEquippedUniqueSkill(RelicSaveData save)
    {
        if (GetRelic(save.EquippedKey) is not { UniqueSkill: not SkillName.None } relic)
            return null;
        var record = ClampToLimits(relic, save.relicList?.Find(entry => entry?.Key == relic.SubType));
        return record.SkillLevel < 1 ? null
            : new LoadoutSkill(relic.UniqueSkill, record.SkillLevel, CooldownShare: RelicBalance.GetSkillCooltime(1, record.Tier));
    }

    private RelicItem? RelicOf(RewardData reward) => Enum.TryParse<RelicKey>(reward.SubType, out var key) ? GetRelic(key) : null;

    /// <summary>Duplicates grant nothing.</summary>
    private List<ItemBase> Grant(RelicItem? relic)
    {
        if (relic?.SaveData is not { IsOwned: false } record)
            return [];
        (record.Level, record.Tier, record.Exp, record.SkillLevel) = (1, 0, 0, 0);
        statManager.ScheduleUpdate();
        CheckBadge();
        return [relic.Clone(withSaveData: false)];
    }
}
