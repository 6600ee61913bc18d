namespace Quorvane.Skills;

public abstract partial class SkillController
{
    /// <summary>Applies or renews an effect of this skill on a fighter, for the skill's duration.</summary>
    public EffectSkill? SetEffectSkill(
        SkillEffectType effectType, SkillEffectName effectName, Character target, int addStack = 0, bool isBasedOnStack = false,
        string effectImageName = "") =>
        SetEffectSkillFixedDuration(effectType, effectName, target, EffectSeconds, addStack, isBasedOnStack, effectImageName);

    public EffectSkill? SetEffectSkillFixedDuration(
        SkillEffectType effectType, SkillEffectName effectName, Character target, float effectDuration, int addStack = 0,
        bool isBasedOnStack = false, string effectImageName = "")
    {
        var effect = target.FindEffectSkill(effectType, effectName, SkillData.SkillKey)
            ?? new EffectSkill(Owner, SkillData.SkillKey, effectType, effectName, effectDuration,
                (int)OwnStat(StatType.Max_SkillStack), isBasedOnStack);
        return SkillManager.AddSkillEffect(effect, target, effectDuration, effectImageName, addStack);
    }

    public void RemoveEffectSkill(SkillEffectType effectType, SkillEffectName effectName, Character target)
    {
        if (target.FindEffectSkill(effectType, effectName, SkillData.SkillKey) is not { } effect)
            return;
        (effect.Duration, effect.Count) = (0, 0);
        effect.StepRoutine();
        (effectType == SkillEffectType.Buff ? target.BuffList : target.DebuffList).Remove(effect);
        effect.DisposeEffect();
    }
}
