namespace Quorvane;

// Skills for which every hit of their owner asks.

public sealed class OverCritical() : ValueAgainst(StatType.CritDamage, static _ => 1);

/// <summary>The more afflictions, the better.</summary>
public sealed class Contempt() : ValueAgainst(StatType.TakenDamage, static target => target.DebuffList.Count);

public sealed class Frostbite() : ValueAgainst(
    StatType.TakenDamage,
    static target => target.ExistDebuff(SkillEffectName.Debuff_Root) || target.ExistDebuff(SkillEffectName.Debuff_Freeze) ? 1 : 0);

/// <summary>Finishes off the weak.</summary>
public sealed class Execution() : ValueAgainst(
    StatType.Damage_Mult, static target => target.Stats.CurrentHp <= target.Stats.GetStat(StatType.Hp) * 0.3f ? 1 : 0);

/// <summary>Hunts the healthy.</summary>
public sealed class Predator() : ValueAgainst(
    StatType.Damage_Mult, static target => target.Stats.CurrentHp >= target.Stats.GetStat(StatType.Hp) * 0.7f ? 1 : 0);

/// <summary>Plain hits lose what critical ones gain.</summary>
public sealed class AbsoluteCritical : SkillController
{
    public override void UpdateSkillStat() => ApplySkillStat(Owner, StatType.CritDamage);
}

/// <summary>Weapons strike with the strength of the shield.</summary>
public sealed class EnergyStrike : SkillController
{
    public override BigNumber AddSkillValue(Character target, BigNumber damage, bool isWeaponAttack) =>
        isWeaponAttack ? damage + Owner.Stats.TotalShield * GetSkillStat(StatType.Weapon_Damage_Mult, true) : damage;
}

/// <summary>Weapons strike with the strength of the body.</summary>
public sealed class LifeStrike : SkillController
{
    public override void UpdateSkillStat() => ApplySkillStat(Owner, StatType.Hp_Mult);

    public override BigNumber AddSkillValue(Character target, BigNumber damage, bool isWeaponAttack) =>
        isWeaponAttack ? damage + Owner.Stats.GetStat(StatType.Hp) * GetSkillStat(StatType.MaxHp_Ratio, true) : damage;
}

/// <summary>Weapons cost blood and strike harder for it, as long as there is enough left.</summary>
public sealed class BloodStrike : SkillController
{
    private const float LeastHp = 0.3f;

    public override BigNumber AddSkillValue(Character target, BigNumber damage, bool isWeaponAttack)
    {
        var stats = Owner.Stats;
        if (!isWeaponAttack || stats.CurrentHp <= stats.GetStat(StatType.Hp) * LeastHp)
            return damage;
        var cost = stats.CurrentHp * GetSkillStat(StatType.MaxHp_Ratio, true);
        stats.CurrentHp -= cost;
        FeelWound(CreateHit(Owner, cost, isEffectActivateSkill: true));
        return damage * (1 + GetSkillStat(StatType.Weapon_Damage_Mult, true));
    }

    /// <summary>The owner's skills take it for a hit. It provokes no counter-attack, which would have to be paid for again.</summary>
    private void FeelWound(DamageInfo wound)
    {
        SkillManager.ActivateHitOwnSkillsOnce(Owner, Owner, wound);
        SkillManager.ActivateDamagedOwnSkillsOnce(Owner, wound);
        SkillManager.ActivateHitOwnSkillsMultiple(Owner, wound);
        SkillManager.ActivateDamagedOwnSkillsMultiple(Owner, wound);
    }
}
