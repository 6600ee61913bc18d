namespace Quorvane.Shop;

/// <summary>Boxes that can be opened together, and their current price.</summary>
public readonly record struct SummonOffer(BoxType Box, int Count, CurrencyType Currency, int Price, ItemTrace Trace);
