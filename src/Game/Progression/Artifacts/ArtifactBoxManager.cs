namespace Quorvane.Progression;

/// <summary>Artifact boxes. Opening them fills a gauge that brings bonus boxes.</summary>
public sealed class ArtifactBoxManager(ItemManager itemManager, ArtifactManager artifactManager) : IItemHandler, IContentLockBinder, IBadgeHandler
{
    private readonly Dictionary<ArtifactBoxTier, ArtifactBoxItem> _boxes = LoadBoxes();
    private readonly ArtifactBoxRewards _rewards = new();
    private readonly List<BonusBoxMetaData> _bonusBoxes =
        [.. DataLoader.DataLoad<BonusBoxMetaData>("Data/Artifact/BonusBoxMetaData").Where(bonus => bonus.Goal > 0).OrderBy(bonus => bonus.Index)];

    private readonly ReactiveProperty<bool> _isBadge = new();
    private ArtifactBoxSave _save = new();
    private IContentLockManager? _contentLockManager;

    public ItemType ItemType => ItemType.ArtifactBox;
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>Points in the gauge.</summary>
    public int BoxProgress => _save.BoxProgress;

    /// <summary>The bonus box to come next.</summary>
    public BonusBoxMetaData? CurrentBonus => _bonusBoxes.Count == 0 ? null : _bonusBoxes[_save.CurrentBonus % _bonusBoxes.Count];

    public ArtifactBoxItem? GetArtifactBox(ArtifactBoxTier tier) => _boxes.GetValueOrDefault(tier);

    public long GetArtifactBoxCount(ArtifactBoxTier tier) => RecordOf(tier)?.Amount ?? 0;

    /// <summary>Opens that many boxes and grants their contents; does nothing if there are too few or they are empty.</summary>
    public List<ItemBase> OpenArtifactBox(ArtifactBoxTier tier, int amount)
    {
        if (amount <= 0 || GetArtifactBoxCount(tier) < amount || GetArtifactBox(tier) is not { } box || !_rewards.CanRoll(box))
            return [];
        itemManager.Use(new ArtifactBoxItem(tier, amount), ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.ArtifactBoxOpen);
        _save.BoxProgress += amount * box.Bonus;
        _save.totalProgress += amount * box.Bonus;
        var rolled = Enumerable.Range(0, amount).Select(_ => _rewards.Roll(box)).ToList();
        var granted = itemManager.Add(rolled, ActionLogType.Action, ActionLogDetailType.Acquire, ItemTrace.ArtifactBoxOpen);
        CheckBadge();
        return granted;
    }

    /// <summary>Claims every bonus box the gauge has earned; leftover points stay in it.</summary>
    public List<ItemBase> GetAllBonusBoxes()
    {
        var boxes = new List<ItemBase>();
        while (CurrentBonus is { } bonus && _save.BoxProgress >= bonus.Goal)
        {
            _save.BoxProgress -= bonus.Goal;
            _save.CurrentBonus = (_save.CurrentBonus + 1) % _bonusBoxes.Count;
            boxes.Add(bonus.ToItemBase());
        }
        return boxes.Count == 0
            ? boxes
            : itemManager.Add(boxes, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.ArtifactBonusBoxReward, isMerge: true);
    }

    /// <summary>Everything that a box of the tier may hold, with its chance.</summary>
    public List<(ItemBase Item, float Chance)> GetArtifactBoxChanceChart(ArtifactBoxTier tier) =>
        GetArtifactBox(tier) is { } box ? _rewards.GetChances(box, artifactManager) : [];

    public List<ItemBase> Add(ItemBase item) => item is ArtifactBoxItem box ? Add(box.SubType, box.Amount) : [];

    public List<ItemBase> Add(RewardData reward) => TierOf(reward) is { } tier ? Add(tier, reward.Amount.ToBigInteger()) : [];

    public void Use(ItemBase item)
    {
        if (item is not ArtifactBoxItem box || RecordOf(box.SubType) is not { } record)
            return;
        record.Amount -= (long)box.Amount;
        record.Use += (long)box.Amount;
        CheckBadge();
    }

    public ItemBase? ConvertToDisplayItem(RewardData item) =>
        TierOf(item) is { } tier ? new ArtifactBoxItem(tier, item.Amount.ToBigInteger()) : null;

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    public void CheckBadge() => _isBadge.Value = _contentLockManager?.IsLocked(ViewLocale.UpgradeArtifact) is not true
        && (BoxProgress >= CurrentBonus?.Goal || _boxes.Keys.Any(tier => GetArtifactBoxCount(tier) > 0));

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _save = saveData.PlayData.ArtifactBox ??= new ArtifactBoxSave();
        foreach (var tier in _boxes.Keys.Where(tier => RecordOf(tier) is null))
            _save.boxList.Add(new ArtifactBoxSaveData { Tier = tier });
    }

    private static Dictionary<ArtifactBoxTier, ArtifactBoxItem> LoadBoxes()
    {
        var boxes = DataLoader.DataLoad<ArtifactBoxItem>("Data/Artifact/BoxMetaData").ToDictionary(box => box.SubType);
        foreach (var drop in DataLoader.DataLoad<BoxItemMetaData>("Data/Artifact/BoxItemMetaData"))
            boxes.GetValueOrDefault(drop.BoxTier)?.ItemList.Add(drop);
        return boxes;
    }

    private static ArtifactBoxTier? TierOf(RewardData reward) => reward.ItemType is ItemType.ArtifactBox
        && Enum.TryParse<ArtifactBoxTier>(reward.SubType, ignoreCase: true, out var tier) ? tier : null;

    private ArtifactBoxSaveData? RecordOf(ArtifactBoxTier tier) => _save.boxList.Find(record => record.Tier == tier);

    private List<ItemBase> Add(ArtifactBoxTier tier, BigInteger amount)
    {
        if (RecordOf(tier) is not { } record)
            return [];
        record.Amount += (long)amount;
        record.Get += (long)amount;
        CheckBadge();
        return [new ArtifactBoxItem(tier, amount)];
    }
}
