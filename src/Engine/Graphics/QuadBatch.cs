using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Collects pieces of atlas pages and hands them to the canvas in as few calls as their order allows:
/// one for each run of pieces from the same page. Positions are those of the canvas without a matrix.
/// </summary>
public sealed class QuadBatch : IDisposable
{
    private const int MostQuads = 8192;

    private readonly Dictionary<SKImage, SKPaint> _paints = [];
    private readonly List<Buffers> _sizes = [new(16)];
    private Buffers _buffers;
    private SKImage? _page;
    private int _count;

    public QuadBatch() => _buffers = _sizes[0];

    /// <summary>Puts a piece of a page onto a rectangle that the matrix then moves, turns and mirrors.</summary>
    public void Add(SKCanvas canvas, SKImage page, in SKRect source, in SKRect place, in Matrix3x2 matrix, SKColor tint)
    {
        if (page != _page || _count == MostQuads)
        {
            Flush(canvas);
            _page = page;
        }
        if (_count == _buffers.Capacity)
            Grow();
        var at = _count++ * 4;
        _buffers.Corners[at] = Move(place.Left, place.Top, matrix);
        _buffers.Corners[at + 1] = Move(place.Right, place.Top, matrix);
        _buffers.Corners[at + 2] = Move(place.Left, place.Bottom, matrix);
        _buffers.Corners[at + 3] = Move(place.Right, place.Bottom, matrix);
        _buffers.Sources[at] = new SKPoint(source.Left, source.Top);
        _buffers.Sources[at + 1] = new SKPoint(source.Right, source.Top);
        _buffers.Sources[at + 2] = new SKPoint(source.Left, source.Bottom);
        _buffers.Sources[at + 3] = new SKPoint(source.Right, source.Bottom);
        _buffers.Tints.AsSpan(at, 4).Fill(tint);
    }

    /// <summary>Draws what was collected; needed before anything else is drawn or the canvas is clipped.</summary>
    public void Flush(SKCanvas canvas)
    {
        if (_count == 0)
            return;
        // The canvas takes whole arrays only: what is left over is folded into a point and draws nothing.
        _buffers.Corners.AsSpan(_count * 4).Clear();
        canvas.DrawVertices(SKVertexMode.Triangles, _buffers.Corners, _buffers.Sources, _buffers.Tints, SKBlendMode.Modulate,
            _buffers.Indices, PaintOf(_page!));
        _count = 0;
        _buffers = _sizes[0];
    }

    public void Dispose()
    {
        foreach (var paint in _paints.Values)
            paint.Dispose();
        _paints.Clear();
    }

    private void Grow()
    {
        var next = _sizes.IndexOf(_buffers) + 1;
        if (next == _sizes.Count)
            _sizes.Add(new Buffers(_buffers.Capacity * 2));
        _buffers.CopyTo(_sizes[next]);
        _buffers = _sizes[next];
    }

    private SKPaint PaintOf(SKImage page)
    {
        ref var paint = ref CollectionsMarshal.GetValueRefOrAddDefault(_paints, page, out _);
        return paint ??= new SKPaint
        {
            Shader = page.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)),
        };
    }

    private static SKPoint Move(float x, float y, in Matrix3x2 matrix) =>
        new(x * matrix.M11 + y * matrix.M21 + matrix.M31, x * matrix.M12 + y * matrix.M22 + matrix.M32);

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
