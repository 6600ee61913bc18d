using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Engine.Physics;

/// <summary>
/// Finds circles on the field by position. They are sorted into square cells, with each column contiguous in memory, so that a
/// search reads a few short ranges, eight circles at a time. Small sets are searched unsorted.
/// </summary>
public sealed class CellGrid
{
    /// <summary>How many circles are compared with one instruction.</summary>
    public const int BatchSize = 8;

    private const float CellSize = 2;

    /// <summary>On a larger field, cells this far apart share a bucket; the distance check tells them apart.</summary>
    private const int MaxCells = 64;

    private const int MaxUnsorted = 64;

    private readonly int[] _starts = new int[MaxCells * MaxCells + 1];
    private Circles _added = new(MaxUnsorted);
    private Circles _sorted = new(MaxUnsorted);
    private Circles _ordered;
    private int[] _buckets = new int[MaxUnsorted];
    private int[] _foundNumbers = new int[MaxUnsorted];
    private readonly (int From, int To)[] _ranges = new (int, int)[MaxCells * 2];
    private float _maxRadius;
    private Vector2 _min;
    private Vector2 _max;
    private (int Left, int Right, int Near, int Far) _cellBounds;
    private int _columnLength;
    private bool _isSorted;

    public CellGrid() => Clear();

    public int Count { get; private set; }

