using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// Finds circles on the field by place. They are sorted into square cells, and the cells of a row lie side by side in
/// memory, so a search reads a few short stretches. A few circles are looked through one by one.
/// </summary>
public sealed class CellGrid
{
    private const float CellSize = 2;
    private const int Row = 64;
    private const int Buckets = Row * Row;
    private const int Few = 64;

    private readonly int[] _starts = new int[Buckets + 1];
    private Entry[] _entries = new Entry[64];
    private Entry[] _sorted = new Entry[64];
    private int[] _found = new int[64];
    private float _longestRadius;
    private bool _isSorted;

    public int Count { get; private set; }

    public void Clear() => (Count, _longestRadius, _isSorted) = (0, 0, false);

    /// <summary>Numbers them from 0 in the order of their adding.</summary>
    public void Add(Vector3 middle, float radius = 0)
    {
        if (Count == _entries.Length)
        {
            Array.Resize(ref _entries, Count * 2);
            (_sorted, _found) = (new Entry[Count * 2], new int[Count * 2]);
        }
        _entries[Count] = new Entry(middle.X, middle.Z, radius, Count);
        _longestRadius = Math.Max(_longestRadius, radius);
        Count++;
        _isSorted = false;
    }

    /// <summary>The numbers of all that a circle touches; valid until the next call.</summary>
    public ReadOnlySpan<int> Near(Vector3 middle, float radius)
    {
        if (Count <= Few)
            return _found.AsSpan(0, Search(_entries.AsSpan(0, Count), middle, radius, 0));
        if (!_isSorted)
            Sort();
        var reach = radius + _longestRadius;
        var (left, right) = (Cell(middle.X - reach), Cell(middle.X + reach));
        var (near, far) = (Cell(middle.Z - reach), Cell(middle.Z + reach));
        if (right - left >= Row || far - near >= Row)
            return _found.AsSpan(0, Search(_entries.AsSpan(0, Count), middle, radius, 0));
        var found = 0;
        for (var x = left; x <= right; x++)
        {
            var from = (x * Row + near) & (Buckets - 1);
            var to = from + far - near + 1;
            found = Search(_sorted.AsSpan(_starts[from].._starts[Math.Min(to, Buckets)]), middle, radius, found);
            if (to > Buckets)
                found = Search(_sorted.AsSpan(0, _starts[to - Buckets]), middle, radius, found);
        }
        return _found.AsSpan(0, found);
    }

    private void Sort()
    {
        _isSorted = true;
        Array.Clear(_starts);
        for (var i = 0; i < Count; i++)
            _starts[Bucket(_entries[i])]++;
        for (int bucket = 0, end = 0; bucket <= Buckets; bucket++)
            _starts[bucket] = end += _starts[bucket];
        // From the last to the first, so that each cell keeps the order of adding and each start ends up in place.
        for (var i = Count - 1; i >= 0; i--)
            _sorted[--_starts[Bucket(_entries[i])]] = _entries[i];
    }

    private int Search(ReadOnlySpan<Entry> entries, Vector3 middle, float radius, int found)
    {
        foreach (ref readonly var entry in entries)
        {
            var (x, z, reach) = (entry.X - middle.X, entry.Z - middle.Z, entry.Radius + radius);
            if (x * x + z * z <= reach * reach)
                _found[found++] = entry.Number;
        }
        return found;
    }

    private static int Cell(float place) => (int)MathF.Floor(Math.Clamp(place, -1e6f, 1e6f) / CellSize);

    /// <summary>Cells far apart share a bucket; the distance tells them apart.</summary>
    private static int Bucket(in Entry entry) => (Cell(entry.X) * Row + Cell(entry.Z)) & (Buckets - 1);

    private readonly record struct Entry(float X, float Z, float Radius, int Number);
}
