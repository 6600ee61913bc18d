using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A quad's corners on a picture in pixels: the ends of its first row, then of its last.</summary>
internal readonly struct Corners(in SKMatrix matrix, ReadOnlySpan<SKPoint> corners)
{
    /// <summary>Edges that slant by less than this part of a pixel look straight.</summary>
    private const float Tolerance = 0.01f;

    private readonly Vector2 _topLeft = Map(matrix, corners[0]), _topRight = Map(matrix, corners[1]),
        _bottomLeft = Map(matrix, corners[2]), _bottomRight = Map(matrix, corners[3]);

    public Vector2 Middle => (_topLeft + _topRight + _bottomLeft + _bottomRight) / 4;
    public Vector2 Across => (_topRight - _topLeft + _bottomRight - _bottomLeft) / 2;
    public Vector2 Down => (_bottomLeft - _topLeft + _bottomRight - _topRight) / 2;
    public bool IsUpright => IsSame(_topLeft.Y, _topRight.Y) && IsSame(_bottomLeft.Y, _bottomRight.Y)
        && IsSame(_topLeft.X, _bottomLeft.X) && IsSame(_topRight.X, _bottomRight.X);

    /// <summary>The pixels whose centers may lie within.</summary>
    public SKRectI Bounds
    {
        get
        {
            var (min, max) = (Vector2.Min(Vector2.Min(_topLeft, _topRight), Vector2.Min(_bottomLeft, _bottomRight)),
                Vector2.Max(Vector2.Max(_topLeft, _topRight), Vector2.Max(_bottomLeft, _bottomRight)));
            return new SKRectI(PixelAt(min.X), PixelAt(min.Y), PixelAt(max.X), PixelAt(max.Y));
        }
    }

    /// <summary>The pixels of a row whose centers lie within. Neighbors agree on shared edges, so they neither overlap nor leave a gap.</summary>
    public (int First, int End) ColumnsOf(int row)
    {
        var span = (Left: float.MaxValue, Right: float.MinValue);
        AddCrossing(_topLeft, _topRight, row + 0.5f, ref span);
        AddCrossing(_bottomLeft, _bottomRight, row + 0.5f, ref span);
        AddCrossing(_topLeft, _bottomLeft, row + 0.5f, ref span);
        AddCrossing(_topRight, _bottomRight, row + 0.5f, ref span);
        return (PixelAt(span.Left), PixelAt(span.Right));
    }

    private static bool IsSame(float a, float b) => MathF.Abs(a - b) < Tolerance;

    private static void AddCrossing(Vector2 from, Vector2 to, float y, ref (float Left, float Right) span)
    {
        if (from.Y <= y == to.Y <= y)
            return;
        if (from.Y > to.Y)
            (from, to) = (to, from);
        var x = from.X + (y - from.Y) * (to.X - from.X) / (to.Y - from.Y);
        span = (Math.Min(span.Left, x), Math.Max(span.Right, x));
    }

    private static int PixelAt(float edge) => (int)MathF.Ceiling(Math.Clamp(edge, -1e6f, 1e6f) - 0.5f);

    private static Vector2 Map(in SKMatrix matrix, SKPoint point) => new(
        matrix.ScaleX * point.X + matrix.SkewX * point.Y + matrix.TransX, matrix.SkewY * point.X + matrix.ScaleY * point.Y + matrix.TransY);
}
