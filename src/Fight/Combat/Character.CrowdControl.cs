namespace Quorvane.Combat;

// Stun, freeze, root, knock-back, airborne and pull. Repeats get weaker until the control is forgotten.
public partial class Character
{
    private const float RepeatShare = 0.7f;
    private const float MinControlDuration = 0.1f;

    /// <summary>Seconds for which a control is remembered once it has ended.</summary>
    private const float ControlMemoryTime = 15;

    public readonly Dictionary<SkillEffectName, CCEntry> CCState = [];

    private readonly List<SkillEffectName> _removeKeys = [];

    /// <summary>World time of the next change, so that most of a crowd can skip the update.</summary>
    private double _controlsChangeAt = double.PositiveInfinity;

    /// <summary>Unable to act because of crowd control.</summary>
    public bool IsCCStopBehavior { get; private set; }

    /// <summary>Unable to move because of crowd control.</summary>
    public bool IsCCStopMove { get; private set; }

    private bool IsImmuneToControl => IsImmuneCC || Stats.GetStat(StatType.ImmuneCC) > 0 || (Type.IsMonster() && Battle is { IsBerserkMode: true });

    public bool HasCC(SkillEffectName name) => CCState.TryGetValue(name, out var control) && control.IsActive;

    public static bool CheckIsHardCC(SkillEffectName name) => name
        is SkillEffectName.Debuff_Stun or SkillEffectName.Debuff_Freeze or SkillEffectName.Debuff_Knockback
        or SkillEffectName.Debuff_Airborne or SkillEffectName.Debuff_Root or SkillEffectName.Debuff_Pull;

    public bool CheckCCAvailable(bool isForceApply)
    {
        if (IsDead || CheckIsFixedObject())
            return false;
        if (isForceApply || !IsImmuneToControl)
            return true;
        ShowWord(FloatingWord.ControlImmunity);
        return false;
    }

    /// <summary>Applies a crowd control; false if it is refused or the current one lasts longer.</summary>
    public bool AddCCState(Character? caster, SkillEffectName ccName, float duration, bool forceApply = false, bool showFont = true)
    {
        if (duration <= 0 || Battle is not { } battle || !CheckCCAvailable(forceApply))
            return false;
        var isHard = CheckIsHardCC(ccName);
        if (isHard)
            duration *= 1 - Math.Clamp(Stat(StatType.ResistHardCC), 0, 1);
        if (duration <= 0)
            return false;
        _controlsChangeAt = 0;
        var isRepeat = CCState.TryGetValue(ccName, out var control);
        if (control is null)
            CCState[ccName] = control = new CCEntry();
        if (isHard && caster is not null)
        {
            foreach (var skill in caster.SkillsOfType<IStartsControl>())
                skill.ControlStarts(this);
        }
        if (isRepeat && !forceApply)
        {
            duration *= MathF.Pow(RepeatShare, Math.Max(0, control.Count - 1));
            if (duration < MinControlDuration)
                return false;
        }
        if (duration <= control.Duration)
            return false;
        control.Duration = duration;
        if (!forceApply)
            control.Count++;
        DebuffList.Add(new EffectSkill(caster ?? this, SkillName.None, SkillEffectType.Debuff, ccName, duration, 0, false));
        ShowControl(ccName, control, showFont);
        if (isHard && caster is not null)
        {
            foreach (var skill in caster.SkillsOfType<ILandsControl>())
                skill.ControlLanded(this);
        }
        if (isHard && ccName != SkillEffectName.Debuff_Knockback && battle.Player == this)
            battle.Screen?.AddPlayerCCStateUI(ccName, duration);
        UpdateCCState();
        return true;
    }

    private void ShowControl(SkillEffectName name, CCEntry control, bool showFont)
    {
        switch (name)
        {
            case SkillEffectName.Debuff_Root when showFont:
                ShowWord(FloatingWord.Rooted);
                break;
            case SkillEffectName.Debuff_Freeze:
                SetMaterialState(Material_State.Freeze, true);
                Animator.Speed = 0;
                if (showFont)
                    ShowWord(FloatingWord.Frozen);
                break;
            case SkillEffectName.Debuff_Stun:
                control.FxObject = ShowSkillEffect("Fx_Stun", attachPoint: AttachPoint.HPPos);
                if (showFont)
                    ShowWord(FloatingWord.Stunned);
                break;
        }
    }

    private void UpdateCCDurations(float seconds)
    {
        if (World.Time < _controlsChangeAt)
            return;
        var (hasEnded, nextChangeAt) = (false, double.PositiveInfinity);
        foreach (var (name, control) in CCState)
        {
            if (control.IsActive)
            {
                control.Duration = Math.Max(0, control.Duration - seconds);
                if (control.IsActive)
                {
                    nextChangeAt = 0;
                    continue;
                }
                hasEnded = true;
                // Half a frame less, so that rounding can't decide in which frame it is forgotten.
                Expire(name, control, ControlMemoryTime - seconds / 2);
            }
            else if (World.Time >= control.ForgottenAt)
            {
                _removeKeys.Add(name);
                continue;
            }
            nextChangeAt = Math.Min(nextChangeAt, control.ForgottenAt);
        }
        _controlsChangeAt = nextChangeAt;
        foreach (var name in _removeKeys)
            CCState.Remove(name);
        _removeKeys.Clear();
        if (hasEnded)
            UpdateCCState();
    }

    /// <summary>Ends all controls now; they are remembered as usual.</summary>
    private void EndCrowdControl()
    {
        foreach (var (name, control) in CCState)
        {
            if (!control.IsActive)
                continue;
            control.Duration = 0;
            Expire(name, control, ControlMemoryTime);
        }
        UpdateCCState();
    }

    private void Expire(SkillEffectName name, CCEntry control, float rememberedSeconds)
    {
        control.ForgottenAt = World.Time + rememberedSeconds;
        HideEffect(control.FxObject);
        if (name != SkillEffectName.Debuff_Freeze)
            return;
        SetMaterialState(ExistDebuff(SkillEffectName.Debuff_Chill) ? Material_State.Frost : Material_State.None, true);
        Animator.Speed = 1;
    }

    private void UpdateCCState()
    {
        IsCCStopBehavior = HasCC(SkillEffectName.Debuff_Stun) || HasCC(SkillEffectName.Debuff_Freeze)
            || HasCC(SkillEffectName.Debuff_Knockback) || HasCC(SkillEffectName.Debuff_Airborne);
        IsCCStopMove = IsCCStopBehavior || HasCC(SkillEffectName.Debuff_Root);
    }

    private void ClearCrowdControl()
    {
        foreach (var control in CCState.Values)
            HideEffect(control.FxObject);
        CCState.Clear();
        _controlsChangeAt = double.PositiveInfinity;
        UpdateCCState();
    }
}
