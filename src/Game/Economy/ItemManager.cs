namespace Quorvane.Economy;

/// <summary>The one way by which items come and go; each type has one service that holds it.</summary>
public sealed class ItemManager : IManagerRegistry<IItemHandler>, ISaveHandler
{
    private readonly Dictionary<ItemType, IItemHandler> _itemManagers = [];

    public void Register(IItemHandler manager)
    {
        if (!_itemManagers.TryAdd(manager.ItemType, manager))
            BLog.LogWarning($"ItemManager already contains {manager.ItemType}");
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        saveData.CurrencyData ??= new CurrencyData();
        saveData.CurrencyData.Log ??= [];
    }

    public void SaveData(SaveData saveData, IStatData statData)
    {
    }

    public void Dispose() => _itemManagers.Clear();
}
