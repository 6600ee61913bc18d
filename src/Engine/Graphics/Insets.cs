namespace Engine.Graphics;

/// <summary>Distances from the four edges of a rectangle, inwards.</summary>
public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public Insets(float horizontal, float vertical) : this(horizontal, vertical, horizontal, vertical) { }

    public float TotalHorizontal => Left + Right;
    public float TotalVertical => Top + Bottom;
}
