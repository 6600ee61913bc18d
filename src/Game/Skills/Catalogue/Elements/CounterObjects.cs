using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Guards that circle their owner wherever he goes.</summary>
public abstract class GuardRing(string guard) : Spinning_Skill
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        (assetName, skillSize) = (guard, SizeAt(0));
    }

    protected override void FixedStep()
    {
        base.FixedStep();
        Object.Position = owner.hitPos.Position;
    }
}

public sealed class CounterFlame_SkillObject() : GuardRing("CounterFlame_SkillObject_Fire")
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        distance = 1;
    }
}

public sealed class CounterIce_SkillObject() : GuardRing("CounterIce_SkillObject_Orb")
{
    protected override void InitSkillValues()
    {
        base.InitSkillValues();
        isScaleupSpinning = true;
    }

    protected override void Activated()
    {
        distance = GetSkillController()!.GetSkillRange();
        base.Activated();
    }
}

/// <summary>Breaks on the first enemy, and shields its owner.</summary>
public sealed class CounterIce_SkillObject_Orb : Spinning_Skill_Projectile
{
    protected override void InitSkillValues() => (isNoDamageProjectile, skillSize) = (true, SizeAt(0));

    protected override void OnHitSuccess(Character enemy)
    {
        Spawn("CounterIce_SkillObject_Orb_Explosion", Object.Position, CurrentDamage);
        (GetSkillController() as CounterIce)?.ShieldOwner();
        Object.IsActive = false;
    }
}

public sealed class CounterIce_SkillObject_Orb_Explosion : BurstArea
{
    protected override int SizeEntry => 1;
}

public sealed class EvadeCounterAttack_Object : BurstArea
{
    /// <summary>Without the battle's grid it only reaches what is before it.</summary>
    protected override void ContactEnter(Collider other)
    {
        if (Vector3.Dot(Object.Forward, other.Object.Position - Object.Position) >= 0)
            base.ContactEnter(other);
    }

    protected override void OnHitSuccess(Character target)
    {
        base.OnHitSuccess(target);
        target.KnockBack(owner, target.Position - Object.Position, OwnStat(StatType.Knockback));
    }
}
