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

    /// <summary>Quads drawn below this scale flicker without mipmaps, which take a third longer to draw.</summary>
    private const float SmallScale = 0.5f;

    private readonly Dictionary<(SKImage Page, bool IsSmall), SKPaint> _paints = [];
    private readonly List<Buffers> _buffersBySize = [new(16)];
    private readonly SKPaint _plainPaint = new();
    private readonly QuadRaster _raster = new();
    private Buffers _buffers;
    private SKImage? _page;
    private GpuSheet? _sheet;
    private Fill _fill;
    private int _quadCount;
    private float _minAreaScale = float.MaxValue;
    private float _zoom;
    private GRRecordingContext? _gpu;

    public QuadBatch() => _buffers = _buffersBySize[0];

    /// <summary>How a quad takes its color.</summary>
    public enum Fill
    {
        /// <summary>The picture, multiplied with the color.</summary>
        Picture,

        /// <summary>The color in the picture's shape.</summary>
        Silhouette,

        /// <summary>The color alone.</summary>
        Plain,
    }

    /// <summary>Adds a sprite; the matrix maps from its own units around its pivot to the canvas.</summary>
    public void Add(SKCanvas canvas, Sprite sprite, in Matrix3x2 matrix, SKColor color, Fill fill = Fill.Picture)
    {
        var target = SKRect.Create(-sprite.Pivot.X, -sprite.Pivot.Y, sprite.Size.X, sprite.Size.Y);
        Add(canvas, sprite, sprite.Source, target, matrix, color, fill);
    }

    /// <summary>Adds part of a sprite, given by its source on the page, on a rectangle that the matrix then transforms.</summary>
    public void Add(SKCanvas canvas, Sprite sprite, in SKRect source, in SKRect target, in Matrix3x2 matrix, SKColor tint, Fill fill = Fill.Picture)
    {
        ReadCanvas(canvas);
        if (_gpu is null || sprite.Pixels is not { } pixels)
        {
            Add(canvas, sprite.Page, source, target, matrix, tint, fill);
            return;
        }
        var scale = SideScale(source, target, matrix) * _zoom;
        if (pixels.Find(scale) is not { } region)
        {
            Flush(canvas);
            region = pixels.Upload(_gpu, scale);
        }
        var (pageSource, gpuSource) = (pixels.Source, region.Source);
        var (scaleX, scaleY) = (gpuSource.Width / pageSource.Width, gpuSource.Height / pageSource.Height);
        var partSource = new SKRect(gpuSource.Left + (source.Left - pageSource.Left) * scaleX, gpuSource.Top + (source.Top - pageSource.Top) * scaleY,
            gpuSource.Left + (source.Right - pageSource.Left) * scaleX, gpuSource.Top + (source.Bottom - pageSource.Top) * scaleY);
        Put(BeginQuad(canvas, null, region.Sheet, fill), partSource, target, matrix, tint);
    }

    /// <summary>Adds part of a page on a rectangle that the matrix then transforms.</summary>
    public void Add(SKCanvas canvas, SKImage page, in SKRect source, in SKRect target, in Matrix3x2 matrix, SKColor tint, Fill fill = Fill.Picture)
    {
        ReadCanvas(canvas);
        var firstCorner = BeginQuad(canvas, page, null, fill);
        _minAreaScale = Math.Min(_minAreaScale, AreaScale(source, target, matrix));
        Put(firstCorner, source, target, matrix, tint);
    }

    /// <summary>Adds part of a page between any four corners.</summary>
    public void Add(SKCanvas canvas, SKImage page, in SKRect source, Vector2 leftTop, Vector2 rightTop, Vector2 leftBottom, Vector2 rightBottom)
    {
        ReadCanvas(canvas);
        var firstCorner = BeginQuad(canvas, page, null, Fill.Picture);
        PutCorners(firstCorner, leftTop, rightTop, leftBottom, rightBottom);
        PutSource(firstCorner, source, SKColors.White);
    }

    /// <summary>Adds a ribbon segment with a color for each end.</summary>
    public void Add(SKCanvas canvas, Vector2 startLeft, Vector2 startRight, Vector2 endLeft, Vector2 endRight, SKColor start, SKColor end)
    {
        ReadCanvas(canvas);
        var firstCorner = BeginQuad(canvas, null, null, Fill.Plain);
        PutCorners(firstCorner, startLeft, startRight, endLeft, endRight);
        _buffers.Tints.AsSpan(firstCorner, 2).Fill(start);
        _buffers.Tints.AsSpan(firstCorner + 2, 2).Fill(end);
    }

    /// <summary>Draws what was collected. Call it before drawing anything else or clipping the canvas.</summary>
    public void Flush(SKCanvas canvas)
    {
        Submit(canvas);
        _raster.Flush();
    }

    /// <summary>Hands over the current run. In memory, runs from several pages are drawn together.</summary>
    private void Submit(SKCanvas canvas)
    {
        if (_quadCount == 0)
            return;
        var cornerCount = _quadCount * 4;
        ReadOnlySpan<SKPoint> corners = _buffers.Corners.AsSpan(0, cornerCount), sources = _buffers.Sources.AsSpan(0, cornerCount);
        ReadOnlySpan<SKColor> tints = _buffers.Tints.AsSpan(0, cornerCount);
        (canvas as ChangeFinder)?.Add(_page, _fill, corners, sources, tints);
        if (_sheet is null && _raster.CanDraw(canvas, _page))
            _raster.Add(_page, _fill, corners, sources, tints);
        else
        {
            _raster.Flush();
            DrawTriangles(canvas);
        }
        (_quadCount, _minAreaScale) = (0, float.MaxValue);
        _buffers = _buffersBySize[0];
    }

    private void DrawTriangles(SKCanvas canvas)
    {
        // The canvas takes whole arrays only: unused quads collapse to a point and draw nothing.
        _buffers.Corners.AsSpan(_quadCount * 4).Clear();
        var blend = _fill == Fill.Picture ? SKBlendMode.Modulate : _fill == Fill.Silhouette ? SKBlendMode.DstIn : SKBlendMode.Dst;
        var paint = _sheet?.GetPaint() ?? (_page is null ? _plainPaint : PaintOf(_page, _minAreaScale * _zoom * _zoom < SmallScale * SmallScale));
        // Given the arrays, the canvas would leave its native copies to the garbage collector, which doesn't know their size.
        using var vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, _buffers.Corners,
            _fill == Fill.Plain ? null : _buffers.Sources, _buffers.Tints, _buffers.Indices);
        canvas.DrawVertices(vertices, blend, paint);
    }

    /// <summary>Call it when some pages won't be drawn again.</summary>
    public void ReleasePages()
    {
        foreach (var paint in _paints.Values)
            paint.Dispose();
        _paints.Clear();
        _raster.ReleasePages();
    }

    public void Dispose()
    {
        ReleasePages();
        _raster.Dispose();
        _plainPaint.Dispose();
    }

    /// <summary>By the side that shrinks less: the middle of a frame may be squeezed in one direction only, and must stay sharp in the other.</summary>
    private static float SideScale(in SKRect source, in SKRect target, in Matrix3x2 matrix) => Math.Max(
        new Vector2(matrix.M11, matrix.M12).Length() * target.Width / source.Width,
        new Vector2(matrix.M21, matrix.M22).Length() * target.Height / source.Height);

    private static float AreaScale(in SKRect source, in SKRect target, in Matrix3x2 matrix) =>
        MathF.Abs(matrix.GetDeterminant() * target.Width * target.Height) / (source.Width * source.Height);

    /// <summary>Canvas and scale can't change while quads are waiting.</summary>
    private void ReadCanvas(SKCanvas canvas)
    {
        if (_quadCount > 0)
            return;
        var matrix = canvas.TotalMatrix;
        _zoom = MathF.Sqrt(MathF.Abs(matrix.ScaleX * matrix.ScaleY));
        _gpu = canvas.Context;
    }

    private void Put(int firstCorner, in SKRect source, in SKRect target, in Matrix3x2 matrix, SKColor tint)
    {
        PutCorners(firstCorner,
            Transform(target.Left, target.Top, matrix), Transform(target.Right, target.Top, matrix),
            Transform(target.Left, target.Bottom, matrix), Transform(target.Right, target.Bottom, matrix));
        PutSource(firstCorner, source, tint);
    }

    private void PutCorners(int firstCorner, Vector2 leftTop, Vector2 rightTop, Vector2 leftBottom, Vector2 rightBottom) =>
        (_buffers.Corners[firstCorner], _buffers.Corners[firstCorner + 1], _buffers.Corners[firstCorner + 2], _buffers.Corners[firstCorner + 3]) =
            (leftTop, rightTop, leftBottom, rightBottom);

    private void PutSource(int firstCorner, in SKRect source, SKColor tint)
    {
        _buffers.Sources[firstCorner] = new SKPoint(source.Left, source.Top);
        _buffers.Sources[firstCorner + 1] = new SKPoint(source.Right, source.Top);
        _buffers.Sources[firstCorner + 2] = new SKPoint(source.Left, source.Bottom);
        _buffers.Sources[firstCorner + 3] = new SKPoint(source.Right, source.Bottom);
        _buffers.Tints.AsSpan(firstCorner, 4).Fill(tint);
    }

    /// <summary>The index of a new quad's first corner.</summary>
    private int BeginQuad(SKCanvas canvas, SKImage? page, GpuSheet? sheet, Fill fill)
    {
        if (page != _page || sheet != _sheet || fill != _fill || _quadCount == MaxQuads)
        {
            Submit(canvas);
            (_page, _sheet, _fill) = (page, sheet, fill);
        }
        if (_quadCount == _buffers.Capacity)
            Grow();
        return _quadCount++ * 4;
    }

    private void Grow()
    {
        var next = _buffersBySize.IndexOf(_buffers) + 1;
        if (next == _buffersBySize.Count)
            _buffersBySize.Add(new Buffers(_buffers.Capacity * 2));
        _buffers.CopyTo(_buffersBySize[next]);
        _buffers = _buffersBySize[next];
    }

    private SKPaint PaintOf(SKImage page, bool isSmall)
    {
        ref var paint = ref CollectionsMarshal.GetValueRefOrAddDefault(_paints, (page, isSmall), out _);
        return paint ??= new SKPaint
        {
            Shader = page.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp,
                new SKSamplingOptions(SKFilterMode.Linear, isSmall ? SKMipmapMode.Nearest : SKMipmapMode.None)),
        };
    }

    private static Vector2 Transform(float x, float y, in Matrix3x2 matrix) => Vector2.Transform(new Vector2(x, y), matrix);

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

        public void CopyTo(Buffers target)
        {
            Corners.CopyTo(target.Corners, 0);
            Sources.CopyTo(target.Sources, 0);
            Tints.CopyTo(target.Tints, 0);
        }
    }
}
