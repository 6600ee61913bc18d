namespace Quorvane.Economy;

/// <summary>Something that a shop sells.</summary>
public interface IShopModel
{
    string Pid { get; }
    int Price { get; }

    /// <summary>Purchases allowed until the next reset; negative means any number.</summary>
    int BuyMax { get; }

    ResetCycle ResetCycle { get; }

    /// <summary>Whether it is priced in money. There is no real store: the player pays with <see cref="ShopManager.Credit"/>.</summary>
    bool IsForMoney { get; }

    string GetName();
}
