namespace Quorvane.Economy;

/// <summary>Gained and spent totals of every item, kept in the save.</summary>
internal sealed class ItemLog(Dictionary<ItemType, Dictionary<string, LogItem>> items)
{
    public LogItem Of(ItemType type, string key)
    {
        if (!items.TryGetValue(type, out var ofType))
            items[type] = ofType = [];
        if (!ofType.TryGetValue(key, out var item))
            ofType[key] = item = new LogItem();
        return item;
    }

    public void Got(ItemBase item, ItemTrace trace)
    {
        if (IsLogged(item.Type))
            Of(item.Type, item.GetKey()).Get(item.Amount, trace);
    }

    public void Used(ItemBase item, ItemTrace trace)
    {
        if (IsLogged(item.Type))
            Of(item.Type, item.GetKey()).Use(item.Amount, trace);
    }

    public void Delete(ItemType type, string key) => items.GetValueOrDefault(type)?.Remove(key);

    private static bool IsLogged(ItemType type) =>
        type is not (ItemType.None or ItemType.Skills or ItemType.Content or ItemType.Display);
}
