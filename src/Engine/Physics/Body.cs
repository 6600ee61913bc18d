using System.Numerics;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>Moves its object by a velocity, and hears of the contacts of all colliders below it.</summary>
public sealed class Body : Component
{
    public Vector3 Velocity { get; set; }

    /// <summary>Degrees a second.</summary>
    public float Spin { get; set; }

    /// <summary>The share of the velocity that is lost in a second.</summary>
    public float Damping { get; set; }

    public Vector3 Acceleration { get; set; }

    /// <summary>A kinematic body stays where the game puts it.</summary>
    public bool IsKinematic { get; set; }

    protected internal override void FixedStep()
    {
        if (IsKinematic)
            return;
        var seconds = World.DeltaTime;
        Velocity = (Velocity + Acceleration * seconds) * Math.Max(0, 1 - Damping * seconds);
        if (Velocity != Vector3.Zero)
            Object.Position += Velocity * seconds;
        if (Spin != 0)
            Object.LocalYaw += Spin * seconds;
    }
}
