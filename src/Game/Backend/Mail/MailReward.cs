using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>One reward of a mail or coupon.</summary>
public sealed class MailReward
{
    public MailReward()
    {
    }

    public MailReward(ItemBase item)
    {
        Type = item.Type;
        SubType = item.GetSubType();
        Amount = item.Amount;
        ItemTier = item.Tier;
    }

    public ItemType Type { get; set; } = ItemType.None;
    public string SubType { get; set; } = "";
    public BigInteger Amount { get; set; }
    public Tier ItemTier { get; set; } = Tier.None;
    public int Grade { get; set; }

    /// <summary>Points for store purchases are granted without being shown.</summary>
    [JsonIgnore]
    public bool IsHiddenInRewardList => SubType == nameof(CurrencyType.InAppPoint);

    public RewardData ToRewardData() => new(Type, SubType, Amount, ItemTier, Grade);
}
