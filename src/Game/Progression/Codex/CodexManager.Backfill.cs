namespace Quorvane.Progression;

// Rebuilds the points from the save's item logs, for saves that didn't count them or counted them differently.
public sealed partial class CodexManager
{
    /// <summary>Raises the points of all collections to what was gathered.</summary>
    public void BackfillProgressFromItemLogs(Dictionary<ItemType, Dictionary<string, LogItem>> logs)
    {
        Raise(_collections.Values, logs);
        CheckBadge();
    }

    /// <summary>The same for some collections of skills.</summary>
    public void BackfillSkillProgressFromItemLogs(Dictionary<ItemType, Dictionary<string, LogItem>> logs, IEnumerable<string> collectionIds)
    {
        Raise(collectionIds.Distinct().Select(_collections.GetValueOrDefault).OfType<CodexData>().Where(static row => row.CollectionType is CollectionType.Skill), logs);
        CheckBadge();
    }

    /// <summary>Sets the equipment collections to what the logs support, even if that is less.</summary>
    public void RecalculateEquipmentProgressFromItemLogs(Dictionary<ItemType, Dictionary<string, LogItem>> logs)
    {
        var gathered = new GatheredItems(logs);
        foreach (var row in _collections.Values.Where(static row => row.CollectionType is CollectionType.Equipment && row.Components.Count > 0))
        {
            var amounts = row.Components.ConvertAll(component => (Component: component, Amount: gathered.Of(row.CollectionType, component)));
            if (!_save.Progress.ContainsKey(row.CollectionId) && amounts.TrueForAll(static entry => entry.Amount.IsZero))
                continue;
            var progress = ProgressOf(row);
            var level = 0;
            while (level < progress.Level && amounts.TrueForAll(entry => entry.Amount >= GetConsumedPointAmount(row, entry.Component, level + 1)))
                level++;
            progress.Level = Math.Min(level, row.MaxLevel);
            foreach (var (component, amount) in amounts)
                progress.Points[component.PointKey] = ClampPointAmount(amount - GetConsumedPointAmount(row, component, progress.Level));
        }
        CheckBadge();
    }

    /// <summary>Points are never taken away, and levels stay as they are.</summary>
    private void Raise(IEnumerable<CodexData> rows, Dictionary<ItemType, Dictionary<string, LogItem>> logs)
    {
        var gathered = new GatheredItems(logs);
        foreach (var row in rows)
        {
            foreach (var component in row.Components)
            {
                // Levels gained before this component was added didn't use it.
                var level = HasCounted(row, component) ? GetLevel(row) : 0;
                var legitimate = gathered.Of(row.CollectionType, component) - GetConsumedPointAmount(row, component, level);
                if (legitimate > GetPoints(row, component))
                    ProgressOf(row).Points[component.PointKey] = ClampPointAmount(legitimate);
            }
        }
    }

    private bool HasCounted(CodexData row, CodexComponent component) =>
        _save.Progress.GetValueOrDefault(row.CollectionId)?.Points.ContainsKey(component.PointKey) is true;

    /// <summary>The points spent on the levels so far.</summary>
    private static BigInteger GetConsumedPointAmount(CodexData row, CodexComponent component, int level) =>
        Enumerable.Range(0, Math.Clamp(level, 0, row.MaxLevel)).Sum(step => CodexRules.GetRequired(row.CollectionType, component.Tier, step));

    private static long ClampPointAmount(BigInteger amount) => (long)BigInteger.Clamp(amount, 0, long.MaxValue);

    private CodexProgress ProgressOf(CodexData row)
    {
        if (!_save.Progress.TryGetValue(row.CollectionId, out var progress))
            _save.Progress[row.CollectionId] = progress = new CodexProgress();
        return progress;
    }
}
