namespace Quorvane;

/// <summary>Lightning leaves marks; the last one stuns the target and calls down a thunderbolt.</summary>
public sealed class Electrocute : SkillController, ILandsHit, IAfflicts
{
    private const float StunSeconds = 1;
    private const float BoltDelay = 0.25f;

    public void HitLanded(Character target, DamageInfo hit)
    {
        if (hit.Attribute == SkillAttribute.Lightning)
            ApplyEffect(target, hit.CriticalTier > 0 && FindSkill<Lightning_AttributeDamage>() is not null ? 2 : 1);
    }

    void IAfflicts.Afflict(Character target, int stacks) => ApplyEffect(target, stacks);

    public void ApplyEffect(Character target, int stacks)
    {
        var marks = SetEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_MarkOfLightning, target, stacks, true);
        if (marks is null || marks.Count < marks.MaxCount)
            return;
        StartRoutine(StrikeAfterDelay(target));
        target.AddCCState(Owner, SkillEffectName.Debuff_Stun, StunSeconds);
        SetEffectSkillFixedDuration(SkillEffectType.Debuff, SkillEffectName.Debuff_Electrocute, target, StunSeconds);
        RemoveEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_MarkOfLightning, target);
        FindSkill<LightningStorm>()?.ReduceCooldown(target);
    }

    public void ThunderBolt(Character target) => Spawn("Thunderbolt_SkillObject", target.Position, target);

    private IEnumerator<Wait> StrikeAfterDelay(Character target)
    {
        yield return Wait.Seconds(BoltDelay);
        if (!target.IsAlive())
            yield break;
        Battle?.Camera?.PlayCameraEffect(CameraEffectType.Lightning);
        ThunderBolt(target);
    }
}
