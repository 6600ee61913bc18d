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
        var way = Object.Forward;
        var (aside, ahead) = PassedEdges();
        var (leavesAside, leavesAhead) = (aside * way.X > 0, ahead * way.Z > 0);
        IsLeftBehind = !leavesAside && !leavesAhead && (aside, ahead) != (0, 0);
        if (IsLeftBehind)
            Object.Forward = new Vector3(-aside, 0, -ahead);
        else if (leavesAside || leavesAhead)
            Bounce(way with { X = leavesAside ? -way.X : way.X, Z = leavesAhead ? -way.Z : way.Z });
        if (BouncingCount == 0 && !IsInfinityBouncing)
            InactiveSkillObject(true);
    }

    private void Bounce(Vector3 way)
    {
        Object.Forward = way;
        Object.Position += Object.Forward * (Speed * MovementDeltaTime);
        (LastHitTarget, HasHitTarget) = (null, false);
        if (!IsInfinityBouncing)
            BouncingCount--;
    }

    /// <summary>-1 beyond the left or bottom edge of the view, 1 beyond the right or top one.</summary>
    private (int Aside, int Ahead) PassedEdges()
    {
        if (Owner.Battle?.Camera is { } camera)
        {
            var seen = camera.ToView(Object.Position) * 2 - Vector2.One;
            return (EdgeAt(seen.X), EdgeAt(seen.Y));
        }
        var way = Object.Position - (Owner.Battle?.Player?.Position ?? Vector3.Zero);
        return (EdgeAt(way.X / HalfView.X), EdgeAt(way.Z / HalfView.Y));
    }

    /// <param name="place">Offset from the view's centre; 1 is the edge.</param>
    private static int EdgeAt(float place) => place >= 1 ? 1 : place <= -1 ? -1 : 0;
}
