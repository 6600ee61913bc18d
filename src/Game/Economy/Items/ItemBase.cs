namespace Quorvane.Economy;

/// <summary>Anything the player can own, win, buy or be shown as a reward.</summary>
public interface ItemBase : IDisposable
{
    /// <summary>Identifies the kind of item within its type.</summary>
    string Key { get; }

    ItemType Type { get; }

    Tier Tier { get; }

    BigInteger Amount { get; }

    /// <summary>A total for the holder's use, such as the count of one kind in a reward list.</summary>
    BigInteger TotalAmount { get; set; }

    string GetSubType();

    string GetName();

    string GetDescription();

    Sprite? GetImage();

    /// <summary>The key for lookup and grouping.</summary>
    string GetKey();

    ItemBase Clone();

    ItemBase Clone(BigInteger amount);

    void LoadFromSerializationData(ItemSerializationData data);

    /// <summary>The drop chance; 1 is certain.</summary>
    float DropChance { get; set; }

    void IDisposable.Dispose()
    {
    }
}

/// <summary>A countable item. The caller must check that there is enough: the amount can go negative.</summary>
public interface ItemBaseCountable : ItemBase
{
    void SetAmount(BigInteger amount);
}

public static class ItemBaseCountableExtensions
{
    public static void Add(this ItemBaseCountable item, BigInteger amount) => item.SetAmount(item.Amount + amount);

    public static void Use(this ItemBaseCountable item, BigInteger amount) => item.SetAmount(item.Amount - amount);
}

/// <summary>The range shown instead of an amount that is yet to be rolled.</summary>
public interface ItemRewardPreview
{
    BigInteger PreviewMin { get; set; }

    BigInteger PreviewMax { get; set; }

    /// <summary>Whether the amount is only an estimate.</summary>
    bool IsExpected { get; set; }
}
