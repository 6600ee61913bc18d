namespace Quorvane;

// Element masteries. Other skills of the element check for them and do more.

public sealed class Fire_AttributeDamage() : ElementAttribute(StatType.Fire_AttributeDamage);
public sealed class Ice_AttributeDamage() : ElementAttribute(StatType.Ice_AttributeDamage);
public sealed class Lightning_AttributeDamage() : ElementAttribute(StatType.Lightning_AttributeDamage);
public sealed class Wind_AttributeDamage() : ElementAttribute(StatType.Wind_AttributeDamage);
public sealed class Light_AttributeDamage() : ElementAttribute(StatType.Light_AttributeDamage);

/// <summary>Cursed enemies take more damage.</summary>
public sealed class Dark_AttributeDamage() : ElementAttribute(StatType.Dark_AttributeDamage), IRaisesDamage
{
    public float DamageBonusAgainst(Character target, DamageInfo hit) =>
        target.ExistDebuff(SkillEffectName.Debuff_CurseOfExplosion) ? OwnStat(StatType.TakenDamage) : 0;
}

/// <summary>Speeds up skills of the element that its owner has most of, or of each one tied for most.</summary>
public sealed class ElementalMaster : SkillController, ILearns
{
    private List<SkillAttribute> _attributeSkills = [];

    public override ShownValue[] ShownValues => [ShownValue.Share(OwnStat(StatType.None))];

    public void SkillLearned() => _attributeSkills = SkillManager.GetMostOwnAttributeSkills(Owner);

    public float GetCooltimeReduce(SkillAttribute attribute) =>
        _attributeSkills.Contains(attribute) ? OwnStat(StatType.None) : 0;
}

/// <summary>Casts of three elements within a few seconds shorten every cooldown.</summary>
public sealed class ElementalResonance : SkillController, IStartsAttack
{
    private const float Duration = 3;
    private const int NeededElements = 3;

    private readonly HashSet<SkillAttribute> _usedAttributes = [];
    private float _timer = Duration;
    private bool _activated;

    public void AttackStarts(SkillData attack)
    {
        if (_activated || attack.SkillAttribute == SkillAttribute.None || !_usedAttributes.Add(attack.SkillAttribute)
            || _usedAttributes.Count < NeededElements)
            return;
        _activated = true;
        foreach (var skill in Owner.OwnSkills.Values)
            skill.SetRemainCooltime(skill.RemainCooltime * (1 - OwnStat(StatType.Skill_AttackSpeed)));
        UIUseSkillAnimation();
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if ((_timer -= World.DeltaTime) > 0)
            return;
        (_timer, _activated) = (Duration, false);
        _usedAttributes.Clear();
    }
}
