using System.Numerics;

namespace Engine.Graphics;

/// <summary>A ray into the world; its direction has length 1.</summary>
public readonly record struct Ray(Vector3 From, Vector3 Direction)
{
    /// <summary>Where it meets the plane at that height; null if it is parallel or points away.</summary>
    public Vector3? OnGround(float height = 0)
    {
        var length = (height - From.Y) / Direction.Y;
        return float.IsFinite(length) && length >= 0 ? From + Direction * length : null;
    }

    /// <summary>Its distance from a place.</summary>
    public float DistanceTo(Vector3 place)
    {
        var way = place - From;
        return (way - Direction * Math.Max(0, Vector3.Dot(way, Direction))).Length();
    }
}
