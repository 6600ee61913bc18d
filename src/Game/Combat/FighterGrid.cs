namespace Quorvane.Combat;

/// <summary>Fighters sorted into square cells of the ground, in the order of the list that it was filled from.</summary>
internal sealed class FighterGrid
{
    public const float CellSize = 2.5f;
    private const int Buckets = 1024;
    private const float Edge = 1e7f;

    private readonly int[] _first = new int[Buckets];
    private Entry[] _entries = new Entry[256];

    public FighterGrid() => Array.Fill(_first, -1);

    public int Count { get; private set; }

    public static int Cell(float place) => (int)MathF.Floor(Math.Clamp(place, -Edge, Edge) / CellSize);

    public void Fill(List<Character>? fighters)
    {
        Array.Fill(_first, -1);
        Count = fighters?.Count ?? 0;
        if (Count > _entries.Length)
            _entries = new Entry[Count * 2];
        // Each cell's chain is built from its end, so that it runs in the list's order.
        for (var i = Count - 1; i >= 0; i--)
        {
            var place = fighters![i].Position;
            var (x, z) = (Cell(place.X), Cell(place.Z));
            ref var first = ref _first[Bucket(x, z)];
            _entries[i] = new Entry(fighters[i], x, z, first);
            first = i;
        }
    }

    /// <summary>The first fighter of a cell; the number is its place in the list, −1 is none.</summary>
    public int First(int x, int z) => Skip(_first[Bucket(x, z)], x, z);

    public int Next(int entry) => Skip(_entries[entry].Next, _entries[entry].X, _entries[entry].Z);

    public Character this[int entry] => _entries[entry].Fighter;

    private int Skip(int entry, int x, int z)
    {
        while (entry >= 0 && (_entries[entry].X != x || _entries[entry].Z != z))
            entry = _entries[entry].Next;
        return entry;
    }

    private static int Bucket(int x, int z) => (int)((uint)(x * 73856093 ^ z * 19349663) % Buckets);

    private readonly record struct Entry(Character Fighter, int X, int Z, int Next);
}
