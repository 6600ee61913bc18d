namespace Quorvane.Ui;

// Inside the namespace, so that names mean the enum's members and not the skills' classes.
using static Quorvane.Core.SkillName;

/// <summary>The sprites of skills that have none under their own name.</summary>
public static class SkillIcons
{
    private static readonly Dictionary<SkillName, string> SharedSprites = new (string Sprite, SkillName[] Skills)[]
    {
        ("IncreaseAttack_1", [IncreaseAttack_1, IncreaseAttack_2, IncreaseAttack_3, IncreaseAttack_4]),
        ("IncreaseHp_1", [IncreaseHp_1, IncreaseHp_2, IncreaseHp_3, IncreaseHp_4]),
        ("Ring_Superior_0", [FlameSpear, EQ_Fire]),
        ("Amulet_Superior_0", [GlacialSpike, EQ_Ice]),
        ("Ring_Superior_1", [LightningDisk, EQ_Lightning]),
        ("Amulet_Superior_1", [WindBombardment, EQ_Wind]),
        ("Ring_Superior_2", [LightMine, EQ_Light]),
        ("Amulet_Superior_2", [CounterDark, EQ_Dark]),
        ("Shield_Superior_1", [EQ_HitShield, EQ_HitShield_AttackUp]),
        ("Amulet_Normal_0", [Resonance]),
        ("Sword_Superior_1", [EQ_ShieldPierce_Defence, EQ_ShieldPierce, EQ_Whirlwind]),
        ("Sword_Superior_0", [EQ_Bleed, EQ_Bleed_TakenDamageUp, EQ_Bleed_Explosion]),
        ("Bow_Superior_0", [EQ_Strafe, EQ_Strafe_Guided, EQ_Strafe_CountUp]),
        ("Bow_Superior_1", [EQ_AddArrows, EQ_RainOfArrow, EQ_RainOfArrow_Reduce]),
        ("Shield_Superior_0", [EQ_HitCounterAttack_Heal, EQ_HitCounterAttack_Recovery]),
        ("Dagger_Superior_0", [EQ_MultiStrike, EQ_MultiStrike_ExtraHit]),
        ("Dagger_Superior_1", [EQ_Shuriken, EQ_Shuriken_Pierce]),
        ("Armor_Superior_0", [EQ_WaveHeal]),
        ("Armor_Normal_1", [EQ_WaveHeal_Recover, EQ_HitCounterAttackChance, EQ_HitCounterAttackChance_Increase, EQ_HitCounterAttackChance_Stack]),
        ("Armor_Normal_0", [EQ_WaveShield, EQ_WaveShield_ReduceDamage]),
        ("Armor_Superior_1", [EQ_Revive, EQ_Revive_Increase, EQ_Revive_Buff]),
        ("Helmet_Superior_1", [EQ_DefenceKillStack, EQ_DefenceKillStack_ReduceDamage, EQ_DefenceKillStack_AOE]),
        ("Helmet_Normal_1", [EQ_MoriboundDamageReduce, EQ_MoriboundDamageReduce_Duration, EQ_MoriboundDamageReduce_Increase]),
        ("Helmet_Superior_0", [EQ_HitRage, EQ_HitRage_Buff, EQ_HitRage_Berserk]),
        ("Gloves_Normal_0", [EQ_WaveWeaponSpeed, EQ_WaveWeaponSpeed_Duration]),
        ("Gloves_Normal_1", [EQ_WaveSkillSpeed, EQ_WaveSkillSpeed_Duration]),
        ("Gloves_Superior_0", [EQ_PierceFixedDamage]),
        ("Gloves_Superior_1", [EQ_RicochetFixedDamage]),
        ("Ring_Normal_1", [EQ_UltimateAttackBuff]),
    }.SelectMany(row => row.Skills, (row, skill) => (skill, row.Sprite)).ToDictionary();

    private static readonly SkillName[] WeaponIconSkills = [EQ_WaveAttackUp, EQ_WaveAttackUp_Berserk, EQ_CritDamageUp];

    /// <summary>The mark that tells an upgrade from its parent, whose icon it shares: the stat it changes, or a star.</summary>
    public static string MarkOf(SkillData skill) => skill.Stats.FirstOrDefault()?.StatType switch
    {
        null or StatType.None => "ui_star",
        { } stat when IsCount(stat) => "ui_plus",
        { } stat => stat.GetStatImageName()?.Name ?? "",
    };

    /// <summary>The sprite as the owner sees it.</summary>
    public static string IconFor(this SkillData skill, Player? owner) => owner is null
        ? NameOf(skill)
        : NameOf(skill, owner.GetEquipStoneTier(skill.SkillKey), owner.PlayerState.WeaponKey.ToString());

    /// <summary>The name of the sprite; it may depend on the owner's stones and weapon.</summary>
    public static string NameOf(SkillData skill, int? equipStoneTier = null, string? weaponSprite = null)
    {
        var name = SkillNameCache.Get(skill.SkillKey);
        if (SharedSprites.TryGetValue(skill.SkillKey, out var shared))
            return shared;
        if (WeaponIconSkills.Contains(skill.SkillKey) && !string.IsNullOrEmpty(weaponSprite))
            return weaponSprite;
        if (equipStoneTier is { } tier && skill.SkillAttribute != SkillAttribute.None && name.StartsWith("ES_", StringComparison.Ordinal))
            return $"main_atlas_equipstone_{skill.SkillAttribute.ToString().ToLowerInvariant()}_{tier}";
        return skill.ParentSkill == None ? name : SkillNameCache.Get(skill.ParentSkill);
    }

    /// <summary>Whether it raises a count.</summary>
    private static bool IsCount(StatType stat) => stat is StatType.SkillCount_Flat or StatType.SkillCount_Mult
        or StatType.Projectile_SkillCount_Flat or StatType.Projectile_SkillCount_Mult or StatType.WeaponCount_Flat or StatType.AttackCount;
}
