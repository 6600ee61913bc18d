namespace Quorvane.Progression;

/// <summary>Equipment and skill collections that strengthen the hero, and rewards for the monsters met.</summary>
public sealed partial class CodexManager(ItemManager itemManager, StageManager stageManager, SkillManager skills, StatManager statManager)
    : IStatHandler, IContentLockBinder, IBadgeHandler
{
    public const int GemRewardAmount = 50;
    private const int CurrentSchemaVersion = 2;

    private readonly OrderedDictionary<string, CodexData> _collections = LoadCollections();
    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly Dictionary<CollectionType, ReactiveProperty<bool>> _badges =
        Enum.GetValues<CollectionType>().ToDictionary(type => type, _ => new ReactiveProperty<bool>());

    private ILookup<(CollectionType, string), CodexData>? _byComponent;
    private CodexSaveData _save = new();
    private IContentLockManager? _contentLockManager;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>The monsters that the codex shows; only their rewards can be claimed.</summary>
    public static IReadOnlyList<MonsterKey> Monsters { get; } = [.. Enum.GetValues<MonsterKey>().Where(IsShown)];

    private ILookup<(CollectionType, string), CodexData> ByComponent => _byComponent ??= _collections.Values
        .SelectMany(collection => collection.Components.Select(component => (collection, component.Key)).Distinct())
        .ToLookup(entry => (entry.collection.CollectionType, entry.Key), entry => entry.collection);

    public ReadOnlyReactiveProperty<bool> GetBadge(CollectionType type) => _badges[type];

    public void OnEquipmentAcquired(string equipmentKey, Tier tier, int count) => AddPoints(CollectionType.Equipment, equipmentKey, tier, count);

    /// <summary>Those ready to level up first, then in the table's order.</summary>
    public List<CodexData> GetCollections(CollectionType type) =>
    [
        .. _collections.Values.Where(collection => collection.CollectionType == type)
            .OrderBy(collection => !CanLevelUp(collection))
            .ThenBy(collection => collection.SortOrder)
            .ThenBy(collection => collection.CollectionId, StringComparer.Ordinal),
    ];

    public int GetLevel(CodexData collection) => _save.Progress.GetValueOrDefault(collection.CollectionId)?.Level ?? 0;

    public long GetPoints(CodexData collection, CodexComponent component) =>
        _save.Progress.GetValueOrDefault(collection.CollectionId)?.Points.GetValueOrDefault(component.PointKey) ?? 0;

    public bool CanLevelUp(CodexData collection)
    {
        var level = GetLevel(collection);
        return collection.CollectionType is not CollectionType.Monster
            && level < collection.MaxLevel
            && collection.Components.Count > 0
            && collection.Components.TrueForAll(component =>
                GetPoints(collection, component) >= CodexRules.GetRequired(collection.CollectionType, component.Tier, level));
    }

    /// <summary>Spends the points on a level.</summary>
    public bool TryLevelUp(CodexData collection)
    {
        if (!CanLevelUp(collection))
            return false;
        var progress = _save.Progress[collection.CollectionId];
        foreach (var component in collection.Components)
            progress.Points[component.PointKey] -= CodexRules.GetRequired(collection.CollectionType, component.Tier, progress.Level);
        progress.Level++;
        CheckBadge();
        statManager.ScheduleUpdate();
        return true;
    }

    public bool IsDiscovered(MonsterKey monster) => stageManager.Record?.FindMonsterList.Contains(monster.ToString()) is true;

    public bool IsMonsterRewardClaimable(MonsterKey monster) =>
        Monsters.Contains(monster) && IsDiscovered(monster) && !_save.MonsterRewardClaimed.Contains(monster.ToString());

    /// <summary>Claims the rewards for all monsters met; null if there are none.</summary>
    public ItemBase? ClaimMonsterRewards()
    {
        var claimable = Monsters.Where(IsMonsterRewardClaimable).ToList();
        if (claimable.Count == 0)
            return null;
        var gems = GemRewardAmount * claimable.Count;
        itemManager.Add(CurrencyType.Gem, gems, ActionLogType.Codex, ActionLogDetailType.CodexMonsterReward, ItemTrace.CodexMonsterReward);
        _save.MonsterRewardClaimed.AddRange(claimable.Select(static monster => monster.ToString()));
        CheckBadge();
        return new CurrencyItem(CurrencyType.Gem, gems);
    }

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge()
    {
        var isOpen = _contentLockManager?.IsLocked(ViewLocale.MainCodex) is not true;
        _badges[CollectionType.Monster].Value = isOpen && Monsters.Any(IsMonsterRewardClaimable);
        foreach (var type in new[] { CollectionType.Equipment, CollectionType.Skill })
            _badges[type].Value = isOpen && _collections.Values.Any(collection => collection.CollectionType == type && CanLevelUp(collection));
        _isBadge.Value = _badges.Values.Any(badge => badge.Value);
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _save = saveData.PlayDataExt.Codex ??= new CodexSaveData { SchemaVersion = CurrentSchemaVersion };
        if (_save.SchemaVersion == CurrentSchemaVersion)
        {
            // Collections may now include skills whose pages were found before.
            RaisePoints(_collections.Values.Where(static collection => collection.CollectionType is CollectionType.Skill), saveData.CurrencyData.Log);
            return;
        }
        // Earlier versions counted points differently.
        _save.Progress.Clear();
        _save.SchemaVersion = CurrentSchemaVersion;
    }

    public void CalcStat(UserStatSourceData source, ContentStat contentStat)
    {
        foreach (var (id, progress) in source.Codex?.Progress ?? [])
        {
            if (progress.Level <= 0 || _collections.GetValueOrDefault(id) is not { } collection)
                continue;
            var stats = collection.CollectionType is CollectionType.Skill ? contentStat.CodexSkill : contentStat.CodexEquipment;
            stats[collection.RewardStatType] = stats.GetValueOrDefault(collection.RewardStatType) + collection.RewardStatValue * progress.Level;
        }
    }

    private static bool IsShown(MonsterKey monster) => monster is not (MonsterKey.None or MonsterKey.Monster_Scarecrow or MonsterKey.Chest
        or MonsterKey.Monster_Shielder or MonsterKey.Monster_Berserker or MonsterKey.Monster_Lancer or MonsterKey.Monster_Obelisk);

    private static OrderedDictionary<string, CodexData> LoadCollections()
    {
        var collections = new OrderedDictionary<string, CodexData>();
        foreach (var row in DataLoader.DataLoad<CodexData>("Data/CodexData"))
        {
            if (row.CollectionId.Length == 0 || !collections.TryAdd(row.CollectionId, row))
                Log.Error($"[Codex] Empty or duplicate CollectionId in CodexData: '{row.CollectionId}'");
        }
        return collections;
    }

    private void AddPoints(CollectionType type, string key, Tier tier, int count)
    {
        if (count < 1)
            return;
        foreach (var collection in ByComponent[(type, key)])
        {
            var progress = ProgressOf(collection);
            foreach (var component in collection.Components.Where(component => component.Key == key && (component.Tier is Tier.None || component.Tier == tier)))
                progress.Points[component.PointKey] = AddSaturating(progress.Points.GetValueOrDefault(component.PointKey), count);
        }
        CheckBadge();
    }

    private static long AddSaturating(long points, int count) => points > long.MaxValue - count ? long.MaxValue : points + count;
}
