namespace Quorvane.Skills;

// Inside the namespace, so that names resolve to enum members rather than skill classes.
using static Quorvane.Core.SkillName;

/// <summary>Which small upgrades each skill can take.</summary>
public static class ModularSkillData
{
    private static readonly SkillName[] CastUpgrades = [MOD_MultistrikeChance, MOD_SkillDoubleCast];
    private static readonly SkillName[] Weapon = [MOD_WeaponAdd_0, MOD_DoubleAttack, MOD_CounterAttack];

    private static readonly Dictionary<SkillName, SkillName[]> UpgradesByParent = new()
    {
        [Sword] = [.. Steps("SizeDMG", "SpdDMG"), .. Weapon],
        [Dagger] = [.. Steps("SpdDMG", "Crit"), .. Weapon],
        [Shield] = [.. Steps("SpdDMG", "SpeedDMG"), .. Weapon],
        [Arrow] = [.. Steps("SpdDMG", "Damage"), MOD_DoubleAttack, MOD_CounterAttack],
        [Firebolt] = [.. StepsAndSpeed("Damage", "SizeDMG"), MOD_AddProj_0, MOD_AddProj_1, .. CastUpgrades],
        [BurningGround] = [.. StepsAndSpeed("SizeDMG", "DurationDMG"), MOD_AddProj_0, MOD_AddProj_1, .. CastUpgrades],
        [Meteor] = [.. Steps("Damage", "SizeDMG"), MOD_AddProj_1, MOD_AddProj_2, .. CastUpgrades],
        [IceSpike] =
        [
            MOD_Damage_0, MOD_SpdDMG_0, MOD_Spd_0, MOD_Damage_1, MOD_AddArrow_1, MOD_Spd_1,
            .. Steps("Damage", "AddArrow", fromGrade: 2), MOD_Piercing_1, MOD_Piercing_2, .. CastUpgrades,
        ],
        [FrostWave] = [.. StepsAndSpeed("Damage", "SizeDMG"), .. CastUpgrades],
        [FrozenOrb] = [.. Steps("Damage", "SpdDMG"), MOD_AddProj_2, .. CastUpgrades],
        [LightningNova] = [.. StepsAndSpeed("Damage", "Crit"), .. CastUpgrades],
        [ChainLightning] = [.. StepsAndSpeed("SpdDMG", "Crit"), MOD_AddProj_1, MOD_AddProj_2, .. CastUpgrades],
        [LightningStorm] = [.. Steps("DurationDMG", "Crit"), MOD_AddProj_1, MOD_AddProj_2],
        [Tornado] = [.. StepsAndSpeed("Damage", "SpdDMG"), MOD_AddProj_1, MOD_AddProj_2, .. CastUpgrades],
        [GaleForce] = [.. StepsAndSpeed("Damage", "SizeDMG"), .. CastUpgrades],
        [Hurricane] = [.. Steps("SizeDMG", "DurationDMG")],
        [Laser] = [.. StepsAndSpeed("Damage", "DurationDMG"), MOD_AddProj_1, MOD_AddProj_2, .. CastUpgrades],
        [Sanctuary] = [.. StepsAndSpeed("SizeDMG", "DurationDMG")],
        [JudgmentOfLight] = [.. Steps("Damage", "SizeDMG"), .. CastUpgrades],
        [DarkOrb] = [.. StepsAndSpeed("Damage", "DurationDMG"), MOD_AddProj_1, MOD_AddProj_2, .. CastUpgrades],
        // No extra casts: they would only renew the satellites.
        [OrbitalSatellites] = [.. StepsAndSpeed("DurationDMG", "SpeedDMG"), MOD_AddProj_1, MOD_AddProj_2],
        [BlackHole] = [.. Steps("Damage", "DurationDMG"), MOD_AddProj_1, .. CastUpgrades],
    };

    public static IReadOnlyCollection<SkillName> Parents => UpgradesByParent.Keys;

    public static bool IsParent(SkillName skill) => UpgradesByParent.ContainsKey(skill);

    public static IReadOnlyList<SkillName> GetModularSkill(SkillName parent) => UpgradesByParent.GetValueOrDefault(parent, []);

    /// <summary>Both kinds of upgrade in turn, up to the highest grade.</summary>
    private static IEnumerable<SkillName> Steps(string firstUpgrade, string secondUpgrade, int fromGrade = 0) =>
        Enumerable.Range(fromGrade, 5 - fromGrade).SelectMany(grade => new[] { Grade(firstUpgrade, grade), Grade(secondUpgrade, grade) });

    /// <summary>The same, with a faster cast in the two lowest grades.</summary>
    private static IEnumerable<SkillName> StepsAndSpeed(string firstUpgrade, string secondUpgrade) =>
    [
        Grade(firstUpgrade, 0), Grade(secondUpgrade, 0), MOD_Spd_0,
        Grade(firstUpgrade, 1), Grade(secondUpgrade, 1), MOD_Spd_1,
        .. Steps(firstUpgrade, secondUpgrade, fromGrade: 2),
    ];

    private static SkillName Grade(string upgrade, int grade) => Enum.Parse<SkillName>($"MOD_{upgrade}_{grade}");
}
