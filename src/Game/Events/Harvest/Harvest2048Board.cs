namespace Quorvane.Events;

public enum HarvestDirection
{
    Left,
    Right,
    Up,
    Down,
}

/// <summary>A tile that slid to another cell.</summary>
public readonly record struct HarvestTileMove(int FromIndex, int ToIndex);

/// <summary>Two tiles that became one; the first is the one nearer to the edge.</summary>
public readonly record struct HarvestTileMerge(int FromIndexA, int FromIndexB, int ToIndex, int Value);

public sealed record Harvest2048MoveResult
{
    public List<HarvestTileMove> Moves { get; } = [];
    public List<HarvestTileMerge> Merges { get; } = [];
    public int MergedSum => Merges.Sum(static merge => merge.Value);
}

/// <summary>
/// A square board, stored row by row from the top. Tiles slide until blocked, and equal ones merge, each once per move. Locked cells act as walls.
/// </summary>
public sealed class Harvest2048Board(int size)
{
    /// <summary>Tiles don't grow beyond this.</summary>
    public const int MaxMergeValue = 2048;

    private List<int> _cells = [];

    public IReadOnlyList<int> Cells => _cells;

    /// <summary>One bit for each cell that is open.</summary>
    public long UnlockedMask { get; private set; }

    /// <summary>What a harvest brings.</summary>
    public int Sum { get; private set; }

    public bool HasRoom { get; private set; }

    /// <summary>Only a harvest is possible.</summary>
    public bool IsFullAndBlocked { get; private set; }

    /// <summary>Plays directly on the save record's cells.</summary>
    public void Bind(List<int> cells, long unlockedMask)
    {
        (_cells, UnlockedMask) = (cells, unlockedMask);
        UpdateState();
    }

    public bool IsUnlocked(int index) => (UnlockedMask >> index & 1) != 0;

    /// <summary>Whether the cell can be unlocked: it is locked and next to an open one.</summary>
    public bool IsUnlockable(int index)
    {
        var column = index % size;
        return !IsUnlocked(index)
            && (index >= size && IsUnlocked(index - size) || index + size < size * size && IsUnlocked(index + size)
                || column > 0 && IsUnlocked(index - 1) || column < size - 1 && IsUnlocked(index + 1));
    }

    public void Unlock(int index)
    {
        UnlockedMask |= 1L << index;
        UpdateState();
    }

    /// <summary>False when nothing can move that way.</summary>
    public bool TryMove(HarvestDirection direction, out Harvest2048MoveResult result)
    {
        result = new Harvest2048MoveResult();
        var movedCells = new int[_cells.Count];
        var segment = new List<int>();
        for (var line = 0; line < size; line++)
        {
            for (var step = 0; step < size; step++)
            {
                var index = IndexOf(direction, line, step);
                if (IsUnlocked(index))
                    segment.Add(index);
                else
                    SlideSegment(segment, movedCells, result);
            }
            SlideSegment(segment, movedCells, result);
        }
        if (result.Moves.Count + result.Merges.Count == 0)
            return false;
        for (var index = 0; index < movedCells.Length; index++)
            _cells[index] = movedCells[index];
        UpdateState();
        return true;
    }

    /// <summary>Adds a tile on a random free cell; returns its index, or null if full.</summary>
    public int? Spawn(int value)
    {
        if (!HasRoom)
            return null;
        var free = Enumerable.Range(0, _cells.Count).Where(IsFree).ToArray();
        var index = free[Gambler.Gamble(free.Length)];
        _cells[index] = value;
        UpdateState();
        return index;
    }

    /// <summary>Clears the board and returns its sum.</summary>
    public int HarvestAll()
    {
        var sum = Sum;
        for (var index = 0; index < _cells.Count; index++)
            _cells[index] = 0;
        UpdateState();
        return sum;
    }

    /// <summary>Caches the board's state, which screens read every frame.</summary>
    private void UpdateState()
    {
        var cells = Enumerable.Range(0, _cells.Count);
        Sum = _cells.Sum();
        HasRoom = cells.Any(IsFree);
        IsFullAndBlocked = !HasRoom && !cells.Any(index =>
            index % size < size - 1 && CanMerge(index, index + 1) || index + size < _cells.Count && CanMerge(index, index + size));
    }

    private bool IsFree(int index) => _cells[index] == 0 && IsUnlocked(index);

    private bool CanMerge(int first, int second) => _cells[first] == _cells[second] && _cells[first] is > 0 and < MaxMergeValue;

    /// <summary>The index of a cell on a line of movement, counted from the edge that tiles move towards.</summary>
    private int IndexOf(HarvestDirection direction, int line, int step) => direction switch
    {
        HarvestDirection.Left => line * size + step,
        HarvestDirection.Right => line * size + size - 1 - step,
        HarvestDirection.Up => step * size + line,
        _ => (size - 1 - step) * size + line,
    };

    /// <summary>Moves and merges the tiles between two walls, then clears the segment.</summary>
    private void SlideSegment(List<int> segment, int[] movedCells, Harvest2048MoveResult result)
    {
        var tiles = segment.FindAll(index => _cells[index] != 0);
        for (int tile = 0, slot = 0; tile < tiles.Count; tile++, slot++)
        {
            var (from, to) = (tiles[tile], segment[slot]);
            movedCells[to] = _cells[from];
            if (tile + 1 < tiles.Count && CanMerge(from, tiles[tile + 1]))
                result.Merges.Add(new HarvestTileMerge(from, tiles[++tile], to, movedCells[to] *= 2));
            else if (from != to)
                result.Moves.Add(new HarvestTileMove(from, to));
        }
        segment.Clear();
    }
}
