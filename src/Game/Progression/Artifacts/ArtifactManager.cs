namespace Quorvane.Progression;

/// <summary>The artifacts, their fragments, and the sets that they make up.</summary>
public sealed partial class ArtifactManager(ItemManager itemManager, StatManager statManager)
    : IItemHandler, IStatHandler, IQuestHandler, IContentLockBinder, IBadgeHandler
{
    private readonly OrderedDictionary<ArtifactType, ArtifactItem> _artifacts = LoadArtifacts();
    private readonly ReactiveProperty<bool> _isBadge = new();
    private List<ArtifactCollectionMetaData>? _collections;
    private IContentLockManager? _contentLockManager;
    private IDisposable? _currencyDisposable;

    public ItemType ItemType => ItemType.Artifact;
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>Whether any artifact ready to upgrade belongs to a set; a few artifacts have none.</summary>
    public bool HasBadgeInSets { get; private set; }

    /// <summary>Every artifact, owned or not, in the table's order.</summary>
    public IReadOnlyList<ArtifactItem> Artifacts => _artifacts.Values;

    public IReadOnlyList<ArtifactCollectionMetaData> Collections => _collections ??= LoadCollections();

    /// <summary>The artifacts of a tier, or all for Tier.None.</summary>
    public List<ArtifactItem> GetArtifactList(Tier tier) => [.. Artifacts.Where(artifact => tier is Tier.None || artifact.Tier == tier)];

    public ArtifactItem? GetArtifact(ArtifactType type) => _artifacts.GetValueOrDefault(type);

    public ArtifactCollectionMetaData? GetCollection(ArtifactItem artifact) =>
        Collections.FirstOrDefault(collection => collection.Key == artifact.CollectionKey);

    public static int GetGrade(ArtifactItem artifact) => artifact.SaveData?.Grade ?? 0;

    public static bool IsMaxLevel(ArtifactItem artifact) => GetGrade(artifact) >= artifact.MaxGrade;

    /// <summary>The price of the next grade, or the fragments for an artifact not owned yet.</summary>
    public static (int Stones, int Fragments) GetPrice(ArtifactItem artifact)
    {
        if (!artifact.IsActive)
            return (0, artifact.CompletedCount);
        var grade = GetGrade(artifact);
        return (artifact.DefaultPrice * Math.Max(1, 4 * grade), Math.Max(0, grade - 1) * artifact.CompletedCount);
    }

    public bool CheckAvailableLevelUp(ArtifactItem artifact, bool showNotice)
    {
        if (artifact.SaveData is null || IsMaxLevel(artifact))
            return false;
        var (stones, fragments) = GetPrice(artifact);
        if (!itemManager.CheckAmount(CurrencyType.ArtifactUpgradeStone, stones, showNotice))
            return false;
        if (artifact.Amount >= fragments)
            return true;
        if (showNotice)
            Notices.Current?.Toast(Lang.K.main_not_enough_currency);
        return false;
    }

    /// <summary>Buys the next grade; an artifact not owned yet is assembled from fragments.</summary>
    public bool LevelUp(ArtifactItem artifact)
    {
        if (!CheckAvailableLevelUp(artifact, showNotice: true))
            return false;
        var (stones, fragments) = GetPrice(artifact);
        var trace = artifact.IsActive ? ItemTrace.ArtifactLevelUp : ItemTrace.ArtifactActivate;
        if (stones > 0)
            itemManager.Use(CurrencyType.ArtifactUpgradeStone, stones, ActionLogType.Upgrade, ActionLogDetailType.Use, trace);
        if (fragments > 0)
            itemManager.Use(CreateItem(artifact, isFragment: true, fragments), ActionLogType.Upgrade, ActionLogDetailType.Use, trace);
        RaiseGrade(artifact);
        statManager.ScheduleUpdate();
        return true;
    }

    /// <summary>-1 until the player owns the whole set, then the lowest grade in it.</summary>
    public static int GetCollectionGrade(ArtifactCollectionMetaData collection) => collection.SaveData?.Level ?? -1;

    public IEnumerable<IQuestData> GetQuests() => Artifacts.Select(artifact => artifact.PassiveStat).OfType<IQuestData>();

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge()
    {
        var isLocked = _contentLockManager?.IsLocked(ViewLocale.UpgradeArtifact) is true;
        var upgradable = Artifacts.Where(artifact => !isLocked && CheckAvailableLevelUp(artifact, showNotice: false)).ToList();
        HasBadgeInSets = upgradable.Exists(artifact => GetCollection(artifact) is not null);
        _isBadge.Value = upgradable.Count > 0;
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var save = saveData.PlayData.Artifact ??= new ArtifactData();
        foreach (var artifact in Artifacts)
        {
            artifact.SaveData = FindOrAdd(save.artifactList, record => record.Type == artifact.SubType, () => new() { Type = artifact.SubType });
            (artifact.PassiveStat as ArtifactStatQuestMetaData)?.SetSaveData(artifact.SaveData.questData);
        }
        foreach (var collection in Collections)
        {
            collection.SaveData = FindOrAdd(save.collectionList, record => record.Key == collection.Key, () => new() { Key = collection.Key });
            UpdateCollection(collection);
        }
        _currencyDisposable?.Dispose();
        _currencyDisposable = itemManager.SubscribeCurrency(CurrencyType.ArtifactUpgradeStone, _ => CheckBadge());
    }

    /// <summary>Early, because equipment stats include the artifact bonus for their type.</summary>
    public int StatCalcOrder() => 10;

    public void CalcStat(UserStatSourceData source, ContentStat contentStat)
    {
        var activeRecords = (source.Artifact?.artifactList ?? []).Where(record => record.IsActive).DistinctBy(record => record.Type)
            .ToDictionary(record => record.Type);
        foreach (var record in activeRecords.Values)
        {
            if (GetArtifact(record.Type) is not { } artifact)
                continue;
            AddStat(contentStat.Artifact, artifact.MainStat.StatType, artifact.MainStat.GetStat(record.Grade));
            AddStat(contentStat.Artifact, artifact.PassiveStat.StatType, GetPassiveStat(artifact, record));
        }
        foreach (var collection in Collections)
        {
            var grade = CalculateGrade(collection, type => activeRecords.GetValueOrDefault(type)?.Grade);
            foreach (var effect in collection.CollectionStats.Where(effect => effect.Grade <= grade))
                AddStat(contentStat.ArtifactCollection, effect.StatType, effect.Stat);
        }
    }

    /// <summary>Quest passives follow their quest level, others the artifact's grade.</summary>
    public static BigNumber GetPassiveStat(ArtifactItem artifact, ArtifactSaveData? record) =>
        artifact.PassiveStat.GetStat(artifact.PassiveStat is ArtifactStatQuestMetaData ? record?.questData.Level ?? 0 : record?.Grade ?? 0);

    public void Dispose() => _currencyDisposable?.Dispose();

    private static void AddStat(Dictionary<StatType, BigNumber> stats, StatType stat, BigNumber value)
    {
        if (stat is not StatType.None)
            stats[stat] = stats.GetValueOrDefault(stat) + value;
    }

    private static T FindOrAdd<T>(List<T> records, Predicate<T> isMatch, Func<T> create)
    {
        if (records.Find(isMatch) is { } existing)
            return existing;
        records.Add(create());
        return records[^1];
    }

    private static int CalculateGrade(ArtifactCollectionMetaData collection, Func<ArtifactType, int?> getGrade) => collection.Artifacts.Count == 0
        ? -1
        : Math.Min(collection.Artifacts.Min(artifact => getGrade(artifact.SubType) ?? -1), collection.MaxGrade);

    private static OrderedDictionary<ArtifactType, ArtifactItem> LoadArtifacts()
    {
        var artifacts = new OrderedDictionary<ArtifactType, ArtifactItem>();
        foreach (var artifact in DataLoader.DataLoad<ArtifactItem>("Data/Artifact/Artifact"))
            artifacts.TryAdd(artifact.SubType, artifact);
        return artifacts;
    }

    private List<ArtifactCollectionMetaData> LoadCollections()
    {
        var effects = DataLoader.DataLoad<ArtifactCollectionStatMetaData>("Data/Artifact/CollectionEffect").ToLookup(effect => effect.CollectionKey);
        var collections = DataLoader.DataLoad<ArtifactCollectionMetaData>("Data/Artifact/Collection").OrderBy(collection => collection.Key).ToList();
        foreach (var collection in collections)
        {
            collection.CollectionStats = [.. effects[collection.Key]];
            collection.Artifacts = [.. Artifacts.Where(artifact => artifact.CollectionKey == collection.Key)];
        }
        return collections;
    }

    private void RaiseGrade(ArtifactItem artifact)
    {
        if (artifact.IsActive)
            artifact.SaveData!.Grade++;
        else
            artifact.SaveData!.IsActive = true;
        if (GetCollection(artifact) is { } collection)
            UpdateCollection(collection);
        CheckBadge();
    }

    private void UpdateCollection(ArtifactCollectionMetaData collection) =>
        collection.SaveData!.Level = CalculateGrade(collection, type => GetArtifact(type) is { IsActive: true } artifact ? GetGrade(artifact) : null);
}
