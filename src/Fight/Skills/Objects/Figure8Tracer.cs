namespace Quorvane.Skills;

/// <summary>Moves an object along a figure eight around a center, elongated along its initial heading.</summary>
public sealed class Figure8Tracer
{
    private const float MaxPhaseSpeed = 12;
    private const float ApproachTurnSpeed = 1080;

    private Vector3 _longAxis;
    private Vector3 _shortAxis;
    private float _phase;
    private float _radius;

    public bool IsActive { get; private set; }

    /// <summary>Not yet on the curve.</summary>
    public bool IsApproaching { get; private set; }

    /// <param name="lobeWidth">The eight's width as a share of its length.</param>
    public void Begin(Vector3 forward, float radius, float lobeWidth)
    {
        _longAxis = forward.LengthSquared() > 1e-4f ? Vector3.Normalize(Flat.OnGround(forward)) : Vector3.UnitZ;
        _shortAxis = new Vector3(_longAxis.Z, 0, -_longAxis.X) * lobeWidth;
        _phase = MathF.PI / 2;
        _radius = Math.Max(radius, 0.5f);
        IsActive = IsApproaching = true;
    }

    public void Stop() => IsActive = IsApproaching = false;

    public Vector3 Point(Vector3 center, float phase) =>
        center + (_longAxis * MathF.Cos(phase) + _shortAxis * MathF.Sin(2 * phase)) * _radius;

    /// <summary>True while the object still flies towards the curve.</summary>
    public bool Approach(SceneObject projectile, Vector3 center, float speed, float seconds, float snapDist)
    {
        var offset = Point(center, _phase) - projectile.Position;
        var distance = offset.Length();
        if (distance <= snapDist)
            return IsApproaching = false;
        projectile.Yaw = Flat.TurnTowards(projectile.Yaw, Flat.YawOf(offset), ApproachTurnSpeed * seconds);
        projectile.Position += projectile.Forward * Math.Min(speed * seconds, distance);
        return true;
    }

    public void DriveOnCurve(SceneObject projectile, Vector3 center, float speed, float seconds)
    {
        var curveSpeed = (Point(center, _phase + 0.01f) - Point(center, _phase)).Length() / 0.01f;
        _phase += (curveSpeed <= 0.001f ? MaxPhaseSpeed : Math.Min(speed / curveSpeed, MaxPhaseSpeed)) * seconds;
        projectile.Position = Point(center, _phase);
        projectile.Yaw = Flat.YawOf(Point(center, _phase + 0.05f) - projectile.Position);
    }
}
