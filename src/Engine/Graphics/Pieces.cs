using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Pieces of pages, drawn one above the other. On a drawing canvas they go straight into its picture's memory; on a recording
/// canvas, that happens at each playback.
/// </summary>
internal sealed unsafe class Pieces : SKDrawable
{
    private const int MaxPieces = 256;

    private readonly Piece[] _pieces = new Piece[MaxPieces];

    /// <summary>Four per ribbon, which points to them until it is drawn.</summary>
    private readonly uint[] _colours = GC.AllocateArray<uint>(MaxPieces * 4, pinned: true);

    private SKPixmap _picture = null!;
    private bool _isBlueFirst;
    private int _count;

    public bool IsFull => _count == MaxPieces;

    /// <summary>Starts over, for a canvas that draws on this picture.</summary>
    public void Begin(SKPixmap picture) => (_picture, _isBlueFirst, _count) = (picture, picture.ColorType == SKColorType.Bgra8888, 0);

    /// <summary>Adds the source rectangle of a page, multiplied by a tint.</summary>
    public void Add(in Corners corners, in Texels page, in SKRect source, Vector256<byte> order, SKColor tint) =>
        _pieces[_count++] = new Piece(corners, page, source, order, TintOf(tint));

    /// <summary>Adds a ribbon: a tiny picture of two colours, one above the other, stretched over its length.</summary>
    public void Add(in Corners corners, SKColor start, SKColor end)
    {
        var colours = _colours.AsSpan(_count * 4, 4);
        colours[..2].Fill(Premultiplied(start));
        colours[2..].Fill(Premultiplied(end));
        fixed (uint* first = colours)
            _pieces[_count++] = new Piece(corners, new Texels((byte*)first, 2 * sizeof(uint), 2, 2), new SKRect(0.5f, 0.5f, 1.5f, 1.5f), Texels.Same, TintOf(SKColors.White));
    }

    /// <summary>Unbounded: each piece checks the clip itself.</summary>
    protected override SKRect OnGetBounds() => new(-1e6f, -1e6f, 1e6f, 1e6f);

    protected override void OnDraw(SKCanvas canvas)
    {
        var (first, rowBytes, clip) = (_picture.GetPixels(), _picture.RowBytes, canvas.DeviceClipBounds);
        foreach (ref readonly var piece in _pieces.AsSpan(0, _count))
            piece.Draw((byte*)first, rowBytes, clip);
    }

    private uint Premultiplied(SKColor colour)
    {
        var (red, green, blue) = (Part(colour.Red), Part(colour.Green), Part(colour.Blue));
        return (uint)colour.Alpha << 24 | green << 8 | (_isBlueFirst ? red << 16 | blue : blue << 16 | red);

        uint Part(byte part) => (uint)(part * colour.Alpha + 127) / 255;
    }

    private Vector256<ushort> TintOf(SKColor colour)
    {
        var parts = Vector128.WidenLower(Vector128.CreateScalar(Premultiplied(colour)).AsByte());
        return Vector256.Create((parts + (parts >>> 7)).AsUInt64().ToScalar()).AsUInt16() * (65536 / 256 / Texels.Whole);
    }
}
