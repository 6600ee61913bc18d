namespace Quorvane.Skills;

public abstract partial class SkillController
{
    /// <summary>The skill's value together with its owner's stats.</summary>
    public float GetSkillStat(StatType stat) => SkillData.GetTotalStat(stat, Level, Owner);

    /// <summary>The skill's own value, without its owner's stats.</summary>
    public float OwnStat(StatType stat) => SkillData.GetOnlySkillLevelStat(stat, Level, Owner);

    public BigNumber GetSkillDamage() => SkillData.GetSkillDamage(Owner, Level, 0);

    /// <summary>What one object of a cast deals.</summary>
    public virtual BigNumber GetAttackDamage() => GetSkillDamage();

    /// <summary>How far it reaches and looks for targets.</summary>
    public virtual float GetSkillRange()
    {
        var range = SkillData.GetSkillRange(Level, Owner);
        return range == 0 ? Owner.GetAttackRange() : range;
    }

    public Vector3 GetSkillSize(int sizeIndex) => SkillData.GetSkillSize(SkillData.Size[sizeIndex], Level, Owner);

    public float GetSkillDuration() => SkillData.GetSkillDuration(Level, Owner);

    public virtual int GetSkillCount() => SkillData.GetSkillCount(Level, Owner);

    /// <summary>Gives a fighter one stat of this skill; a smaller value never replaces a larger one unless forced.</summary>
    public void ApplySkillStat(Character target, StatType stat, float mult = 1, bool forceApply = false, float baseValue = 0) =>
        SkillManager.AddStat(SkillData.SkillKey, target, stat, Math.Max(1, mult) * OwnStat(stat) + baseValue, forceApply);

    public void ApplySkillStatAll(Character target, float mult = 1, bool forceApply = false)
    {
        foreach (var skillStat in SkillData.Stats)
            ApplySkillStat(target, skillStat.StatType, mult, forceApply);
    }

    public void RemoveSkillStat(Character target) => SkillManager.RemoveSkillStat(SkillData.SkillKey, target);

    public bool CheckMultiStrike()
    {
        if (SkillData.ParentSkill.IsWeaponSkill())
            return false;
        if (SkillData.SkillCategory == SkillCategory.Weapon)
            return Gambler.Gamble(GetSkillStat(StatType.Weapon_MultistrikeChance));
        var chance = GetSkillStat(StatType.Skill_MultistrikeChance);
        if (ElementStats.Of(SkillData.SkillAttribute) is { } element)
            chance += GetSkillStat(element.MultistrikeChance);
        return Gambler.Gamble(chance);
    }

    /// <summary>Rolls the skill's chance.</summary>
    public bool CheckTriggerChance() => Gambler.Gamble(TriggerChance);

    /// <summary>Slow weapons and slow ticks roll less often, so their chance grows with the time between two rolls.</summary>
    protected float TriggerChance => SkillData.GetSkillTriggerChance(Level, Owner) * SecondsPerRoll;

    protected virtual float SecondsPerRoll => SkillData.GetBaseDamageInterval();

    /// <summary>For skills that roll with each attack of the weapon.</summary>
    protected float SecondsPerAttack => Owner is Player { PlayerState.WeaponBaseSpeed: > 0 and var seconds }
        ? seconds
        : SkillManager.GetSkillRef(DefaultWeapon)!.Cooltime;

    /// <summary>Damage factor for hits that grow with their owner's defense.</summary>
    protected float DefenseBonusFactor => 1 + GetSkillStat(StatType.Defence);

    /// <summary>0 for a normal hit, 1 for a critical one, 2 for a super critical one.</summary>
    public int CalcCritical()
    {
        if (!Gambler.Gamble(GetSkillStat(StatType.CritChance)))
            return 0;
        return Gambler.Gamble(GetSkillStat(StatType.SuperCritical_Chance)) ? 2 : 1;
    }

    public bool CheckCounterAttack() => Gambler.Gamble(GetSkillStat(StatType.WeaponCounterAttackChance));

    public bool CheckAttackAccuracy() => Gambler.Gamble(1 + GetSkillStat(StatType.Accuracy));

    /// <summary>The element of the weapon's strongest enchantment; the first among equals.</summary>
    public SkillAttribute GetStrongestEnchantAttribute()
    {
        var strongest = SkillAttribute.None;
        var highestValue = 0f;
        for (var element = SkillAttribute.Fire; element <= SkillAttribute.Dark; element++)
        {
            var value = Owner.Stats.GetStat(ElementStats.Of(element)!.EnchantWeapon).ToFloat();
            if (value > highestValue)
                (strongest, highestValue) = (element, value);
        }
        return strongest;
    }

    /// <summary>Adds this skill's value of a stat to another skill's formulas.</summary>
    protected void AddModifierTo(SkillName skill, StatType stat) => Owner.Stats.SetModifierStat(skill, stat, OwnStat(stat));

    protected void AddModifiersTo(SkillName skill)
    {
        foreach (var skillStat in SkillData.Stats)
            AddModifierTo(skill, skillStat.StatType);
    }
}
