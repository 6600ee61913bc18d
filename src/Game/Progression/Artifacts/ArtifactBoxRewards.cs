namespace Quorvane.Progression;

/// <summary>Draws what artifact boxes contain: first the kind, then a reward of that kind.</summary>
internal sealed class ArtifactBoxRewards
{
    private readonly List<UnknownBoxItemMetaData> _boxes = DataLoader.DataLoad<UnknownBoxItemMetaData>("Data/Artifact/UnknownBoxItemMetaData");
    private readonly List<BoxArtifactMetaData> _artifacts = DataLoader.DataLoad<BoxArtifactMetaData>("Data/Artifact/BoxArtifactMetaData");
    private readonly ILookup<ArtifactBoxTier, BoxDefaultItemMetaData> _currencies = LoadCurrencies();

    public bool CanRoll(ArtifactBoxItem box) => DropsOf(box).Count > 0;

    public ItemBase Roll(ArtifactBoxItem box)
    {
        var drops = DropsOf(box);
        var drop = drops[Gambler.GetRandomIndex([.. drops.Select(entry => entry.Rate)])];
        var rewards = RewardsOf(box, drop);
        return ItemOf(drop, rewards[Gambler.GetRandomIndex([.. rewards.Select(reward => reward.Rate)])]);
    }

    /// <summary>Lists a random artifact as every one it may turn out to be. Artifacts and higher tiers come first.</summary>
    public List<(ItemBase Item, float Chance)> GetChances(ArtifactBoxItem box, ArtifactManager artifactManager)
    {
        var drops = DropsOf(box);
        var chances =
            from drop in drops
            let rewards = RewardsOf(box, drop)
            from reward in rewards
            let chance = drop.Rate / drops.Sum(entry => entry.Rate) * (reward.Rate / rewards.Sum(entry => entry.Rate))
            from item in PossibleItems(ItemOf(drop, reward), artifactManager)
            select (item.Item, Chance: chance * item.Share);
        return
        [
            .. chances.OrderBy(entry => entry.Item.Type switch { ItemType.Artifact => 0, ItemType.ArtifactFragment => 1, _ => 2 })
                .ThenByDescending(entry => entry.Item.Tier)
                .ThenByDescending(entry => entry.Item.Amount)
                .ThenByDescending(entry => entry.Chance),
        ];
    }

    private static ItemBase ItemOf(BoxItemMetaData drop, IBoxItemRewardMetaData reward)
    {
        var item = reward.ToItemBase();
        if (item is ArtifactItem artifact)
            artifact.Tier = drop.Type.GetTier();
        return item;
    }

    private static IEnumerable<(ItemBase Item, float Share)> PossibleItems(ItemBase item, ArtifactManager artifactManager)
    {
        if (item is not ArtifactItem { SubType: ArtifactType.None } randomArtifact)
            return [(item, 1)];
        var pool = artifactManager.GetArtifactList(randomArtifact.Tier);
        return pool.Select(artifact =>
            ((ItemBase)ArtifactManager.CreateItem(artifact, randomArtifact.IsFragment, randomArtifact.Amount), 1f / pool.Count));
    }

    private static ILookup<ArtifactBoxTier, BoxDefaultItemMetaData> LoadCurrencies()
    {
        var rows = DataLoader.DataLoad<BoxDefaultItemMetaData>("Data/Artifact/BoxDefaultItemMetaData");
        return Enum.GetValues<ArtifactBoxTier>()
            .SelectMany(tier => rows.Where(row => tier >= row.MinBoxTier).Select(row => (tier, Row: ForTier(row, tier))))
            .ToLookup(entry => entry.tier, entry => entry.Row);
    }

    /// <summary>Scales the amount with the box's tier.</summary>
    private static BoxDefaultItemMetaData ForTier(BoxDefaultItemMetaData row, ArtifactBoxTier tier)
    {
        var scaled = row.Clone();
        if (row.AmountScalePerTier > 0)
            scaled.Amount = (int)(row.Amount * MathF.Pow(row.AmountScalePerTier, tier - row.MinBoxTier));
        return scaled;
    }

    private List<BoxItemMetaData> DropsOf(ArtifactBoxItem box) => box.ItemList.FindAll(drop => drop.Rate > 0 && RewardsOf(box, drop).Count > 0);

    private IReadOnlyList<IBoxItemRewardMetaData> RewardsOf(ArtifactBoxItem box, BoxItemMetaData drop) => drop.Type switch
    {
        ArtifactBoxItemType.Box => _boxes,
        ArtifactBoxItemType.Common => [.. _currencies[box.SubType]],
        _ => _artifacts,
    };
}
