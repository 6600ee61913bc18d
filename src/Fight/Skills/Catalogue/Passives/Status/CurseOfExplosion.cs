namespace Quorvane;

/// <summary>Dark hits may curse enemies. Stacks explode one after another, each after a full countdown.</summary>
public sealed class CurseOfExplosion : SkillController, ILandsHit, IAfflicts
{
    private const SkillEffectName Curse = SkillEffectName.Debuff_CurseOfExplosion;

    private float CastTime => GetSkillStat(StatType.CastTime_Flat);

    public void HitLanded(Character target, DamageInfo hit)
    {
        if (CheckTriggerChance() && hit.Attribute == SkillAttribute.Dark)
            ActivateCurse(target);
    }

    public void ActivateCurse(Character target) => Afflict(target, 1);

    public void Afflict(Character target, int stacks)
    {
        var remaining = target.FindEffectSkill(SkillEffectType.Debuff, Curse)?.Duration ?? 0;
        if (SetEffectSkillFixedDuration(SkillEffectType.Debuff, Curse, target, CastTime, stacks, true, "CurseOfExplosion_Mark") is not { } curse)
            return;
        // Another curse must not delay the explosion.
        if (remaining > 0)
            curse.Duration = remaining;
        curse.Routine ??= CountDown(curse, target);
        target.SetMaterialState(Material_State.Cursed, false);
        FindSkill<BlackHole>()?.ReduceCooldown(target);
    }

    public void ReduceRemainTime(Character target, float reduceTime)
    {
        if (target.FindEffectSkill(SkillEffectType.Debuff, Curse) is not { } curse)
            return;
        // Above 0, so that the countdown still ends by itself and triggers the explosion.
        curse.Duration = Math.Max(float.Epsilon, curse.Duration - reduceTime);
    }

    private IEnumerator<Wait> CountDown(EffectSkill curse, Character target)
    {
        while (curse.Count > 0)
        {
            FindSkill<Curse_DOT>()?.StartDamage(target);
            while (curse.Duration > 0)
                yield return curse.WaitUntilEnd();
            target.Damaged(CreateHit(target, GetSkillDamage(), CalcCritical()));
            Spawn("Dark_Strike_Explosion", target.HitPos.Position, damage: 0);
            FindSkill<DarkSeed>()?.CurseExploded(target);
            curse.MinusCount();
            if (curse.Count > 0)
                curse.Duration = CastTime;
            yield return Wait.Frame;
        }
        target.SetMaterialState(Material_State.None, false);
    }
}
