namespace Quorvane.Shop;

/// <summary>Something that a shop sells.</summary>
public interface IShopModel
{
    string Pid { get; }
    int Price { get; }

    /// <summary>Purchases allowed until the next reset; negative means any number.</summary>
    int BuyMax { get; }

    ResetCycle ResetCycle { get; }
    string GetName();
}
