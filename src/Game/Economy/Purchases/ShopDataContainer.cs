namespace Quorvane.Economy;

/// <summary>A product and the player's purchases of it.</summary>
public class ShopDataContainer(IShopModel model, IShopSaveData? saveData)
{
    public IShopModel Model => model;
    public IShopSaveData? SaveData => saveData;
    public string Pid => model.Pid;

    /// <summary>Purchases left until the next reset.</summary>
    public int Remain => model.BuyMax < 0 ? int.MaxValue : saveData?.Remain ?? 0;

    public virtual bool CanBuy => Remain > 0;

    public bool HasAdRemain => saveData is ShopSaveData { AdCount: > 0 };

    /// <summary>Whether something can be claimed for free.</summary>
    public bool IsGift => HasAdRemain || CanBuy && model is ShopModel { IsFree: true };

    /// <summary>Grants that many and takes the price; if that isn't possible, returns false and changes nothing.</summary>
    public bool TrySell(int count, PurchaseSource source, ItemTrace trace, Action<ShopModel> grant)
    {
        // No store exists that could restore purchases.
        if (source is PurchaseSource.Restored || count < 1 || !CanBuy || Remain < count || model is not ShopModel shopModel)
            return false;
        var price = shopModel.IsForMoney ? 0 : (BigInteger)shopModel.Price * count;
        if (price > 0 && !shopModel.Purse.CheckWithNotice(price))
            return false;
        grant(shopModel);
        if (price > 0)
            shopModel.Purse.Pay(price, ActionLogDetailType.Use, trace);
        return true;
    }

    /// <summary>Refills the limits if they belong to the given cycle.</summary>
    public void Reset(ResetCycle cycle)
    {
        if (cycle != model.ResetCycle || saveData is null)
            return;
        if (model.BuyMax > 0)
            (saveData.Remain, saveData.BuyCount) = (model.BuyMax, 0);
        if (saveData is ShopSaveData record && model is ShopModel shopModel)
            record.AdCount = shopModel.AdMax;
    }
}
