namespace Quorvane;

/// <summary>Beams that charge, then flare. With <c>Fire_Light</c>, that skill is cast instead.</summary>
public sealed class JudgmentOfLight() : CapstoneCaster("JudgmentOfLight_Projectile", TargetFindType.Single_Radial, cooldownCut: 0.005f)
{
    private const float RelayPause = 0.1f;

    protected override bool StartsAtOwner => true;

    public override void SkillUse(bool forceUse)
    {
        if (FindSkill<Fire_Light>() is null)
        {
            base.SkillUse(forceUse);
            return;
        }
        SetCooltime();
        StartRoutine(RelayFireLight(1 + ConsumeDoubleAttacks()));
    }

    /// <summary>Called for every beam hit.</summary>
    public void TriggerMarks(Character target)
    {
        if (FindSkill<JudgmentOfLight_1>() is null || FindSkill<MarkOfLight>() is not { } markSkill
            || target.FindEffectSkill(SkillEffectType.Debuff, SkillEffectName.Debuff_MarkOfLight) is not { Count: > 0 } markEffect)
            return;
        markSkill.ConsumeMark(target, 0, true, FindSkill<JudgmentOfLight_2>() is not null ? markEffect.Count / 2 : 0);
    }

    private IEnumerator<Wait> RelayFireLight(int casts)
    {
        for (var i = 0; i < casts && !CheckOwnerInability(Owner); i++)
        {
            if (i > 0)
                yield return Wait.Seconds(RelayPause);
            FindSkill<Fire_Light>()?.Cast();
        }
    }
}
