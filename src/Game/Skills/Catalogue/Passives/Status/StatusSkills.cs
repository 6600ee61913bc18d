namespace Quorvane;

// Smaller afflictions, and what follows when their bearers die.

/// <summary>Weapon hits wear armour down.</summary>
public sealed class ArmorBreak : SkillController
{
    public override void HitPassiveEffectOnce(Character target, DamageInfo damage)
    {
        if (damage.IsWeaponAttack)
            GrantTimed(SkillEffectType.Debuff, SkillEffectName.Debuff_ArmorBreak, target, StatType.TakenDamage, 1);
    }
}

public sealed class Blind : SkillController
{
    public override void HitPassiveEffectOnce(Character target, DamageInfo damage)
    {
        if (damage.Attribute == SkillAttribute.Light && CheckTriggerChance())
            GrantTimed(SkillEffectType.Debuff, SkillEffectName.Debuff_Blind, target, StatType.Accuracy);
    }
}

/// <summary>Whoever the dark has touched takes much more damage, the more the weaker it already is.</summary>
public sealed class Abyss : SkillController
{
    public override void HitPassiveEffectMultiple(Character target, DamageInfo damage)
    {
        if (damage.Attribute == SkillAttribute.Dark)
            SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Abyss, target);
    }

    public override float GetSkillValue(Character target)
    {
        if (!target.ExistDebuff(SkillEffectName.Debuff_Abyss))
            return 0;
        var lost = 1 - (target.Stats.CurrentHp / target.Stats.GetStat(StatType.Hp)).ToFloat();
        return 1 + lost * GetSkillStat(StatType.TakenDamage, true);
    }
}

/// <summary>Slows every enemy there is and every one to come, for good.</summary>
public sealed class Swamp : SkillController
{
    public override void InitSkillData(Character owner, SkillData skill, int level)
    {
        base.InitSkillData(owner, skill, level);
        foreach (var enemy in Battle?.Enemies.ToArray() ?? [])
            ActivatePassiveEffect(enemy);
    }

    public override void ActivatePassiveEffect(Character target)
    {
        if (SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Swamp, target) is not null)
            ApplySkillStat(target, StatType.MoveSpeed_Mult, forceApply: true);
    }
}

/// <summary>Wind may throw its targets up.</summary>
public sealed class RazorWind : SkillController
{
    private const float Power = 4;
    private const float CriticalPower = 6;

    public override void HitPassiveEffectMultiple(Character target, DamageInfo damage)
    {
        if (damage.Attribute == SkillAttribute.Wind && CheckTriggerChance())
            target.Airborne(Owner, damage.CriticalTier > 0 ? CriticalPower : Power, 1);
    }
}

/// <summary>The hotter an enemy burns, the more damage it takes.</summary>
public sealed class FlameScar : SkillController
{
    public override float GetSkillValue(Character target) =>
        GetSkillStat(StatType.TakenDamage, true) * (target.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_Burn)?.Count ?? 0);
}

public sealed class FrostExplosion() : LastBurst(SkillEffectName.Debuff_Freeze, "FrostExplosion_SkillObject");

public sealed class Discharge() : LastBurst(SkillEffectName.Debuff_Electrocute, "Discharge_SkillObject", isByChance: true);
