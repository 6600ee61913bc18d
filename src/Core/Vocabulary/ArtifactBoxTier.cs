namespace Quorvane.Core;

public enum ArtifactBoxTier
{
    Unknown = 0,
    Wood = 1,
    Bronze = 2,
    Silver = 3,
    Gold = 4,
    Diamond = 5,
}
