namespace Quorvane.Combat;

/// <summary>Maps stats to numbers without hashing; iterates in the order of first write.</summary>
public sealed class StatMap
{
    private static readonly int Stats = (int)Enum.GetValues<StatType>().Max() + 1;

    private readonly byte[] _places = new byte[Stats];
    private StatType[] _keys = new StatType[8];
    private BigNumber[] _values = new BigNumber[8];

    public int Count { get; private set; }

    /// <summary>0 for a stat that was never written.</summary>
    public BigNumber this[StatType stat]
    {
        get => (uint)stat < (uint)Stats && _places[(int)stat] is var place and > 0 ? _values[place - 1] : default;
        set
        {
            ref var place = ref _places[(int)stat];
            if (place == 0)
                place = Append(stat);
            _values[place - 1] = value;
        }
    }

    public IEnumerable<KeyValuePair<StatType, BigNumber>> Entries =>
        Enumerable.Range(0, Count).Select(place => KeyValuePair.Create(_keys[place], _values[place]));

    public StatType KeyAt(int index) => _keys[index];

    public bool Contains(StatType stat) => (uint)stat < (uint)Stats && _places[(int)stat] > 0;

    public void Clear()
    {
        for (var i = 0; i < Count; i++)
            _places[(int)_keys[i]] = 0;
        Array.Clear(_values, 0, Count);
        Count = 0;
    }

    private byte Append(StatType stat)
    {
        if (Count == _keys.Length)
        {
            Array.Resize(ref _keys, Count * 2);
            Array.Resize(ref _values, Count * 2);
        }
        _keys[Count] = stat;
        return (byte)++Count;
    }
}
