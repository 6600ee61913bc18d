namespace Quorvane.Skills;

/// <summary>Where fire lands, other skills may take it further.</summary>
public sealed class Fire_Strike_Explosion : BurstArea
{
    protected override void Activated()
    {
        base.Activated();
        Owned<Firebolt_1>()?.ActivateSplit(Object.Position, Target);
    }

    protected override void OnHitSuccess(Character target)
    {
        Owned<Adrenaline>()?.FireBurst(target);
        Owned<Fire_Lightning>()?.CallBolt(target);
        base.OnHitSuccess(target);
    }
}

/// <summary>Only the look of a blast; the damage has been done.</summary>
public sealed class Dark_Strike_Explosion : BurstArea
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        IsNoDamageProjectile = true;
    }
}
