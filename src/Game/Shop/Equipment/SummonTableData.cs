namespace Quorvane.Shop;

/// <summary>A possible drop of a box.</summary>
public abstract record SummonTableData(float Rate) : IGambleData;

public sealed record SummonCurrencyData(CurrencyType Type, int Amount, float Rate) : SummonTableData(Rate);

/// <summary>Any piece of that tier, all kinds being equally likely.</summary>
public sealed record SummonEquipmentData(Tier Tier, float Rate, bool IsSuperior = false) : SummonTableData(Rate);
