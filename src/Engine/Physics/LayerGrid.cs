namespace Engine.Physics;

/// <summary>The colliders of one layer, sorted into square cells by their middle; filled at most once a step.</summary>
internal sealed class LayerGrid
{
    private const float CellSize = 4;
    private const int Buckets = 1024;

    private readonly int[] _first = new int[Buckets];
    private readonly List<(Collider Collider, int X, int Z, int Next)> _entries = [];
    private readonly List<Collider> _near = [];
    private float _longestReach;
    private bool _isFilled;

    public void Clear() => _isFilled = false;

    public void Fill(List<Collider> colliders)
    {
        if (_isFilled)
            return;
        _isFilled = true;
        _entries.Clear();
        Array.Fill(_first, -1);
        _longestReach = 0;
        foreach (var collider in colliders)
        {
            _longestReach = Math.Max(_longestReach, collider.Reach);
            var (x, z) = (Cell(collider.Middle.X), Cell(collider.Middle.Z));
            ref var first = ref _first[Bucket(x, z)];
            _entries.Add((collider, x, z, first));
            first = _entries.Count - 1;
        }
    }

    /// <summary>All colliders that could touch this one; the list is valid until the next call.</summary>
    public List<Collider> Near(Collider asking)
    {
        _near.Clear();
        var reach = asking.Reach + _longestReach;
        var (left, right) = (Cell(asking.Middle.X - reach), Cell(asking.Middle.X + reach));
        var (near, far) = (Cell(asking.Middle.Z - reach), Cell(asking.Middle.Z + reach));
        if ((long)(right - left + 1) * (far - near + 1) > _entries.Count)
        {
            foreach (var entry in _entries)
                Consider(entry.Collider, asking);
            return _near;
        }
        for (var x = left; x <= right; x++)
        {
            for (var z = near; z <= far; z++)
            {
                for (var i = _first[Bucket(x, z)]; i >= 0; i = _entries[i].Next)
                {
                    if (_entries[i].X == x && _entries[i].Z == z)
                        Consider(_entries[i].Collider, asking);
                }
            }
        }
        return _near;
    }

    private void Consider(Collider candidate, Collider asking)
    {
        var reach = candidate.Reach + asking.Reach;
        if (Flat.DistanceSquared(candidate.Middle, asking.Middle) <= reach * reach)
            _near.Add(candidate);
    }

    private static int Cell(float place) => (int)MathF.Floor(Math.Clamp(place, -1e6f, 1e6f) / CellSize);

    private static int Bucket(int x, int z) => (int)((uint)(x * 73856093 ^ z * 19349663) % Buckets);
}
