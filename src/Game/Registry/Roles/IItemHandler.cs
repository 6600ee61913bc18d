namespace Quorvane.Registry;

/// <summary>A service that holds all items of one type.</summary>
public interface IItemHandler : ISaveHandler
{
    ItemType ItemType { get; }

    /// <summary>Stores the item; returns what was stored.</summary>
    List<ItemBase> Add(ItemBase item);

    List<ItemBase> Add(RewardData reward);
    void Use(ItemBase item);

    /// <summary>How many of the item the player has.</summary>
    BigInteger CountOwned(ItemBase item) => item.Amount;

    /// <summary>Takes back an added item because the grant it was part of has failed.</summary>
    void UndoAdd(ItemBase stored) => Use(stored);

    /// <summary>An item that shows a reward and is never stored.</summary>
    ItemBase? ConvertToDisplayItem(RewardData item);
}

public interface ICurrencyHandler<T> : IItemHandler where T : struct, Enum
{
    /// <summary>Returns an item with the added amount, not the new balance.</summary>
    ItemBase Add(T type, BigInteger amount);

    ItemBase Use(T type, BigInteger amount);
    BigInteger GetAmount(T type);
    IDisposable SubscribeCurrency(T type, Action<BigInteger> onNext);
    void Reset(T type);
}

public interface IStatueHandler : IItemHandler
{
    ItemBase? Add(StatueType type, BigInteger amount);
    ItemBase? Use(StatueType type, BigInteger amount);
}
