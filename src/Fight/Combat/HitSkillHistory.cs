namespace Quorvane.Combat;

/// <summary>
/// The ids of the hits that a fighter has taken, in ascending order. Ids grow with time, so nearly every question and
/// every new id is about the end.
/// </summary>
public sealed class HitSkillHistory
{
    private int[] _ids = [];
    private int _newest = int.MinValue;

    public int Count { get; private set; }

    public bool Contains(int id) => id <= _newest && Find(id) >= 0;

    /// <summary>False when the id is known.</summary>
    public bool Add(int id)
    {
        // What the search answers for an id that isn't there is the complement of its place.
        var place = id > _newest ? Count : ~Find(id);
        if (place < 0)
            return false;
        if (Count == _ids.Length)
            Array.Resize(ref _ids, Math.Max(8, Count * 2));
        Array.Copy(_ids, place, _ids, place + 1, Count - place);
        _ids[place] = id;
        _newest = _ids[Count++];
        return true;
    }

    public void Clear() => (Count, _newest) = (0, int.MinValue);

    private int Find(int id) => Array.BinarySearch(_ids, 0, Count, id);
}
