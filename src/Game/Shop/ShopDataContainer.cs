namespace Quorvane.Shop;

/// <summary>A product together with the player's purchases of it.</summary>
public class ShopDataContainer(IShopModel model, IShopSaveData? saveData)
{
    public IShopModel Model => model;
    public IShopSaveData? SaveData => saveData;
    public string Pid => model.Pid;
}
