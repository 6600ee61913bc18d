using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Spirals outwards and tosses everyone in its way into the air.</summary>
public sealed class BatteringRam_SkillObject : Skill
{
    private const float MaxAngleStep = 0.25f;
    private const float StartRadius = 0.4f;
    private const float RadiusPerTurn = 4;
    private const float RadiusPerRadian = RadiusPerTurn / MathF.Tau;
    private const float ThrowPower = 5;
    private const float ImmovableDamageFactor = 3;

    private Vector3 _center;
    private float _startAngle;
    private float _angleTraveled;

    protected override void InitSkillValues() => IsPiercingProjectile = true;

    protected override void Activated()
    {
        base.Activated();
        (_center, _startAngle, _angleTraveled) = (Object.Position, Object.Yaw * (MathF.PI / 180), 0);
        UpdatePosition();
    }

    protected override void FixedStep()
    {
        if (IsSkillPreparing)
            return;
        if (!IsInfinityDuration && Duration <= 0)
        {
            InactiveSkillObject(true);
            return;
        }
        base.FixedStep();
        if (!Object.IsActive)
            return;
        MoveAlongSpiral(Speed * MovementDeltaTime);
        UpdatePosition();
    }

    protected override void ContactEnter(Collider other)
    {
        if (!IsSkillPreparing && OpponentOf(other) is { } fighter)
            OnHitSuccess(fighter);
    }

    protected override void OnHitSuccess(Character enemy)
    {
        enemy.Airborne(Owner, ThrowPower, 1);
        var hit = Damage;
        if (enemy.IsImmovable)
        {
            hit = Damage.Clone();
            hit.Damage *= ImmovableDamageFactor;
        }
        enemy.Damaged(hit);
    }

    private float Radius => StartRadius + RadiusPerRadian * _angleTraveled;

    /// <summary>Moves that far along the spiral, in small steps because the radius keeps growing.</summary>
    private void MoveAlongSpiral(float distance)
    {
        while (distance > 0)
        {
            var lengthPerRadian = LengthPerRadian(Radius);
            var step = Math.Min(distance, MaxAngleStep * lengthPerRadian);
            _angleTraveled += step / LengthPerRadian(Radius + RadiusPerRadian * (step / lengthPerRadian) / 2);
            distance -= step;
        }
    }

    private static float LengthPerRadian(float radius) => MathF.Sqrt(RadiusPerRadian * RadiusPerRadian + radius * radius);

    private void UpdatePosition()
    {
        var (sin, cos) = MathF.SinCos(_startAngle + _angleTraveled);
        var outwards = new Vector3(sin, 0, cos);
        Object.Position = _center + outwards * Radius;
        Object.Forward = outwards * RadiusPerRadian + new Vector3(cos, 0, -sin) * Radius;
    }
}
