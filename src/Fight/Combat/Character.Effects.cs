namespace Quorvane.Combat;

// Buffs, debuffs and other effects on the fighter.
public partial class Character
{
    public readonly List<EffectSkill> BuffList = [];

    /// <summary>Crowd controls are in here too.</summary>
    public readonly List<EffectSkill> DebuffList = [];

    public readonly List<EffectSkill> EffectList = [];

    public bool ExistBuff(SkillEffectName name) => Find(BuffList, name) is not null;

    public bool ExistDebuff(SkillEffectName name) => Find(DebuffList, name) is not null;

    public bool ExistSkillEffect(SkillEffectName name) => Find(EffectList, name) is not null;

    public EffectSkill? FindEffectSkill(SkillEffectType effectType, SkillEffectName name) =>
        Find(effectType == SkillEffectType.Buff ? BuffList : DebuffList, name);

    /// <summary>Ends all effects; permanent ones only when forced.</summary>
    public void ResetSkillEffects(bool isForceRemove)
    {
        EndEffects(BuffList, isForceRemove);
        ResetDebuffList(isForceRemove);
        EndEffects(EffectList, isForceRemove);
        ClearCrowdControl();
        ShowShieldEffect(false);
    }

    public void ResetDebuffList(bool isForceRemove) => EndEffects(DebuffList, isForceRemove);

    private static EffectSkill? Find(List<EffectSkill> effects, SkillEffectName name)
    {
        foreach (var effect in effects)
        {
            if (effect.EffectName == name)
                return effect;
        }
        return null;
    }

    private void CheckSkillEffects(float seconds)
    {
        StepEffects(BuffList, seconds);
        StepEffects(DebuffList, seconds);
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
            if (effect.Duration > 0)
            {
                effect.Duration -= seconds;
                effect.StepRoutine();
            }
            else if (effect.IsBasedOnCount ? effect.Count < 1 : !effect.IsPermanent)
            {
                End(effects, effect);
            }
        }
    }

    private void EndEffects(List<EffectSkill> effects, bool isForceRemove)
    {
        for (var i = effects.Count - 1; i >= 0; i--)
        {
            if (i >= effects.Count || (effects[i].IsPermanent && !isForceRemove))
                continue;
            var effect = effects[i];
            (effect.Duration, effect.Count) = (0, 0);
            SkillManager?.RemoveSkillStat(effect.Skill, this);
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
