namespace Quorvane.Skills;

// Inside the namespace, so that names resolve to enum members rather than skill classes.
using static Quorvane.Core.SkillName;

/// <summary>Which small upgrades each skill can take.</summary>
public static class ModularSkillData
{
    private static readonly SkillName[] Casts = [MOD_MultistrikeChance, MOD_SkillDoubleCast];
    private static readonly SkillName[] Weapon = [MOD_WeaponAdd_0, MOD_DoubleAttack, MOD_CounterAttack];

    private static readonly Dictionary<SkillName, SkillName[]> Lists = new()
    {
        [Sword] = [.. Steps("SizeDMG", "SpdDMG"), .. Weapon],
        [Dagger] = [.. Steps("SpdDMG", "Crit"), .. Weapon],
        [Shield] = [.. Steps("SpdDMG", "SpeedDMG"), .. Weapon],
        [Arrow] = [.. Steps("SpdDMG", "Damage"), MOD_DoubleAttack, MOD_CounterAttack],
        [Firebolt] = [.. StepsAndSpeed("Damage", "SizeDMG"), MOD_AddProj_0, MOD_AddProj_1, .. Casts],
        [BurningGround] = [.. StepsAndSpeed("SizeDMG", "DurationDMG"), MOD_AddProj_0, MOD_AddProj_1, .. Casts],
        [Meteor] = [.. Steps("Damage", "SizeDMG"), MOD_AddProj_1, MOD_AddProj_2, .. Casts],
        [IceSpike] =
        [
            MOD_Damage_0, MOD_SpdDMG_0, MOD_Spd_0, MOD_Damage_1, MOD_AddArrow_1, MOD_Spd_1,
            .. Steps("Damage", "AddArrow", from: 2), MOD_Piercing_1, MOD_Piercing_2, .. Casts,
        ],
        [FrostWave] = [.. StepsAndSpeed("Damage", "SizeDMG"), .. Casts],
        [FrozenOrb] = [.. Steps("Damage", "SpdDMG"), MOD_AddProj_2, .. Casts],
        [LightningNova] = [.. StepsAndSpeed("Damage", "Crit"), .. Casts],
        [ChainLightning] = [.. StepsAndSpeed("SpdDMG", "Crit"), MOD_AddProj_1, MOD_AddProj_2, .. Casts],
        [LightningStorm] = [.. Steps("DurationDMG", "Crit"), MOD_AddProj_1, MOD_AddProj_2],
        [Tornado] = [.. StepsAndSpeed("Damage", "SpdDMG"), MOD_AddProj_1, MOD_AddProj_2, .. Casts],
        [GaleForce] = [.. StepsAndSpeed("Damage", "SizeDMG"), .. Casts],
        [Hurricane] = [.. Steps("SizeDMG", "DurationDMG")],
        [Laser] = [.. StepsAndSpeed("Damage", "DurationDMG"), MOD_AddProj_1, MOD_AddProj_2, .. Casts],
        [Sanctuary] = [.. StepsAndSpeed("SizeDMG", "DurationDMG")],
        [JudgmentOfLight] = [.. Steps("Damage", "SizeDMG"), .. Casts],
        [DarkOrb] = [.. StepsAndSpeed("Damage", "DurationDMG"), MOD_AddProj_1, MOD_AddProj_2, .. Casts],
        // No extra casts: they would only renew the satellites.
        [OrbitalSatellites] = [.. StepsAndSpeed("DurationDMG", "SpeedDMG"), MOD_AddProj_1, MOD_AddProj_2],
        [BlackHole] = [.. Steps("Damage", "DurationDMG"), MOD_AddProj_1, .. Casts],
    };

    public static IReadOnlyCollection<SkillName> Parents => Lists.Keys;

    public static bool IsParent(SkillName skill) => Lists.ContainsKey(skill);

    public static IReadOnlyList<SkillName> GetModularSkill(SkillName parent) => Lists.GetValueOrDefault(parent, []);

    /// <summary>Both kinds of upgrade in turn, up to the highest grade.</summary>
    private static IEnumerable<SkillName> Steps(string first, string second, int from = 0) =>
        Enumerable.Range(from, 5 - from).SelectMany(grade => new[] { Grade(first, grade), Grade(second, grade) });

    /// <summary>The same, with a faster cast in the two lowest grades.</summary>
    private static IEnumerable<SkillName> StepsAndSpeed(string first, string second) =>
    [
        Grade(first, 0), Grade(second, 0), MOD_Spd_0, Grade(first, 1), Grade(second, 1), MOD_Spd_1, .. Steps(first, second, from: 2),
    ];

    private static SkillName Grade(string upgrade, int grade) => Enum.Parse<SkillName>($"MOD_{upgrade}_{grade}");
}
