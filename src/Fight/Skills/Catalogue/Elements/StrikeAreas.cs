namespace Quorvane.Skills;

/// <summary>A fire explosion that triggers other skills.</summary>
public sealed class Fire_Strike_Explosion : BurstArea
{
    protected override void Activated()
    {
        base.Activated();
        FindSkill<Firebolt_1>()?.ActivateSplit(Object.Position, Target);
    }

    protected override void OnHitSuccess(Character target)
    {
        FindSkill<Adrenaline>()?.ShortenCooldown(target);
        FindSkill<Fire_Lightning>()?.CallBolt(target);
        base.OnHitSuccess(target);
    }
}

/// <summary>Visual only; the damage has already been dealt.</summary>
public sealed class Dark_Strike_Explosion : BurstArea
{
    protected override void InitSkillValues() => IsNoDamageProjectile = true;
}
