namespace Quorvane.Shop;

/// <summary>The boxes of equipment, from the plainest to the finest.</summary>
public enum BoxType
{
    Common = 0,
    Hero = 1,
    Legendary = 2,
}

/// <summary>Something that may be in a box.</summary>
public abstract record SummonTableData(float Rate) : IGambleData;

public sealed record SummonCurrencyData(CurrencyType Type, int Amount, float Rate) : SummonTableData(Rate);

/// <summary>Any piece of that tier, all kinds being equally likely.</summary>
public sealed record SummonEquipmentData(Tier Tier, float Rate, bool IsSuperior = false) : SummonTableData(Rate);
