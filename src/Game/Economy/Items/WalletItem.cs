using Newtonsoft.Json;

namespace Quorvane.Economy;

/// <summary>A currency and its amount. Only the amount is stored: after loading, the owner of a currency map sets each sub-type from its key.</summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class WalletItem<TSelf, TCurrency>(TCurrency subType, BigInteger amount) : ItemBaseCountable
    where TSelf : WalletItem<TSelf, TCurrency>
    where TCurrency : struct, Enum
{
    private WeakReference<Action<TSelf>>? _release;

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

    /// <summary>Accepts a currency name in any case; unknown names are logged and ignored.</summary>
    public void Set(string type, BigInteger amount)
    {
        if (Enum.TryParse<TCurrency>(type, ignoreCase: true, out var currency))
            Set(currency, amount);
        else
            Log.Error("[Currency] Unknown currency type: " + type);
    }

    public void SetAmount(BigInteger amount) => Amount = amount;

    /// <summary>Runs when the item is disposed, for pooling; unused by the game. The caller must keep the action alive.</summary>
    public void SetReleaseAction(Action<TSelf> action) => _release = new(action);

    public void Dispose()
    {
        var release = _release;
        _release = null;
        if (release?.TryGetTarget(out var action) is true)
            action((TSelf)this);
    }

    public ItemBase Clone() => Clone(Amount);

    public abstract ItemBase Clone(BigInteger amount);

    public void LoadFromSerializationData(ItemSerializationData data) =>
        Set(data.ReadSubType<TCurrency>(), data.ReadAmount());
}
