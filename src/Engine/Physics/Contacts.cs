using System.Runtime.InteropServices;

namespace Engine.Physics;

/// <summary>Who touches whom, from one step to the next.</summary>
internal sealed class Contacts
{
    private readonly List<Contact> _all = [];
    private readonly Dictionary<ulong, int> _places = [];
    private long _step;

    public void BeginStep() => _step++;

    /// <summary>Notes that two touch in this step; true when they didn't in the last one.</summary>
    /// <param name="last">Caches the index of one collider's last contact: most have only one.</param>
    public bool Add(in ColliderLayer.Entry one, in ColliderLayer.Entry other, ref int last)
    {
        var pair = (ulong)one.Number << 32 | other.Number;
        var all = CollectionsMarshal.AsSpan(_all);
        if ((uint)last < (uint)all.Length && all[last].Pair == pair)
        {
            all[last].Step = _step;
            return false;
        }
        ref var place = ref CollectionsMarshal.GetValueRefOrAddDefault(_places, pair, out var isKnown);
        if (isKnown)
        {
            all[last = place].Step = _step;
            return false;
        }
        last = place = _all.Count;
        _all.Add(new Contact(one.Collider, other.Collider, pair) { Step = _step });
        return true;
    }

    /// <summary>Removes pairs that have parted.</summary>
    public void RemoveEnded(List<(Collider, Collider)> parted)
    {
        for (var i = _all.Count - 1; i >= 0; i--)
        {
            if (_all[i].Step == _step)
                continue;
            parted.Add((_all[i].One, _all[i].Other));
            _places.Remove(_all[i].Pair);
            _all[i] = _all[^1];
            _all.RemoveAt(_all.Count - 1);
            if (i < _all.Count)
                _places[_all[i].Pair] = i;
        }
    }

    private record struct Contact(Collider One, Collider Other, ulong Pair)
    {
        public long Step;
    }
}
