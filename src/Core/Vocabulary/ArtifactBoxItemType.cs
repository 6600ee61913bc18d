namespace Quorvane.Core;

/// <summary>What a box may hold.</summary>
public enum ArtifactBoxItemType
{
    Box = 0,
    Common = 1,
    ArtifactB = 2,
    ArtifactA = 3,
    ArtifactS = 4,
    ArtifactSs = 5,
    ArtifactSss = 6,
}
