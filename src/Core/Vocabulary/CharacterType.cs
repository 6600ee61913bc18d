namespace Quorvane.Core;

/// <summary>The kind of a fighter.</summary>
public enum CharacterType
{
    Player = 0,
    Player_Enemy = 1,
    Spirits = 2,
    Monster_Normal = 3,
    Monster_Elite = 4,
    Monster_SuperElite = 5,
    Monster_Boss = 6,
    Monster_Minion = 7,
    Object = 8,
    Elite_Object = 9,
    ProjectileObject = 10,
    Obelisk = 11,
}
