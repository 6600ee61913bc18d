namespace Quorvane.Core;

public static class MonsterKeyExtensions
{
    public static string GetMonsterName(this MonsterKey key) => Lang.GetStringFromKey($"monster_{key}");

    public static string GetMonsterDescription(this MonsterKey key) => Lang.GetStringFromKey($"monster_desc_{key}");

    /// <summary>The monster's projectile template.</summary>
    public static string GetMonsterProjectile(this MonsterKey key) => key is MonsterKey.Monster_Mage or MonsterKey.Monster_Priest
        or MonsterKey.Monster_Bard or MonsterKey.Monster_Spector or MonsterKey.Monster_CourtWizard_Fire or MonsterKey.Monster_CourtWizard_Ice
            ? "Mage_Monster_Projectile"
            : "Normal_Range_Monster_Projectile";

    /// <summary>Whether it is drawn as a boss, larger than an ordinary monster.</summary>
    public static bool IsDrawnAsBoss(this MonsterKey key) =>
        key is MonsterKey.Monster_HeavyKnight or MonsterKey.Monster_CourtWizard_Fire or MonsterKey.Monster_CourtWizard_Ice
            or MonsterKey.Monster_SharpShooter or MonsterKey.Monster_Paladin or MonsterKey.Monster_SkeletonKing or MonsterKey.Monster_ZombieKing;

    /// <summary>How large the monster is as a boss; those drawn as bosses need less.</summary>
    public static float GetBossSize(this MonsterKey key) => key switch
    {
        MonsterKey.Monster_HeavyInfantry or MonsterKey.Monster_Shieldbearer => 3,
        _ when key.IsDrawnAsBoss() => 2,
        _ => 4,
    };
}
