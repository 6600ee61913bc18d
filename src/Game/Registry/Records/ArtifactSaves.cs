namespace Quorvane.Registry;

public sealed class ArtifactData
{
    public List<ArtifactSaveData> artifactList { get; set; } = [];
    public List<ArtifactCollectionSaveData> collectionList { get; set; } = [];
}

/// <summary>One kind of artifact.</summary>
public sealed class ArtifactSaveData
{
    /// <summary>Fragments ever gained.</summary>
    public BigInteger get { get; set; }

    public BigInteger use { get; set; }
    public ArtifactQuestSaveData questData { get; set; } = new();
    public ArtifactType Type { get; set; }
    public bool IsActive { get; set; }

    /// <summary>Fragments held.</summary>
    public BigInteger Amount { get; set; }

    public int Grade { get; set; }

    /// <summary>A copy whose totals are 0.</summary>
    public ArtifactSaveData Clone() =>
        new() { Type = Type, IsActive = IsActive, Amount = Amount, Grade = Grade, questData = questData.Clone() };
}

public sealed class ArtifactQuestSaveData : IQuestSaveData
{
    public int Level { get; set; }
    public BigInteger Progress { get; set; }
    public long Total { get; set; }

    public void Init() => Progress = 0;

    public ArtifactQuestSaveData Clone() => (ArtifactQuestSaveData)MemberwiseClone();
}

public sealed class ArtifactCollectionSaveData
{
    public ArtifactCollectionSet Key { get; set; }

    /// <summary>-1 until a level is reached.</summary>
    public int Level { get; set; } = -1;
}

public sealed class ArtifactBoxSave
{
    /// <summary>One record per tier, in table order.</summary>
    public List<ArtifactBoxSaveData> boxList { get; set; } = [];

    public long totalProgress { get; set; }
    public int resetCount { get; set; }

    /// <summary>Which bonus box is being filled.</summary>
    public int CurrentBonus { get; set; }

    public int BoxProgress { get; set; }
    public int DailyBox { get; set; }
}

public sealed class ArtifactBoxSaveData
{
    public int index { get; set; }
    public ArtifactBoxTier Tier { get; set; }
    public long Amount { get; set; }
    public long Get { get; set; }
    public long Use { get; set; }
}
