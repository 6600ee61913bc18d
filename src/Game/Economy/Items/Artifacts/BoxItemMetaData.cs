namespace Quorvane.Economy;

/// <summary>A possible drop of the boxes of one tier.</summary>
public sealed class BoxItemMetaData
{
    public ArtifactBoxTier BoxTier { get; set; }
    public ArtifactBoxItemType Type { get; set; }
    public int Amount { get; set; }
    public float Rate { get; set; }

    public BoxItemMetaData Clone() => (BoxItemMetaData)MemberwiseClone();
}
