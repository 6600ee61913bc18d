using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Flies straight on and bounces off the edges of what the player sees.</summary>
public abstract class BouncingProjectile : Skill
{
    /// <summary>Half of what a camera shows that nobody moves: for battles without a window.</summary>
    private static readonly Vector2 HalfView = new(9, 20);

    protected bool IsInfinityBouncing;

    protected override void InitSkillValues() => CanRicochet = true;

    protected override void OnHitSuccess(Character enemy)
    {
        if (!IsNoDamageProjectile)
            HitTarget(enemy);
    }

    protected override void ContactEnter(Collider other)
    {
        if (OpponentOf(other) is { } fighter)
            OnHitSuccess(fighter);
    }

    protected override void FrameStep()
    {
        Object.Position += Object.Forward * (Speed * MovementDeltaTime);
        var (isBeside, isAboveOrBelow) = LeftView();
        if (isBeside || isAboveOrBelow)
            Bounce(isAboveOrBelow);
        if (BouncingCount == 0 && !IsInfinityBouncing)
            InactiveSkillObject(true);
    }

    private void Bounce(bool isAboveOrBelow)
    {
        var way = Object.Forward;
        Object.Forward = isAboveOrBelow ? way with { Z = -way.Z } : way with { X = -way.X };
        Object.Position += Object.Forward * (Speed * MovementDeltaTime);
        (LastHitTarget, HasHitTarget) = (null, false);
        if (!IsInfinityBouncing)
            BouncingCount--;
    }

    private (bool Sideways, bool UpOrDown) LeftView()
    {
        if (Owner.Battle?.Camera is { } camera)
        {
            var seen = camera.ToView(Object.Position);
            return (seen.X is <= 0 or >= 1, seen.Y is <= 0 or >= 1);
        }
        var way = Object.Position - (Owner.Battle?.Player?.Position ?? Vector3.Zero);
        return (MathF.Abs(way.X) >= HalfView.X, MathF.Abs(way.Z) >= HalfView.Y);
    }
}
