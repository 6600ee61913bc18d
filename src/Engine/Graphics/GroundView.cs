using System.Numerics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>The ground: one tile, repeated without end.</summary>
public sealed class GroundView : View
{
    /// <summary>The width of a tile in world units.</summary>
    private const float TileSize = 8.45f;

    /// <summary>Pieces per tile in each direction: in perspective, a single piece would distort the tile.</summary>
    private const int PiecesInPerspective = 4;

    /// <summary>Tiles are painted as the usual camera sees them; this stretches them back to their depth.</summary>
    private static readonly float Stretch = 1 / MathF.Sin(MathF.PI / 4);

    private SpriteSlot _tile;

    public GroundView() => Order = short.MinValue;

    /// <summary>The name of the tile.</summary>
    public string Sprite { get; set; } = "";

    internal override string SpriteName => Sprite;

    internal override bool LiesOnGround => true;

    internal override void Draw(ScenePainter painter)
    {
        if (_tile.Get(painter.Sprites, Sprite) is not { } tile)
            return;
        var pieces = painter.Camera.IsOrthographic ? 1 : PiecesInPerspective;
        var pieceSize = new Vector2(TileSize, TileSize * tile.Size.Y / tile.Size.X * Stretch) / pieces;
        var (first, last) = FindVisiblePieces(painter.Camera, pieceSize);
        for (var row = first.Y; row <= last.Y; row++)
        {
            for (var column = first.X; column <= last.X; column++)
                painter.AddGround(tile, SourceOf(tile, column, row, pieces), new Vector3(column * pieceSize.X, 0, -row * pieceSize.Y), pieceSize);
        }
    }

    private static SKRect SourceOf(Sprite tile, int column, int row, int pieces)
    {
        var (width, height) = (tile.Source.Width / pieces, tile.Source.Height / pieces);
        return SKRect.Create(tile.Source.Left + (column & pieces - 1) * width, tile.Source.Top + (row & pieces - 1) * height, width, height);
    }

    /// <summary>Columns run to the right, rows towards the camera.</summary>
    private static ((int X, int Y) First, (int X, int Y) Last) FindVisiblePieces(Camera camera, Vector2 pieceSize)
    {
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var corner in (ReadOnlySpan<Vector2>)[default, Camera.Canvas with { X = 0 }, Camera.Canvas with { Y = 0 }, Camera.Canvas])
        {
            var ground = camera.GroundAt(corner);
            var inPieces = new Vector2(ground.X, -ground.Z) / pieceSize;
            (min, max) = (Vector2.Min(min, inPieces), Vector2.Max(max, inPieces));
        }
        return (((int)MathF.Floor(min.X), (int)MathF.Floor(min.Y)), ((int)MathF.Floor(max.X), (int)MathF.Floor(max.Y)));
    }
}
