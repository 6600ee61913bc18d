namespace Quorvane.Combat;

// Buffs, debuffs and other effects on the fighter.
public partial class Character
{
    public readonly List<EffectSkill> buffList = [];

    /// <summary>Crowd controls are in here too.</summary>
    public readonly List<EffectSkill> debuffList = [];

    public readonly List<EffectSkill> effectList = [];

    public bool ExistBuff(SkillEffectName name) => Find(buffList, name) is not null;

    public bool ExistDebuff(SkillEffectName name) => Find(debuffList, name) is not null;

    public bool ExistSkillEffect(SkillEffectName name) => Find(effectList, name) is not null;

    public EffectSkill? FindEffectSkill(SkillEffectType effectType, SkillEffectName name) =>
        Find(effectType == SkillEffectType.Buff ? buffList : debuffList, name);

    /// <summary>Ends all effects; permanent ones only when forced.</summary>
    public void _ResetSkillEffects(bool isForceRemove)
    {
        EndEffects(buffList, isForceRemove);
        ResetDebuffList(isForceRemove);
        EndEffects(effectList, isForceRemove);
        ClearCrowdControl();
        ShowShieldEffect(false);
    }

    public void ResetDebuffList(bool isForceRemove) => EndEffects(debuffList, isForceRemove);

    private static EffectSkill? Find(List<EffectSkill> effects, SkillEffectName name)
    {
        foreach (var effect in effects)
        {
            if (effect.effectName == name)
                return effect;
        }
        return null;
    }

    private void _CheckSkillEffects(float seconds)
    {
        StepEffects(buffList, seconds);
        StepEffects(debuffList, seconds);
        UpdateCCDurations(seconds);
    }

    /// <summary>From the last to the first, because the effects' routines may remove others.</summary>
    private static void StepEffects(List<EffectSkill> effects, float seconds)
    {
        for (var i = effects.Count - 1; i >= 0; i--)
        {
            if (i >= effects.Count)
                continue;
            var effect = effects[i];
            if (effect.duration > 0)
            {
                effect.duration -= seconds;
                effect.StepRoutine();
            }
            else if (effect.isBasedOnCount ? effect.count < 1 : !effect.isPermanent)
            {
                End(effects, effect);
            }
        }
    }

    private void EndEffects(List<EffectSkill> effects, bool isForceRemove)
    {
        for (var i = effects.Count - 1; i >= 0; i--)
        {
            if (i >= effects.Count || (effects[i].isPermanent && !isForceRemove))
                continue;
            var effect = effects[i];
            (effect.duration, effect.count) = (0, 0);
            SkillManager?.RemoveSkillStat(effect.skill, this);
            End(effects, effect);
        }
    }

    /// <summary>The routine's last step undoes what the effect did.</summary>
    private static void End(List<EffectSkill> effects, EffectSkill effect)
    {
        effect.ToggleGraphics(false);
        effect.StepRoutine();
        effects.Remove(effect);
        effect.DisposeEffect();
    }
}
