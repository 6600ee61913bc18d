namespace Quorvane.Battle;

// Dropped items: who picks them up, and what the player keeps.
public abstract partial class BattleManager
{
    private const float PickupReach = 3;
    private const float RainInterval = 0.01f;
    private const float RainRadius = 20;

    public List<DroppedItem> DropItems { get; } = [];

    /// <summary>Dropped augments, marked when off screen.</summary>
    public List<DroppedItem> AugmentTokens { get; } = [];

    /// <summary>Currencies won so far; the player gets them at the end of the battle.</summary>
    public Dictionary<CurrencyType, BigInteger> DropRewards { get; } = [];

    /// <summary>Drops an item. Currencies are won at once, picked up or not.</summary>
    public void DropItem(DropItemType type, Vector3 dropPos, long amount, bool isActivate, bool isAutoGet)
    {
        CreateDrop(type, dropPos, amount, isActivate, isAutoGet);
        if (BattleContents == BattleContents.IdleStage)
            return;
        CurrencyType? currency = type switch
        {
            DropItemType.Gem => CurrencyType.Gem,
            DropItemType.EquipStone => CurrencyType.EquipStone,
            DropItemType.Gold => CurrencyType.Gold,
            _ => null,
        };
        if (currency is { } won)
            AddBattleReward(won, amount);
    }

    public void AddBattleReward(CurrencyType type, BigInteger amount) => DropRewards[type] = DropRewards.GetValueOrDefault(type) + amount;

    public void DropExp(Vector3 dropPos, int amount, bool isActivate, bool isAutoGet)
    {
        for (var i = 0; i < amount; i++)
            DropItem(DropItemType.EXP_small, dropPos, 1, isActivate, isAutoGet);
    }

    /// <summary>Rains items of one type around the hero.</summary>
    public void SetRainOfItem(DropItemType type, int amount) => StartRoutine(Rain(type, amount));

    public void SetMassiveExp(int amount) => StartRoutine(Rain(DropItemType.EXP_small, amount));

    /// <summary>Extra luck for players who lose often or spend money; at most 60.</summary>
    public int GetHiddenLuckyPoint()
    {
        var fails = StageManager.Record?.FailCount ?? 0;
        var points = BigInteger.Min(Services.Items.Get(CurrencyType.InAppPoint), 300);
        return Math.Min(60, Math.Min(30, fails * Math.Max(10, 30 - BattleLevel)) + (int)points / 10);
    }

    /// <summary>Sends each waiting item to the nearest ally within reach.</summary>
    private void CheckDroppedItemPickup()
    {
        for (var i = 0; i < DropItems.Count; i++)
        {
            if (DropItems[i] is { CanRangePickup: true } item && FindCollector(item.Object.Position) is { } ally)
                item.SetOwner(ally);
        }
    }

    private Character? FindCollector(Vector3 position)
    {
        Character? nearest = null;
        var nearestSquared = float.PositiveInfinity;
        foreach (var ally in PlayerAllies)
        {
            if (!ally.IsAlive())
                continue;
            var (distanceSquared, reach) = (Flat.DistanceSquared(position, ally.Position), GetPickupRange(ally));
            if (distanceSquared <= reach * reach && distanceSquared < nearestSquared)
                (nearest, nearestSquared) = (ally, distanceSquared);
        }
        return nearest;
    }

    private static float GetPickupRange(Character ally) => PickupReach
        + (ally.BoxCollider is { } box ? Math.Max(box.Size.X, box.Size.Y) / 2 * ally.Object.LocalScale.X : 0);

    private void CreateDrop(DropItemType type, Vector3 position, BigNumber amount, bool isAlreadyDropped, bool isAutoGet)
    {
        if (ObjectPoolManager.Instance.GetObject(nameof(DroppedItem)) is not { } dropped)
            return;
        dropped.Position = position;
        var item = dropped.Get<DroppedItem>()!;
        item.InitItem(type, amount, isAlreadyDropped, isAutoGet);
        DropItems.Add(item);
        if (type == DropItemType.Augment)
            AugmentTokens.Add(item);
        dropped.IsActive = true;
    }

    private IEnumerator<Wait> Rain(DropItemType type, int amount)
    {
        for (; amount > 0 && Player is { } hero; amount--)
        {
            CreateDrop(type, GetRandomSpawnPosition(hero.Position, 1, RainRadius, true), 1, false, true);
            yield return Wait.Seconds(RainInterval);
        }
    }

    private void ClearDrops()
    {
        foreach (var item in DropItems.ToArray())
            item.Object.IsActive = false;
        DropItems.Clear();
        AugmentTokens.Clear();
        DropRewards.Clear();
    }
}
