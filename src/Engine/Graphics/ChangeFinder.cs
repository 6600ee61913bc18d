using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Redraws only what changed since the last frame, on all processor cores. Each frame is first recorded on this canvas, which
/// is divided into fields, each with a hash of everything drawn on it.
/// </summary>
/// <param name="picture">What is shown; it must outlive the finder.</param>
/// <param name="last">The finder that this one replaces, taking over its memory. While the window is resized, each frame has its own.</param>
public sealed class ChangeFinder(SKPixmap picture, ChangeFinder? last = null) : SKNWayCanvas(picture.Width, picture.Height)
{
    private const int Side = 32;

    /// <summary>Changed fields of a row that are this close are redrawn together, with all between them.</summary>
    private const int Reach = 3;

    /// <summary>The maximum size of a place: one row of a wide window. Larger ones would be too few to keep all cores busy.</summary>
    private const int MaxFields = 34;

    /// <summary>Waking a thread takes as long as drawing this many layers of a field.</summary>
    private const int LayersPerThread = 1500;

    private readonly SKRectI _whole = picture.Info.Rect;
    private readonly int _columns = (picture.Width + Side - 1) / Side;
    private readonly List<SKRectI> _places = [];
    private readonly List<SKSurface> _surfaces = [];
    private List<Pieces> _pieces = last?.HandOver() ?? [];
    private readonly WorkerPool _workers = new();
    private ulong[] _looks = new ulong[(picture.Width + Side - 1) / Side * ((picture.Height + Side - 1) / Side)];
    private ulong[] _lastLooks = [];
    private ulong _unknown;
    private int _taken;

    /// <summary>The layers of all fields added up.</summary>
    private int _layers;

    internal SKPixmap Picture => picture;

    /// <summary>Draws a frame where it differs from the last one, and says where that was.</summary>
    public ReadOnlySpan<SKRectI> Redraw(Action<SKCanvas> draw)
    {
        using var frame = Record(draw);
        var fields = FindPlaces();
        while (_surfaces.Count < _places.Count)
            _surfaces.Add(SKSurface.Create(picture));
        _workers.Run(_places.Count, _layers * fields / _looks.Length / LayersPerThread, place =>
        {
            var canvas = _surfaces[place].Canvas;
            canvas.Save();
            canvas.ClipRect(_places[place]);
            canvas.DrawDrawable(frame, SKMatrix.Identity);
            canvas.Restore();
        });
        // Only after a complete frame: after a failed one, the raster still holds the pieces it took.
        _taken = 0;
        if (_lastLooks.Length == 0)
            _lastLooks = new ulong[_looks.Length];
        (_looks, _lastLooks) = (_lastLooks, _looks);
        return CollectionsMarshal.AsSpan(_places);
    }

    /// <summary>Redraws the whole next frame.</summary>
    public void Forget() => _lastLooks = [];

    /// <summary>A buffer for pieces of this frame.</summary>
    internal Pieces TakePieces()
    {
        if (_taken == _pieces.Count)
            _pieces.Add(new Pieces());
        return _pieces[_taken++];
    }

    /// <summary>Records something drawn within a rectangle, unchanged as long as both arguments are.</summary>
    internal void Add(in SKRect place, int look)
    {
        var (view, clip) = (TotalMatrix, DeviceClipBounds);
        Add(view.MapRect(place), clip, Mix(LookOf(clip, view), (uint)HashCode.Combine(place, look)));
    }

    /// <summary>Nothing drawn so far is visible within the rectangle, so changes there don't matter.</summary>
    internal void Hide(in SKRect place)
    {
        var view = TotalMatrix;
        if (!IsClipRect || view.SkewX != 0 || view.SkewY != 0)
            return;
        var hidden = SKRect.Intersect(view.MapRect(place), DeviceClipBounds);
        for (var row = (int)MathF.Ceiling(hidden.Top / Side); (row + 1) * Side <= hidden.Bottom; row++)
        {
            for (var column = (int)MathF.Ceiling(hidden.Left / Side); (column + 1) * Side <= hidden.Right; column++)
                _looks[row * _columns + column] = 0;
        }
    }

    /// <summary>Records something unknown within the clip, which always counts as changed.</summary>
    internal void AddUnknown() => Add(DeviceClipBounds, DeviceClipBounds, ++_unknown);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal void Add(SKImage? page, QuadBatch.Fill fill, ReadOnlySpan<SKPoint> corners, ReadOnlySpan<SKPoint> sources, ReadOnlySpan<SKColor> tints)
    {
        var (view, clip) = (TotalMatrix, DeviceClipBounds);
        var common = Mix(LookOf(clip, view), (ulong)fill << 32 | (page?.UniqueId ?? 0));
        for (var at = 0; at < corners.Length; at += 4)
        {
            var (look, min, max) = (common, new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (var i = at; i < at + 4; i++)
            {
                (min, max) = (Vector2.Min(min, corners[i]), Vector2.Max(max, corners[i]));
                look = Mix(Mix(look, Bits(corners[i])), (uint)tints[i]);
                if (page is not null)
                    look = Mix(look, Bits(sources[i]));
            }
            Add(view.MapRect(new SKRect(min.X, min.Y, max.X, max.Y)), clip, look);
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            _workers.Dispose();
            _surfaces.ForEach(static surface => surface.Dispose());
            _pieces.ForEach(static pieces => pieces.Dispose());
        }
        base.Dispose(disposing);
    }

    private List<Pieces> HandOver()
    {
        var pieces = _pieces;
        _pieces = [];
        return pieces;
    }

    private SKDrawable Record(Action<SKCanvas> draw)
    {
        Array.Clear(_looks);
        _layers = 0;
        // Also closes whatever a failed draw left open.
        RemoveAll();
        RestoreToCount(1);
        using var recorder = new SKPictureRecorder();
        AddCanvas(recorder.BeginRecording(_whole, useRTree: true));
        Save();
        draw(this);
        return recorder.EndRecordingAsDrawable();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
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
            {
                _looks[row * _columns + column] = Mix(_looks[row * _columns + column], look);
                _layers++;
            }
        }
    }

    /// <summary>Finds the places that changed, and returns how many fields they cover.</summary>
    private int FindPlaces()
    {
        _places.Clear();
        var fields = 0;
        for (var row = 0; row < _looks.Length / _columns; row++)
        {
            for (var column = 0; column < _columns; column++)
            {
                if (IsSame(row, column))
                    continue;
                var (first, last) = (column, column);
                while (++column < _columns && column <= last + Reach)
                {
                    if (!IsSame(row, column))
                        last = column;
                }
                column = last;
                fields += last + 1 - first;
                AddPlace(SKRectI.Intersect(_whole, new SKRectI(first * Side, row * Side, (last + 1) * Side, (row + 1) * Side)));
            }
        }
        return fields;
    }

    /// <summary>A place costs one draw of all that lies in it, so equal runs of adjacent rows are merged.</summary>
    private void AddPlace(in SKRectI run)
    {
        foreach (ref var above in CollectionsMarshal.AsSpan(_places))
        {
            if (above.Bottom == run.Top && above.Left == run.Left && above.Right == run.Right && run.Width * (above.Height + Side) <= MaxFields * Side * Side)
            {
                above.Bottom = run.Bottom;
                return;
            }
        }
        _places.Add(run);
    }

    private bool IsSame(int row, int column) => _lastLooks.Length > 0 && _looks[row * _columns + column] == _lastLooks[row * _columns + column];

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
