namespace Quorvane.Shop;

/// <summary>Boxes that the player may open together, and what they cost him now.</summary>
public readonly record struct SummonOffer(BoxType Box, int Count, CurrencyType Currency, int Price, ItemTrace Trace);
