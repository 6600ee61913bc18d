using System.Runtime.InteropServices;

namespace Engine.Physics;

/// <summary>Who touches whom, from one step to the next.</summary>
internal sealed class Contacts
{
    private readonly List<Contact> _contacts = [];
    private readonly Dictionary<ulong, int> _indices = [];
    private long _step;

    public void BeginStep() => _step++;

    /// <summary>Notes that two touch in this step; true when they didn't in the last one.</summary>
    /// <param name="lastContact">Caches the index of one collider's last contact: most have only one.</param>
    public bool Add(in ColliderLayer.Entry first, in ColliderLayer.Entry second, ref int lastContact)
    {
        var pair = (ulong)first.Id << 32 | second.Id;
        var contacts = CollectionsMarshal.AsSpan(_contacts);
        if ((uint)lastContact < (uint)contacts.Length && contacts[lastContact].Pair == pair)
        {
            contacts[lastContact].Step = _step;
            return false;
        }
        ref var index = ref CollectionsMarshal.GetValueRefOrAddDefault(_indices, pair, out var isKnown);
        if (isKnown)
        {
            contacts[lastContact = index].Step = _step;
            return false;
        }
        lastContact = index = _contacts.Count;
        _contacts.Add(new Contact(first.Collider, second.Collider, pair) { Step = _step });
        return true;
    }

    /// <summary>Removes pairs that have parted.</summary>
    public void RemoveEnded(List<(Collider, Collider)> ended)
    {
        for (var i = _contacts.Count - 1; i >= 0; i--)
        {
            if (_contacts[i].Step == _step)
                continue;
            ended.Add((_contacts[i].First, _contacts[i].Second));
            _indices.Remove(_contacts[i].Pair);
            _contacts[i] = _contacts[^1];
            _contacts.RemoveAt(_contacts.Count - 1);
            if (i < _contacts.Count)
                _indices[_contacts[i].Pair] = i;
        }
    }

    private record struct Contact(Collider First, Collider Second, ulong Pair)
    {
        public long Step;
    }
}
