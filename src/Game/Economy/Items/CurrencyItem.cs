using Newtonsoft.Json;

namespace Quorvane.Economy;

public sealed class CurrencyItem : WalletItem<CurrencyItem, CurrencyType>, ItemRewardPreview
{
    [JsonConstructor]
    public CurrencyItem() : this(default)
    {
    }

    public CurrencyItem(CurrencyType subType) : this(subType, 0)
    {
    }

    public CurrencyItem(CurrencyType subType, BigInteger amount) : base(subType, amount)
    {
    }

    public BigInteger PreviewMin { get; set; }
    public BigInteger PreviewMax { get; set; }
    public bool IsExpected { get; set; }

    public override ItemType Type => ItemType.Currency;
    public override Tier Tier => SubType.GetTier();

    public override Sprite? GetImage() => SubType.GetImage();

    public override ItemBase Clone(BigInteger amount) => new CurrencyItem(SubType, amount);
}
