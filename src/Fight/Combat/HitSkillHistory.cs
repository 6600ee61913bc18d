namespace Quorvane.Combat;

/// <summary>The ids of one attacker's hits on a fighter, ascending. Ids grow over time, so nearly every lookup and insert is at the end.</summary>
public sealed class HitSkillHistory
{
    private int[] _ids = [];
    private int _newest = int.MinValue;

    public int Count { get; private set; }

    public bool Contains(int id) => id <= _newest && Find(id) >= 0;

    /// <summary>False when the id is known.</summary>
    public bool Add(int id)
    {
        // For a missing id, the search returns the complement of its insertion index.
        var index = id > _newest ? Count : ~Find(id);
        if (index < 0)
            return false;
        if (Count == _ids.Length)
            Array.Resize(ref _ids, Math.Max(8, Count * 2));
        Array.Copy(_ids, index, _ids, index + 1, Count - index);
        _ids[index] = id;
        _newest = _ids[Count++];
        return true;
    }

    public void Clear() => (Count, _newest) = (0, int.MinValue);

    private int Find(int id) => Array.BinarySearch(_ids, 0, Count, id);
}
