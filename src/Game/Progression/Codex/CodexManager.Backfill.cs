namespace Quorvane.Progression;

// Rebuilds the points from the save's item logs, for saves that didn't count them or counted them differently.
public sealed partial class CodexManager
{
    /// <summary>Raises the points of all collections to what was gathered.</summary>
    public void BackfillProgressFromItemLogs(Dictionary<ItemType, Dictionary<string, LogItem>> logs)
    {
        RaisePoints(_collections.Values, logs);
        CheckBadge();
    }

    /// <summary>The same for some collections of skills.</summary>
    public void BackfillSkillProgressFromItemLogs(Dictionary<ItemType, Dictionary<string, LogItem>> logs, IEnumerable<string> collectionIds)
    {
        RaisePoints(collectionIds.Distinct().Select(_collections.GetValueOrDefault).OfType<CodexData>()
            .Where(static collection => collection.CollectionType is CollectionType.Skill), logs);
        CheckBadge();
    }

    /// <summary>Sets the equipment collections to what the logs support, even if that is less.</summary>
    public void RecalculateEquipmentProgressFromItemLogs(Dictionary<ItemType, Dictionary<string, LogItem>> logs)
    {
        var gathered = new GatheredItems(logs);
        foreach (var collection in _collections.Values
            .Where(static collection => collection.CollectionType is CollectionType.Equipment && collection.Components.Count > 0))
        {
            var amounts = collection.Components.ConvertAll(
                component => (Component: component, Amount: gathered.GetAmount(collection.CollectionType, component)));
            if (!_save.Progress.ContainsKey(collection.CollectionId) && amounts.TrueForAll(static entry => entry.Amount.IsZero))
                continue;
            var progress = ProgressOf(collection);
            var level = 0;
            while (level < progress.Level && amounts.TrueForAll(entry => entry.Amount >= GetConsumedPointAmount(collection, entry.Component, level + 1)))
                level++;
            progress.Level = Math.Min(level, collection.MaxLevel);
            foreach (var (component, amount) in amounts)
                progress.Points[component.PointKey] = ClampPointAmount(amount - GetConsumedPointAmount(collection, component, progress.Level));
        }
        CheckBadge();
    }

    /// <summary>Points are never taken away, and levels stay as they are.</summary>
    private void RaisePoints(IEnumerable<CodexData> collections, Dictionary<ItemType, Dictionary<string, LogItem>> logs)
    {
        var gathered = new GatheredItems(logs);
        foreach (var collection in collections)
        {
            foreach (var component in collection.Components)
            {
                // Levels gained before this component was added didn't use it.
                var level = HasCounted(collection, component) ? GetLevel(collection) : 0;
                var earnedPoints = gathered.GetAmount(collection.CollectionType, component) - GetConsumedPointAmount(collection, component, level);
                if (earnedPoints > GetPoints(collection, component))
                    ProgressOf(collection).Points[component.PointKey] = ClampPointAmount(earnedPoints);
            }
        }
    }

    private bool HasCounted(CodexData collection, CodexComponent component) =>
        _save.Progress.GetValueOrDefault(collection.CollectionId)?.Points.ContainsKey(component.PointKey) is true;

    /// <summary>The points spent on the levels so far.</summary>
    private static BigInteger GetConsumedPointAmount(CodexData collection, CodexComponent component, int level) =>
        Enumerable.Range(0, Math.Clamp(level, 0, collection.MaxLevel))
            .Sum(lowerLevel => CodexRules.GetRequired(collection.CollectionType, component.Tier, lowerLevel));

    private static long ClampPointAmount(BigInteger amount) => (long)BigInteger.Clamp(amount, 0, long.MaxValue);

    private CodexProgress ProgressOf(CodexData collection)
    {
        if (!_save.Progress.TryGetValue(collection.CollectionId, out var progress))
            _save.Progress[collection.CollectionId] = progress = new CodexProgress();
        return progress;
    }
}
