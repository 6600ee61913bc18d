namespace Quorvane.Progression;

/// <summary>The waves that two heroes fight together.</summary>
public static class CoopWaves
{
    public const int Count = 80;
    public const int PerBoss = 10;

    /// <summary>Monsters of every non-boss wave.</summary>
    internal static readonly MonsterKey[] NormalMonsters =
    [
        MonsterKey.Monster_Footman, MonsterKey.Monster_HeavyInfantry, MonsterKey.Monster_Archer, MonsterKey.Monster_Assasin,
        MonsterKey.Monster_Mage, MonsterKey.Monster_Shieldbearer, MonsterKey.Monster_Executioner,
    ];

    /// <summary>Every boss wave brings one of them.</summary>
    internal static readonly MonsterKey[] Bosses =
    [
        MonsterKey.Monster_HeavyKnight, MonsterKey.Monster_Paladin, MonsterKey.Monster_CourtWizard_Ice, MonsterKey.Monster_CourtWizard_Fire,
        MonsterKey.Monster_SharpShooter, MonsterKey.Monster_HeavyInfantry, MonsterKey.Monster_Shieldbearer, MonsterKey.Monster_Executioner,
    ];
}
