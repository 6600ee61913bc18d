namespace Quorvane.Core;

/// <summary>The boxes of equipment, from the plainest to the finest.</summary>
public enum BoxType
{
    Common = 0,
    Hero = 1,
    Legendary = 2,
}
