namespace Quorvane.Events;

// What happens on the field: sowing, pushing, harvesting, and what merging earns.
public sealed partial class Harvest2048Content
{
    private const int MaxTileValue = 1 << 20;

    /// <summary>Adds a tile to the board; returns its index, or null if that isn't possible.</summary>
    public int? SpawnTile()
    {
        if (!IsActive())
            return null;
        if (!Board.HasRoom)
        {
            Notices.Current?.Toast(Lang.K.minigame_harvest_2048_noempty);
            return null;
        }
        if (!_items.CheckAmount(Charge, 1, showNotice: true))
            return null;
        var isAdvanced = Gambler.Gamble(Config.GetAdvancedTileChance(_saveData.AdvancedTileLevel));
        var index = Board.Spawn(isAdvanced ? Harvest2048Config.AdvancedTileValue : Harvest2048Config.BasicTileValue);
        _items.Use(Charge, 1, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.MinigameHarvestSpawn);
        _services.Quests.UpdateProgress(QuestType.MinigameSpawnTile, 1);
        return index;
    }

    /// <summary>Moves all tiles; the rewards are what the gauge paid for it.</summary>
    public bool TryMove(HarvestDirection direction, out Harvest2048MoveResult result, out IReadOnlyList<ItemBase> rewards)
    {
        (result, rewards) = (new Harvest2048MoveResult(), []);
        if (!IsActive() || !Board.TryMove(direction, out result))
            return false;
        _saveData.TotalScore += result.MergedSum;
        rewards = AdvanceGauge(result.MergedSum);
        if (result.Merges.Count > 0)
            _services.Quests.UpdateProgress(QuestType.MinigameMerge, result.Merges.Count);
        _services.Saves.LateSaveData();
        CheckBadge();
        return true;
    }

    /// <summary>Turns all tiles into crops; returns how many.</summary>
    public int Harvest()
    {
        if (!IsActive())
            return 0;
        var amount = Board.HarvestAll();
        if (amount == 0)
        {
            Notices.Current?.Toast(Lang.K.minigame_harvest_2048_noharvest);
            return 0;
        }
        _items.Add(Crop, amount, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.MinigameHarvestReward);
        _services.Saves.LateSaveData();
        CheckBadge();
        Notices.Current?.Toast(Lang.K.minigame_harvest_2048_harvesttile(amount));
        ReportScore();
        return amount;
    }

    public void ReportScore() => Parent.GetContent<EventRankScoreReporter>()?.Report(TotalScore);

    /// <summary>All crops, including those on the field.</summary>
    public long GetSettlementValue() => (long)BigInteger.Min(_items.Get(Crop) + Board.Sum, long.MaxValue);

    private List<ItemBase> AdvanceGauge(int points)
    {
        var rewards = new List<ItemBase>();
        for (_saveData.GaugeProgress += points; _saveData.GaugeProgress >= GaugeRequirement; _saveData.GaugeStage++)
        {
            rewards.Add(GaugeReward);
            _saveData.GaugeProgress -= GaugeRequirement;
        }
        if (rewards.Count == 0)
            return [];
        ReportScore();
        return _items.Add(rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.MinigameHarvestGaugeReward, isMerge: true);
    }

    /// <summary>A damaged save must not pay crops that never grew.</summary>
    private static void RemoveImpossibleTiles(List<int> cells, long unlockedMask)
    {
        for (var index = 0; index < cells.Count; index++)
        {
            var value = cells[index];
            var isOnField = (unlockedMask >> index & 1) != 0;
            if (value == 0 || isOnField && BitOperations.IsPow2(value) && value is >= Harvest2048Config.BasicTileValue and <= MaxTileValue)
                continue;
            Log.Error($"[Harvest2048] Removed an invalid tile of {value} from cell {index}.");
            cells[index] = 0;
        }
    }
}
