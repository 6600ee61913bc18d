namespace Quorvane.Skills;

/// <summary>One of the small missiles that a fire explosion scatters. It goes out when its target falls before.</summary>
public sealed class FireCluster_Projectile : ParabolaProjectile
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        SkillSize = SizeAt(0);
    }

    protected override void FrameStep()
    {
        if (Target is { IsDead: true })
            InactiveSkillObject(true);
        else
            base.FrameStep();
    }

    protected override void OnHitSuccess(Character? fighter) => fighter?.Damaged(Damage);
}
