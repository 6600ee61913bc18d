using System.Numerics;

namespace Engine.Graphics;

/// <summary>A ray into the world; its direction has length 1.</summary>
public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    /// <summary>Where it meets the plane at that height; null if it is parallel or points away.</summary>
    public Vector3? IntersectGround(float height = 0)
    {
        var distance = (height - Origin.Y) / Direction.Y;
        return float.IsFinite(distance) && distance >= 0 ? Origin + Direction * distance : null;
    }
}
