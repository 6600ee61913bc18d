using System.Numerics;

namespace Quorvane.Combat;

/// <summary>
/// The ids of the hits that a fighter has taken. Ids grow by one from skill to skill, so many of them are kept as
/// words of 64 bits; few or scattered ones are kept one by one.
/// </summary>
public sealed class HitSkillHistory
{
    private const int FewIds = 256;
    private const int LeastIdsPerWord = 2;
    private const int WantedIdsPerWord = 4;

    private readonly HashSet<int> _single = [];
    private readonly Dictionary<int, ulong> _words = [];
    private int _nextCompaction = FewIds + 1;

    public int Count { get; private set; }

    private bool IsCompact => _words.Count > 0;

    public bool Contains(int id) => IsCompact ? (_words.GetValueOrDefault(id >> 6) & Bit(id)) != 0 : _single.Contains(id);

    /// <summary>False when the id is known.</summary>
    public bool Add(int id)
    {
        if (!(IsCompact ? AddToWord(id) : _single.Add(id)))
            return false;
        Count++;
        if (!IsCompact && Count >= _nextCompaction)
            Compact();
        else if (IsCompact && Count < LeastIdsPerWord * _words.Count)
            Expand();
        return true;
    }

    public void Clear()
    {
        _single.Clear();
        _words.Clear();
        (Count, _nextCompaction) = (0, FewIds + 1);
    }

    private static ulong Bit(int id) => 1ul << (id & 63);

    private bool AddToWord(int id)
    {
        var word = _words.GetValueOrDefault(id >> 6);
        _words[id >> 6] = word | Bit(id);
        return (word & Bit(id)) == 0;
    }

    private void Compact()
    {
        foreach (var id in _single)
            AddToWord(id);
        if (Count >= WantedIdsPerWord * _words.Count)
        {
            _single.Clear();
            return;
        }
        _words.Clear();
        _nextCompaction = Count * 2;
    }

    private void Expand()
    {
        foreach (var (key, word) in _words)
        {
            for (var left = word; left != 0; left &= left - 1)
                _single.Add((key << 6) + BitOperations.TrailingZeroCount(left));
        }
        _words.Clear();
        _nextCompaction = Count * 2;
    }
}
