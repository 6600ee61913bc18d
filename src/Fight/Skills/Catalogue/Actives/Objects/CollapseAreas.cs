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

/// <summary>Hurts everyone but the one who has been struck already.</summary>
public abstract class NeighbourBurst : BurstArea
{
    public Character? TriggerTarget;

    protected override void OnHitSuccess(Character target)
    {
        if (target != TriggerTarget)
            base.OnHitSuccess(target);
    }
}

public sealed class Thunderbolt_Explosion : NeighbourBurst;
public sealed class GiantStrike_Explosion : NeighbourBurst;

/// <summary>Pushes away, and hurts nobody.</summary>
public sealed class Tornado_2_Explosion : BurstArea
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        IsNoDamageProjectile = true;
    }

    protected override void OnHitSuccess(Character target) =>
        target.KnockBack(Owner, target.Position - Object.Position, OwnStat(StatType.Knockback));
}

/// <summary>A gust around its owner.</summary>
public sealed class Galeforce_Explosion : BurstArea
{
    /// <summary>At size 1, ahead of its owner or all around him.</summary>
    public const float Reach = 1.4f;

    protected override void FrameStep()
    {
        Object.Position = Owner.Position;
        base.FrameStep();
    }

    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        target.KnockBack(Owner, target.Position - Object.Position, OwnStat(StatType.Knockback));
        Owned<GaleForce_1>()?.Touch();
    }
}
