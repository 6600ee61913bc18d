namespace Quorvane.Economy;

/// <summary>Something that a shop sells.</summary>
public interface IShopModel
{
    string Pid { get; }
    int Price { get; }

    /// <summary>Purchases allowed until the next reset; negative means any number.</summary>
    int BuyMax { get; }

    ResetCycle ResetCycle { get; }

    /// <summary>Whether a store would ask money for it. There is none: the player pays with <see cref="ShopManager.Credit"/>.</summary>
    bool IsForMoney { get; }

    string GetName();
}
