namespace Quorvane.Shop;

/// <summary>A shop that takes one kind of coin; its badge shows when the player can afford something.</summary>
public abstract class CoinShopHandler(ItemManager items, StageManager stages, ItemTrace trace, CurrencyType coin) : BaseShopHandler(items, stages, trace)
{
    private IDisposable? _coinSubscription;

    protected override bool HasBadge => Shelf.Any(static product => product is { CanBuy: true, Model: ShopModel model } && model.Purse.CanPay(model.Price));

    public override void InitSaveData(SaveData saveData, IStatData statData)
    {
        base.InitSaveData(saveData, statData);
        _coinSubscription?.Dispose();
        _coinSubscription = Items.SubscribeCurrency(coin, _ => CheckBadge());
    }

    public override void Dispose()
    {
        _coinSubscription?.Dispose();
        base.Dispose();
    }
}
