namespace Quorvane.Skills;

/// <summary>Which targets a cast looks for, and the pattern in which its objects appear.</summary>
public enum TargetFindType
{
    None = 0,
    BaseOnCenter = 1,
    Single_Straight = 2,
    Single_Spread = 3,
    Single_Radial = 4,
    Single_Rapid = 5,
    Single_Rapid_Nonetarget = 6,
    Multi = 7,
    Random = 8,
    Random_MinRadius = 9,
    FindWeakness = 10,
}
