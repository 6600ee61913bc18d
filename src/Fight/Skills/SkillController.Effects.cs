namespace Quorvane.Skills;

public abstract partial class SkillController
{
    /// <summary>Puts a named effect of this skill on a fighter for the skill's duration, or renews it.</summary>
    public EffectSkill? SetEffectSkill(
        SkillEffectType effectType, SkillEffectName effectName, Character target, int addStack = 0, bool isBasedOnStack = false,
        string effectImageName = "", bool isNew = false) =>
        SetEffectSkillFixedDuration(effectType, effectName, target, EffectSeconds, addStack, isBasedOnStack, effectImageName, isNew);

    public EffectSkill? SetEffectSkillFixedDuration(
        SkillEffectType effectType, SkillEffectName effectName, Character target, float effectDuration, int addStack = 0,
        bool isBasedOnStack = false, string effectImageName = "", bool isNew = false)
    {
        var mostStacks = (int)GetSkillStat(StatType.Max_SkillStack, true);
        var effect = isNew ? null : FindFirstEffect(EffectsOf(target, effectType), effectName);
        effect ??= new EffectSkill(Owner, SkillData.SkillKey, effectType, effectName, effectDuration, mostStacks, isBasedOnStack);
        // Skills may share an effect: whoever adds to its stacks says how many there can be.
        if (addStack > 0)
            effect.MaxCount = mostStacks;
        return SkillManager.AddSkillEffect(effect, target, effectDuration, effectImageName, addStack);
    }

    public void RemoveEffectSkill(SkillEffectType effectType, SkillEffectName effectName, Character target)
    {
        var effects = effectType == SkillEffectType.Buff ? target.BuffList : target.DebuffList;
        if (FindFirstEffect(effects, effectName) is not { } effect)
            return;
        (effect.Duration, effect.Count) = (0, 0);
        effect.StepRoutine();
        effects.Remove(effect);
        effect.DisposeEffect();
    }

    protected static EffectSkill? FindFirstEffect(List<EffectSkill> effects, SkillEffectName effectName)
    {
        foreach (var effect in effects)
        {
            if (effect.EffectName == effectName)
                return effect;
        }
        return null;
    }

    private static List<EffectSkill> EffectsOf(Character target, SkillEffectType type) => type switch
    {
        SkillEffectType.Buff => target.BuffList,
        SkillEffectType.Debuff => target.DebuffList,
        _ => target.EffectList,
    };
}
