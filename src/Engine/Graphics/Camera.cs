using System.Numerics;
using Engine.Scene;

namespace Engine.Graphics;

/// <summary>
/// Looks at the field from its object's position. Screen points are in units of the reference canvas, from its top left corner;
/// a battle without a window has the same view.
/// </summary>
public sealed class Camera : Component
{
    /// <summary>The canvas that every window shows whole.</summary>
    public static readonly Vector2 Canvas = new(1080, 1920);

    private const float MinDepth = 0.1f;

    public static float Aspect => Canvas.X / Canvas.Y;

    /// <summary>Degrees down from the horizon.</summary>
    public float Pitch { get; set; } = 45;

    /// <summary>Things look equally large at any distance; otherwise far ones are smaller.</summary>
    public bool IsOrthographic { get; set; } = true;

    /// <summary>Orthographic: half the height of the view in world units.</summary>
    public float HalfHeight { get; set; } = 15.84f;

    /// <summary>Perspective: the vertical angle of view in degrees.</summary>
    public float FieldOfView { get; set; } = 20;

    /// <summary>Canvas units per world unit; in perspective, at a distance of one world unit.</summary>
    internal float Zoom => Canvas.Y / 2 / (IsOrthographic ? HalfHeight : MathF.Tan(FieldOfView * (MathF.PI / 360)));

    /// <summary>Canvas units per world unit at that position.</summary>
    public float ScaleAt(Vector3 position) => ScaleAtDepth(IsOrthographic ? 1 : ToCamera(position).Z);

    public Vector2 ToScreen(Vector3 position)
    {
        var cameraPoint = ToCamera(position);
        return Canvas / 2 + new Vector2(cameraPoint.X, -cameraPoint.Y) * ScaleAtDepth(cameraPoint.Z);
    }

    /// <summary>From (0, 0) at the lower left corner of the view to (1, 1) at the upper right; anything else is out of view.</summary>
    public Vector2 ToView(Vector3 position)
    {
        var screenPoint = ToScreen(position);
        return new Vector2(screenPoint.X / Canvas.X, 1 - screenPoint.Y / Canvas.Y);
    }

    /// <summary>The position on the ground under a screen point; above the horizon, the one below the camera.</summary>
    public Vector3 GroundAt(Vector2 screenPoint)
    {
        var (right, up, ahead) = Axes();
        var offset = (screenPoint - Canvas / 2) / Zoom;
        var worldOffset = right * offset.X - up * offset.Y;
        var (start, direction) = IsOrthographic ? (Object.Position + worldOffset, ahead) : (Object.Position, ahead + worldOffset);
        var distance = -start.Y / direction.Y;
        return float.IsFinite(distance) && distance >= 0 ? start + direction * distance : Flat.OnGround(Object.Position);
    }

    /// <summary>The position in camera space: right, up and ahead.</summary>
    internal Vector3 ToCamera(Vector3 position)
    {
        var (right, up, ahead) = Axes();
        var offset = position - Object.Position;
        return new Vector3(Vector3.Dot(offset, right), Vector3.Dot(offset, up), Vector3.Dot(offset, ahead));
    }

    internal (Vector3 Right, Vector3 Up, Vector3 Ahead) Axes()
    {
        var (sin, cos) = MathF.SinCos(Pitch * (MathF.PI / 180));
        var yaw = Object.Yaw;
        var forward = Flat.Direction(yaw);
        return (Flat.Direction(yaw + 90), forward * sin + Vector3.UnitY * cos, forward * cos - Vector3.UnitY * sin);
    }

    private float ScaleAtDepth(float depth) => IsOrthographic ? Zoom : Zoom / Math.Max(MinDepth, depth);
}
