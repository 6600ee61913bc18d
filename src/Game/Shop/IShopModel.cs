namespace Quorvane.Shop;

/// <summary>Something that a shop sells.</summary>
public interface IShopModel
{
    int Index { get; }
    string Pid { get; }
    string Group { get; }
    int Price { get; }

    /// <summary>Purchases allowed until the next reset; negative means any number.</summary>
    int BuyMax { get; }

    bool IsExpired { get; }
    ResetCycle ResetCycle { get; }
    string GetName();
}
