namespace Quorvane.Economy;

/// <summary>Creates items from definition table rows.</summary>
public static class ItemRegistry
{
    private static readonly Dictionary<ItemType, Func<ItemSerializationData, ItemBase?>> Factories = new()
    {
        [ItemType.Currency] = CreateItem<CurrencyItem>,
        [ItemType.Content] = CreateItem<ItemContentOpen>,
        [ItemType.Ability] = CreateItem<ItemAbility>,
        [ItemType.Rune] = CreateItem<RuneItem>,
        [ItemType.Relic] = CreateItem<RelicItem>,
    };

    /// <summary>Null if the type has no factory or the data can't be read.</summary>
    public static ItemBase? CreateItem(ItemSerializationData data) =>
        Factories.TryGetValue(data.ItemType, out var factory) ? factory(data) : null;

    public static T? CreateItem<T>(ItemSerializationData data) where T : class, ItemBase, new()
    {
        try
        {
            var item = new T();
            item.LoadFromSerializationData(data);
            return item;
        }
        catch (Exception exception)
        {
            Log.Error($"[Item] {data.ItemType} {data.SubType} can't be read: {exception.Message}");
            return null;
        }
    }
}
