using Engine.Physics;

namespace Quorvane.Skills;

/// <summary>Flies straight on and bounces off the edges of what the player sees.</summary>
public abstract class BouncingProjectile : Skill
{
    /// <summary>Half of what a camera shows that nobody moves: for battles without a window.</summary>
    private static readonly Vector2 HalfView = new(9, 20);

    protected bool IsInfinityBouncing;

    /// <summary>Flies inwards, but isn't seen: the view has gone on without it, so it takes the shortest way back.</summary>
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

    /// <summary>-1 beyond the left or the lower edge of the view, 1 beyond the right or the upper one.</summary>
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

    /// <param name="place">From the middle of the view, its edge being 1.</param>
    private static int EdgeAt(float place) => place >= 1 ? 1 : place <= -1 ? -1 : 0;
}
