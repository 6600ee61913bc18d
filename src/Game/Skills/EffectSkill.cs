namespace Quorvane.Skills;

/// <summary>One buff, debuff or other effect on a fighter, who counts its time down and steps its routine.</summary>
public sealed class EffectSkill(
    Character owner, SkillName skill, SkillEffectType effectType, SkillEffectName effectName, float duration, int maxCount,
    bool isBasedOnCount)
{
    private const int Unlimited = -1;

    /// <summary>The fighter whose skill applied it.</summary>
    public readonly Character owner = owner;

    public readonly SkillName skill = skill;
    public readonly SkillEffectType effectType = effectType;
    public readonly SkillEffectName effectName = effectName;

    /// <summary>The effect holds by its stacks, not by its time.</summary>
    public readonly bool isBasedOnCount = isBasedOnCount;

    /// <summary>The skills whose stats hold as long as the effect does.</summary>
    public readonly HashSet<SkillName> givers = [];

    /// <summary>Steps of the effect, one a frame and one more when its time is up.</summary>
    public IEnumerator<Wait>? routine;

    /// <summary>Seconds left.</summary>
    public float duration = duration;

    public SceneObject? graphics;
    public int count;

    /// <summary>0: no stacks; -1: any number.</summary>
    public int maxCount = maxCount;

    public bool isPermanent = duration < 0;

    /// <summary>One stack too many starts again at 1.</summary>
    public bool isLoopCount;

    /// <summary>Whether the effect has taken hold.</summary>
    public bool isActivate;

    public bool isGraphicOn { get; private set; }

    public void ToggleGraphics(bool on)
    {
        isGraphicOn = on;
        if (graphics.Exists())
            graphics.IsActive = on;
    }

    /// <summary>Only a longer time replaces the present one.</summary>
    public void UpdateDuration(float new_dur)
    {
        if (new_dur <= duration)
            return;
        duration = new_dur;
        ToggleGraphics(true);
    }

    public void SetCount(int c) => count = c;

    public void AddCount(int stackCount)
    {
        if (stackCount < 1 || maxCount == 0)
            return;
        if (maxCount == Unlimited)
            count += stackCount;
        else if (count < maxCount)
            count = Math.Min(count + stackCount, maxCount);
        else if (isLoopCount)
            count = 1;
    }

    public void MinusCount() => count--;

    /// <summary>Lets the routine do its next step, for example to clean up.</summary>
    public void StepRoutine()
    {
        if (routine?.MoveNext() == false)
            routine = null;
    }

    public void DisposeEffect()
    {
        ObjectPoolManager.Instance.ReleaseObject(PoolType.IngamePool, graphics);
        graphics = null;
    }
}
