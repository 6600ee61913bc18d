using System.Numerics;
using Engine.Graphics;
using Engine.Scene;
using Engine.Text;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>Draws a view tree. Sprites are batched; whatever else is drawn through <see cref="Canvas"/> keeps its place between them.</summary>
public sealed class Painter(SpriteStore sprites) : IDisposable
{
    private readonly QuadBatch _batch = new();
    private readonly Stack<State> _outer = new();
    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
    private SKCanvas _canvas = null!;
    private State _now;
    private bool _isMoved;

    public SpriteStore Sprites => sprites;
    public float Opacity => _now.Opacity;

    /// <summary>Nothing drawn before this node would be visible.</summary>
    internal Node? Cover { get; set; }

    /// <summary>The canvas in the current node's units. Use it at once: the next sprite moves it. Its whole clip is redrawn each frame.</summary>
    public SKCanvas Canvas
    {
        get
        {
            var canvas = MoveCanvas();
            (canvas as ChangeFinder)?.AddUnknown();
            return canvas;
        }
    }

    /// <summary>The same for something within a rectangle, which is only redrawn when either argument changes.</summary>
    public SKCanvas CanvasFor(in SKRect place, int look)
    {
        var canvas = MoveCanvas();
        (canvas as ChangeFinder)?.Add(place, HashCode.Combine(look, _now.Opacity));
        return canvas;
    }

    /// <summary>What is drawn next is opaque within the rectangle, so changes behind it needn't be redrawn.</summary>
    public void Hide(in SKRect place)
    {
        if (_now.Opacity < 1 || _canvas is not ChangeFinder changes)
            return;
        MoveCanvas();
        changes.Hide(place);
    }

    public void Begin(SKCanvas canvas)
    {
        sprites.Card.BeginFrame();
        var view = canvas.TotalMatrix;
        (_canvas, _isMoved) = (canvas, true);
        _outer.Clear();
        _now = new State(new Matrix3x2(view.ScaleX, view.SkewY, view.SkewX, view.ScaleY, view.TransX, view.TransY), 1, false);
        canvas.Save();
    }

    public void End()
    {
        Flush();
        _canvas.Restore();
    }

    public void Enter(in Matrix3x2 matrix, float opacity)
    {
        _outer.Push(_now);
        _now = new State(matrix * _now.Matrix, _now.Opacity * opacity, false);
    }

    public void Leave()
    {
        if (_now.IsClipped)
        {
            Flush();
            _canvas.Restore();
            _isMoved = true;
        }
        _now = _outer.Pop();
    }

    /// <summary>Clips all drawing until the node is left.</summary>
    public void Clip(in SKRect rect)
    {
        SaveForClip();
        _canvas.ClipRect(rect);
    }

    public void Clip(SKPath path)
    {
        SaveForClip();
        _canvas.ClipPath(path, antialias: true);
        (_canvas as ChangeFinder)?.AddUnknown();
    }

    public void Draw(string sprite, in SKRect place, SKColor tint) => Draw(sprites.Find(sprite), place, tint);

    /// <summary>A sprite stretched over the rectangle; a frame keeps its corners.</summary>
    public void Draw(Sprite sprite, in SKRect place, SKColor tint)
    {
        tint = Faded(tint);
        if (tint.Alpha == 0)
            return;
        if (sprite.IsFrame)
            DrawFrame(sprite, place, tint);
        else
            Batch.Add(_canvas, sprite, sprite.Source, place, _now.Matrix, tint);
    }

    /// <summary>Draws part of a sprite, in its own units, onto the rectangle.</summary>
    public void DrawPiece(Sprite sprite, in SKRect piece, in SKRect place, SKColor tint) =>
        Batch.Add(_canvas, sprite, SourceOf(sprite, piece), place, _now.Matrix, Faded(tint));

    public void Draw(TextLayout text, Vector2 place, SKColor fill, SKColor outline) =>
        text.Draw(CanvasFor(text.BoundsAt(place), HashCode.Combine(text.Look, place, fill, outline)), _paint, place, Faded(fill), Faded(outline), _now.Opacity);

    /// <summary>A world as its camera sees it.</summary>
    public void Draw(Renderer renderer, World world, Camera camera) => renderer.Draw(MoveCanvas(), world, camera);

    /// <summary>A paint of that colour, valid until the next one is asked for; with a width it draws lines.</summary>
    public SKPaint Paint(SKColor colour, float strokeWidth = 0)
    {
        _paint.Color = Faded(colour);
        _paint.Style = strokeWidth > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
        _paint.StrokeWidth = strokeWidth;
        return _paint;
    }

    public void Dispose()
    {
        _batch.Dispose();
        _paint.Dispose();
    }

    /// <summary>The batch takes places on the whole canvas.</summary>
    private QuadBatch Batch
    {
        get
        {
            if (_isMoved)
                _canvas.ResetMatrix();
            _isMoved = false;
            return _batch;
        }
    }

    private void Flush() => Batch.Flush(_canvas);

    private SKCanvas MoveCanvas()
    {
        Flush();
        _canvas.SetMatrix(ToSkia(_now.Matrix));
        _isMoved = true;
        return _canvas;
    }

    private SKColor Faded(SKColor colour) =>
        _now.Opacity >= 1 ? colour : colour.WithAlpha((byte)(colour.Alpha * _now.Opacity + 0.5f));

    private void SaveForClip()
    {
        Flush();
        if (!_now.IsClipped)
            _canvas.Save();
        _now = _now with { IsClipped = true };
        _canvas.SetMatrix(ToSkia(_now.Matrix));
        _isMoved = true;
    }

    private void DrawFrame(Sprite sprite, in SKRect place, SKColor tint)
    {
        var slice = sprite.Slice;
        // A frame smaller than its corners shrinks them.
        var fitX = Math.Min(1, place.Width / slice.Across);
        var fitY = Math.Min(1, place.Height / slice.Down);
        Span<float> fromX = [0, slice.Left, sprite.Size.X - slice.Right, sprite.Size.X];
        Span<float> fromY = [0, slice.Top, sprite.Size.Y - slice.Bottom, sprite.Size.Y];
        Span<float> toX = [place.Left, place.Left + slice.Left * fitX, place.Right - slice.Right * fitX, place.Right];
        Span<float> toY = [place.Top, place.Top + slice.Top * fitY, place.Bottom - slice.Bottom * fitY, place.Bottom];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var target = new SKRect(toX[column], toY[row], toX[column + 1], toY[row + 1]);
                if (target.Width <= 0.01f || target.Height <= 0.01f)
                    continue;
                var piece = new SKRect(fromX[column], fromY[row], fromX[column + 1], fromY[row + 1]);
                Batch.Add(_canvas, sprite, SourceOf(sprite, piece), target, _now.Matrix, tint);
            }
        }
    }

    private static SKRect SourceOf(Sprite sprite, in SKRect piece)
    {
        var (x, y) = (sprite.Source.Width / sprite.Size.X, sprite.Source.Height / sprite.Size.Y);
        return new SKRect(sprite.Source.Left + piece.Left * x, sprite.Source.Top + piece.Top * y,
            sprite.Source.Left + piece.Right * x, sprite.Source.Top + piece.Bottom * y);
    }

    private static SKMatrix ToSkia(in Matrix3x2 matrix) =>
        new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1);

    private readonly record struct State(Matrix3x2 Matrix, float Opacity, bool IsClipped);
}
