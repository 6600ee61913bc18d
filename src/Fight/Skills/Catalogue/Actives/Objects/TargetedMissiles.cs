namespace Quorvane.Skills;

/// <summary>Harms only its target, and vanishes if that dies first.</summary>
public abstract class TargetedMissile : ParabolaProjectile
{
    protected override void FrameStep()
    {
        if (Target is { IsDead: true })
            InactiveSkillObject(true);
        else
            base.FrameStep();
    }

    protected override void OnHitSuccess(Character? enemy) => enemy?.Damaged(Damage);
}

public sealed class EchoStrike_Projectile : TargetedMissile
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        IsGuidedProjectile = true;
    }
}

/// <summary>From a fire explosion.</summary>
public sealed class FireCluster_Projectile : TargetedMissile;
