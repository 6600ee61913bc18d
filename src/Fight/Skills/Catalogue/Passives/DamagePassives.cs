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
public sealed class Execution() : DamageFactor(static target => target.Stats.CurrentHp <= target.Stats.GetStat(StatType.Hp) * 0.3f);

/// <summary>Hunts the healthy.</summary>
public sealed class Predator() : DamageFactor(static target => target.Stats.CurrentHp >= target.Stats.GetStat(StatType.Hp) * 0.7f);

/// <summary>Bow hits gain with the distance, up to twice their strength.</summary>
public sealed class Sharpshooter : SkillController, IMultipliesDamage
{
    public float FactorAgainst(Character target, DamageInfo hit) => hit.SkillName == SkillName.Arrow
        ? 1 + Math.Min(Vector3.Distance(hit.StartPos, target.Position) * GetSkillStat(StatType.Damage_Mult, true), 1)
        : 1;
}

/// <summary>Plain hits lose what critical ones gain.</summary>
public sealed class AbsoluteCritical : SkillController, IMultipliesDamage
{
    private const float PlainShare = 0.6f;

    public override void UpdateSkillStat() => ApplySkillStat(Owner, StatType.CritDamage);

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
    private const float LeastHp = 0.3f;

    public BigNumber Strengthen(BigNumber damage, SkillData attack)
    {
        var stats = Owner.Stats;
        if (!attack.IsWeaponLine || stats.CurrentHp <= stats.GetStat(StatType.Hp) * LeastHp)
            return damage;
        var cost = stats.CurrentHp * GetSkillStat(StatType.MaxHp_Ratio, true);
        stats.CurrentHp -= cost;
        // His skills take it for a hit. It provokes no counter-attack, which would have to be paid for again.
        var wound = CreateHit(Owner, cost, isEffectActivateSkill: true);
        Owner.AnswerAttack(wound);
        Owner.AnswerHit(wound);
        return damage * (1 + GetSkillStat(StatType.Weapon_Damage_Mult, true));
    }
}
