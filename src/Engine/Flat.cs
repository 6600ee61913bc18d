using System.Numerics;

namespace Engine;

/// <summary>Geometry on the field: the x–z plane, angles in degrees from +z towards +x.</summary>
public static class Flat
{
    public static Vector3 Direction(float yaw)
    {
        var (sin, cos) = MathF.SinCos(yaw * (MathF.PI / 180));
        return new Vector3(sin, 0, cos);
    }

    public static float YawOf(Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * (180 / MathF.PI);

    public static Vector3 Rotate(Vector3 offset, float yaw)
    {
        if (yaw == 0)
            return offset;
        var (sin, cos) = MathF.SinCos(yaw * (MathF.PI / 180));
        return new Vector3(offset.X * cos + offset.Z * sin, offset.Y, offset.Z * cos - offset.X * sin);
    }

    public static Vector3 OnGround(Vector3 position) => position with { Y = 0 };

    public static float Distance(Vector3 a, Vector3 b) => MathF.Sqrt(DistanceSquared(a, b));

    public static float DistanceSquared(Vector3 a, Vector3 b)
    {
        var (x, z) = (a.X - b.X, a.Z - b.Z);
        return x * x + z * z;
    }

    /// <summary>The shortest turn from one angle to another, −180 to 180.</summary>
    public static float AngleBetween(float from, float to) => MathF.IEEERemainder(to - from, 360);

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float maxDistance)
    {
        var offset = to - from;
        var length = offset.Length();
        return length <= maxDistance || length == 0 ? to : from + offset * (maxDistance / length);
    }

    public static float TurnTowards(float from, float to, float maxAngle) =>
        from + Math.Clamp(AngleBetween(from, to), -maxAngle, maxAngle);
}
