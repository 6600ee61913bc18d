namespace Quorvane.Combat;

/// <summary>What the hero can say in its speech bubble.</summary>
public enum PlayerTalkingType
{
    None = 0,
    Obelisk = 1,
    Move = 2,
    Aim = 3,
    Rush = 4,
    Elite = 5,
    SuperElite = 6,
    Boss = 7,
    Free = 8,
}
