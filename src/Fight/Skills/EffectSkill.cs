namespace Quorvane.Skills;

/// <summary>One buff, debuff or other effect on a fighter, who advances its time and steps its routine.</summary>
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

    /// <summary>Lasts while it has stacks, not for a time.</summary>
    public readonly bool IsBasedOnCount = isBasedOnCount;

    /// <summary>Steps each frame or after a wait, and once more at the end.</summary>
    public IEnumerator<Wait>? Routine;

    /// <summary>Seconds left.</summary>
    public float Duration
    {
        get;
        set
        {
            if (value > field)
                FullDuration = value;
            field = value;
        }
    } = duration;

    /// <summary>Seconds that it had when it began or was last prolonged.</summary>
    public float FullDuration { get; private set; } = duration;

    public SceneObject? Graphics;
    public int Count;

    /// <summary>0: no stacks; -1: any number.</summary>
    public int MaxCount = maxCount;

    public bool IsPermanent = duration < 0;

    /// <summary>Restarts at 1 beyond the maximum.</summary>
    public bool IsLoopCount;

    /// <summary>Seconds the routine waits after its last step.</summary>
    private float _stepDelay;

    public float SecondsSinceStep { get; private set; }

    /// <summary>Seconds until the effect is next due, unless it is changed first.</summary>
    public float SecondsUntilDue => Duration > 0
        ? Routine is null ? Duration : Math.Min(Duration, _stepDelay - SecondsSinceStep)
        : HasEnded ? 0 : float.PositiveInfinity;

    /// <summary>True once its time is up, unless stacks or permanence keep it active.</summary>
    public bool HasEnded => Duration <= 0 && (IsBasedOnCount ? Count < 1 : !IsPermanent);

    /// <summary>Yielded by a routine to sleep for some seconds, or until the effect ends.</summary>
    public Wait WaitFor(float seconds)
    {
        _stepDelay = seconds;
        return Wait.Frame;
    }

    /// <summary>Yielded by a routine to sleep until the effect ends.</summary>
    public Wait WaitUntilEnd() => WaitFor(float.PositiveInfinity);

    public void AdvanceTime(float seconds)
    {
        if (Duration <= 0)
            return;
        Duration -= seconds;
        SecondsSinceStep += seconds;
    }

    public void ToggleGraphics(bool on)
    {
        if (Graphics.Exists())
            Graphics.IsActive = on;
    }

    /// <summary>Extends the duration, never shortens it.</summary>
    public void UpdateDuration(float newDur)
    {
        if (newDur <= Duration)
            return;
        Duration = newDur;
        ToggleGraphics(true);
    }

    public void SetCount(int count) => Count = count;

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

    /// <summary>Runs the routine's next step if it is due or time is up.</summary>
    public void StepRoutine()
    {
        if (Routine is null || SecondsSinceStep < _stepDelay && Duration > 0)
            return;
        _stepDelay = 0;
        if (!Routine.MoveNext())
            Routine = null;
        SecondsSinceStep = 0;
    }

    public void DisposeEffect()
    {
        ObjectPoolManager.Instance.ReleaseObject(Graphics);
        Graphics = null;
    }
}
