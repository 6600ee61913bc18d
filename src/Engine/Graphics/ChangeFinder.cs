using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// Redraws only what changed since the last frame, on all processor cores. Each frame is first recorded on this canvas, which
/// is divided into tiles, each with a hash of everything drawn on it.
/// </summary>
/// <param name="picture">What is shown; it must outlive the finder.</param>
/// <param name="previous">The finder that this one replaces, taking over its memory. While the window is resized, each frame has its own.</param>
public sealed class ChangeFinder(SKPixmap picture, ChangeFinder? previous = null) : SKNWayCanvas(picture.Width, picture.Height)
{
    private const int TileSize = 32;

    /// <summary>Changed tiles of a row that are this close are redrawn together, with all between them.</summary>
    private const int MergeDistance = 3;

    /// <summary>The maximum size of a region: one row of a wide window. Larger ones would be too few to keep all cores busy.</summary>
    private const int MaxRegionTiles = 34;

    /// <summary>Waking a thread takes as long as drawing this many layers of a tile.</summary>
    private const int LayersPerThread = 1500;

    private readonly SKRectI _bounds = picture.Info.Rect;
    private readonly int _columns = (picture.Width + TileSize - 1) / TileSize;
    private readonly List<SKRectI> _regions = [];
    private readonly List<SKSurface> _surfaces = [];
    private List<PictureQuads> _drawables = previous?.DetachDrawables() ?? [];
    private readonly WorkerPool _workers = new();
    private ulong[] _hashes = new ulong[(picture.Width + TileSize - 1) / TileSize * ((picture.Height + TileSize - 1) / TileSize)];
    private ulong[] _lastHashes = [];
    private ulong _unknownCount;
    private int _usedDrawables;

    /// <summary>The layers of all tiles added up.</summary>
    private int _layerCount;

    internal SKPixmap Picture => picture;

    /// <summary>Draws a frame where it differs from the last one, and says where that was.</summary>
    public ReadOnlySpan<SKRectI> Redraw(Action<SKCanvas> draw)
    {
        using var frame = Record(draw);
        var changedTiles = FindRegions();
        while (_surfaces.Count < _regions.Count)
            _surfaces.Add(SKSurface.Create(picture));
        _workers.Run(_regions.Count, _layerCount * changedTiles / _hashes.Length / LayersPerThread, index =>
        {
            var canvas = _surfaces[index].Canvas;
            canvas.Save();
            canvas.ClipRect(_regions[index]);
            canvas.DrawDrawable(frame, SKMatrix.Identity);
            canvas.Restore();
        });
        // Only after a complete frame: after a failed one, the raster still holds the drawables it took.
        _usedDrawables = 0;
        if (_lastHashes.Length == 0)
            _lastHashes = new ulong[_hashes.Length];
        (_hashes, _lastHashes) = (_lastHashes, _hashes);
        return CollectionsMarshal.AsSpan(_regions);
    }

    /// <summary>Redraws the whole next frame.</summary>
    public void Invalidate() => _lastHashes = [];

    /// <summary>A buffer for quads of this frame.</summary>
    internal PictureQuads RentDrawable()
    {
        if (_usedDrawables == _drawables.Count)
            _drawables.Add(new PictureQuads());
        return _drawables[_usedDrawables++];
    }

    /// <summary>Records something drawn within a rectangle, unchanged as long as both arguments are.</summary>
    internal void Add(in SKRect bounds, int hash)
    {
        var (matrix, clip) = (TotalMatrix, DeviceClipBounds);
        Add(matrix.MapRect(bounds), clip, Mix(HashOf(clip, matrix), (uint)HashCode.Combine(bounds, hash)));
    }

    /// <summary>Nothing drawn so far is visible within the rectangle, so changes there don't matter.</summary>
    internal void Occlude(in SKRect bounds)
    {
        var matrix = TotalMatrix;
        if (!IsClipRect || matrix.SkewX != 0 || matrix.SkewY != 0)
            return;
        var hidden = SKRect.Intersect(matrix.MapRect(bounds), DeviceClipBounds);
        for (var row = (int)MathF.Ceiling(hidden.Top / TileSize); (row + 1) * TileSize <= hidden.Bottom; row++)
        {
            for (var column = (int)MathF.Ceiling(hidden.Left / TileSize); (column + 1) * TileSize <= hidden.Right; column++)
                _hashes[row * _columns + column] = 0;
        }
    }

