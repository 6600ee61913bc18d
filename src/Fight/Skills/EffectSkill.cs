namespace Quorvane.Skills;

/// <summary>One buff, debuff or other effect on a fighter, who tells it of the time and steps its routine.</summary>
public sealed class EffectSkill(
    Character owner, SkillName skill, SkillEffectType effectType, SkillEffectName effectName, float duration, int maxCount,
    bool isBasedOnCount)
{
    private const int Unlimited = -1;

    /// <summary>The fighter whose skill applied it.</summary>
    public readonly Character Owner = owner;

    public readonly SkillName Skill = skill;
    public readonly SkillEffectType EffectType = effectType;
    public readonly SkillEffectName EffectName = effectName;

    /// <summary>The effect holds by its stacks, not by its time.</summary>
    public readonly bool IsBasedOnCount = isBasedOnCount;

    /// <summary>Steps of the effect, one a frame and one more when its time is up.</summary>
    public IEnumerator<Wait>? Routine;

    /// <summary>Seconds left.</summary>
    public float Duration
    {
        get;
        set
        {
            if (value > field)
                WholeDuration = value;
            field = value;
        }
    } = duration;

    /// <summary>Seconds that it had when it began or was last prolonged.</summary>
    public float WholeDuration { get; private set; } = duration;

    public SceneObject? Graphics;
    public int Count;

    /// <summary>0: no stacks; -1: any number.</summary>
    public int MaxCount = maxCount;

    public bool IsPermanent = duration < 0;

    /// <summary>One stack too many starts again at 1.</summary>
    public bool IsLoopCount;

    /// <summary>What the routine waits for since its last step.</summary>
    private float _wait;

    /// <summary>Seconds since the routine's last step.</summary>
    public float Waited { get; private set; }

    /// <summary>In how many seconds the effect has something to do, if nobody changes it.</summary>
    public float RestingSeconds => Duration > 0
        ? Routine is null ? Duration : Math.Min(Duration, _wait - Waited)
        : IsOver ? 0 : float.PositiveInfinity;

    /// <summary>Neither time nor stacks nor its nature keep it.</summary>
    public bool IsOver => Duration <= 0 && (IsBasedOnCount ? Count < 1 : !IsPermanent);

    /// <summary>What a routine yields that has nothing to do for some time, unless the effect ends before.</summary>
    public Wait For(float seconds)
    {
        _wait = seconds;
        return Wait.Frame;
    }

    /// <summary>What a routine yields that has nothing to do before the effect's time is up.</summary>
    public Wait UntilEnd() => For(float.PositiveInfinity);

    public void Pass(float seconds)
    {
        if (Duration <= 0)
            return;
        Duration -= seconds;
        Waited += seconds;
    }

    public void ToggleGraphics(bool on)
    {
        if (Graphics.Exists())
            Graphics.IsActive = on;
    }

    /// <summary>Only a longer time replaces the present one.</summary>
    public void UpdateDuration(float newDur)
    {
        if (newDur <= Duration)
            return;
        Duration = newDur;
        ToggleGraphics(true);
    }

    public void SetCount(int c) => Count = c;

    public void AddCount(int stackCount)
    {
        if (stackCount < 1 || MaxCount == 0)
            return;
        if (MaxCount == Unlimited)
            Count += stackCount;
        else if (Count < MaxCount)
            Count = Math.Min(Count + stackCount, MaxCount);
        else if (IsLoopCount)
            Count = 1;
    }

    public void MinusCount() => Count--;

    /// <summary>Lets the routine do its next step, for example to clean up.</summary>
    public void StepRoutine()
    {
        if (Routine is null || Waited < _wait && Duration > 0)
            return;
        _wait = 0;
        if (!Routine.MoveNext())
            Routine = null;
        Waited = 0;
    }

    public void DisposeEffect()
    {
        ObjectPoolManager.Instance.ReleaseObject(Graphics);
        Graphics = null;
    }
}
