namespace Quorvane.Economy;

/// <summary>Whatever the player can own, win, buy or be shown as a reward.</summary>
public interface ItemBase : IDisposable
{
    /// <summary>Tells items of one type apart.</summary>
    string Key { get; }

    ItemType Type { get; }

    Tier Tier { get; }

    BigInteger Amount { get; }

    /// <summary>A total that a holder may note here, such as that of one kind in a reward list.</summary>
    BigInteger TotalAmount { get; set; }

    string GetSubType();

    string GetName();

    string GetDescription();

    Sprite? GetImage();

    /// <summary>By which the item is looked up and grouped.</summary>
    string GetKey();

    ItemBase Clone();

    ItemBase Clone(BigInteger amount);

    void LoadFromSerializationData(ItemSerializationData data);

    /// <summary>The chance of a possible reward; 1 is certain.</summary>
    float DropChance { get; set; }

    void IDisposable.Dispose()
    {
    }
}

/// <summary>An item that is counted. Whether there is enough is for the caller to check: the amount may go below 0.</summary>
public interface ItemBaseCountable : ItemBase
{
    void SetAmount(BigInteger amount);
}

public static class ItemBaseCountableExtensions
{
    public static void Add(this ItemBaseCountable item, BigInteger amount) => item.SetAmount(item.Amount + amount);

    public static void Use(this ItemBaseCountable item, BigInteger amount) => item.SetAmount(item.Amount - amount);
}

/// <summary>The range shown in place of an amount that is still to be drawn.</summary>
public interface ItemRewardPreview
{
    BigInteger PreviewMin { get; set; }

    BigInteger PreviewMax { get; set; }

    /// <summary>Whether the amount is only about what will come.</summary>
    bool IsExpected { get; set; }
}
