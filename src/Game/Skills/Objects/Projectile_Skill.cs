/*
 * Moves a projectile in FixedStep, either straight along its facing or by guided flight, and turns
 * contacts with opponents into hits. Activation chooses the mode from the owner's skills, and both
 * activation and deactivation reset the guide, so no guidance carries over to the next use.
 */
using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Flies straight ahead, or after its owner has learnt to guide projectiles, from target to target.</summary>
public abstract partial class Projectile_Skill : Skill
{
    protected override void InitSkillValues() => isProjectileTypeSkill = canRicochet = true;

    protected override void Activated()
    {
        base.Activated();
        ResetGuide();
        if (owner.GetSkillController(SkillName.GuideProjectile) is not null
            || skillData.skillKey == SkillName.Arrow && owner.GetSkillController(SkillName.EQ_Strafe_Guided) is not null)
            SetGuidedProjectile();
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        // The base step may have switched the object off.
        if (!Object.IsActive)
            return;
        // Runs before the preparing check, so guidance can fall due while the object still waits.
        StartGuideWhenDue();
        if (isSkillPreparing)
            return;
        if (isGuidedProjectile)
            FlyGuided();
        else
            FlyStraight();
    }

    protected void FlyStraight()
    {
        Object.Position += Object.Forward * (speed * MovementDeltaTime);
        InactiveByDistance();
    }

    protected override void ContactEnter(Collider other)
    {
        if (OpponentOf(other) is not { } fighter)
            return;
        // OnHitSuccess follows only a straight hit that counted; HitTarget refuses, for example,
        // the fighter hit last.
        if (HitTarget(fighter, isNoDamageProjectile) && !isGuidedProjectile)
            OnHitSuccess(fighter);
    }

    public override bool HitTarget(Character? hitTarget, bool isNoDamage = false) =>
        isGuidedProjectile ? HitGuided(hitTarget, isNoDamage) : base.HitTarget(hitTarget, isNoDamage);

    protected override void Deactivated()
    {
        base.Deactivated();
        ResetGuide();
    }
}