    /// <summary>Records something unknown within the clip, which always counts as changed.</summary>
    internal void AddUnknown() => Add(DeviceClipBounds, DeviceClipBounds, ++_unknownCount);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal void Add(SKImage? page, QuadBatch.Fill fill, ReadOnlySpan<SKPoint> corners, ReadOnlySpan<SKPoint> sources, ReadOnlySpan<SKColor> tints)
    {
        var (matrix, clip) = (TotalMatrix, DeviceClipBounds);
        var commonHash = Mix(HashOf(clip, matrix), (ulong)fill << 32 | (page?.UniqueId ?? 0));
        for (var start = 0; start < corners.Length; start += 4)
        {
            var (hash, min, max) = (commonHash, new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (var i = start; i < start + 4; i++)
            {
                (min, max) = (Vector2.Min(min, corners[i]), Vector2.Max(max, corners[i]));
                hash = Mix(Mix(hash, Bits(corners[i])), (uint)tints[i]);
                if (page is not null)
                    hash = Mix(hash, Bits(sources[i]));
            }
            Add(matrix.MapRect(new SKRect(min.X, min.Y, max.X, max.Y)), clip, hash);
        }
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            _workers.Dispose();
            _surfaces.ForEach(static surface => surface.Dispose());
            _drawables.ForEach(static drawable => drawable.Dispose());
        }
        base.Dispose(disposing);
    }

    private List<PictureQuads> DetachDrawables()
    {
        var drawables = _drawables;
        _drawables = [];
        return drawables;
    }

    private SKDrawable Record(Action<SKCanvas> draw)
    {
        Array.Clear(_hashes);
        _layerCount = 0;
        // Also closes whatever a failed draw left open.
        RemoveAll();
        RestoreToCount(1);
        using var recorder = new SKPictureRecorder();
        AddCanvas(recorder.BeginRecording(_bounds, useRTree: true));
        Save();
        draw(this);
        return recorder.EndRecordingAsDrawable();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Add(in SKRect bounds, SKRectI clip, ulong hash)
    {
        // Soft edges reach a little further.
        var (left, top) = (Math.Max(bounds.Left - 1, clip.Left), Math.Max(bounds.Top - 1, clip.Top));
        var (right, bottom) = (Math.Min(bounds.Right + 1, clip.Right), Math.Min(bounds.Bottom + 1, clip.Bottom));
        if (left >= right || top >= bottom)
            return;
        for (var row = (int)top / TileSize; row * TileSize < bottom; row++)
        {
            for (var column = (int)left / TileSize; column * TileSize < right; column++)
            {
                _hashes[row * _columns + column] = Mix(_hashes[row * _columns + column], hash);
                _layerCount++;
            }
        }
    }

    /// <summary>Finds the regions that changed, and returns how many tiles they cover.</summary>
    private int FindRegions()
    {
        _regions.Clear();
        var tileCount = 0;
        for (var row = 0; row < _hashes.Length / _columns; row++)
        {
            for (var column = 0; column < _columns; column++)
            {
                if (IsSame(row, column))
                    continue;
                var (first, last) = (column, column);
                while (++column < _columns && column <= last + MergeDistance)
                {
                    if (!IsSame(row, column))
                        last = column;
                }
                column = last;
                tileCount += last + 1 - first;
                AddRegion(SKRectI.Intersect(_bounds, new SKRectI(first * TileSize, row * TileSize, (last + 1) * TileSize, (row + 1) * TileSize)));
            }
        }
        return tileCount;
    }

    /// <summary>A region costs one draw of all that lies in it, so equal runs of adjacent rows are merged.</summary>
    private void AddRegion(in SKRectI run)
    {
        foreach (ref var above in CollectionsMarshal.AsSpan(_regions))
        {
            if (above.Bottom == run.Top && above.Left == run.Left && above.Right == run.Right
                && run.Width * (above.Height + TileSize) <= MaxRegionTiles * TileSize * TileSize)
            {
                above.Bottom = run.Bottom;
                return;
            }
        }
        _regions.Add(run);
    }

    private bool IsSame(int row, int column) => _lastHashes.Length > 0 && _hashes[row * _columns + column] == _lastHashes[row * _columns + column];

    private static ulong HashOf(SKRectI clip, in SKMatrix matrix) => Mix(
        Mix(Mix((ulong)clip.Left << 32 | (uint)clip.Top, (ulong)clip.Right << 32 | (uint)clip.Bottom), Bits(new SKPoint(matrix.ScaleX, matrix.SkewX))),
        Mix(Bits(new SKPoint(matrix.TransX, matrix.TransY)), Bits(new SKPoint(matrix.SkewY, matrix.ScaleY))));

    private static ulong Bits(SKPoint point) => (ulong)BitConverter.SingleToUInt32Bits(point.X) << 32 | BitConverter.SingleToUInt32Bits(point.Y);

    private static ulong Mix(ulong hash, ulong value)
    {
        hash = (hash ^ value) * 0x9E37_79B9_7F4A_7C15 + 1;
        return hash ^ hash >> 29;
    }
}
