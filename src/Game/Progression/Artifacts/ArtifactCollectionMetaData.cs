namespace Quorvane.Progression;

/// <summary>A set of artifacts. Its artifacts, effects and save record are attached after loading.</summary>
public sealed class ArtifactCollectionMetaData
{
    public ArtifactCollectionSet Key { get; set; }
    public int MaxGrade { get; set; }
    public int Order { get; set; }
    public Tier Tier { get; set; }
    public List<ArtifactItem> Artifacts { get; set; } = [];
    public List<ArtifactCollectionStatMetaData> CollectionStats { get; set; } = [];
    public ArtifactCollectionSaveData? SaveData { get; set; }

    public string GetName() => Lang.GetStringFromKey($"artifact_{Key}");
}

/// <summary>What a set gives at one grade.</summary>
public sealed class ArtifactCollectionStatMetaData
{
    public int Grade { get; set; }
    public StatType StatType { get; set; }
    public float Stat { get; set; }
    public ArtifactCollectionSet CollectionKey { get; set; }
}
