using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Flies straight and bounces off the edges of the screen.</summary>
public abstract class BouncingProjectile : Skill
{
    /// <summary>Half the size of the default view, for battles without a camera.</summary>
    private static readonly Vector2 HalfView = new(9, 20);

    protected bool IsInfinityBouncing;

    /// <summary>Outside the view but not flying outwards, because the camera has moved on. It then heads straight back.</summary>
    protected bool IsLeftBehind { get; private set; }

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
        var heading = Object.Forward;
        var (edgeX, edgeZ) = GetPassedEdges();
        var (leavesX, leavesZ) = (edgeX * heading.X > 0, edgeZ * heading.Z > 0);
        IsLeftBehind = !leavesX && !leavesZ && (edgeX, edgeZ) != (0, 0);
        if (IsLeftBehind)
            Object.Forward = new Vector3(-edgeX, 0, -edgeZ);
        else if (leavesX || leavesZ)
            Bounce(heading with { X = leavesX ? -heading.X : heading.X, Z = leavesZ ? -heading.Z : heading.Z });
        if (BouncingCount == 0 && !IsInfinityBouncing)
            InactiveSkillObject(true);
    }

    private void Bounce(Vector3 heading)
    {
        Object.Forward = heading;
        Object.Position += Object.Forward * (Speed * MovementDeltaTime);
        (LastHitTarget, HasHitTarget) = (null, false);
        if (!IsInfinityBouncing)
            BouncingCount--;
    }

    /// <summary>-1 beyond the left or bottom edge of the view, 1 beyond the right or top one.</summary>
    private (int EdgeX, int EdgeZ) GetPassedEdges()
    {
        if (Owner.Battle?.Camera is { } camera)
        {
            var viewPosition = camera.ToView(Object.Position) * 2 - Vector2.One;
            return (EdgeAt(viewPosition.X), EdgeAt(viewPosition.Y));
        }
        var offset = Object.Position - (Owner.Battle?.Player?.Position ?? Vector3.Zero);
        return (EdgeAt(offset.X / HalfView.X), EdgeAt(offset.Z / HalfView.Y));
    }

    /// <param name="offset">Offset from the view's center; 1 is the edge.</param>
    private static int EdgeAt(float offset) => offset >= 1 ? 1 : offset <= -1 ? -1 : 0;
}
