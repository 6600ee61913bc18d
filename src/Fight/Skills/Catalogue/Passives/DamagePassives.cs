namespace Quorvane;

// Skills that make their owner's hits stronger.

public sealed class OverCritical : SkillController, IRaisesCriticals
{
    public float CriticalDamageBonus(DamageInfo hit) => OwnStat(StatType.CritDamage);
}

/// <summary>Adds damage for each debuff on the target.</summary>
public sealed class Contempt() : DamageRaise(static target => target.DebuffList.Count);

public sealed class Frostbite() : DamageRaise(
    static target => target.ExistDebuff(SkillEffectName.Debuff_Root) || target.ExistDebuff(SkillEffectName.Debuff_Freeze) ? 1 : 0);

/// <summary>More damage to enemies with little health left.</summary>
public sealed class Execution() : DamageFactor(0.3f, static (health, limit) => health <= limit);

/// <summary>More damage to enemies with most of their health left.</summary>
public sealed class Predator() : DamageFactor(0.7f, static (health, limit) => health >= limit);

/// <summary>Arrows gain damage with distance, up to double.</summary>
public sealed class Sharpshooter : SkillController, IMultipliesDamage
{
    private const float MaxDamageBonus = 1;

    public override ShownValue[] ShownValues => [ValueOf(StatType.Damage_Mult), ShownValue.Share(MaxDamageBonus)];

    public float FactorAgainst(Character target, DamageInfo hit) => hit.SkillName == SkillName.Arrow
        ? 1 + Math.Min(Vector3.Distance(hit.StartPos, target.Position) * OwnStat(StatType.Damage_Mult), MaxDamageBonus)
        : 1;
}

/// <summary>More and stronger critical hits; all others are weaker.</summary>
public sealed class AbsoluteCritical : PassiveStatApplier, IMultipliesDamage
{
    private const float NonCriticalFactor = 0.6f;

    public override ShownValue[] ShownValues => [ValueOf(StatType.CritChance), ValueOf(StatType.CritDamage), ShownValue.Share(1 - NonCriticalFactor)];

    public float FactorAgainst(Character target, DamageInfo hit) => hit.CriticalTier < 1 ? NonCriticalFactor : 1;
}

/// <summary>Adds a share of the shield to weapon damage.</summary>
public sealed class EnergyStrike : SkillController, IStrengthensAttack
{
    public BigNumber Strengthen(BigNumber damage, SkillData attack) =>
        attack.IsWeaponLine ? damage + Owner.Stats.TotalShield * OwnStat(StatType.Weapon_Damage_Mult) : damage;
}

/// <summary>Adds a share of max HP to weapon damage.</summary>
public sealed class LifeStrike : SkillController, IStrengthensAttack
{
    public override void UpdateSkillStat() => ApplySkillStat(Owner, StatType.Hp_Mult);

    public BigNumber Strengthen(BigNumber damage, SkillData attack) =>
        attack.IsWeaponLine ? damage + Owner.Stats.GetStat(StatType.Hp) * OwnStat(StatType.MaxHp_Ratio) : damage;
}

/// <summary>Weapon attacks cost HP and hit harder, as long as enough HP is left.</summary>
public sealed class BloodStrike : SkillController, IStrengthensAttack
{
    private const float MinHpShare = 0.3f;

    public override ShownValue[] ShownValues => [ValueOf(StatType.MaxHp_Ratio), ValueOf(StatType.Weapon_Damage_Mult), ShownValue.Share(MinHpShare)];

    public BigNumber Strengthen(BigNumber damage, SkillData attack)
    {
        var stats = Owner.Stats;
        if (!attack.IsWeaponLine || stats.CurrentHp <= stats.GetStat(StatType.Hp) * MinHpShare)
            return damage;
        var cost = stats.CurrentHp * OwnStat(StatType.MaxHp_Ratio);
        stats.CurrentHp -= cost;
        // His skills treat the cost as a hit, but it triggers no counter-attack: that would cost HP again.
        var selfHit = CreateHit(Owner, cost, isEffectActivateSkill: true);
        Owner.TriggerAttackSkills(selfHit);
        Owner.TriggerHitSkills(selfHit);
        return damage * (1 + OwnStat(StatType.Weapon_Damage_Mult));
    }
}
