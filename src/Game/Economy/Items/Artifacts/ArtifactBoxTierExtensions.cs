namespace Quorvane.Economy;

public static class ArtifactBoxTierExtensions
{
    public static Tier GetTier(this ArtifactBoxTier boxTier) => boxTier switch
    {
        ArtifactBoxTier.Unknown => Tier.D,
        ArtifactBoxTier.Wood => Tier.C,
        ArtifactBoxTier.Bronze => Tier.B,
        ArtifactBoxTier.Silver => Tier.A,
        ArtifactBoxTier.Gold => Tier.S,
        ArtifactBoxTier.Diamond => Tier.SS,
        _ => Tier.None,
    };

    public static Sprite? GetImage(this ArtifactBoxTier boxTier) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.artifact, "artifactbox_" + boxTier.ToString().ToLowerInvariant());
}

public static class ArtifactBoxItemTypeExtension
{
    /// <summary>The tier of the entry's artifacts; <see cref="Tier.None"/> if it has none.</summary>
    public static Tier GetTier(this ArtifactBoxItemType type) => type switch
    {
        ArtifactBoxItemType.Box or ArtifactBoxItemType.Common => Tier.None,
        ArtifactBoxItemType.ArtifactB => Tier.B,
        ArtifactBoxItemType.ArtifactA => Tier.A,
        ArtifactBoxItemType.ArtifactS => Tier.S,
        ArtifactBoxItemType.ArtifactSs => Tier.SS,
        ArtifactBoxItemType.ArtifactSss => Tier.SSS,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };
}
