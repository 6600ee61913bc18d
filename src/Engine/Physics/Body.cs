using Engine.Scene;

namespace Engine.Physics;

/// <summary>Receives the contacts of all colliders below its object.</summary>
public sealed class Body : Component;
