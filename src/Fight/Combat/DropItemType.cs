namespace Quorvane.Combat;

/// <summary>What can lie on the field of a battle.</summary>
public enum DropItemType
{
    EXP_small = 0,
    EXP_medium = 1,
    EXP_large = 2,
    LuckyCoin = 3,
    Gem = 4,

    /// <summary>Spirit shards.</summary>
    EquipStone = 5,

    LifeOrb = 6,
    Gold = 7,
    OrbOfPower = 8,
    Roulette = 9,
    Augment = 10,
    BossSkillBox_0 = 11,
    BossSkillBox_1 = 12,
    Weapon = 13,
}
