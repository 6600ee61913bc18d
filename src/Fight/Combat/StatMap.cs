namespace Quorvane.Combat;

/// <summary>Maps stats to numbers without hashing; iterates in the order of first write.</summary>
public sealed class StatMap
{
    private static readonly int StatCount = (int)Enum.GetValues<StatType>().Max() + 1;

    private readonly byte[] _slots = new byte[StatCount];
    private StatType[] _keys = new StatType[8];
    private BigNumber[] _values = new BigNumber[8];

    public int Count { get; private set; }

    /// <summary>0 for a stat that was never written.</summary>
    public BigNumber this[StatType stat]
    {
        get => (uint)stat < (uint)StatCount && _slots[(int)stat] is var slot and > 0 ? _values[slot - 1] : default;
        set
        {
            ref var slot = ref _slots[(int)stat];
            if (slot == 0)
                slot = Append(stat);
            _values[slot - 1] = value;
        }
    }

    public IEnumerable<KeyValuePair<StatType, BigNumber>> Entries =>
        Enumerable.Range(0, Count).Select(index => KeyValuePair.Create(_keys[index], _values[index]));

    public StatType KeyAt(int index) => _keys[index];

    public bool Contains(StatType stat) => (uint)stat < (uint)StatCount && _slots[(int)stat] > 0;

    public void Clear()
    {
        for (var i = 0; i < Count; i++)
            _slots[(int)_keys[i]] = 0;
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
