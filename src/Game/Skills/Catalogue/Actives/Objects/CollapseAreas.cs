namespace Quorvane.Skills;

public sealed class BlackHole_Explosion : BurstArea
{
    private const float StunSeconds = 2;

    protected override void OnHitSuccess(Character target)
    {
        target.AddCCState(owner, SkillEffectName.Debuff_Stun, StunSeconds);
        base.OnHitSuccess(target);
    }
}

/// <summary>Hurts everyone but the one who has been struck already.</summary>
public abstract class NeighbourBurst : BurstArea
{
    public Character? triggerTarget;

    protected override void OnHitSuccess(Character target)
    {
        if (target != triggerTarget)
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
        isNoDamageProjectile = true;
    }

    protected override void OnHitSuccess(Character target) =>
        target.KnockBack(owner, target.Position - Object.Position, OwnStat(StatType.Knockback));
}

/// <summary>A gust around its owner.</summary>
public sealed class Galeforce_Explosion : BurstArea
{
    protected override void FrameStep()
    {
        Object.Position = owner.Position;
        base.FrameStep();
    }

    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        target.KnockBack(owner, target.Position - Object.Position, OwnStat(StatType.Knockback));
        Owned(SkillName.GaleForce_1)?.Activate_PassiveEffect();
    }
}
