using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Flies straight ahead, or from target to target once its owner has learned to guide projectiles.</summary>
public abstract partial class ProjectileSkill : Skill
{
    protected override void InitSkillValues() => IsProjectileTypeSkill = CanRicochet = true;

    protected override void Activated()
    {
        base.Activated();
        ResetGuide();
        if (FindSkill<GuideProjectile>() is not null
            || SkillData.SkillKey == SkillName.Arrow && FindSkill<EQ_Strafe_Guided>() is not null)
            SetGuidedProjectile();
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        if (!Object.IsActive)
            return;
        StartGuideWhenDue();
        if (IsSkillPreparing)
            return;
        if (IsGuidedProjectile)
            FlyGuided();
        else
            FlyStraight();
    }

    protected void FlyStraight()
    {
        Object.Position += Object.Forward * (Speed * MovementDeltaTime);
        InactiveByDistance();
    }

    protected override void ContactEnter(Collider other)
    {
        if (OpponentOf(other) is not { } fighter)
            return;
        // Read first, because the last guided hit ends the guidance.
        var isGuided = IsGuidedProjectile;
        if (HitTarget(fighter, IsNoDamageProjectile) && !isGuided)
            OnHitSuccess(fighter);
    }

    public override bool HitTarget(Character? hitTarget, bool isNoDamage = false) =>
        IsGuidedProjectile ? HitGuided(hitTarget, isNoDamage) : base.HitTarget(hitTarget, isNoDamage);

    protected override void Deactivated()
    {
        base.Deactivated();
        ResetGuide();
    }
}
