using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Draws only what differs from the frame before. Each frame is first drawn on this canvas, which shows nothing: it is
/// divided into fields, and each field gets a number for all that lies on it.
/// </summary>
public sealed class ChangeFinder(int width, int height) : SKNoDrawCanvas(width, height)
{
    private const int Side = 32;

    /// <summary>Going through all that is to be drawn costs about as much as drawing so many fields.</summary>
    private const int CostOfRound = 100;

    private readonly SKRectI _whole = new(0, 0, width, height);
    private readonly int _columns = (width + Side - 1) / Side;
    private readonly List<SKRectI> _places = [];
    private ulong[] _looks = new ulong[(width + Side - 1) / Side * ((height + Side - 1) / Side)];
    private ulong[] _lastLooks = [];
    private ulong _unknown;

    /// <summary>Draws a frame where it differs from the last one, and says where that was.</summary>
    public ReadOnlySpan<SKRectI> Redraw(SKCanvas canvas, Action<SKCanvas> draw)
    {
        Array.Clear(_looks);
        RestoreToCount(1);
        Save();
        draw(this);
        FindPlaces();
        foreach (var place in _places)
        {
            // Also ends what a drawing left open that failed.
            canvas.RestoreToCount(1);
            canvas.Save();
            canvas.ClipRect(place);
            draw(canvas);
        }
        canvas.RestoreToCount(1);
        if (_lastLooks.Length == 0)
            _lastLooks = new ulong[_looks.Length];
        (_looks, _lastLooks) = (_lastLooks, _looks);
        return CollectionsMarshal.AsSpan(_places);
    }

    /// <summary>Has the next frame drawn as a whole.</summary>
    public void Forget() => _lastLooks = [];

    /// <summary>Something is drawn within a rectangle, and looks the same as long as the number is the same.</summary>
    internal void Add(in SKRect place, int look)
    {
        var (view, clip) = (TotalMatrix, DeviceClipBounds);
        Add(view.MapRect(place), clip, Mix(LookOf(clip, view), (uint)look));
    }

    /// <summary>Something unknown is drawn, anywhere within the clip: that never looks as before.</summary>
    internal void AddUnknown() => Add(DeviceClipBounds, DeviceClipBounds, ++_unknown);

    internal void Add(SKImage? page, QuadBatch.Fill fill, ReadOnlySpan<SKPoint> corners, ReadOnlySpan<SKPoint> sources, ReadOnlySpan<SKColor> tints)
    {
        var (view, clip) = (TotalMatrix, DeviceClipBounds);
        var common = Mix(LookOf(clip, view), (ulong)fill << 32 | (page?.UniqueId ?? 0));
        for (var at = 0; at < corners.Length; at += 4)
        {
            var (look, least, most) = (common, new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (var i = at; i < at + 4; i++)
            {
                (least, most) = (Vector2.Min(least, corners[i]), Vector2.Max(most, corners[i]));
                look = Mix(Mix(look, Bits(corners[i])), (uint)tints[i]);
                if (page is not null)
                    look = Mix(look, Bits(sources[i]));
            }
            Add(view.MapRect(new SKRect(least.X, least.Y, most.X, most.Y)), clip, look);
        }
    }

    private void Add(in SKRect place, SKRectI clip, ulong look)
    {
        // Soft edges reach a little further.
        var (left, top) = (Math.Max(place.Left - 1, clip.Left), Math.Max(place.Top - 1, clip.Top));
        var (right, bottom) = (Math.Min(place.Right + 1, clip.Right), Math.Min(place.Bottom + 1, clip.Bottom));
        if (left >= right || top >= bottom)
            return;
        for (var row = (int)top / Side; row * Side < bottom; row++)
        {
            for (var column = (int)left / Side; column * Side < right; column++)
                _looks[row * _columns + column] = Mix(_looks[row * _columns + column], look);
        }
    }

    /// <summary>One rectangle for neighbouring rows, unless two take less work.</summary>
    private void FindPlaces()
    {
        _places.Clear();
        for (var row = 0; row < _looks.Length / _columns; row++)
        {
            var (first, last) = (0, _columns - 1);
            while (first < _columns && IsSame(row, first))
                first++;
            if (first == _columns)
                continue;
            while (IsSame(row, last))
                last--;
            var place = new SKRectI(first * Side, row * Side, (last + 1) * Side, (row + 1) * Side);
            if (_places.Count > 0 && SKRectI.Union(_places[^1], place) is var both && Fields(both) <= Fields(_places[^1]) + Fields(place) + CostOfRound)
                _places[^1] = both;
            else
                _places.Add(place);
        }
        for (var i = 0; i < _places.Count; i++)
            _places[i] = SKRectI.Intersect(_places[i], _whole);
    }

    private bool IsSame(int row, int column) => _lastLooks.Length > 0 && _looks[row * _columns + column] == _lastLooks[row * _columns + column];

    private static int Fields(SKRectI place) => place.Width * place.Height / (Side * Side);

    private static ulong LookOf(SKRectI clip, in SKMatrix view) => Mix(
        Mix(Mix((ulong)clip.Left << 32 | (uint)clip.Top, (ulong)clip.Right << 32 | (uint)clip.Bottom), Bits(new SKPoint(view.ScaleX, view.SkewX))),
        Mix(Bits(new SKPoint(view.TransX, view.TransY)), Bits(new SKPoint(view.SkewY, view.ScaleY))));

    private static ulong Bits(SKPoint point) => (ulong)BitConverter.SingleToUInt32Bits(point.X) << 32 | BitConverter.SingleToUInt32Bits(point.Y);

    private static ulong Mix(ulong look, ulong more)
    {
        look = (look ^ more) * 0x9E37_79B9_7F4A_7C15 + 1;
        return look ^ look >> 29;
    }
}
