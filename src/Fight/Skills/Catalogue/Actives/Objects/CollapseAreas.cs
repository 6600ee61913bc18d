namespace Quorvane.Skills;

public sealed class BlackHole_Explosion : BurstArea
{
    public const float StunSeconds = 2;

    protected override void OnHitSuccess(Character target)
    {
        target.AddCCState(Owner, SkillEffectName.Debuff_Stun, StunSeconds);
        base.OnHitSuccess(target);
    }
}

/// <summary>Hits everyone except the target that triggered it.</summary>
public abstract class NeighborBurst : BurstArea
{
    public Character? TriggerTarget;

    protected override void OnHitSuccess(Character target)
    {
        if (target != TriggerTarget)
            base.OnHitSuccess(target);
    }
}

public sealed class Thunderbolt_Explosion : NeighborBurst;
public sealed class GiantStrike_Explosion : NeighborBurst;

/// <summary>Knockback without damage.</summary>
public sealed class Tornado_2_Explosion : BurstArea
{
    protected override void InitSkillValues() => IsNoDamageProjectile = true;

    protected override void OnHitSuccess(Character target) => PushAway(target);
}

/// <summary>Moves with its owner.</summary>
public sealed class Galeforce_Explosion : BurstArea
{
    /// <summary>At size 1, whether ahead or all around.</summary>
    public const float Reach = 1.4f;

    protected override void FrameStep()
    {
        Object.Position = Owner.Position;
        base.FrameStep();
    }

    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        PushAway(target);
        FindSkill<GaleForce_1>()?.ShieldOwner();
    }
}
