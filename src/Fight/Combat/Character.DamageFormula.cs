namespace Quorvane.Combat;

// How much damage a hit deals.
public partial class Character
{
    /// <summary>Damage share of a cast's projectiles after the first to hit a fighter.</summary>
    public const float RepeatedProjectileShare = 0.2f;

    private const float RepeatedAreaShare = 0.4f;
    private const float MaxResist = 0.95f;
    private const int WholeNumbersBelow = 10000;

    private static readonly (StatType Resist, StatType Reduction)[] Resists =
    [
        (StatType.Fire_AttributeResist, StatType.Fire_ResistDown),
        (StatType.Ice_AttributeResist, StatType.Ice_ResistDown),
        (StatType.Lightning_AttributeResist, StatType.Lightning_ResistDown),
        (StatType.Wind_AttributeResist, StatType.Wind_ResistDown),
        (StatType.Light_AttributeResist, StatType.Light_ResistDown),
        (StatType.Dark_AttributeResist, StatType.Dark_ResistDown),
    ];

    /// <summary>Has no side effects; WasFirstHit must be set before.</summary>
    public BigNumber CalculateFinalDamage(DamageInfo hit)
    {
        var damage = hit.Damage;
        var pvp = Battle as IPvpBattle;
        if (pvp is not null)
            damage *= 0.4f - 0.05f * pvp.CurrentRound;
        if (!hit.WasFirstHit)
            damage *= RepeatedShare(hit);
        if (hit.SkillSizeDamageMult != 0)
            damage *= 1 + hit.SkillSizeDamageMult;
        if (!hit.IsTrueDamage)
            damage = DamageCalculator(hit, damage);
        if (pvp is not null)
            damage = pvp.ApplyDamageScaling(this, damage);
        return damage < WholeNumbersBelow ? damage.ToInt() : damage;
    }

    public float GetAttributeResist(DamageInfo hit)
    {
        if ((uint)hit.Attribute >= SkillAttributeExtensions.ElementCount)
            return hit.Attribute == SkillAttribute.None ? Math.Min(Stat(StatType.Physics_Resist), MaxResist) : 0;
        var (resist, reduction) = Resists[(int)hit.Attribute];
        return Math.Min(Stat(resist) + Stat(StatType.Elemental_Resist) + hit.Attacker.Stat(reduction), MaxResist);
    }

    public bool CheckAttributeResistIsImmune(DamageInfo hit) =>
        (uint)hit.Attribute < SkillAttributeExtensions.ElementCount && Stats.GetStat(Resists[(int)hit.Attribute].Resist) >= 1;

    private static float RepeatedShare(DamageInfo hit)
    {
        if (hit.Attacker.GetSkillController(hit.SkillName) is not { } skill)
            return 1;
        if (skill.SkillData.HasTag(SkillTag.Projectile) || skill.SkillData.HasTag(SkillTag.Parabola))
            return RepeatedProjectileShare;
        return hit is { IsAoeAttack: true, IsDotAttack: false } ? RepeatedAreaShare : 1;
    }

    private float Stat(StatType stat) => Stats.GetStat(stat).ToFloat();

    private BigNumber DamageCalculator(DamageInfo hit, BigNumber damage)
    {
        var defense = Stats.GetStat(StatType.Defence);
        damage = defense >= 0 ? damage / (1 + defense) : damage * (1 - defense);
        return BigNumber.Max(damage * (AttackFactor(hit) * DefenseFactor(hit)), 1);
    }

    /// <summary>Factor from the attacker's stats and skills.</summary>
    private float AttackFactor(DamageInfo hit)
    {
        var attacker = hit.Attacker;
        var factor = CriticalFactor(hit) * TakenDamageFactor(hit);
        foreach (var skill in attacker.SkillsOfType<IMultipliesDamage>())
            factor *= skill.FactorAgainst(this, hit);
        factor *= 1 + attacker.Stat(IsEliteMonster ? StatType.AddDamage_Boss : StatType.AddDamage_Normal);
        if (IsImmovable)
            factor *= 1 + attacker.Stat(StatType.ObjectDamage);
        if (Stats.TotalShield > 0)
            factor *= 1 + attacker.Stat(StatType.Shield_Damage) + (hit.IsWeaponAttack ? attacker.Stat(StatType.Shield_WeaponDamage) : 0);
        if (attacker is Player hero && hero.GetLuckyCoin(false) is var coins and > 0)
            factor *= 1 + Math.Max(0, hero.Stat(StatType.Luck_Damage)) * coins;
        return factor;
    }

    /// <summary>Factor from the target's own stats.</summary>
    private float DefenseFactor(DamageInfo hit)
    {
        var factor = 1 - GetAttributeResist(hit);
        if (hit.AttackType == SkillAttackType.CounterAttack)
            factor *= 1 + Stat(StatType.WeaponCounterAttackChance);
        if (hit.IsAoeAttack)
            factor *= 1 - Stat(StatType.AOE_Resist);
        if (hit.Attacker.Type.IsMonster())
            factor *= 1 - Stat(StatType.MonsterAttackDecrease);
        factor *= 1 - Reduction(StatType.DamageReduction);
        return Stats.TotalShield > 0 ? factor * (1 - Reduction(StatType.Shield_DamageReduce)) : factor;
    }

    private float Reduction(StatType stat) => Math.Clamp(Stat(stat), 0, stat.GetMaxStatValue());

    private float CriticalFactor(DamageInfo hit)
    {
        var attacker = hit.Attacker;
        if (hit.CriticalTier < 1)
            return 1;
        var bonusFactor = 1f;
        foreach (var skill in attacker.SkillsOfType<IRaisesCriticals>())
            bonusFactor += skill.CriticalDamageBonus(hit);
        var skillCritDamage = attacker.GetSkillController(hit.SkillName)?.OwnStat(StatType.CritDamage) ?? 0;
        var factor = bonusFactor * (1 + skillCritDamage + attacker.Stat(StatType.CritDamage));
        return hit.CriticalTier == 2 ? factor * 1.5f : factor;
    }

    private float TakenDamageFactor(DamageInfo hit)
    {
        var factor = 1 + Stat(StatType.TakenDamage);
        foreach (var skill in hit.Attacker.SkillsOfType<IRaisesDamage>())
            factor += skill.DamageBonusAgainst(this, hit);
        return factor;
    }
}
