namespace Quorvane.Core;

public enum ArtifactCollectionSet
{
    None = 0,
    HunterLegacySet = 1,
    HeartOfFlameSet = 2,
    FrostLordOathSet = 3,
    GuardianSnowSet = 4,
    SiegeBreakerSet = 5,
    OnSlaughtSet = 6,
    GreedHuntersSet = 7,
    PhantomSet = 8,
    AncientLegendSet = 9,
    GoldenSet = 10,
    EternalWrathSet = 11,
    FourGuardianSet = 12,
}
