namespace Quorvane.Combat;

/// <summary>What colors a fighter's body.</summary>
public enum Material_State
{
    None = 0,
    Burn = 1,
    Poisoned = 2,
    Frost = 3,
    Freeze = 4,
    Shock = 5,
    Cursed = 6,
}
