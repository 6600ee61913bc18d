namespace Quorvane.Combat;

// Buffs, debuffs and other effects on the fighter.
public partial class Character
{
    public readonly List<EffectSkill> EffectList = [];

    private readonly List<EffectSkill> _buffs = [];
    private readonly List<EffectSkill> _debuffs = [];

    // A crowd has hundreds of effects, most of them idle. So time is passed on to them only when one is due or a caller reads them.
    private float _pendingSeconds;
    private float _secondsUntilDue;

    public List<EffectSkill> BuffList => ApplyPendingTime(_buffs);

    /// <summary>Crowd controls are in here too.</summary>
    public List<EffectSkill> DebuffList => ApplyPendingTime(_debuffs);

    public bool ExistBuff(SkillEffectName name) => Find(_buffs, name) is not null;

    public bool ExistDebuff(SkillEffectName name) => Find(_debuffs, name) is not null;

    public bool ExistSkillEffect(SkillEffectName name) => Find(EffectList, name) is not null;

    /// <param name="sourceSkill">Only effects of this skill; None for any.</param>
    public EffectSkill? FindEffectSkill(SkillEffectType effectType, SkillEffectName name, SkillName sourceSkill = SkillName.None) =>
        Find(effectType == SkillEffectType.Buff ? BuffList : DebuffList, name, sourceSkill);

    /// <summary>Ends all effects; permanent ones only when forced.</summary>
    public void ResetSkillEffects(bool isForceRemove)
    {
        EndEffects(BuffList, isForceRemove);
        EndEffects(DebuffList, isForceRemove);
        EndEffects(EffectList, isForceRemove);
        ClearCrowdControl();
        ShowShieldEffect(false);
    }

    /// <summary>Ends all debuffs and crowd controls.</summary>
    public void Purify()
    {
        EndEffects(DebuffList, true);
        EndCrowdControl();
    }

    private static EffectSkill? Find(List<EffectSkill> effects, SkillEffectName name, SkillName sourceSkill = SkillName.None)
    {
        foreach (var effect in effects)
        {
            if (effect.EffectName == name && (sourceSkill is SkillName.None || effect.Skill == sourceSkill))
                return effect;
        }
        return null;
    }

    /// <summary>Callers may change the effects, so the next frame checks them again.</summary>
    private List<EffectSkill> ApplyPendingTime(List<EffectSkill> requested)
    {
        _secondsUntilDue = 0;
        if (_pendingSeconds > 0)
        {
            AdvanceTime(_buffs, _pendingSeconds);
            AdvanceTime(_debuffs, _pendingSeconds);
            _pendingSeconds = 0;
        }
        return requested;
    }

    private void CheckSkillEffects(float seconds)
    {
        _pendingSeconds += seconds;
        if (_pendingSeconds >= _secondsUntilDue)
            StepEffects();
        UpdateCCDurations(seconds);
    }

    private void StepEffects()
    {
        var seconds = _pendingSeconds;
        (_pendingSeconds, _secondsUntilDue) = (0, float.PositiveInfinity);
        StepEffects(_buffs, seconds);
        StepEffects(_debuffs, seconds);
        // A step may have changed other effects.
        foreach (var effect in _buffs)
            _secondsUntilDue = Math.Min(_secondsUntilDue, effect.SecondsUntilDue);
        foreach (var effect in _debuffs)
            _secondsUntilDue = Math.Min(_secondsUntilDue, effect.SecondsUntilDue);
    }

    private static void AdvanceTime(List<EffectSkill> effects, float seconds)
    {
        foreach (var effect in effects)
            effect.AdvanceTime(seconds);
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
                effect.AdvanceTime(seconds);
                effect.StepRoutine();
            }
            else if (effect.HasEnded)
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
