using Newtonsoft.Json;

namespace Quorvane.Economy;

/// <summary>
/// A currency and how much of it there is. Only the amount is stored: whoever keeps a map of currencies
/// sets each sub-type from its key after loading.
/// </summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class WalletItem<TSelf, TCurrency>(TCurrency subType, BigInteger amount) : ItemBaseCountable
    where TSelf : WalletItem<TSelf, TCurrency>
    where TCurrency : struct, Enum
{
    private ReleaseAction<TSelf> _release;

    [JsonProperty] public BigInteger Amount { get; private set; } = amount;

    public TCurrency SubType { get; private set; } = subType;
    public BigInteger TotalAmount { get; set; }
    public float DropChance { get; set; }

    public string Key => MakeGet(SubType);

    public abstract ItemType Type { get; }
    public abstract Tier Tier { get; }

    public static string MakeGet(TCurrency type) => type.ToString();

    public string GetKey() => Key;

    public string GetSubType() => Key;

    public string GetName() => Lang.GetStringFromKey("currency_" + Key);

    public string GetDescription() => Lang.GetStringFromKey("currency_desc_" + Key);

    public abstract Sprite? GetImage();

    public void SetSubType(TCurrency subType) => SubType = subType;

    public void Set(TCurrency type, BigInteger amount) => (SubType, Amount) = (type, amount);

    /// <summary>Takes the name of a currency in any case; an unknown one is logged and changes nothing.</summary>
    public void Set(string type, BigInteger amount)
    {
        if (Enum.TryParse<TCurrency>(type, ignoreCase: true, out var currency))
            Set(currency, amount);
        else
            Log.Error("Unknown currency type: " + type);
    }

    public void SetAmount(BigInteger amount) => Amount = amount;

    /// <summary>What to do when the item is disposed of, for who pools items; the game doesn't. The caller keeps the action alive.</summary>
    public void SetReleaseAction(Action<TSelf> action) => _release.Set(action);

    public void Dispose() => _release.Run((TSelf)this);

    public ItemBase Clone() => Clone(Amount);

    public abstract ItemBase Clone(BigInteger amount);

    public void LoadFromSerializationData(ItemSerializationData data) =>
        Set(data.ReadSubType<TCurrency>(), data.ReadAmount());
}
