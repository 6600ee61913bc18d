namespace Quorvane.Progression;

/// <summary>Something that can be drawn from a box.</summary>
public interface IBoxItemRewardMetaData : IGambleData
{
    ItemBase ToItemBase();
}

/// <summary>What an unknown box turns out to be.</summary>
public sealed class UnknownBoxItemMetaData : IBoxItemRewardMetaData
{
    public ArtifactBoxTier BoxTier { get; set; }
    public float Rate { get; set; }
    public int Amount { get; set; }

    public ItemBase ToItemBase() => new ArtifactBoxItem(BoxTier, Amount);
}

/// <summary>A currency that boxes hold.</summary>
public sealed class BoxDefaultItemMetaData : IBoxItemRewardMetaData
{
    public CurrencyType CurrencyType { get; set; }
    public int Amount { get; set; }
    public float Rate { get; set; }

    /// <summary>The lowest tier whose boxes hold it.</summary>
    public ArtifactBoxTier MinBoxTier { get; set; }

    /// <summary>Multiplies the amount for each tier above the lowest.</summary>
    public float AmountScalePerTier { get; set; }

    public ItemBase ToItemBase() => new CurrencyItem(CurrencyType, Amount);

    public BoxDefaultItemMetaData Clone() => (BoxDefaultItemMetaData)MemberwiseClone();
}

/// <summary>A random artifact or its fragments, drawn later.</summary>
public sealed class BoxArtifactMetaData : IBoxItemRewardMetaData
{
    public ItemType ItemType { get; set; }
    public int Amount { get; set; }
    public float Rate { get; set; }

    public ItemBase ToItemBase() => new ArtifactItem { IsFragment = ItemType is ItemType.ArtifactFragment, Amount = Amount };
}

/// <summary>The bonus for opening enough boxes.</summary>
public sealed class BonusBoxMetaData
{
    public int Goal { get; set; }
    public ArtifactBoxTier Tier { get; set; }
    public int Index { get; set; }

    public ItemBase ToItemBase() => new ArtifactBoxItem(Tier, 1);
}
