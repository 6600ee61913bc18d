using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Guards that circle their owner wherever he goes.</summary>
public abstract class GuardRing : SpinningSkill
{
    protected GuardRing(string guardAssetName) => AssetName = guardAssetName;

    protected override void FixedStep()
    {
        base.FixedStep();
        StayWithOwner();
    }
}

public sealed class CounterFlame_SkillObject() : GuardRing("CounterFlame_SkillObject_Fire")
{
    public const float RingRadius = 1;

    protected override void InitSkillValues() => Distance = RingRadius;
}

public sealed class CounterIce_SkillObject() : GuardRing("CounterIce_SkillObject_Orb")
{
    protected override void InitSkillValues() => IsScaleUpSpinning = true;

    protected override void Activated()
    {
        Distance = GetSkillController()!.GetSkillRange();
        base.Activated();
    }
}

/// <summary>Breaks on the first enemy, and shields its owner.</summary>
public sealed class CounterIce_SkillObject_Orb : SpinningSkillProjectile
{
    protected override void InitSkillValues() => IsNoDamageProjectile = true;

    protected override void OnHitSuccess(Character enemy)
    {
        Spawn("CounterIce_SkillObject_Orb_Explosion", Object.Position, CurrentDamage);
        FindSkill<CounterIce>()?.ShieldOwner();
        Object.IsActive = false;
    }
}

public sealed class CounterIce_SkillObject_Orb_Explosion : BurstArea
{
    protected override int SizeIndex => 1;
}

public sealed class EvadeCounterAttack_Object : BurstArea
{
    /// <summary>In contact mode it only hits what is in front of it.</summary>
    protected override void ContactEnter(Collider other)
    {
        if (Vector3.Dot(Object.Forward, other.Object.Position - Object.Position) >= 0)
            base.ContactEnter(other);
    }

    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        PushAway(target);
    }
}
