namespace Quorvane.Skills;

/// <summary>An active skill: casts itself whenever it is ready and an enemy is in range.</summary>
public abstract class Caster(string assetName, TargetFindType targetFind, float fireRate = 0, float angleOffset = 0) : SkillController
{
    public override CastSummary? CastSummary => DefaultCastSummary;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (IsReady)
            SkillUse(false);
    }

    /// <summary>Whether extra objects of a cast target other enemies, and so barely add damage to a lone one.</summary>
    public virtual bool SpreadsOverTargets => targetFind is not (TargetFindType.BaseOnCenter or TargetFindType.Single_Spread);

    /// <summary>A forced cast is extra: it ignores the cooldown and doesn't start it.</summary>
    public virtual void SkillUse(bool forceUse) => UseSkill(PrepareCast() with { IsNoCooltime = forceUse, ForceUse = forceUse });

    /// <summary>Skills centered on their owner search for enemies from him, not from the spirit that carries the skill.</summary>
    protected virtual bool StartsAtOwner => targetFind == TargetFindType.BaseOnCenter;

    /// <summary>A skill around its owner reaches as far as its size.</summary>
    public override float GetSkillRange() => targetFind == TargetFindType.BaseOnCenter ? GetSkillSize(0).X : base.GetSkillRange();

    protected virtual SkillCast PrepareCast() =>
        new(assetName, targetFind) { ShootPos = StartsAtOwner ? Owner.Position : null, FireRate = fireRate, AngleOffset = angleOffset };
}

/// <summary>An element's capstone skill. Applying the element's status effect, or triggering marks of light, shortens its cooldown.</summary>
public abstract class CapstoneCaster(string assetName, TargetFindType targetFind, float cooldownCut, float cutInterval = 1, float fireRate = 0)
    : Caster(assetName, targetFind, fireRate)
{
    /// <param name="target">The affected enemy, rate-limited individually.</param>
    public void ReduceCooldown(Character target) => ReduceCapstoneCooldown(target, cooldownCut, cutInterval);
}
