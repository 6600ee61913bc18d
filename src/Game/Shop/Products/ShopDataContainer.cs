namespace Quorvane.Shop;

/// <summary>A product together with the player's purchases of it.</summary>
public class ShopDataContainer(IShopModel model, IShopSaveData? saveData)
{
    public IShopModel Model => model;
    public IShopSaveData? SaveData => saveData;
    public string Pid => model.Pid;

    /// <summary>Purchases left until the next reset.</summary>
    public int Remain => model.BuyMax < 0 ? int.MaxValue : saveData?.Remain ?? 0;

    public virtual bool CanBuy => Remain > 0;

    public bool HasAdRemain => saveData is ShopSaveData { AdCount: > 0 };

    /// <summary>There is something to take that costs nothing.</summary>
    public bool IsGift => HasAdRemain || CanBuy && model is ShopModel { IsFree: true };

    /// <summary>Fills up the limits if they belong to the cycle that begins anew.</summary>
    public void Reset(ResetCycle cycle)
    {
        if (cycle != model.ResetCycle || saveData is null)
            return;
        if (model.BuyMax > 0)
            (saveData.Remain, saveData.BuyCount) = (model.BuyMax, 0);
        if (saveData is ShopSaveData record && model is ShopModel product)
            record.AdCount = product.AdMax;
    }
}
