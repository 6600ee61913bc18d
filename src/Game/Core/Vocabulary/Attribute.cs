namespace Quorvane;

/// <summary>The element of damage, plain weapon damage included.</summary>
public enum Attribute
{
    Weapon = 0,
    Fire = 1,
    Ice = 2,
    Lightning = 3,
    Wind = 4,
    Dark = 5,
    Light = 6,
}
