using System.Numerics;

namespace Engine.Interface;

public partial class Node
{
    /// <summary>Whether a touch at this point of the node ends here.</summary>
    internal virtual bool Catches(Vector2 point) => BlocksTouch && IsInside(point);

    /// <summary>Whether the node claims a drag: it takes over one that began on something lying on it, and keeps its own from its ancestors.</summary>
    internal virtual bool ClaimsDrag(Touch touch) => false;

    internal virtual void OnPressed(Touch touch) { }

    internal virtual void OnDragged(Touch touch) { }

    internal virtual void OnReleased(Touch touch) { }

    /// <summary>The touch now belongs to another node, or the node was hidden or became inert.</summary>
    internal virtual void OnTouchLost() { }

    internal virtual void OnHovered(bool isHovered) { }

    /// <summary>True when the node used the wheel.</summary>
    protected internal virtual bool OnWheel(float lines) => false;

    private protected bool IsInside(Vector2 point) => point.X >= 0 && point.Y >= 0 && point.X < Width && point.Y < Height;

    /// <summary>The topmost node that catches a touch at the point, which is in the parent's units.</summary>
    internal Node? HitTest(Vector2 point)
    {
        if (!IsVisible || IsInert)
            return null;
        var localPoint = Vector2.Transform(point, Inverse(LocalMatrix()));
        if (IsClipped && !IsInside(localPoint))
            return null;
        for (var i = _children.Count - 1; i >= 0; i--)
        {
            if (_children[i].HitTest(localPoint) is { } hit)
                return hit;
        }
        return Catches(localPoint) ? this : null;
    }
}
