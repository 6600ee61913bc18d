namespace Quorvane.Progression;

public sealed partial class RuneManager
{
    public List<ItemBase> Add(ItemBase item) => item is RuneItem copies && GetRune(copies.SubType) is { } rune ? Grant([(rune, copies.Amount)]) : [];

    /// <summary>A reward that names no kind grants random runes of its tier.</summary>
    public List<ItemBase> Add(RewardData reward)
    {
        var amount = reward.Amount.ToBigInteger();
        return reward.ItemType is not ItemType.Rune ? []
            : KeyOf(reward) is { } key ? GetRune(key) is { } rune ? Grant([(rune, amount)]) : []
            : reward.Tier is Tier.None ? []
            : [.. GrantRandomRunes(reward.Tier, (int)amount)];
    }

    /// <summary>Draws each copy separately.</summary>
    public List<RuneItem> GrantRandomRunes(Tier tier, int count)
    {
        var candidates = GetRuneList(tier);
        return candidates.Count == 0 || count <= 0 ? []
            : [.. Grant([.. Enumerable.Range(0, count).Select(_ => (candidates[Gambler.Gamble(candidates.Count)], BigInteger.One))]).Cast<RuneItem>()];
    }

    public void Use(ItemBase item)
    {
        if (item is not RuneItem { Amount.Sign: > 0 } copies || GetRune(copies.SubType)?.SaveData is not { } record || record.Amount < copies.Amount)
            return;
        record.Amount -= copies.Amount;
        CheckBadge();
    }

    public ItemBase? ConvertToDisplayItem(RewardData item)
    {
        if (KeyOf(item) is not { } key || GetRune(key)?.Clone(withSaveData: false) is not { } copy)
            return null;
        copy.Amount = item.Amount.ToBigInteger();
        return copy;
    }

    private static RuneKey? KeyOf(RewardData reward) => Enum.TryParse<RuneKey>(reward.SubType, out var key) && Enum.IsDefined(key) ? key : null;

    private List<ItemBase> Grant(IReadOnlyList<(RuneItem Rune, BigInteger Amount)> grants)
    {
        var granted = new List<ItemBase>();
        var hasNew = false;
        foreach (var (rune, amount) in grants)
        {
            if (rune.SaveData is not { } record || amount <= 0)
                continue;
            // The first copy is the rune itself, all others are spare.
            var isNew = !rune.IsOwned;
            if (isNew)
                record.Level = 1;
            record.Amount += isNew ? amount - 1 : amount;
            hasNew |= isNew;
            granted.Add(rune.Clone(amount));
        }
        if (hasNew)
        {
            UnlockSlots();
            statManager.ScheduleUpdate();
        }
        CheckBadge();
        return granted;
    }
}
