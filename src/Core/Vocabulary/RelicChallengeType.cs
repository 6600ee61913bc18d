namespace Quorvane.Core;

/// <summary>What a relic offers the player next.</summary>
public enum RelicChallengeType
{
    None = 0,
    Acquire = 1,
    Promotion = 2,
}
