namespace Quorvane.Combat;

/// <summary>One hit on its way from its source to the fighter that it strikes.</summary>
public sealed class DamageInfo(
    Character attacker, SkillName skillName, SkillAttribute attribute, BigNumber damage, int criticalTier, int uniqueId,
    bool isSkillEffectActivate, Vector3 startPos, bool isWeaponAttack, SkillAttackType attackType = SkillAttackType.Normal,
    bool isTrueDamage = false)
{
    public Character Attacker = attacker;

    /// <summary>None for a touch and other hits without a skill.</summary>
    public SkillName SkillName = skillName;

    public SkillAttribute Attribute = attribute;

    /// <summary>The damage with which the packet was made; skills scale the present one from it.</summary>
    public BigNumber OriginDamage = damage;

    public BigNumber Damage = damage;

    /// <summary>0 plain, 1 critical, 2 super critical.</summary>
    public int CriticalTier = criticalTier;

    /// <summary>Ignores defence, resistances, and what the stats and skills of both sides make of a hit.</summary>
    public bool IsTrueDamage = isTrueDamage;

    public Vector3 StartPos = startPos;
    public SkillAttackType AttackType = attackType;

    /// <summary>Fighters that this packet has passed through.</summary>
    public int HitCount;

    /// <summary>The extra share that a grown skill object deals.</summary>
    public float SkillSizeDamageMult;

    /// <summary>Set by the struck fighter: it hadn't met this packet before.</summary>
    public bool WasFirstHit;

    public bool IsAoeAttack;
    public bool IsDotAttack;
    public bool IsWeaponAttack = isWeaponAttack;

    /// <summary>Whether skills may react to the hit.</summary>
    public bool IsSkillEffectActivate = isSkillEffectActivate;

    /// <summary>The same for all hits of one skill object; see <see cref="Character.GetSkillUniqueId"/>.</summary>
    public int UniqueId = uniqueId;

    /// <summary>Written out, because every hit is copied and the runtime's own way takes several times as long.</summary>
    public DamageInfo Clone() =>
        new(Attacker, SkillName, Attribute, Damage, CriticalTier, UniqueId, IsSkillEffectActivate, StartPos, IsWeaponAttack, AttackType, IsTrueDamage)
        {
            OriginDamage = OriginDamage,
            HitCount = HitCount,
            SkillSizeDamageMult = SkillSizeDamageMult,
            IsAoeAttack = IsAoeAttack,
            IsDotAttack = IsDotAttack,
        };
}
