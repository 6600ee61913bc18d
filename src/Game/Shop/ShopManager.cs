namespace Quorvane.Shop;

/// <summary>Knows every shop of the game.</summary>
public sealed class ShopManager(ItemManager itemManager) : IManagerRegistry<IShopHandler>, ISaveHandler
{
    private readonly OrderedDictionary<string, IShopHandler> _managers = [];

    public IReadOnlyDictionary<string, IShopHandler> Managers => _managers;

    private ItemManager Items => itemManager;

    public void Register(IShopHandler manager)
    {
        if (!_managers.TryAdd(manager.ShopName, manager))
            BLog.LogWarning("ShopManager already contains " + manager.ShopName);
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        if (saveData.ItemData is { } items)
            items.ShopData ??= new ShopData();
    }

    public void SaveData(SaveData saveData, IStatData statData)
    {
    }

    public void Dispose() => _managers.Clear();
}
