using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>All colliders of a world: tells them when they meet and part, and finds them by place.</summary>
public sealed class Space
{
    private const int Layers = 32;

    private readonly List<Collider>[] _colliders = new List<Collider>[Layers];
    private readonly CellGrid[] _grids = new CellGrid[Layers];
    private readonly List<(int A, int B)> _pairs = [];
    private readonly List<Collider> _touching = [];
    private readonly List<(Collider, Collider)> _met = [];
    private readonly List<(Collider, Collider)> _parted = [];
    private long _stamp;

    internal Space()
    {
        for (var layer = 0; layer < Layers; layer++)
            (_colliders[layer], _grids[layer]) = ([], new CellGrid());
    }

    /// <summary>Colliders of these two layers tell each other when they meet.</summary>
    public void LetMeet(int layerA, int layerB)
    {
        var pair = (Math.Min(layerA, layerB), Math.Max(layerA, layerB));
        if (!_pairs.Contains(pair))
            _pairs.Add(pair);
    }

    /// <summary>All colliders of the layers within a circle; as many as the buffer holds.</summary>
    public int FindInCircle(Vector3 middle, float radius, int layers, Span<Collider> found)
    {
        var count = 0;
        for (var layer = 0; layer < Layers; layer++)
        {
            if ((layers & (1 << layer)) == 0)
                continue;
            foreach (var collider in _colliders[layer])
            {
                collider.Sync();
                if (count < found.Length && collider.Touches(middle, radius))
                    found[count++] = collider;
            }
        }
        return count;
    }

    /// <summary>All colliders of the layers that a circle touches on its way, the nearest first.</summary>
    public int FindOnWay(Vector3 from, Vector3 direction, float length, float radius, int layers, Span<Collider> found)
    {
        direction = Vector3.Normalize(Flat.OnGround(direction));
        var count = 0;
        for (var layer = 0; layer < Layers; layer++)
        {
            if ((layers & (1 << layer)) == 0)
                continue;
            foreach (var collider in _colliders[layer])
            {
                collider.Sync();
                if (count < found.Length && collider.Touches(NearestOnWay(collider.Middle), radius))
                    found[count++] = collider;
            }
        }
        found[..count].Sort((a, b) => Along(a).CompareTo(Along(b)));
        return count;

        float Along(Collider collider) => Vector3.Dot(Flat.OnGround(collider.Middle - from), direction);

        Vector3 NearestOnWay(Vector3 middle) =>
            from + direction * Math.Clamp(Vector3.Dot(Flat.OnGround(middle - from), direction), 0, length);
    }

    internal void Add(Collider collider)
    {
        collider.Slot = _colliders[collider.Object.Layer].Count;
        collider.SpaceLayer = collider.Object.Layer;
        _colliders[collider.SpaceLayer].Add(collider);
    }

    internal void Remove(Collider collider)
    {
        var layer = _colliders[collider.SpaceLayer];
        var last = layer[^1];
        layer[collider.Slot] = last;
        last.Slot = collider.Slot;
        layer.RemoveAt(layer.Count - 1);
        collider.Slot = -1;
    }

    internal void Step()
    {
        _stamp++;
        SyncMeetingLayers();
        foreach (var (a, b) in _pairs)
            Meet(a, b);
        FindParted();
        Tell(_parted, static (component, other) => component.ContactExit(other));
        Tell(_met, static (component, other) => component.ContactEnter(other));
    }

    private void SyncMeetingLayers()
    {
        var synced = 0;
        foreach (var (a, b) in _pairs)
            synced |= (1 << a) | (1 << b);
        for (var layer = 0; layer < Layers; layer++)
        {
            if ((synced & (1 << layer)) == 0)
                continue;
            _grids[layer].Clear();
            foreach (var collider in _colliders[layer])
            {
                collider.Sync();
                _grids[layer].Add(collider.Middle, collider.Reach);
            }
        }
    }

    /// <summary>The layer with fewer colliders asks the grid of the other one.</summary>
    private void Meet(int a, int b)
    {
        if (_colliders[a].Count == 0 || _colliders[b].Count == 0)
            return;
        var (few, many) = _colliders[a].Count <= _colliders[b].Count ? (a, b) : (b, a);
        var found = _colliders[many];
        foreach (var asking in _colliders[few])
        {
            foreach (var number in _grids[many].Near(asking.Middle, asking.Reach))
            {
                if (found[number] != asking && AreTouching(asking, found[number]))
                    Remember(asking, found[number]);
            }
        }
    }

    /// <summary>The collider of the lower layer keeps the contact; it seldom has more than a few.</summary>
    private void Remember(Collider one, Collider other)
    {
        if ((one.SpaceLayer, one.Object.Number).CompareTo((other.SpaceLayer, other.Object.Number)) > 0)
            (one, other) = (other, one);
        foreach (ref var contact in CollectionsMarshal.AsSpan(one.Touching))
        {
            if (contact.Other != other)
                continue;
            contact.Stamp = _stamp;
            return;
        }
        if (one.Touching.Count == 0)
            _touching.Add(one);
        one.Touching.Add((other, _stamp));
        _met.Add((one, other));
    }

    private void FindParted()
    {
        for (var i = _touching.Count - 1; i >= 0; i--)
        {
            var contacts = _touching[i].Touching;
            for (var j = contacts.Count - 1; j >= 0; j--)
            {
                if (contacts[j].Stamp == _stamp)
                    continue;
                _parted.Add((_touching[i], contacts[j].Other));
                contacts.RemoveAt(j);
            }
            if (contacts.Count == 0)
                _touching.RemoveAt(i);
        }
    }

    /// <summary>Asked only of colliders whose circles overlap.</summary>
    private static bool AreTouching(Collider one, Collider other)
    {
        if (one is CircleCollider)
            return other is CircleCollider || one.Reaches(other.ClosestPoint(one.Middle));
        if (other is CircleCollider)
            return other.Reaches(one.ClosestPoint(other.Middle));
        return one is BoxCollider box && other is BoxCollider another && box.Crosses(another) && another.Crosses(box);
    }

    private static void Tell(List<(Collider, Collider)> contacts, Action<Component, Collider> tell)
    {
        for (var i = 0; i < contacts.Count; i++)
        {
            var (one, other) = contacts[i];
            TellOne(one, other, tell);
            TellOne(other, one, tell);
        }
        contacts.Clear();
    }

    /// <summary>Both the collider's object and the body that carries it hear of the contact.</summary>
    private static void TellOne(Collider collider, Collider other, Action<Component, Collider> tell)
    {
        var told = collider.Object;
        TellObject(told, other, tell);
        var carrier = told.Parent?.GetInParents<Body>()?.Object;
        if (carrier is not null)
            TellObject(carrier, other, tell);
    }

    private static void TellObject(SceneObject told, Collider other, Action<Component, Collider> tell)
    {
        for (var i = 0; i < told.Components.Count; i++)
        {
            var component = told.Components[i];
            if (!component.IsRunning)
                continue;
            try { tell(component, other); }
            catch (Exception exception) { Log.Error("[Contact] " + exception); }
        }
    }
}
