namespace Quorvane.Progression;

/// <summary>Makes stones from shards, one at a time: each waits for the player's decision.</summary>
public sealed partial class SpiritStoneManager
{
    /// <summary>The shards that a stone costs.</summary>
    public const int Price = 10;

    /// <summary>How many of a new player's first stones are always good.</summary>
    public const int FirstStoneCount = 3;

    private const int FirstStoneLevel = 5;

    private SpiritStoneItem? _replacedStone;

    /// <summary>The stone to decide on before another one is made: a new one, or the one that it has just replaced.</summary>
    public SpiritStoneItem? PendingStone => _tempStones.Count > 0 ? _tempStones[0]
        : _replacedStone is { IsEquipped: false } && _inventory.Contains(_replacedStone) ? _replacedStone : null;

    public bool HasMadeStones => _saveData.Total > 0;

    /// <summary>Makes a stone; null if another is waiting or there aren't enough shards.</summary>
    public SpiritStoneItem? Craft(bool showNotice)
    {
        if (PendingStone is not null || !itemManager.CheckAmount(CurrencyType.EquipStone, Price, showNotice))
            return null;
        itemManager.Use(CurrencyType.EquipStone, Price, ActionLogType.Craft, ActionLogDetailType.Use, ItemTrace.WorkshopCraft);
        var stone = CreateEquipStone();
        itemManager.Add(stone, ActionLogType.Craft, ActionLogDetailType.Acquire, ItemTrace.WorkshopCraft);
        questManager.UpdateProgress(QuestType.RushCreateSpriteStone, SpiritStoneOdds.GetRushPoints(stone.Tier));
        questManager.UpdateProgress(QuestType.MakeEquipStone, 1);
        EventTracker.WorkShopCreate(stageManager.GetHighestStageChapter(), Workshop.Level);
        return stone;
    }

    /// <summary>
    /// Makes a batch of stones, selling unwanted ones. One worth a look ends the batch and waits. Returns the number sold and the shards earned.
    /// </summary>
    public (int Sold, int Shards) CraftBatch()
    {
        using var logs = EventTracker.BeginWorkshopActionLogBatch();
        var filter = SpiritStoneAutoCreateFilter.From(AutoStoneSetting, Stats.AdditionalOptions);
        var (sold, shards) = (0, 0);
        for (var remaining = SpiritStoneAutoCreateFilter.GetSelectedAutoCreateBatchCount(Workshop.Level, AutoStoneSetting.batchCount);
            remaining > 0; remaining--)
        {
            if (Craft(showNotice: false) is not { } stone || filter.Keeps(stone, GetEquippedStone(stone.EquipSlotType), GetPower))
                break;
            (sold, shards) = (sold + 1, shards + Dismantle(stone));
        }
        return (sold, shards);
    }

    /// <summary>Equips a stone, updates the hero's stats and returns the replaced stone, which takes the new one's place on the bench or in the bag.</summary>
    public SpiritStoneItem? Equip(SpiritStoneItem stone)
    {
        var replaced = GetEquippedStone(stone.EquipSlotType);
        if (replaced == stone)
            return null;
        var wasPending = stone == PendingStone;
        Attach(stone);
        if (wasPending)
            _replacedStone = replaced;
        CheckBadge();
        if (stone.Tier >= Tier.B)
            saveManager.LateSaveData();
        return replaced;
    }

    /// <summary>Another player's worn stone, for display only.</summary>
    public SpiritStoneItem CreateEquipStone(SpiritStoneSaveSimple simpleData) => Stats.CreateItem(new SpiritStoneSave(simpleData));

    private SpiritStoneItem CreateEquipStone()
    {
        if (_saveData.Total < FirstStoneCount)
            return CreateFirstStone(_saveData.Total++);
        var unlocked = ValidAttributes.Where(attribute => !CheckSlotLock(attribute)).ToList();
        var attribute = unlocked[Gambler.Gamble(unlocked.Count)];
        var tier = SpiritStoneOdds.DrawTier(Workshop.Level);
        return Stats.CreateItem(new SpiritStoneSave(++_saveData.Total)
        {
            Tier = tier,
            Level = SpiritStoneOdds.DrawLevel(Workshop.Level),
            SkillAttribute = attribute,
            Stats = Stats.GenerateGemStat(tier),
            UniqueStat = SpiritStoneStats.GenerateGemUniqueStat(attribute, tier),
        });
    }

    /// <summary>The first stones fill the first slots, one each.</summary>
    private SpiritStoneItem CreateFirstStone(long id) => Stats.CreateItem(new SpiritStoneSave(id)
    {
        Level = FirstStoneLevel,
        SkillAttribute = ValidAttributes[(int)id],
        Stats = Stats.GetFirstStats(),
    });
}
