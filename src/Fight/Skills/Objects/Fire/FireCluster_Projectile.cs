namespace Quorvane.Skills;

/// <summary>A small missile from a fire explosion. Vanishes if its target dies first.</summary>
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