    public void Clear()
    {
        (Count, _maxRadius, _isSorted) = (0, 0, false);
        (_min, _max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
    }

    /// <summary>Circles are numbered from 0 as they are added.</summary>
    public void Add(Vector3 center, float radius = 0)
    {
        if (Count == _foundNumbers.Length)
            Grow();
        _added.Set(Count, center.X, center.Z, radius, Count);
        if (radius > _maxRadius)
            _maxRadius = radius;
        var position = new Vector2(center.X, center.Z);
        (_min, _max) = (Vector2.Min(_min, position), Vector2.Max(_max, position));
        Count++;
        _isSorted = false;
    }

    /// <summary>The numbers of all circles, neighbors together; <see cref="FindRanges"/> and <see cref="GetTouchMask"/> use this order.</summary>
    public ReadOnlySpan<int> Order
    {
        get
        {
            if (!_isSorted)
                Sort();
            return _ordered.Numbers.AsSpan(0, Count);
        }
    }

    /// <summary>The numbers of all that a circle touches; valid until the next call.</summary>
    public ReadOnlySpan<int> FindTouching(Vector3 center, float radius)
    {
        var foundCount = 0;
        foreach (var (from, to) in FindRanges(center, radius))
            foundCount = Search(from, to, center, radius, foundCount);
        return _foundNumbers.AsSpan(0, foundCount);
    }

    /// <summary>Ranges (To is exclusive) that hold every circle this one may touch; valid until the next call.</summary>
    public ReadOnlySpan<(int From, int To)> FindRanges(Vector3 center, float radius)
    {
        if (!_isSorted)
            Sort();
        _ranges[0] = (0, Count);
        if (Count <= MaxUnsorted)
            return _ranges.AsSpan(0, 1);
        var reach = radius + _maxRadius;
        var (left, right) = (CellIndex(center.X - reach), CellIndex(center.X + reach));
        var (near, far) = (CellIndex(center.Z - reach), CellIndex(center.Z + reach));
        if (right - left >= MaxCells || far - near >= MaxCells)
            return _ranges.AsSpan(0, 1);
        (left, right) = (Math.Max(left, _cellBounds.Left), Math.Min(right, _cellBounds.Right));
        (near, far) = (Math.Max(near, _cellBounds.Near), Math.Min(far, _cellBounds.Far));
        if (near > far)
            return default;
        var count = 0;
        var from = (near - _cellBounds.Near) % MaxCells;
        var to = from + far - near + 1;
        for (var x = left; x <= right; x++)
        {
            var columnStart = ColumnStart(x);
            AddRange(columnStart + from, columnStart + Math.Min(to, _columnLength));
            if (to > _columnLength)
                AddRange(columnStart, columnStart + to - _columnLength);
        }
        return _ranges.AsSpan(0, count);

        void AddRange(int first, int end)
        {
            if (_starts[first] < _starts[end])
                _ranges[count++] = (_starts[first], _starts[end]);
        }
    }

    /// <summary>A bit for each touched circle among the eight starting at first; those from end on are ignored.</summary>
    public uint GetTouchMask(int first, int end, Vector3 center, float radius)
    {
        var touched = _ordered.GetTouchMask(first, Vector256.Create(center.X), Vector256.Create(center.Z), Vector256.Create(radius));
        return end - first < BatchSize ? touched & ((1u << (end - first)) - 1) : touched;
    }

    internal static Vector256<float> Load(float[] values, int first) =>
        Vector256.LoadUnsafe(ref MemoryMarshal.GetArrayDataReference(values), (nuint)first);

    private int Search(int from, int to, Vector3 center, float radius, int foundCount)
    {
        var circles = _ordered;
        var (x, z, reach) = (Vector256.Create(center.X), Vector256.Create(center.Z), Vector256.Create(radius));
        for (; from < to; from += BatchSize)
        {
            var touched = circles.GetTouchMask(from, x, z, reach);
            if (to - from < BatchSize)
                touched &= (1u << (to - from)) - 1;
            for (; touched != 0; touched &= touched - 1)
                _foundNumbers[foundCount++] = circles.Numbers[from + BitOperations.TrailingZeroCount(touched)];
        }
        return foundCount;
    }

    private void Grow()
    {
        var size = Count * 2;
        var grown = new Circles(size);
        _added.CopyTo(grown, Count);
        (_added, _sorted, _buckets, _foundNumbers) = (grown, new Circles(size), new int[size], new int[size]);
    }

    private void Sort()
    {
        _isSorted = true;
        _ordered = Count <= MaxUnsorted ? _added : _sorted;
        if (Count <= MaxUnsorted)
            return;
        _cellBounds = (CellIndex(_min.X), CellIndex(_max.X), CellIndex(_min.Y), CellIndex(_max.Y));
        _columnLength = Math.Min(MaxCells, _cellBounds.Far - _cellBounds.Near + 1);
        var starts = _starts.AsSpan(0, Math.Min(MaxCells, _cellBounds.Right - _cellBounds.Left + 1) * _columnLength + 1);
        starts.Clear();
        for (var i = 0; i < Count; i++)
            starts[_buckets[i] = ColumnStart(CellIndex(_added.X[i])) + (CellIndex(_added.Z[i]) - _cellBounds.Near) % MaxCells]++;
        var end = 0;
        foreach (ref var start in starts)
            start = end += start;
        // Backwards, so that each cell keeps the order of adding and each start ends up in place.
        for (var i = Count - 1; i >= 0; i--)
            _sorted.Set(--_starts[_buckets[i]], _added.X[i], _added.Z[i], _added.Radii[i], i);
    }

    /// <summary>Where the cells with that x begin.</summary>
    private int ColumnStart(int x) => (x - _cellBounds.Left) % MaxCells * _columnLength;

    private static int CellIndex(float coordinate) => (int)MathF.Floor(Math.Clamp(coordinate, -1e6f, 1e6f) / CellSize);

    /// <summary>A structure of arrays, so that one instruction can compare several circles.</summary>
    private readonly struct Circles(int size)
    {
        // The last circles are read together with what follows them.
        public readonly float[] X = new float[size + BatchSize];
        public readonly float[] Z = new float[size + BatchSize];
        public readonly float[] Radii = new float[size + BatchSize];
        public readonly int[] Numbers = new int[size];

        /// <summary>A bit for each touched circle among eight.</summary>
        public uint GetTouchMask(int first, Vector256<float> middleX, Vector256<float> middleZ, Vector256<float> radius)
        {
            var (x, z) = (Load(X, first) - middleX, Load(Z, first) - middleZ);
            var reach = Load(Radii, first) + radius;
            return Vector256.LessThanOrEqual(x * x + z * z, reach * reach).ExtractMostSignificantBits();
        }

        public void Set(int index, float x, float z, float radius, int number) =>
            (X[index], Z[index], Radii[index], Numbers[index]) = (x, z, radius, number);

        public void CopyTo(in Circles target, int count)
        {
            Array.Copy(X, target.X, count);
            Array.Copy(Z, target.Z, count);
            Array.Copy(Radii, target.Radii, count);
            Array.Copy(Numbers, target.Numbers, count);
        }
    }
}
