using Newtonsoft.Json;

namespace Quorvane.Economy;

public sealed class EventCurrencyItem : WalletItem<EventCurrencyItem, EventCurrencyType>
{
    [JsonConstructor]
    public EventCurrencyItem() : this(default)
    {
    }

    public EventCurrencyItem(EventCurrencyType subType) : this(subType, 0)
    {
    }

    public EventCurrencyItem(EventCurrencyType subType, BigInteger amount) : base(subType, amount) => DropChance = 1f;

    public override ItemType Type => ItemType.EventCurrency;
    public override Tier Tier => SubType.GetTier();

    public override Sprite? GetImage() => SubType.GetImage();

    public override ItemBase Clone(BigInteger amount) => new EventCurrencyItem(SubType, amount);
}
