using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Collects quads and hands them to the canvas in as few calls as their order allows: one per run from the same sheet on the
/// graphics card, or from the same page in memory. Allocates nothing per quad.
/// </summary>
public sealed class QuadBatch : IDisposable
{
    private const int MaxQuads = 8192;

    /// <summary>Pieces drawn below this scale flicker without mipmaps, which take a third longer to draw.</summary>
    private const float Small = 0.5f;

    private readonly Dictionary<(SKImage Page, bool IsSmall), SKPaint> _paints = [];
    private readonly List<Buffers> _sizes = [new(16)];
    private readonly SKPaint _plain = new();
    private readonly QuadRaster _raster = new();
    private Buffers _buffers;
    private SKImage? _page;
    private CardSheet? _sheet;
    private Fill _fill;
    private int _count;
    private float _smallest = float.MaxValue;
    private float _zoom;
    private GRRecordingContext? _card;

    public QuadBatch() => _buffers = _sizes[0];

    /// <summary>How a piece takes its colour.</summary>
    public enum Fill
    {
        /// <summary>The picture, multiplied with the colour.</summary>
        Picture,

        /// <summary>The colour in the picture's shape.</summary>
        Silhouette,

        /// <summary>The colour alone.</summary>
        Plain,
    }

    /// <summary>Adds a sprite; the matrix maps from its own units around its pivot to the canvas.</summary>
    public void Add(SKCanvas canvas, Sprite sprite, in Matrix3x2 matrix, SKColor color, Fill fill = Fill.Picture)
    {
        var place = SKRect.Create(-sprite.Pivot.X, -sprite.Pivot.Y, sprite.Size.X, sprite.Size.Y);
        Add(canvas, sprite, sprite.Source, place, matrix, color, fill);
    }

    /// <summary>Adds part of a sprite, given by its source on the page, on a rectangle that the matrix then transforms.</summary>
    public void Add(SKCanvas canvas, Sprite sprite, in SKRect source, in SKRect place, in Matrix3x2 matrix, SKColor tint, Fill fill = Fill.Picture)
    {
        Look(canvas);
        if (_card is null || sprite.Cell is not { } cell)
        {
            Add(canvas, sprite.Page, source, place, matrix, tint, fill);
            return;
        }
        var scale = MathF.Sqrt(Scale(source, place, matrix)) * _zoom;
        if (cell.Find(scale) is not { } held)
        {
            Flush(canvas);
            held = cell.Put(_card, scale);
        }
        var (whole, there) = (cell.Source, held.Source);
        var (x, y) = (there.Width / whole.Width, there.Height / whole.Height);
        var piece = new SKRect(there.Left + (source.Left - whole.Left) * x, there.Top + (source.Top - whole.Top) * y,
            there.Left + (source.Right - whole.Left) * x, there.Top + (source.Bottom - whole.Top) * y);
        Put(Take(canvas, null, held.Sheet, fill), piece, place, matrix, tint);
    }

    /// <summary>Adds part of a page on a rectangle that the matrix then transforms.</summary>
    public void Add(SKCanvas canvas, SKImage page, in SKRect source, in SKRect place, in Matrix3x2 matrix, SKColor tint, Fill fill = Fill.Picture)
    {
        Look(canvas);
        var at = Take(canvas, page, null, fill);
        _smallest = Math.Min(_smallest, Scale(source, place, matrix));
        Put(at, source, place, matrix, tint);
    }

    /// <summary>Adds part of a page between any four corners.</summary>
    public void Add(SKCanvas canvas, SKImage page, in SKRect source, Vector2 leftTop, Vector2 rightTop, Vector2 leftBottom, Vector2 rightBottom)
    {
        Look(canvas);
        var at = Take(canvas, page, null, Fill.Picture);
        PutCorners(at, leftTop, rightTop, leftBottom, rightBottom);
        PutSource(at, source, SKColors.White);
    }

    /// <summary>Adds a ribbon segment with a colour for each end.</summary>
    public void Add(SKCanvas canvas, Vector2 startLeft, Vector2 startRight, Vector2 endLeft, Vector2 endRight, SKColor start, SKColor end)
    {
        Look(canvas);
        var at = Take(canvas, null, null, Fill.Plain);
        PutCorners(at, startLeft, startRight, endLeft, endRight);
        _buffers.Tints.AsSpan(at, 2).Fill(start);
        _buffers.Tints.AsSpan(at + 2, 2).Fill(end);
    }

    /// <summary>Draws what was collected. Call it before drawing anything else or clipping the canvas.</summary>
    public void Flush(SKCanvas canvas)
    {
        Submit(canvas);
        _raster.Finish();
    }

    /// <summary>Hands over the current run. In memory, runs from several pages are drawn together.</summary>
    private void Submit(SKCanvas canvas)
    {
        if (_count == 0)
            return;
        var count = _count * 4;
        ReadOnlySpan<SKPoint> corners = _buffers.Corners.AsSpan(0, count), sources = _buffers.Sources.AsSpan(0, count);
        ReadOnlySpan<SKColor> tints = _buffers.Tints.AsSpan(0, count);
        (canvas as ChangeFinder)?.Add(_page, _fill, corners, sources, tints);
        if (_sheet is null && _raster.CanDraw(canvas, _page))
            _raster.Add(_page, _fill, corners, sources, tints);
        else
        {
            _raster.Finish();
            DrawTriangles(canvas);
        }
        (_count, _smallest) = (0, float.MaxValue);
        _buffers = _sizes[0];
    }

