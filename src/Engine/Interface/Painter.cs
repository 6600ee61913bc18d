using System.Numerics;
using Engine.Graphics;
using Engine.Scene;
using Engine.Text;
using SkiaSharp;

namespace Engine.Interface;

/// <summary>Draws a node tree. Sprites are batched; whatever else is drawn through <see cref="Canvas"/> keeps its place between them.</summary>
public sealed class Painter(SpriteStore sprites) : IDisposable
{
    private readonly QuadBatch _batch = new();
    private readonly Stack<State> _outerStates = new();
    private readonly SKPaint _paint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
    private SKCanvas _canvas = null!;
    private State _state;
    private bool _isCanvasMoved;

    public SpriteStore Sprites => sprites;
    public float Opacity => _state.Opacity;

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
    public SKCanvas CanvasFor(in SKRect bounds, int hash)
    {
        var canvas = MoveCanvas();
        (canvas as ChangeFinder)?.Add(bounds, HashCode.Combine(hash, _state.Opacity));
        return canvas;
    }

    /// <summary>What is drawn next is opaque within the rectangle, so changes behind it needn't be redrawn.</summary>
    public void Occlude(in SKRect bounds)
    {
        if (_state.Opacity < 1 || _canvas is not ChangeFinder finder)
            return;
        MoveCanvas();
        finder.Occlude(bounds);
    }

    public void Begin(SKCanvas canvas)
    {
        sprites.GpuSheets.BeginFrame();
        var matrix = canvas.TotalMatrix;
        (_canvas, _isCanvasMoved) = (canvas, true);
        _outerStates.Clear();
        _state = new State(new Matrix3x2(matrix.ScaleX, matrix.SkewY, matrix.SkewX, matrix.ScaleY, matrix.TransX, matrix.TransY), 1, false);
        canvas.Save();
    }

    public void End()
    {
        Flush();
        _canvas.Restore();
    }

    public void Enter(in Matrix3x2 matrix, float opacity)
    {
        _outerStates.Push(_state);
        _state = new State(matrix * _state.Matrix, _state.Opacity * opacity, false);
    }

    public void Leave()
    {
        if (_state.IsClipped)
        {
            Flush();
            _canvas.Restore();
            _isCanvasMoved = true;
        }
        _state = _outerStates.Pop();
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

    public void Draw(string sprite, in SKRect target, SKColor tint) => Draw(sprites.Find(sprite), target, tint);

    /// <summary>A sprite stretched over the rectangle; a frame keeps its corners.</summary>
    public void Draw(Sprite sprite, in SKRect target, SKColor tint)
    {
        tint = Faded(tint);
        if (tint.Alpha == 0)
            return;
        if (sprite.IsFrame)
            DrawFrame(sprite, target, tint);
        else
            Batch.Add(_canvas, sprite, sprite.Source, target, _state.Matrix, tint);
    }

    /// <summary>Draws part of a sprite, in its own units, onto the rectangle.</summary>
    public void DrawPart(Sprite sprite, in SKRect part, in SKRect target, SKColor tint) =>
        Batch.Add(_canvas, sprite, SourceOf(sprite, part), target, _state.Matrix, Faded(tint));

    public void Draw(TextLayout text, Vector2 position, SKColor fill) =>
        text.Draw(CanvasFor(text.BoundsAt(position), HashCode.Combine(text.GlyphsId, position, fill)),
            _paint, position, Faded(fill), Faded(TextStyle.Ink), _state.Opacity);

    /// <summary>A world as its camera sees it.</summary>
    public void Draw(Renderer renderer, World world, Camera camera) => renderer.Draw(MoveCanvas(), world, camera);

    /// <summary>A paint of that color, valid until the next one is asked for; with a width it draws lines.</summary>
    public SKPaint PaintFor(SKColor color, float strokeWidth = 0)
    {
        _paint.Color = Faded(color);
        _paint.Style = strokeWidth > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
        _paint.StrokeWidth = strokeWidth;
        return _paint;
    }

    public void Dispose()
    {
        _batch.Dispose();
        _paint.Dispose();
    }

    /// <summary>The batch takes positions on the whole canvas.</summary>
    private QuadBatch Batch
    {
        get
        {
            if (_isCanvasMoved)
                _canvas.ResetMatrix();
            _isCanvasMoved = false;
            return _batch;
        }
    }

    private void Flush() => Batch.Flush(_canvas);

    private SKCanvas MoveCanvas()
    {
        Flush();
        _canvas.SetMatrix(ToSkia(_state.Matrix));
        _isCanvasMoved = true;
        return _canvas;
    }

    private SKColor Faded(SKColor color) =>
        _state.Opacity >= 1 ? color : color.WithAlpha((byte)(color.Alpha * _state.Opacity + 0.5f));

    private void SaveForClip()
    {
        Flush();
        if (!_state.IsClipped)
            _canvas.Save();
        _state = _state with { IsClipped = true };
        _canvas.SetMatrix(ToSkia(_state.Matrix));
        _isCanvasMoved = true;
    }

    private void DrawFrame(Sprite sprite, in SKRect bounds, SKColor tint)
    {
        var slice = sprite.Slice;
        // A frame smaller than its corners shrinks them.
        var fitX = Math.Min(1, bounds.Width / slice.TotalHorizontal);
        var fitY = Math.Min(1, bounds.Height / slice.TotalVertical);
        Span<float> fromX = [0, slice.Left, sprite.Size.X - slice.Right, sprite.Size.X];
        Span<float> fromY = [0, slice.Top, sprite.Size.Y - slice.Bottom, sprite.Size.Y];
        Span<float> toX = [bounds.Left, bounds.Left + slice.Left * fitX, bounds.Right - slice.Right * fitX, bounds.Right];
        Span<float> toY = [bounds.Top, bounds.Top + slice.Top * fitY, bounds.Bottom - slice.Bottom * fitY, bounds.Bottom];
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var target = new SKRect(toX[column], toY[row], toX[column + 1], toY[row + 1]);
                if (target.Width <= 0.01f || target.Height <= 0.01f)
                    continue;
                var part = new SKRect(fromX[column], fromY[row], fromX[column + 1], fromY[row + 1]);
                Batch.Add(_canvas, sprite, SourceOf(sprite, part), target, _state.Matrix, tint);
            }
        }
    }

    private static SKRect SourceOf(Sprite sprite, in SKRect part)
    {
        var (scaleX, scaleY) = (sprite.Source.Width / sprite.Size.X, sprite.Source.Height / sprite.Size.Y);
        return new SKRect(sprite.Source.Left + part.Left * scaleX, sprite.Source.Top + part.Top * scaleY,
            sprite.Source.Left + part.Right * scaleX, sprite.Source.Top + part.Bottom * scaleY);
    }

    private static SKMatrix ToSkia(in Matrix3x2 matrix) =>
        new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1);

    private readonly record struct State(Matrix3x2 Matrix, float Opacity, bool IsClipped);
}
