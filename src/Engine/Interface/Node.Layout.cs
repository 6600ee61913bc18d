using System.Numerics;
using SkiaSharp;

namespace Engine.Interface;

public partial class Node
{
    /// <summary>For <see cref="Size"/>: as large as the content.</summary>
    public const float Auto = float.NaN;

    private Vector2 _anchorMin, _anchorMax, _pivot, _position, _size = new(Auto);
    private float _share, _minHeight;

    /// <summary>The part of the parent that the node is tied to, as fractions. Where min and max differ, the node stretches.</summary>
    public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }

    public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }

    /// <summary>The point of the node, as a fraction of its size, that lies at <see cref="Position"/>.</summary>
    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }

    /// <summary>From the anchor to the pivot.</summary>
    public Vector2 Position { get => _position; set => Set(ref _position, value); }

    /// <summary>Width and height, or <see cref="Auto"/>; along a stretched axis what is added to the anchors' span.</summary>
    public Vector2 Size { get => _size; set => Set(ref _size, value); }

    /// <summary>The minimum height of a node that is as large as its content.</summary>
    public float MinHeight { get => _minHeight; set => Set(ref _minHeight, value); }

    /// <summary>In a row or column: the weight by which the remaining space is divided.</summary>
    public float Share { get => _share; set => Set(ref _share, value); }

    /// <summary>In a row or column: placed by its anchors instead of taking its turn.</summary>
    public bool IsFloating { get; set; }

    /// <summary>Where the last layout put the node on its parent, before scale, rotation and shift.</summary>
    public SKRect Bounds { get; private set; }

    public float Width => Bounds.Width;
    public float Height => Bounds.Height;

    /// <summary>Lays out the tree again before it is next drawn or touched.</summary>
    public void Invalidate() => Tree?.IsLayoutDue = true;

    /// <summary>The size that the node wants when it may be at most this wide.</summary>
    public Vector2 Measure(float maxWidth)
    {
        var width = _anchorMin.X == _anchorMax.X ? _size.X : Auto;
        var height = _anchorMin.Y == _anchorMax.Y ? _size.Y : Auto;
        if (!float.IsNaN(width) && !float.IsNaN(height))
            return new Vector2(width, height);
        var content = MeasureContent(float.IsNaN(width) ? maxWidth : width);
        return new Vector2(float.IsNaN(width) ? content.X : width, float.IsNaN(height) ? Math.Max(content.Y, _minHeight) : height);
    }

    /// <summary>The space that the content needs; by default, enough for all children that don't stretch.</summary>
    protected virtual Vector2 MeasureContent(float maxWidth)
    {
        var size = Vector2.Zero;
        foreach (var child in _children)
        {
            if (!child.IsVisible)
                continue;
            var wantedSize = child.Measure(maxWidth);
            var end = child._position + wantedSize * (Vector2.One - child._pivot);
            if (child._anchorMin.X == 0 && child._anchorMax.X == 0)
                size.X = Math.Max(size.X, end.X);
            if (child._anchorMin.Y == 0 && child._anchorMax.Y == 0)
                size.Y = Math.Max(size.Y, end.Y);
        }
        return size;
    }

    /// <summary>Places each child; by default, where its anchors say.</summary>
    protected virtual void ArrangeChildren()
    {
        foreach (var child in _children)
        {
            if (child.IsVisible)
                child.Arrange(child.BoundsIn(new Vector2(Width, Height)));
        }
    }

    internal void Arrange(SKRect bounds)
    {
        Bounds = bounds;
        ArrangeChildren();
        OnArranged();
    }

    protected virtual void OnArranged() { }

    /// <summary>The node's rectangle in another node's units, with all transforms between them.</summary>
    public SKRect RectOn(Node other)
    {
        Tree?.LayOut();
        var matrix = MatrixToCanvas() * Inverse(other.MatrixToCanvas());
        Span<Vector2> corners = [new(0, 0), new(Width, 0), new(0, Height), new(Width, Height)];
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in corners)
        {
            var point = Vector2.Transform(corner, matrix);
            (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
        }
        return new SKRect(min.X, min.Y, max.X, max.Y);
    }

    /// <summary>The node's rectangle on the whole canvas.</summary>
    public SKRect RectOnCanvas() => Tree is null ? Bounds : RectOn(Tree.Root);

    /// <summary>A point of the canvas in the node's own units.</summary>
    public Vector2 FromCanvas(Vector2 point) => Vector2.Transform(point, Inverse(MatrixToCanvas()));

    public Vector2 ToCanvas(Vector2 point) => Vector2.Transform(point, MatrixToCanvas());

    internal Matrix3x2 LocalMatrix()
    {
        var position = new Vector2(Bounds.Left, Bounds.Top) + Shift;
        if (Scale == Vector2.One && Rotation == 0)
            return Matrix3x2.CreateTranslation(position);
        var origin = TransformOrigin * new Vector2(Width, Height);
        return Matrix3x2.CreateTranslation(-origin) * Matrix3x2.CreateScale(Scale)
            * Matrix3x2.CreateRotation(Rotation * MathF.PI / 180) * Matrix3x2.CreateTranslation(origin + position);
    }

    private Matrix3x2 MatrixToCanvas() => Parent is null ? LocalMatrix() : LocalMatrix() * Parent.MatrixToCanvas();

    private static Matrix3x2 Inverse(Matrix3x2 matrix) => Matrix3x2.Invert(matrix, out var inverse) ? inverse : Matrix3x2.Identity;

    /// <summary>Where its anchors put the node on a parent of that size.</summary>
    internal SKRect BoundsIn(Vector2 parentSize)
    {
        var span = (_anchorMax - _anchorMin) * parentSize;
        var stretchesX = _anchorMin.X != _anchorMax.X;
        var stretchesY = _anchorMin.Y != _anchorMax.Y;
        var size = stretchesX && stretchesY ? Vector2.Zero : Measure(stretchesX ? span.X + _size.X : parentSize.X - _position.X);
        if (stretchesX)
            size.X = span.X + (float.IsNaN(_size.X) ? 0 : _size.X);
        if (stretchesY)
            size.Y = span.Y + (float.IsNaN(_size.Y) ? 0 : _size.Y);
        var corner = _anchorMin * parentSize + span * _pivot + _position - size * _pivot;
        return SKRect.Create(corner.X, corner.Y, size.X, size.Y);
    }

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Invalidate();
    }
}
