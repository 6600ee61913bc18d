using Engine.Physics;

namespace Quorvane.Combat;

/// <summary>Collider layers of a battle, and which ones collide.</summary>
public static class BattleLayers
{
    public const int Player = 6;
    public const int Enemy = 7;
    public const int Skill = 8;
    public const int EnemySkill = 9;

    /// <summary>Circles that detect fighters near their owner.</summary>
    public const int Detection = 10;

    public const string PlayerTag = "Player";
    public const string EnemyTag = "Enemy";

    public static void EnableContacts(Space space)
    {
        space.EnableContacts(Player, Enemy);
        space.EnableContacts(Skill, Enemy);
        space.EnableContacts(Skill, Player);
        space.EnableContacts(Skill, EnemySkill);
        space.EnableContacts(EnemySkill, Player);
        space.EnableContacts(Detection, Enemy);
        space.EnableContacts(Detection, Player);
    }
}
