namespace Quorvane.Skills;

/// <summary>Effects that hurt whoever bears them, again and again.</summary>
internal static class LastingDamage
{
    /// <summary>The routine of such an effect. Its ticks are as strong as it has stacks, and set off no other skills.</summary>
    public static IEnumerator<Wait> DamageOverTime(this SkillController skill, EffectSkill effect, Character bearer, Material_State tint)
    {
        var (owner, definition) = (skill.owner, skill.skillData);
        var baseInterval = OrOne(definition.GetSkillStat(StatType.DamageInterval)?.baseStat ?? 0);
        var hit = new DamageInfo(owner, definition.skillKey, definition.skillAttribute, 0, 0, 0, false, bearer.Position, false) { isDotAttack = true };
        var (elapsed, sinceTick) = (0f, 0f);
        bearer.SetMaterialState(tint, false);
        while (effect.duration > 0)
        {
            elapsed += skill.World.DeltaTime;
            sinceTick += skill.World.DeltaTime;
            if (sinceTick >= OrOne(definition.GetSkillDamageInterval(skill.level, owner)))
            {
                sinceTick = 0;
                hit.startPos = bearer.Position;
                hit.damage = definition.GetSkillDamage(owner, skill.level, elapsed) * (baseInterval * Math.Max(1, effect.count));
                bearer.Damaged(hit);
                bearer.SetMaterialState(tint, false);
            }
            yield return Wait.Frame;
        }
        skill.RemoveSkillStat(bearer);
        bearer.SetMaterialState(Material_State.None, false);
    }

    private static float OrOne(float interval) => interval > 0 ? interval : 1;
}
