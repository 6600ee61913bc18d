using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Arms shortly after being laid, then explodes under the first enemy.</summary>
public sealed class LightMine_Projectile : StaticSkill
{
    private const float ArmingTime = 0.5f;

    protected override void Activated()
    {
        base.Activated();
        SkillCollider!.Enabled = false;
        StartRoutine(Arm());
    }

    protected override void OnHitSuccess(Character enemy)
    {
        if (!Object.IsActive)
            return;
        Spawn("LightMine_Projectile_Explosion", Object.Position, CurrentDamage);
        Object.IsActive = false;
    }

    private IEnumerator<Wait> Arm()
    {
        yield return Wait.Seconds(ArmingTime);
        SkillCollider!.Enabled = true;
    }
}

public sealed class LightMine_Projectile_Explosion : BurstArea
{
    protected override int SizeIndex => 1;

    protected override SFXType? StartSound => SFXType.MentleAttack;
}

/// <summary>Spirals out from where it was thrown, ever faster.</summary>
public sealed class SacredHammer_Projectile : Skill
{
    private const float DegreesPerSecond = 180;
    private const float StartRadius = 0.4f;

    private Vector3 _centerPos;
    private float _startYaw;
    private float _t;

    protected override void InitSkillValues() => IsPiercingProjectile = true;

    protected override void Activated()
    {
        base.Activated();
        (_centerPos, _startYaw, _t) = (Object.Position, Object.Yaw, 0);
    }

    protected override void FrameStep()
    {
        var previousPosition = Object.Position;
        _t += MovementDeltaTime;
        Object.Position = _centerPos + Flat.Direction(_startYaw + DegreesPerSecond * _t) * (StartRadius + Speed * _t + 0.5f * _t * _t);
        if (Object.Position != previousPosition)
            Object.Forward = Object.Position - previousPosition;
    }

    protected override void ContactEnter(Collider other)
    {
        if (OpponentOf(other) is not { } fighter)
            return;
        fighter.Damaged(Damage);
        PlaySound(SFXType.spinningorb_hit);
    }
}
