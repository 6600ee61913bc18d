using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>The ground: one tile, repeated without end.</summary>
public sealed class GroundView : View
{
    private SKPaint? _paint;
    private SpriteSlot _found;
    private Sprite? _paintedTile;

    public GroundView() => Order = int.MinValue;

    /// <summary>The name of the tile.</summary>
    public string Sprite { get; set; } = "";

    /// <summary>The width of a tile in world units.</summary>
    public float TileSize { get; set; } = 8.45f;

    internal override string Picture => Sprite;

    internal override bool LiesOnGround => true;

    internal override void Draw(ScenePainter painter)
    {
        if (_found.Get(painter.Sprites, Sprite) is not { } tile)
            return;
        painter.Flush();
        if (_paintedTile != tile)
            Prepare(tile);
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Concat(PlaneOf(painter.Camera, TileSize / tile.Size.X));
        canvas.DrawPaint(_paint);
        canvas.Restore();
    }

    protected override void Destroyed() => _paint?.Dispose();

    private void Prepare(Sprite tile)
    {
        using var shader = tile.Page.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, new SKSamplingOptions(SKFilterMode.Linear),
            SKMatrix.CreateScale(1 / tile.Density, 1 / tile.Density));
        _paint ??= new SKPaint();
        _paint.Shader = shader;
        _paintedTile = tile;
    }

    /// <summary>
    /// Takes the tile's units, spread out on the ground, to the canvas. Tiles are drawn as the common camera sees them,
    /// so they are stretched away from it first.
    /// </summary>
    private static SKMatrix PlaneOf(Camera camera, float unit)
    {
        var origin = camera.ToCamera(Vector3.Zero);
        var across = camera.ToCamera(Vector3.UnitX * unit) - origin;
        var down = camera.ToCamera(-Vector3.UnitZ * (unit / MathF.Sin(MathF.PI / 4))) - origin;
        var (middle, zoom) = (Camera.Canvas / 2, camera.Zoom);
        if (camera.IsOrthographic)
        {
            return new SKMatrix(
                across.X * zoom, down.X * zoom, middle.X + origin.X * zoom,
                -across.Y * zoom, -down.Y * zoom, middle.Y - origin.Y * zoom, 0, 0, 1);
        }
        return new SKMatrix(
            across.X * zoom + middle.X * across.Z, down.X * zoom + middle.X * down.Z, origin.X * zoom + middle.X * origin.Z,
            middle.Y * across.Z - across.Y * zoom, middle.Y * down.Z - down.Y * zoom, middle.Y * origin.Z - origin.Y * zoom,
            across.Z, down.Z, origin.Z);
    }
}
