namespace Quorvane.Economy;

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

    /// <summary>Has that many granted, and takes the price; false when that can't be, and then nothing has changed.</summary>
    public bool TrySell(int count, PurchaseSource source, ItemTrace trace, Action<ShopModel> grant)
    {
        // There is no store that could deliver a purchase again.
        if (source is PurchaseSource.Restored || count < 1 || !CanBuy || Remain < count || model is not ShopModel goods)
            return false;
        var price = goods.IsForMoney ? 0 : (BigInteger)goods.Price * count;
        if (price > 0 && !goods.Purse.Ask(price))
            return false;
        grant(goods);
        if (price > 0)
            goods.Purse.Pay(price, ActionLogType.Purchase, ActionLogDetailType.Use, trace);
        return true;
    }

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
