namespace Quorvane.Skills;

/// <summary>A skill whose effect hurts its bearers again and again.</summary>
public abstract class LastingDamage : SkillController
{
    /// <summary>The routine of such an effect. Its ticks are as strong as it has stacks, and set off no other skills.</summary>
    protected IEnumerator<Wait> DamageOverTime(EffectSkill effect, Character bearer, Material_State tint)
    {
        var baseInterval = OrOne(skillData.GetSkillStat(StatType.DamageInterval)?.baseStat ?? 0);
        var hit = CreateHit(bearer, 0);
        hit.isDotAttack = true;
        var (elapsed, sinceTick) = (0f, 0f);
        bearer.SetMaterialState(tint, false);
        while (effect.duration > 0)
        {
            elapsed += World.DeltaTime;
            sinceTick += World.DeltaTime;
            if (sinceTick >= OrOne(skillData.GetSkillDamageInterval(level, owner)))
            {
                sinceTick = 0;
                hit.startPos = bearer.Position;
                hit.damage = skillData.GetSkillDamage(owner, level, elapsed) * (baseInterval * Math.Max(1, effect.count));
                bearer.Damaged(hit);
                bearer.SetMaterialState(tint, false);
            }
            yield return Wait.Frame;
        }
        RemoveSkillStat(bearer);
        bearer.SetMaterialState(Material_State.None, false);
    }

    private static float OrOne(float interval) => interval > 0 ? interval : 1;
}
