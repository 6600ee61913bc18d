using System.Runtime.Intrinsics;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Quads, drawn one above the other. On a drawing canvas they go straight into its picture's memory; on a recording
/// canvas, that happens at each playback.
/// </summary>
internal sealed unsafe class PictureQuads : SKDrawable
{
    private const int MaxQuads = 256;

    private readonly PictureQuad[] _quads = new PictureQuad[MaxQuads];

    /// <summary>Four per ribbon, which points to them until it is drawn.</summary>
    private readonly uint[] _colors = GC.AllocateArray<uint>(MaxQuads * 4, pinned: true);

    private SKPixmap _picture = null!;
    private bool _isBlueFirst;
    private int _count;

    public bool IsFull => _count == MaxQuads;

    /// <summary>Starts over, for a canvas that draws on this picture.</summary>
    public void Begin(SKPixmap picture) => (_picture, _isBlueFirst, _count) = (picture, picture.ColorType == SKColorType.Bgra8888, 0);

    /// <summary>Adds the source rectangle of a page, multiplied by a tint.</summary>
    public void Add(in Corners corners, in Texels texels, in SKRect source, Vector256<byte> channelOrder, SKColor tint) =>
        _quads[_count++] = new PictureQuad(corners, texels, source, channelOrder, TintOf(tint));

    /// <summary>Adds a ribbon: a tiny picture of two colors, one above the other, stretched over its length.</summary>
    public void Add(in Corners corners, SKColor start, SKColor end)
    {
        var colors = _colors.AsSpan(_count * 4, 4);
        colors[..2].Fill(Premultiplied(start));
        colors[2..].Fill(Premultiplied(end));
        fixed (uint* first = colors)
            _quads[_count++] = new PictureQuad(corners, new Texels((byte*)first, 2 * sizeof(uint), 2, 2),
                new SKRect(0.5f, 0.5f, 1.5f, 1.5f), Texels.Same, TintOf(SKColors.White));
    }

    /// <summary>Unbounded: each quad checks the clip itself.</summary>
    protected override SKRect OnGetBounds() => new(-1e6f, -1e6f, 1e6f, 1e6f);

    protected override void OnDraw(SKCanvas canvas)
    {
        var (pixels, rowBytes, clip) = (_picture.GetPixels(), _picture.RowBytes, canvas.DeviceClipBounds);
        foreach (ref readonly var quad in _quads.AsSpan(0, _count))
            quad.Draw((byte*)pixels, rowBytes, clip);
    }

    private uint Premultiplied(SKColor color)
    {
        var (red, green, blue) = (Premultiply(color.Red), Premultiply(color.Green), Premultiply(color.Blue));
        return (uint)color.Alpha << 24 | green << 8 | (_isBlueFirst ? red << 16 | blue : blue << 16 | red);

        uint Premultiply(byte channel) => (uint)(channel * color.Alpha + 127) / 255;
    }

    private Vector256<ushort> TintOf(SKColor color)
    {
        var channels = Vector128.WidenLower(Vector128.CreateScalar(Premultiplied(color)).AsByte());
        return Vector256.Create((channels + (channels >>> 7)).AsUInt64().ToScalar()).AsUInt16() * (65536 / 256 / Texels.WeightSum);
    }
}
