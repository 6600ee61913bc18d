namespace Quorvane;

// Minor debuffs, and explosions of enemies that die with one.

/// <summary>Weapon hits make the target take more damage for a while.</summary>
public sealed class ArmorBreak : SkillController, ILandsAttack, IAfflicts
{
    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (hit.IsWeaponAttack)
            Afflict(target, 1);
    }

    public void Afflict(Character target, int stacks) =>
        ApplyTimedStat(SkillEffectType.Debuff, SkillEffectName.Debuff_ArmorBreak, target, StatType.TakenDamage, stacks);
}

public sealed class Blind : SkillController, ILandsAttack, IAfflicts
{
    public void AttackLanded(Character target, DamageInfo hit)
    {
        if (hit.Attribute == SkillAttribute.Light && CheckTriggerChance())
            Afflict(target, 0);
    }

    public void Afflict(Character target, int stacks) =>
        ApplyTimedStat(SkillEffectType.Debuff, SkillEffectName.Debuff_Blind, target, StatType.Accuracy);
}

/// <summary>Enemies hit by darkness take more damage, rising as they lose health.</summary>
public sealed class Abyss : SkillController, ILandsHit, IRaisesDamage, IAfflicts
{
    /// <summary>At full health.</summary>
    private const float MinDamageBonus = 1;

    public override ShownValue[] ShownValues =>
        [ShownValue.Share(MinDamageBonus), ShownValue.Share(MinDamageBonus + OwnStat(StatType.TakenDamage)), ShownValue.Seconds(EffectSeconds)];

    public void HitLanded(Character target, DamageInfo hit)
    {
        if (hit.Attribute == SkillAttribute.Dark)
            Afflict(target, 0);
    }

    public void Afflict(Character target, int stacks) => SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Abyss, target);

    public float DamageBonusAgainst(Character target, DamageInfo hit)
    {
        if (!target.ExistDebuff(SkillEffectName.Debuff_Abyss))
            return 0;
        return MinDamageBonus + (1 - target.Stats.HealthShare) * OwnStat(StatType.TakenDamage);
    }
}

/// <summary>Permanently slows all present and future enemies.</summary>
public sealed class Swamp : SkillController, IEnemyAppeared
{
    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        foreach (var enemy in Owner.Opponents.ToArray())
            EnemyAppeared(enemy);
    }

    public void EnemyAppeared(Character enemy)
    {
        if (SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Swamp, enemy) is not null)
            ApplySkillStat(enemy, StatType.MoveSpeed_Mult, forceApply: true);
    }
}

/// <summary>A card that gives wind one more chance to toss enemies up, besides that of <see cref="Updraft"/>.</summary>
public sealed class RazorWind : SkillController, ILandsHit
{
    private const float Power = 4;
    private const float CriticalPower = 6;

    public void HitLanded(Character target, DamageInfo hit)
    {
        if (hit.Attribute == SkillAttribute.Wind && CheckTriggerChance())
            target.Airborne(Owner, hit.CriticalTier > 0 ? CriticalPower : Power, 1);
    }
}

/// <summary>The hotter an enemy burns, the more damage it takes.</summary>
public sealed class FlameScar() : DamageRaise(
    static target => target.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Burn)?.Count ?? 0)
{
    public override ShownValue[] ShownValues =>
        [ValueOf(StatType.TakenDamage), new(SkillManager.GetSkillRef(SkillName.Burn)!.GetOnlySkillLevelStat(StatType.Max_SkillStack, 0, Owner))];
}

public sealed class FrostExplosion() : LastBurst(SkillEffectName.Debuff_Freeze, "FrostExplosion_SkillObject");

public sealed class Discharge() : LastBurst(SkillEffectName.Debuff_Electrocute, "Discharge_SkillObject", isByChance: true);