    private void DrawTriangles(SKCanvas canvas)
    {
        // The canvas takes whole arrays only: unused quads collapse to a point and draw nothing.
        _buffers.Corners.AsSpan(_count * 4).Clear();
        var blend = _fill == Fill.Picture ? SKBlendMode.Modulate : _fill == Fill.Silhouette ? SKBlendMode.DstIn : SKBlendMode.Dst;
        var paint = _sheet?.Paint() ?? (_page is null ? _plain : PaintOf(_page, _smallest * _zoom * _zoom < Small * Small));
        // Given the arrays, the canvas would leave its native copies to the garbage collector, which doesn't know their size.
        using var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, _buffers.Corners, _fill == Fill.Plain ? null : _buffers.Sources, _buffers.Tints, _buffers.Indices);
        canvas.DrawVertices(vertices, blend, paint);
    }

    /// <summary>Releases all pages, because some won't be drawn again.</summary>
    public void Forget()
    {
        foreach (var paint in _paints.Values)
            paint.Dispose();
        _paints.Clear();
        _raster.Forget();
    }

    public void Dispose()
    {
        Forget();
        _raster.Dispose();
        _plain.Dispose();
    }

    private static float Scale(in SKRect source, in SKRect place, in Matrix3x2 matrix) =>
        MathF.Abs(matrix.GetDeterminant() * place.Width * place.Height) / (source.Width * source.Height);

    /// <summary>Canvas and scale can't change while quads are waiting.</summary>
    private void Look(SKCanvas canvas)
    {
        if (_count > 0)
            return;
        var view = canvas.TotalMatrix;
        _zoom = MathF.Sqrt(MathF.Abs(view.ScaleX * view.ScaleY));
        _card = canvas.Context;
    }

    private void Put(int at, in SKRect source, in SKRect place, in Matrix3x2 matrix, SKColor tint)
    {
        PutCorners(at, Move(place.Left, place.Top, matrix), Move(place.Right, place.Top, matrix), Move(place.Left, place.Bottom, matrix), Move(place.Right, place.Bottom, matrix));
        PutSource(at, source, tint);
    }

    private void PutCorners(int at, Vector2 leftTop, Vector2 rightTop, Vector2 leftBottom, Vector2 rightBottom) =>
        (_buffers.Corners[at], _buffers.Corners[at + 1], _buffers.Corners[at + 2], _buffers.Corners[at + 3]) = (leftTop, rightTop, leftBottom, rightBottom);

    private void PutSource(int at, in SKRect source, SKColor tint)
    {
        _buffers.Sources[at] = new SKPoint(source.Left, source.Top);
        _buffers.Sources[at + 1] = new SKPoint(source.Right, source.Top);
        _buffers.Sources[at + 2] = new SKPoint(source.Left, source.Bottom);
        _buffers.Sources[at + 3] = new SKPoint(source.Right, source.Bottom);
        _buffers.Tints.AsSpan(at, 4).Fill(tint);
    }

    /// <summary>The first corner of a new piece.</summary>
    private int Take(SKCanvas canvas, SKImage? page, CardSheet? sheet, Fill fill)
    {
        if (page != _page || sheet != _sheet || fill != _fill || _count == MaxQuads)
        {
            Submit(canvas);
            (_page, _sheet, _fill) = (page, sheet, fill);
        }
        if (_count == _buffers.Capacity)
            Grow();
        return _count++ * 4;
    }

    private void Grow()
    {
        var next = _sizes.IndexOf(_buffers) + 1;
        if (next == _sizes.Count)
            _sizes.Add(new Buffers(_buffers.Capacity * 2));
        _buffers.CopyTo(_sizes[next]);
        _buffers = _sizes[next];
    }

    private SKPaint PaintOf(SKImage page, bool isSmall)
    {
        ref var paint = ref CollectionsMarshal.GetValueRefOrAddDefault(_paints, (page, isSmall), out _);
        return paint ??= new SKPaint
        {
            Shader = page.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, isSmall ? SKMipmapMode.Nearest : SKMipmapMode.None)),
        };
    }

    private static Vector2 Move(float x, float y, in Matrix3x2 matrix) => Vector2.Transform(new Vector2(x, y), matrix);

    private sealed class Buffers
    {
        public readonly int Capacity;
        public readonly SKPoint[] Corners;
        public readonly SKPoint[] Sources;
        public readonly SKColor[] Tints;
        public readonly ushort[] Indices;

        public Buffers(int capacity)
        {
            Capacity = capacity;
            Corners = new SKPoint[capacity * 4];
            Sources = new SKPoint[capacity * 4];
            Tints = new SKColor[capacity * 4];
            Indices = new ushort[capacity * 6];
            ReadOnlySpan<int> order = [0, 1, 2, 2, 1, 3];
            for (var i = 0; i < Indices.Length; i++)
                Indices[i] = (ushort)(i / 6 * 4 + order[i % 6]);
        }

        public void CopyTo(Buffers other)
        {
            Corners.CopyTo(other.Corners, 0);
            Sources.CopyTo(other.Sources, 0);
            Tints.CopyTo(other.Tints, 0);
        }
    }
}
