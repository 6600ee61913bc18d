namespace Quorvane.Combat;

// Stun, freeze, root, knock-back, airborne and pull. Repeated ones weaken until they have been forgotten.
public partial class Character
{
    private const float RepeatShare = 0.7f;
    private const float ShortestControl = 0.1f;

    public readonly Dictionary<SkillEffectName, CCEntry> CC_State = [];

    private readonly List<SkillEffectName> _removeKeys = [];

    /// <summary>A crowd control holds that stops all behaviour.</summary>
    public bool isCC_StopBehaviour { get; private set; }

    /// <summary>A crowd control holds that stops moving.</summary>
    public bool isCC_StopMove { get; private set; }

    public bool HasCC(SkillEffectName name) => CC_State.TryGetValue(name, out var entry) && entry.IsActive;

    public static bool CheckIsHardCC(SkillEffectName name) => name
        is SkillEffectName.Debuff_Stun or SkillEffectName.Debuff_Freeze or SkillEffectName.Debuff_Knockback
        or SkillEffectName.Debuff_Airborne or SkillEffectName.Debuff_Root or SkillEffectName.Debuff_Pull;

    public bool CheckCCAvailable(bool isForceApply)
    {
        if (isDead || CheckIsFixedObject())
            return false;
        if (isForceApply || (stats.GetStat(StatType.ImmuneCC) <= 0 && isImmuneCC < 1))
            return true;
        Say(FloatingWord.ControlImmunity);
        return false;
    }

    /// <summary>Puts a crowd control on the fighter; false when it is refused or the present one lasts longer.</summary>
    public bool AddCCState(Character? caster, SkillEffectName ccName, float duration, bool forceApply = false, bool showFont = true)
    {
        if (duration <= 0 || Battle is not { } battle || (battle.isBerserkMode && type != CharacterType.Player) || !CheckCCAvailable(forceApply))
            return false;
        var isHard = CheckIsHardCC(ccName);
        if (isHard)
            duration *= 1 - Math.Clamp(Stat(StatType.ResistHardCC), 0, 1);
        if (duration <= 0)
            return false;
        var isKnown = CC_State.TryGetValue(ccName, out var entry);
        if (entry is null)
            CC_State[ccName] = entry = new CCEntry();
        if (isHard)
            caster?.GetSkillController(SkillName.CC_Damage)?.Activate_PassiveEffect(this);
        if (isKnown && !forceApply)
        {
            duration *= MathF.Pow(RepeatShare, Math.Max(0, entry.count - 1));
            if (duration < ShortestControl)
                return false;
        }
        if (duration <= entry.duration)
            return false;
        entry.SetDuration(duration);
        if (!forceApply)
            entry.count++;
        debuffList.Add(new EffectSkill(caster ?? this, SkillName.None, SkillEffectType.Debuff, ccName, duration, 0, false));
        ShowControl(ccName, entry, showFont);
        if (isHard)
            caster?.GetSkillController(SkillName.Sadism)?.Activate_PassiveEffect();
        if (isHard && ccName != SkillEffectName.Debuff_Knockback && battle.player == this)
            battle.Screen?.AddPlayerCCStateUI(ccName, duration);
        UpdateCCState();
        return true;
    }

    private void ShowControl(SkillEffectName name, CCEntry entry, bool showFont)
    {
        switch (name)
        {
            case SkillEffectName.Debuff_Root when showFont:
                Say(FloatingWord.Rooted);
                break;
            case SkillEffectName.Debuff_Freeze:
                SetMaterialState(Material_State.Freeze, true);
                animator.Speed = 0;
                if (showFont)
                    Say(FloatingWord.Frozen);
                break;
            case SkillEffectName.Debuff_Stun:
                entry.FxObject = ShowSkillEffect("Fx_Stun", pos: body_Type.HPPos);
                if (showFont)
                    Say(FloatingWord.Stunned);
                break;
        }
    }

    private void UpdateCCDurations(float seconds)
    {
        if (CC_State.Count == 0)
            return;
        var changed = false;
        foreach (var (name, entry) in CC_State)
        {
            if (entry.IsActive)
            {
                entry.duration = Math.Max(0, entry.duration - seconds);
                if (entry.IsActive)
                    continue;
                changed = true;
                HideEffect(entry.FxObject);
                OnCCExpired(name);
            }
            else if ((entry.disableTimer -= seconds) <= 0)
            {
                _removeKeys.Add(name);
            }
        }
        foreach (var name in _removeKeys)
            CC_State.Remove(name);
        _removeKeys.Clear();
        if (changed)
            UpdateCCState();
    }

    private void OnCCExpired(SkillEffectName name)
    {
        if (name != SkillEffectName.Debuff_Freeze)
            return;
        SetMaterialState(ExistDebuff(SkillEffectName.Debuff_Chill) ? Material_State.Frost : Material_State.None, true);
        animator.Speed = 1;
    }

    private void UpdateCCState()
    {
        isCC_StopBehaviour = HasCC(SkillEffectName.Debuff_Stun) || HasCC(SkillEffectName.Debuff_Freeze)
            || HasCC(SkillEffectName.Debuff_Knockback) || HasCC(SkillEffectName.Debuff_Airborne);
        isCC_StopMove = isCC_StopBehaviour || HasCC(SkillEffectName.Debuff_Root);
    }

    private void ClearCrowdControl()
    {
        foreach (var entry in CC_State.Values)
            HideEffect(entry.FxObject);
        CC_State.Clear();
        UpdateCCState();
    }
}
