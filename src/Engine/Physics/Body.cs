using System.Numerics;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>Moves its object by a velocity, and receives the contacts of all colliders below it.</summary>
public sealed class Body : Component
{
    public Vector3 Velocity { get; set; }

    protected internal override void FixedStep()
    {
        if (Velocity != Vector3.Zero)
            Object.Position += Velocity * World.DeltaTime;
    }
}
