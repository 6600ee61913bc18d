namespace Quorvane.Combat;

/// <summary>One hit on its way from its source to the fighter that it strikes.</summary>
public sealed class DamageInfo(
    Character attacker, SkillName skillName, SkillAttribute attribute, BigNumber damage, int criticalTier, int uniqueId,
    bool isSkillEffectActivate, Vector3 startPos, bool isWeaponAttack, SkillAttackType attackType = SkillAttackType.Normal,
    bool isTrueDamage = false)
{
    public Character Attacker = attacker;

    /// <summary>None for contact and other hits without a skill.</summary>
    public SkillName SkillName = skillName;

    public SkillAttribute Attribute = attribute;

    /// <summary>The initial damage, from which skills scale the current one.</summary>
    public BigNumber OriginDamage = damage;

    public BigNumber Damage = damage;

    /// <summary>0 plain, 1 critical, 2 super critical.</summary>
    public int CriticalTier = criticalTier;

    /// <summary>Ignores defense, resistances, and all modifiers from either side's stats and skills.</summary>
    public bool IsTrueDamage = isTrueDamage;

    public Vector3 StartPos = startPos;
    public SkillAttackType AttackType = attackType;

    /// <summary>Pierces and ricochets that raised the damage.</summary>
    public int HitCount;

    /// <summary>Extra damage share of an enlarged skill object.</summary>
    public float SkillSizeDamageMult;

    /// <summary>Set by the target: its first hit with this id.</summary>
    public bool WasFirstHit;

    public bool IsAoeAttack;
    public bool IsDotAttack;
    public bool IsWeaponAttack = isWeaponAttack;

    /// <summary>Whether skills may react to the hit.</summary>
    public bool IsSkillEffectActivate = isSkillEffectActivate;

    /// <summary>The same for all hits of one skill object; see <see cref="Character.GetSkillUniqueId"/>.</summary>
    public int UniqueId = uniqueId;

    /// <summary>Written out, because every hit is copied and MemberwiseClone takes several times as long.</summary>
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
