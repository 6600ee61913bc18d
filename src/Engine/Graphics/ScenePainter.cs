using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>Draws for the views of a world: turns positions into canvas points and names into sprites.</summary>
internal sealed class ScenePainter(SpriteStore sprites) : IDisposable
{
    /// <summary>World units per canvas unit of a drawing.</summary>
    internal const float DrawingScale = 0.01f;

    /// <summary>Flat things are drawn as the usual camera sees them, this much lower than wide.</summary>
    private static readonly float DrawnFlatness = MathF.Sin(MathF.PI / 4);

    private static readonly Vector2[] OutlineDirections =
        [.. Enumerable.Range(0, 8).Select(i => new Vector2(MathF.Cos(i * MathF.PI / 4), MathF.Sin(i * MathF.PI / 4)))];

    private readonly QuadBatch _batch = new();

    public SpriteStore Sprites { get; } = sprites;
    public SKCanvas Canvas { get; set; } = null!;
    public Camera Camera { get; private set; } = null!;

    /// <summary>Whether there are so many fighters that each must be cheap to draw.</summary>
    public bool IsCrowded { get; private set; }

    public void Begin(SKCanvas canvas, Camera camera, bool isCrowded) =>
        (Canvas, Camera, IsCrowded) = (canvas, camera, isCrowded);

    /// <summary>Maps a drawing's units around its pivot to the canvas, standing at a position.</summary>
    public Matrix3x2 UprightMatrixAt(Vector3 position, float size, bool isMirrored)
    {
        var scale = Camera.ScaleAt(position) * size * DrawingScale;
        var screenPoint = Camera.ToScreen(position);
        return new Matrix3x2(isMirrored ? -scale : scale, 0, 0, scale, screenPoint.X, screenPoint.Y);
    }

    /// <summary>The same for a drawing that lies on the ground and turns there.</summary>
    public Matrix3x2 GroundMatrixAt(Vector3 position, float size, float yaw)
    {
        var flatness = MathF.Sin(Camera.Pitch * (MathF.PI / 180));
        return Matrix3x2.CreateScale(1, 1 / DrawnFlatness)
            * Matrix3x2.CreateRotation((yaw - Camera.Object.Yaw) * (MathF.PI / 180))
            * Matrix3x2.CreateScale(1, flatness)
            * UprightMatrixAt(position, size, false);
    }

    /// <summary>Draws a sprite with its outline and flash.</summary>
    public void Draw(Sprite sprite, in Matrix3x2 matrix, in DrawStyle style)
    {
        if (IsOutOfSight(sprite, matrix))
            return;
        if (style.OutlineWidth > 0)
            DrawOutline(sprite, matrix, style);
        _batch.Add(Canvas, sprite, matrix, Fade(style.Tint, style.Opacity));
        if (style.Flash.Alpha > 0)
            _batch.Add(Canvas, sprite.Silhouette ?? sprite, matrix, Fade(style.Flash, style.Opacity),
                sprite.Silhouette is null ? QuadBatch.Fill.Silhouette : QuadBatch.Fill.Picture);
    }

    public void DrawOutline(Sprite sprite, in Matrix3x2 matrix, in DrawStyle style)
    {
        if (sprite.Silhouette is { } silhouette)
        {
            _batch.Add(Canvas, silhouette, matrix, Fade(style.Outline, style.Opacity));
            return;
        }
        foreach (var direction in OutlineDirections)
            _batch.Add(Canvas, sprite, Matrix3x2.CreateTranslation(direction * style.OutlineWidth) * matrix,
                Fade(style.Outline, style.Opacity), QuadBatch.Fill.Silhouette);
    }

    public void Add(Sprite sprite, in Matrix3x2 matrix, SKColor color) => _batch.Add(Canvas, sprite, matrix, color);

    /// <summary>Adds part of a sprite lying on the ground, from its far left corner to the right and towards the camera.</summary>
    public void AddGround(Sprite sprite, in SKRect source, Vector3 corner, Vector2 size) => _batch.Add(Canvas, sprite.Page, source,
        Camera.ToScreen(corner), Camera.ToScreen(corner + Vector3.UnitX * size.X),
        Camera.ToScreen(corner - Vector3.UnitZ * size.Y), Camera.ToScreen(corner + new Vector3(size.X, 0, -size.Y)));

    public void Add(SKImage picture, in SKRect target) =>
        _batch.Add(Canvas, picture, SKRect.Create(picture.Width, picture.Height), target, Matrix3x2.Identity, SKColors.White);

    /// <summary>Adds a ribbon segment, its widths in canvas units.</summary>
    public void AddRibbon(Vector2 from, Vector2 to, float startWidth, float endWidth, SKColor start, SKColor end)
    {
        var side = SideOf(from, to) / 2;
        AddRibbon(from, to, side * startWidth, side * endWidth, start, end);
    }

    /// <summary>The same with ends that needn't be parallel: each side is the offset from the ribbon's middle to its edge.</summary>
    internal void AddRibbon(Vector2 from, Vector2 to, Vector2 startSide, Vector2 endSide, SKColor start, SKColor end) =>
        _batch.Add(Canvas, from + startSide, from - startSide, to + endSide, to - endSide, start, end);

    /// <summary>Draws what was collected, so that the canvas can be used directly.</summary>
    public void Flush() => _batch.Flush(Canvas);

    public static SKColor Fade(SKColor color, float opacity) =>
        opacity >= 1 ? color : color.WithAlpha((byte)(color.Alpha * Math.Max(0, opacity)));

    public void Dispose() => _batch.Dispose();

    /// <summary>Most of the field is out of view.</summary>
    private static bool IsOutOfSight(Sprite sprite, in Matrix3x2 matrix)
    {
        var reach = (sprite.Size.X + sprite.Size.Y) * Math.Max(MathF.Abs(matrix.M11) + MathF.Abs(matrix.M21), MathF.Abs(matrix.M12) + MathF.Abs(matrix.M22));
        return matrix.M31 < -reach || matrix.M32 < -reach || matrix.M31 > Camera.Canvas.X + reach || matrix.M32 > Camera.Canvas.Y + reach;
    }

    /// <summary>The offset from a ribbon's middle to its edge at a point. Both segments share it, so bends have no gaps.</summary>
    internal Vector2 SideAt(Vector3 point, Vector3 before, Vector3 after, float width) =>
        SideOf(Camera.ToScreen(before), Camera.ToScreen(after)) * Camera.ScaleAt(point) * width / 2;

    private static Vector2 SideOf(Vector2 from, Vector2 to)
    {
        var direction = to - from;
        var length = direction.Length();
        return length > 0 ? new Vector2(-direction.Y, direction.X) / length : Vector2.UnitY;
    }
}

/// <summary>How a picture differs from its drawing.</summary>
internal readonly record struct DrawStyle(SKColor Tint, float Opacity, SKColor Flash = default, SKColor Outline = default, float OutlineWidth = 0);
