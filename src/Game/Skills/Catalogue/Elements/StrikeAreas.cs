namespace Quorvane.Skills;

/// <summary>Where fire lands, other skills may take it further.</summary>
public sealed class Fire_Strike_Explosion : BurstArea
{
    protected override void OnHitSuccess(Character target)
    {
        owner.GetSkillController(SkillName.Adrenaline)?.Activate_PassiveEffect(target);
        owner.GetSkillController(SkillName.Fire_Lightning)?.Activate_PassiveEffect(target);
        base.OnHitSuccess(target);
    }
}

/// <summary>Only the look of a blast; the damage has been done.</summary>
public sealed class Dark_Strike_Explosion : BurstArea
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        isNoDamageProjectile = true;
    }
}
