namespace Quorvane.Core;

/// <summary>The grade of items and rewards.</summary>
public enum Tier
{
    None = -1,
    D = 0,
    C = 1,
    B = 2,
    A = 3,
    S = 4,
    SS = 5,
    SSS = 6,
}
