using System.Numerics;

namespace Engine.Interface;

/// <summary>One press of the pointer, from down to up, in canvas units.</summary>
public sealed class Touch(Vector2 start)
{
    /// <summary>A movement longer than this is a drag, not a click.</summary>
    public const float DragThreshold = 16;

    public Vector2 Start { get; } = start;
    public Vector2 Position { get; internal set; } = start;

    /// <summary>The move since the last event.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 Offset => Position - Start;

    /// <summary>Whether the pointer has moved too far for a click.</summary>
    public bool IsDrag { get; internal set; }

    /// <summary>Whether the pointer is still over the pressed node.</summary>
    public bool IsOverTarget { get; internal set; } = true;
}
