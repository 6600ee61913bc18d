namespace Quorvane.Skills;

// Inside the namespace, so that names resolve to enum members rather than skill classes.
using static Quorvane.Core.SkillName;

/// <summary>Which small upgrades each skill can take.</summary>
public static class ModularSkillData
{
    private static readonly SkillName[] CastUpgrades = [MOD_MultistrikeChance, MOD_SkillDoubleCast];
    private static readonly SkillName[] WeaponUpgrades = [MOD_WeaponAdd_0, MOD_DoubleAttack, MOD_CounterAttack];

    private static readonly Dictionary<SkillName, SkillName[]> UpgradesByParent = new()
    {
        [Sword] = [.. Upgrades("SizeDMG", "SpdDMG"), .. WeaponUpgrades],
        [Dagger] = [.. Upgrades("SpdDMG", "Crit"), .. WeaponUpgrades],
        [Shield] = [.. Upgrades("SpdDMG", "SpeedDMG"), .. WeaponUpgrades],
        [Arrow] = [.. Upgrades("SpdDMG", "Damage"), MOD_DoubleAttack, MOD_CounterAttack],
        [Firebolt] = [.. UpgradesWithSpeed("Damage", "SizeDMG"), MOD_AddProj_0, MOD_AddProj_1, .. CastUpgrades],
        [BurningGround] = [.. UpgradesWithSpeed("SizeDMG", "DurationDMG"), MOD_AddProj_0, MOD_AddProj_1, .. CastUpgrades],
        [Meteor] = [.. Upgrades("Damage", "SizeDMG"), MOD_AddProj_1, MOD_AddProj_2, .. CastUpgrades],
        [IceSpike] =
        [
            MOD_Damage_0, MOD_SpdDMG_0, MOD_Spd_0, MOD_Damage_1, MOD_AddArrow_1, MOD_Spd_1,
            .. Upgrades("Damage", "AddArrow", fromGrade: 2), MOD_Piercing_1, MOD_Piercing_2, .. CastUpgrades,
        ],
        [FrostWave] = [.. UpgradesWithSpeed("Damage", "SizeDMG"), .. CastUpgrades],
        [FrozenOrb] = [.. Upgrades("Damage", "SpdDMG"), MOD_AddProj_2, .. CastUpgrades],
        [LightningNova] = [.. UpgradesWithSpeed("Damage", "Crit"), .. CastUpgrades],
        [ChainLightning] = [.. UpgradesWithSpeed("SpdDMG", "Crit"), MOD_AddProj_1, MOD_AddProj_2, .. CastUpgrades],
        [LightningStorm] = [.. Upgrades("DurationDMG", "Crit"), MOD_AddProj_1, MOD_AddProj_2],
        [Tornado] = [.. UpgradesWithSpeed("Damage", "SpdDMG"), MOD_AddProj_1, MOD_AddProj_2, .. CastUpgrades],
        [GaleForce] = [.. UpgradesWithSpeed("Damage", "SizeDMG"), .. CastUpgrades],
        [Hurricane] = [.. Upgrades("SizeDMG", "DurationDMG")],
        [Laser] = [.. UpgradesWithSpeed("Damage", "DurationDMG"), MOD_AddProj_1, MOD_AddProj_2, .. CastUpgrades],
        [Sanctuary] = [.. UpgradesWithSpeed("SizeDMG", "DurationDMG")],
        [JudgmentOfLight] = [.. Upgrades("Damage", "SizeDMG"), .. CastUpgrades],
        [DarkOrb] = [.. UpgradesWithSpeed("Damage", "DurationDMG"), MOD_AddProj_1, MOD_AddProj_2, .. CastUpgrades],
        // No extra casts: they would only renew the satellites.
        [OrbitalSatellites] = [.. UpgradesWithSpeed("DurationDMG", "SpeedDMG"), MOD_AddProj_1, MOD_AddProj_2],
        [BlackHole] = [.. Upgrades("Damage", "DurationDMG"), MOD_AddProj_1, .. CastUpgrades],
    };

    public static IReadOnlyCollection<SkillName> Parents => UpgradesByParent.Keys;

    public static bool IsParent(SkillName skill) => UpgradesByParent.ContainsKey(skill);

    public static IReadOnlyList<SkillName> GetModularSkill(SkillName parent) => UpgradesByParent.GetValueOrDefault(parent, []);

    /// <summary>Both kinds of upgrade in turn, up to the highest grade.</summary>
    private static IEnumerable<SkillName> Upgrades(string firstUpgrade, string secondUpgrade, int fromGrade = 0) =>
        Enumerable.Range(fromGrade, 5 - fromGrade).SelectMany(grade => new[] { UpgradeAt(firstUpgrade, grade), UpgradeAt(secondUpgrade, grade) });

    /// <summary>The same, with a faster cast in the two lowest grades.</summary>
    private static IEnumerable<SkillName> UpgradesWithSpeed(string firstUpgrade, string secondUpgrade) =>
    [
        UpgradeAt(firstUpgrade, 0), UpgradeAt(secondUpgrade, 0), MOD_Spd_0,
        UpgradeAt(firstUpgrade, 1), UpgradeAt(secondUpgrade, 1), MOD_Spd_1,
        .. Upgrades(firstUpgrade, secondUpgrade, fromGrade: 2),
    ];

    private static SkillName UpgradeAt(string upgrade, int grade) => Enum.Parse<SkillName>($"MOD_{upgrade}_{grade}");
}
