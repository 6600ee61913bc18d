namespace Quorvane.Economy;

/// <summary>Gained and spent totals of every item, kept in the save.</summary>
internal sealed class ItemTotals(Dictionary<ItemType, Dictionary<string, LogItem>> logs)
{
    public LogItem GetEntry(ItemType type, string key)
    {
        if (!logs.TryGetValue(type, out var logsOfType))
            logs[type] = logsOfType = [];
        if (!logsOfType.TryGetValue(key, out var log))
            logsOfType[key] = log = new LogItem();
        return log;
    }

    public void RecordGain(ItemBase item, ItemTrace trace)
    {
        if (IsLogged(item.Type))
            GetEntry(item.Type, item.GetKey()).Get(item.Amount, trace);
    }

    public void RecordUse(ItemBase item, ItemTrace trace)
    {
        if (IsLogged(item.Type))
            GetEntry(item.Type, item.GetKey()).Use(item.Amount, trace);
    }

    public void Delete(ItemType type, string key) => logs.GetValueOrDefault(type)?.Remove(key);

    private static bool IsLogged(ItemType type) =>
        type is not (ItemType.None or ItemType.Skills or ItemType.Content or ItemType.Display);
}
