namespace Quorvane.Social;

/// <summary>Portrait parts: which the player owns, and which he uses.</summary>
public sealed class PortraitManager(SaveManager saves, ItemManager items, StageManager stages) : IItemHandler
{
    private const string TierQuest = "ReachPvpTier";

    private static readonly PortraitType[] Layers = [PortraitType.PortraitImage, PortraitType.PortraitBackground, PortraitType.PortraitFrame];

    private readonly Dictionary<PortraitType, List<PortraitMetaData>> _metaTable = Layers.ToDictionary(static layer => layer,
        static layer => DataLoader.DataLoad<PortraitMetaData>($"Data/{layer}").OrderBy(static row => row.Order).ToList());

    private PortraitSaveData _saveData = new();

    public ItemType ItemType => ItemType.Portrait;

    public IReadOnlyList<PortraitMetaData> GetList(PortraitType type) => _metaTable[type];

    /// <summary>The sprites for a code, from back to front; unknown parts fall back to the default.</summary>
    public (string Background, string Image, string Frame) ResolveMetas(int code)
    {
        var (image, background, frame) = PortraitCode.Decode(code);
        return (Resolve(PortraitType.PortraitBackground, background), Resolve(PortraitType.PortraitImage, image), Resolve(PortraitType.PortraitFrame, frame));
    }

    public bool IsUnlocked(PortraitType type, int key) => GetMeta(type, key) is { } part
        && (part.UnlockType is PortraitUnlockType.None || _saveData.IsUnlockedStored(type, key)
            || part.UnlockType is PortraitUnlockType.MonsterCodex && stages.Record?.FindMonsterList.Contains(part.UnlockParam) is true);

    public int GetUsed(PortraitType type) => _saveData.GetUsed(type);

    public bool SetUse(PortraitType type, int key)
    {
        if (!IsUnlocked(type, key) || !_saveData.SetUse(type, key))
            return false;
        saves.LateSaveData();
        return true;
    }

    public int GetPortraitCode() => _saveData.GetPortraitCode();

    public static string GetLockDescription(PortraitMetaData part) => part switch
    {
        { UnlockType: PortraitUnlockType.MonsterCodex } => Lang.K.portrait_lock_MonsterCodex(Lang.GetStringFromKey("monster_" + part.UnlockParam)),
        { RewardTier: not PvpTier.Unrank } => Lang.K.portrait_lock_PvpTier(part.RewardTier.GetName()),
        _ => Lang.K.portrait_lock_condition_unknown,
    };

    /// <summary>Grants the portraits of a reached tier and of all tiers below; returns what to show.</summary>
    public List<ItemBase> GrantPvpTierPortraits(PvpTier highest) => items.Add(
        MissingOf(highest).ConvertAll<ItemBase>(static part => new PortraitItem(part)),
        ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.PvpTierPortrait);

    public List<ItemBase> Add(ItemBase item)
    {
        if (item is not PortraitItem portrait || GetMeta(portrait.PortraitType, portrait.PKey) is not { } part || !_saveData.Unlock(part.Type, part.PKey))
            return [];
        saves.LateSaveData();
        return [new PortraitItem(part)];
    }

    public List<ItemBase> Add(RewardData reward) => ConvertToDisplayItem(reward) is { } portrait ? Add(portrait) : [];

    public void Use(ItemBase item)
    {
    }

    public ItemBase? ConvertToDisplayItem(RewardData item)
    {
        var (type, key) = PortraitItem.ParseSubType(item.SubType);
        return item.ItemType is ItemType.Portrait && GetMeta(type, key) is { } part ? new PortraitItem(part) : null;
    }

    /// <summary>Replaces parts the player no longer owns, and unlocks those earned in earlier arena seasons.</summary>
    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var playData = saveData.PlayData;
        _saveData = playData.Portrait ??= new PortraitSaveData();
        foreach (var layer in Layers.Where(layer => !IsUnlocked(layer, _saveData.GetUsed(layer))))
            _saveData.SetUse(layer, 0);
        var tierQuests = playData.RepeatQuest?.quests.Where(static quest => quest.key?.StartsWith(TierQuest, StringComparison.Ordinal) == true) ?? [];
        var highest = (PvpTier)(int)tierQuests.Select(static quest => BigInteger.Min(quest.Progress, (int)PvpTier.GrandMaster)).DefaultIfEmpty(0).Max();
        foreach (var part in MissingOf(highest))
            _saveData.Unlock(part.Type, part.PKey);
    }

    private PortraitMetaData? GetMeta(PortraitType type, int key) => _metaTable.GetValueOrDefault(type)?.Find(part => part.PKey == key);

    private string Resolve(PortraitType type, int key) => (GetMeta(type, key) ?? GetMeta(type, 0))?.ImageKey ?? "";

    private List<PortraitMetaData> MissingOf(PvpTier highest) =>
        [.. _metaTable.Values.SelectMany(static parts => parts)
            .Where(part => part.RewardTier is not PvpTier.Unrank && part.RewardTier <= highest && !IsUnlocked(part.Type, part.PKey))];
}
