namespace Quorvane;

// Skills that make their owner's hits stronger.

public sealed class OverCritical : SkillController, IRaisesCriticals
{
    public float RaiseCritical(DamageInfo hit) => GetSkillStat(StatType.CritDamage, true);
}

/// <summary>The more afflictions, the better.</summary>
public sealed class Contempt() : DamageRaise(static target => target.DebuffList.Count);

public sealed class Frostbite() : DamageRaise(
    static target => target.ExistDebuff(SkillEffectName.Debuff_Root) || target.ExistDebuff(SkillEffectName.Debuff_Freeze) ? 1 : 0);

/// <summary>Finishes off the weak.</summary>
public sealed class Execution() : DamageFactor(0.3f, static (health, limit) => health <= limit);

/// <summary>Hunts the healthy.</summary>
public sealed class Predator() : DamageFactor(0.7f, static (health, limit) => health >= limit);

/// <summary>Bow hits gain with the distance, up to twice their strength.</summary>
public sealed class Sharpshooter : SkillController, IMultipliesDamage
{
    private const float MaxDamageBonus = 1;

    public override ShownValue[] Told => [Tell(StatType.Damage_Mult), ShownValue.Share(MaxDamageBonus)];

    public float FactorAgainst(Character target, DamageInfo hit) => hit.SkillName == SkillName.Arrow
        ? 1 + Math.Min(Vector3.Distance(hit.StartPos, target.Position) * GetSkillStat(StatType.Damage_Mult, true), MaxDamageBonus)
        : 1;
}

/// <summary>Critical hits come more often and gain what plain ones lose.</summary>
public sealed class AbsoluteCritical : PassiveStatApplier, IMultipliesDamage
{
    private const float PlainShare = 0.6f;

    public override ShownValue[] Told => [Tell(StatType.CritChance), Tell(StatType.CritDamage), ShownValue.Share(1 - PlainShare)];

    public float FactorAgainst(Character target, DamageInfo hit) => hit.CriticalTier < 1 ? PlainShare : 1;
}

/// <summary>Weapons strike with the strength of the shield.</summary>
public sealed class EnergyStrike : SkillController, IStrengthensAttack
{
    public BigNumber Strengthen(BigNumber damage, SkillData attack) =>
        attack.IsWeaponLine ? damage + Owner.Stats.TotalShield * GetSkillStat(StatType.Weapon_Damage_Mult, true) : damage;
}

/// <summary>Weapons strike with the strength of the body.</summary>
public sealed class LifeStrike : SkillController, IStrengthensAttack
{
    public override void UpdateSkillStat() => ApplySkillStat(Owner, StatType.Hp_Mult);

    public BigNumber Strengthen(BigNumber damage, SkillData attack) =>
        attack.IsWeaponLine ? damage + Owner.Stats.GetStat(StatType.Hp) * GetSkillStat(StatType.MaxHp_Ratio, true) : damage;
}

/// <summary>Weapons cost blood and strike harder for it, as long as there is enough left.</summary>
public sealed class BloodStrike : SkillController, IStrengthensAttack
{
    private const float MinHpShare = 0.3f;

    public override ShownValue[] Told => [Tell(StatType.MaxHp_Ratio), Tell(StatType.Weapon_Damage_Mult), ShownValue.Share(MinHpShare)];

    public BigNumber Strengthen(BigNumber damage, SkillData attack)
    {
        var stats = Owner.Stats;
        if (!attack.IsWeaponLine || stats.CurrentHp <= stats.GetStat(StatType.Hp) * MinHpShare)
            return damage;
        var cost = stats.CurrentHp * GetSkillStat(StatType.MaxHp_Ratio, true);
        stats.CurrentHp -= cost;
        // His skills take it for a hit. It provokes no counter-attack, which would have to be paid for again.
        var wound = CreateHit(Owner, cost, isEffectActivateSkill: true);
        Owner.TriggerAttackSkills(wound);
        Owner.TriggerHitSkills(wound);
        return damage * (1 + GetSkillStat(StatType.Weapon_Damage_Mult, true));
    }
}
