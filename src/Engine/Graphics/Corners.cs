using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>A piece's corners on a picture in pixels: the ends of its first row, then of its last.</summary>
internal readonly struct Corners(in SKMatrix view, ReadOnlySpan<SKPoint> corners)
{
    /// <summary>Edges that slant by less than this part of a pixel look straight.</summary>
    private const float Unseen = 0.01f;

    private readonly Vector2 _a = Map(view, corners[0]), _b = Map(view, corners[1]), _c = Map(view, corners[2]), _d = Map(view, corners[3]);

    public Vector2 Middle => (_a + _b + _c + _d) / 4;
    public Vector2 Across => (_b - _a + _d - _c) / 2;
    public Vector2 Down => (_c - _a + _d - _b) / 2;
    public bool IsUpright => IsSame(_a.Y, _b.Y) && IsSame(_c.Y, _d.Y) && IsSame(_a.X, _c.X) && IsSame(_b.X, _d.X);

    /// <summary>The pixels whose centres may lie within.</summary>
    public SKRectI Box
    {
        get
        {
            var (min, max) = (Vector2.Min(Vector2.Min(_a, _b), Vector2.Min(_c, _d)), Vector2.Max(Vector2.Max(_a, _b), Vector2.Max(_c, _d)));
            return new SKRectI(PixelAt(min.X), PixelAt(min.Y), PixelAt(max.X), PixelAt(max.Y));
        }
    }

    /// <summary>The pixels of a row whose centres lie within. Neighbours agree on shared edges, so they neither overlap nor leave a gap.</summary>
    public (int First, int End) ColumnsOf(int row)
    {
        var cut = (Left: float.MaxValue, Right: float.MinValue);
        Cut(_a, _b, row + 0.5f, ref cut);
        Cut(_c, _d, row + 0.5f, ref cut);
        Cut(_a, _c, row + 0.5f, ref cut);
        Cut(_b, _d, row + 0.5f, ref cut);
        return (PixelAt(cut.Left), PixelAt(cut.Right));
    }

    private static bool IsSame(float one, float other) => MathF.Abs(one - other) < Unseen;

    private static void Cut(Vector2 from, Vector2 to, float y, ref (float Left, float Right) cut)
    {
        if (from.Y <= y == to.Y <= y)
            return;
        if (from.Y > to.Y)
            (from, to) = (to, from);
        var x = from.X + (y - from.Y) * (to.X - from.X) / (to.Y - from.Y);
        cut = (Math.Min(cut.Left, x), Math.Max(cut.Right, x));
    }

    private static int PixelAt(float edge) => (int)MathF.Ceiling(Math.Clamp(edge, -1e6f, 1e6f) - 0.5f);

    private static Vector2 Map(in SKMatrix view, SKPoint point) => new(
        view.ScaleX * point.X + view.SkewX * point.Y + view.TransX, view.SkewY * point.X + view.ScaleY * point.Y + view.TransY);
}
