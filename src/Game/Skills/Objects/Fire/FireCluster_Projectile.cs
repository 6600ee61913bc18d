namespace Quorvane.Skills;

/// <summary>One of the small missiles that a fire explosion scatters. It goes out when its target falls before.</summary>
public sealed class FireCluster_Projectile : Parabola_Projectile
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        skillSize = SizeAt(0);
    }

    protected override void FrameStep()
    {
        if (target is { isDead: true })
            InactiveSkillObject(true);
        else
            base.FrameStep();
    }

    protected override void OnHitSuccess(Character? fighter) => fighter?.Damaged(damage);
}
