namespace Quorvane;

/// <summary>Beams that sweep around. Together with <c>Fire_Light</c> its casts become that skill's.</summary>
public sealed class JudgmentOfLight() : CapstoneCaster("JudgmentOfLight_Projectile", TargetFindType.Single_Radial, cut: 0.005f)
{
    private const float RelayPause = 0.1f;

    public override void SkillUse(bool forceUse)
    {
        if (!Owns(SkillName.Fire_Light))
        {
            base.SkillUse(forceUse);
            return;
        }
        SetCooltime();
        StartRoutine(RelayFireLight(RemainDoubleAttackCount + 1));
        RemainDoubleAttackCount = 0;
    }

    /// <summary>A beam has hit this enemy: it sets off the marks of light on it.</summary>
    public override void ActivatePassiveEffect(Character target)
    {
        if (!Owns(SkillName.JudgmentOfLight_1) || Linked<MarkOfLight>() is not { } marks
            || target.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_MarkOfLight) is not { Count: > 0 } mark)
            return;
        marks.ConsumeMark(target, 0, true, Owns(SkillName.JudgmentOfLight_2) ? mark.Count / 2 : 0);
    }

    private IEnumerator<Wait> RelayFireLight(int casts)
    {
        for (var i = 0; i < casts && !CheckOwnerInability(Owner); i++)
        {
            if (i > 0)
                yield return Wait.Seconds(RelayPause);
            Owner.GetSkillController(SkillName.Fire_Light)?.ActivatePassiveEffect();
        }
    }
}
