namespace Quorvane.Dungeons;

public sealed partial class MineManager
{
    /// <summary>What one blow did.</summary>
    /// <param name="Rewards">Granted already.</param>
    public readonly record struct Blow(BlowKind Kind, IReadOnlyList<ItemBase> Rewards);

    public enum BlowKind
    {
        /// <summary>Nothing to hit, or nothing to hit it with.</summary>
        None,
        Cracked,
        Opened,

        /// <summary>The last tile needed to find the chest.</summary>
        FoundBox,
        Collected,
        OpenedBox,
        NextBoard,
    }

    /// <summary>Hits a tile, opens a chest, goes through a portal, or collects the rewards of all open tiles.</summary>
    public Blow Strike(MineTile tile)
    {
        switch (tile.Type)
        {
            case MineTileType.GiftBox:
                return new Blow(BlowKind.OpenedBox, OpenBox(tile));
            case MineTileType.Portal:
                var collected = Collect();
                ResetMap();
                _quests.UpdateProgress(QuestType.UseMinePortal, 1);
                return new Blow(BlowKind.NextBoard, collected);
            case var _ when !tile.IsOpen:
                return new Blow(Dig(tile), []);
            case var _ when !tile.IsGet && tile.Reward is not CurrencyType.None:
                return new Blow(BlowKind.Collected, Collect());
            default:
                return default;
        }
    }

    /// <summary>The next tile for auto mining: the chest or portal first, then soft ground.</summary>
    public MineTile? GetNextTarget()
    {
        if (GetMap().FirstOrDefault(static tile => tile.Type is MineTileType.GiftBox or MineTileType.Portal) is { } target)
            return target;
        var closed = GetMap().Where(static tile => !tile.IsOpen).ToList();
        var soft = closed.FindAll(static tile => tile.Type is MineTileType.Normal);
        var targets = soft.Count > 0 ? soft : closed;
        return targets.Count > 0 ? targets[Gambler.Gamble(targets.Count)] : null;
    }

    /// <summary>The very first board reveals the chest after one tile.</summary>
    private void ResetMap()
    {
        var level = GetMineLevel();
        var isFirst = level == 0 && _saveData.Reset == 0;
        (_saveData.Goal, _saveData.BoxGrade) = isFirst ? (1, Tier.C) : (5 + Gambler.Gamble(31), MineRewards.DrawBoxTier());
        _saveData.Reset++;
        var typeWeights = Enum.GetValues<MineTileType>().Where(static type => type.IsChart()).Select(type => type.GetMineTileWeight(level)).ToArray();
        _saveData.Tiles = [.. Enumerable.Range(0, MapSize).Select(_ => CreateTile((MineTileType)Gambler.Gamble(typeWeights)))];

        static MineTile CreateTile(MineTileType type) => new() { Type = type, Hp = type.GetHp(), Reward = MineRewards.Draw(type) };
    }

    private BlowKind Dig(MineTile tile)
    {
        if (!_items.CheckAmount(CurrencyType.MinePickaxe, 1, showNotice: true))
            return BlowKind.None;
        _items.Use(CurrencyType.MinePickaxe, 1, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.MineMining);
        tile.Hp--;
        EventTracker.UsePickaxe(GetMineLevel());
        _quests.UpdateProgress(QuestType.UsePickAxe, 1);
        _quests.UpdateProgress(QuestType.RushMine, RushPoints.PerPickaxe);
        if (!tile.IsOpen)
            return BlowKind.Cracked;
        _quests.UpdateProgress(QuestType.OpenMineTile, 1);
        if (GetOpenTileCount() != _saveData.Goal)
            return BlowKind.Opened;
        tile.Type = MineTileType.GiftBox;
        return BlowKind.FoundBox;
    }

    private List<ItemBase> OpenBox(MineTile tile)
    {
        var rewards = _items.Add(MineRewards.GetBoxRewards(_saveData.BoxGrade, GetMineLevel(), _stages.Definitions),
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.MineGiftBox, isMerge: true);
        tile.Type = MineTileType.Portal;
        _saveData.GetBoxCount++;
        _quests.UpdateProgress(QuestType.GetMineTreasureBox, 1);
        _quests.UpdateProgress(QuestType.RushMine, RushPoints.OfChest(_saveData.BoxGrade));
        _saves.Save();
        return rewards;
    }

    /// <summary>Takes what lies under every open tile; harder ones pay more.</summary>
    private List<ItemBase> Collect()
    {
        var rewards = new List<RewardData>();
        foreach (var tile in GetMap().Where(static tile => tile is { IsOpen: true, IsGet: false }))
        {
            tile.IsGet = true;
            if (tile.Reward is not CurrencyType.None && GetRewardAmount(tile.Reward, tile.Type, GetMineLevel()) is > 0 and var amount)
                rewards.Add(new RewardData(tile.Reward, amount));
        }
        return rewards.Count == 0 ? [] : _items.Add(rewards, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.MineReward, isMerge: true);
    }

    private int GetRewardAmount(CurrencyType reward, MineTileType type, int level) =>
        (int)MathF.Round((1 + _abilities.ValueOf(AbilityType.MineTileReward)) * MineRewards.AmountOf(reward, level, type.GetHp(), _stages.Definitions));
}
