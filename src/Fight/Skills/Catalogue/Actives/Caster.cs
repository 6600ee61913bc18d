namespace Quorvane.Skills;

/// <summary>An active skill: casts by itself whenever it is ready and somebody is in reach.</summary>
public abstract class Caster(string asset, TargetFindType targetFind, float fireRate = 0, float angleOffset = 0) : SkillController
{
    public override CastSummary? CastSummary => DefaultCastSummary;

    protected override void FrameStep()
    {
        base.FrameStep();
        if (IsReady)
            SkillUse(false);
    }

    /// <summary>Whether further objects of a cast go to further enemies: a lone one gets next to nothing of them.</summary>
    public virtual bool IsSharedOut => targetFind is not (TargetFindType.BaseOnCenter or TargetFindType.Single_Spread);

    /// <summary>A forced cast comes on top: it neither waits for the cooldown nor starts it.</summary>
    public virtual void SkillUse(bool forceUse) => UseSkill(PrepareCast() with { IsNoCooltime = forceUse, ForceUse = forceUse });

    /// <summary>What surrounds its owner, or goes out from him, looks for enemies from there, not from the spirit that circles him.</summary>
    protected virtual bool StartsAtOwner => targetFind == TargetFindType.BaseOnCenter;

    /// <summary>What surrounds its owner reaches as far as it is large.</summary>
    public override float GetSkillRange() => targetFind == TargetFindType.BaseOnCenter ? GetSkillSize(0).X : base.GetSkillRange();

    protected virtual SkillCast PrepareCast() =>
        new(asset, targetFind) { ShootPos = StartsAtOwner ? Owner.Position : null, FireRate = fireRate, AngleOffset = angleOffset };
}

/// <summary>The greatest skill of an element. Whatever spreads the element's mark lets it cool down sooner.</summary>
public abstract class CapstoneCaster(string asset, TargetFindType targetFind, float cut, float pause = 1, float fireRate = 0)
    : Caster(asset, targetFind, fireRate)
{
    /// <param name="target">Whoever was marked; each counts only now and then.</param>
    public void ReduceCooldown(Character target) => ReduceCapstoneCooldown(target, cut, pause);
}
