namespace Quorvane.Combat;

/// <summary>One hit on its way from its source to the fighter that it strikes.</summary>
public sealed class DamageInfo(
    Character attacker, SkillName skillName, SkillAttribute attribute, BigNumber damage, int criticalTier, int uniqueID,
    bool isSkillEffectActivate, Vector3 startPos, bool isWeaponAttack, SkillAttackType attackType = SkillAttackType.Normal,
    bool isTrueDamage = false)
{
    public Character attacker = attacker;

    /// <summary>None for a touch and other hits without a skill.</summary>
    public SkillName skillName = skillName;

    public SkillAttribute attribute = attribute;

    /// <summary>The damage with which the packet was made; skills scale the present one from it.</summary>
    public BigNumber origin_damage = damage;

    public BigNumber damage = damage;

    /// <summary>0 plain, 1 critical, 2 super critical.</summary>
    public int criticalTier = criticalTier;

    /// <summary>Ignores defence and all multipliers.</summary>
    public bool isTrueDamage = isTrueDamage;

    public Vector3 startPos = startPos;
    public SkillAttackType attackType = attackType;

    /// <summary>Fighters that this packet has passed through.</summary>
    public int hitCount;

    /// <summary>The extra share that a grown skill object deals.</summary>
    public float skillSizeDamageMult;

    /// <summary>Set by the struck fighter: it hadn't met this packet before.</summary>
    public bool wasFirstHit;

    public bool isAOEAttack;
    public bool isDotAttack;
    public bool isWeaponAttack = isWeaponAttack;

    /// <summary>Whether skills may react to the hit.</summary>
    public bool isSkillEffectActivate = isSkillEffectActivate;

    /// <summary>The same for all hits of one skill object; see <see cref="Character.GetSkillUniqueID"/>.</summary>
    public int uniqueID = uniqueID;

    public DamageInfo Clone()
    {
        var copy = (DamageInfo)MemberwiseClone();
        copy.wasFirstHit = false;
        return copy;
    }
}
