namespace Quorvane.Skills;

/// <summary>A skill whose effect deals damage over time.</summary>
public abstract class LastingDamage : SkillController
{
    private float _interval;
    private long _intervalFrame = -1;

    /// <summary>Routine of such an effect. Each tick scales with its stacks and triggers no other skills.</summary>
    protected IEnumerator<Wait> DamageOverTime(
        EffectSkill effect, Character bearer, Material_State tint = Material_State.None, bool startsAtOnce = false)
    {
        var hit = CreateHit(bearer, 0);
        hit.IsDotAttack = true;
        var (elapsed, sinceTick) = (0f, startsAtOnce ? GetInterval() : 0);
        ApplyTint(bearer, tint);
        while (effect.Duration > 0)
        {
            elapsed += effect.SecondsSinceStep;
            sinceTick += effect.SecondsSinceStep;
            if (sinceTick >= GetInterval())
            {
                sinceTick -= GetInterval();
                hit.StartPos = bearer.Position;
                hit.Damage = SkillData.GetSkillDamage(Owner, Level, elapsed) * (SkillData.GetBaseDamageInterval() * Math.Max(1, effect.Count));
                bearer.Damaged(hit);
                ApplyTint(bearer, tint);
            }
            yield return effect.WaitFor(GetInterval() - sinceTick);
        }
        RemoveSkillStat(bearer);
        if (tint != Material_State.None)
            bearer.SetMaterialState(Material_State.None, false);
    }

    /// <summary>Computed once a frame for everyone affected.</summary>
    private float GetInterval()
    {
        if (_intervalFrame != World.Frame)
            (_intervalFrame, _interval) = (World.Frame, SkillData.GetSkillDamageInterval(Level, Owner));
        return _interval;
    }

    private static void ApplyTint(Character bearer, Material_State tint)
    {
        if (tint != Material_State.None)
            bearer.SetMaterialState(tint, false);
    }
}
