using System.Numerics;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>All colliders of a world: tells them when they meet and part, and finds them by place.</summary>
public sealed class Space
{
    private const int Layers = 32;

    private readonly ColliderLayer[] _layers = new ColliderLayer[Layers];
    private readonly List<(int A, int B)> _pairs = [];
    private readonly Contacts _contacts = new();
    private readonly List<(Collider, Collider)> _met = [];
    private readonly List<(Collider, Collider)> _parted = [];
    private uint _numbers;

    internal Space()
    {
        for (var layer = 0; layer < Layers; layer++)
            _layers[layer] = new ColliderLayer(layer);
    }

    /// <summary>Enables contacts between colliders of these two layers.</summary>
    public void EnableContacts(int layerA, int layerB)
    {
        var pair = (Math.Min(layerA, layerB), Math.Max(layerA, layerB));
        if (!_pairs.Contains(pair))
            _pairs.Add(pair);
    }

    /// <summary>Finds the colliders of these layers that touch a circle, as many as the buffer holds.</summary>
    public int FindInCircle(Vector3 middle, float radius, int layers, Span<Collider> found)
    {
        var count = 0;
        for (var layer = 0; layer < Layers; layer++)
        {
            if ((layers & (1 << layer)) == 0)
                continue;
            foreach (ref var entry in _layers[layer].Entries)
            {
                if (count < found.Length && entry.IsNear(middle, radius) && entry.Collider.Touches(middle, radius))
                    found[count++] = entry.Collider;
            }
        }
        return count;
    }

    /// <summary>Finds the colliders of these layers that a circle touches along its path, nearest first; as many as the buffer holds.</summary>
    public int FindAlongPath(Vector3 from, Vector3 direction, float length, float radius, int layers, Span<Collider> found)
    {
        direction = Vector3.Normalize(Flat.OnGround(direction));
        var (middle, reach) = (from + direction * (length / 2), length / 2 + radius);
        var count = 0;
        for (var layer = 0; layer < Layers; layer++)
        {
            if ((layers & (1 << layer)) == 0)
                continue;
            foreach (ref var entry in _layers[layer].Entries)
            {
                if (count < found.Length && entry.IsNear(middle, reach) && entry.Collider.Touches(NearestOnWay(entry.Collider.Middle), radius))
                    found[count++] = entry.Collider;
            }
        }
        found[..count].Sort((a, b) => Along(a).CompareTo(Along(b)));
        return count;

        float Along(Collider collider) => Vector3.Dot(Flat.OnGround(collider.Middle - from), direction);

        Vector3 NearestOnWay(Vector3 middle) =>
            from + direction * Math.Clamp(Vector3.Dot(Flat.OnGround(middle - from), direction), 0, length);
    }

    internal ColliderLayer Add(Collider collider)
    {
        if (collider.Number == 0)
            collider.Number = ++_numbers;
        var layer = _layers[collider.Object.Layer];
        layer.Add(collider);
        return layer;
    }

    internal void Step()
    {
        _contacts.BeginStep();
        SyncContactLayers();
        foreach (var (a, b) in _pairs)
            Meet(_layers[a], _layers[b]);
        _contacts.RemoveEnded(_parted);
        Tell(_parted, static (component, other) => component.ContactExit(other));
        Tell(_met, static (component, other) => component.ContactEnter(other));
    }

    private void SyncContactLayers()
    {
        var synced = 0;
        foreach (var (a, b) in _pairs)
            synced |= (1 << a) | (1 << b);
        foreach (var layer in _layers)
        {
            if ((synced & (1 << layer.Number)) != 0)
                layer.Sync();
        }
    }

    /// <summary>The layer with fewer colliders asks the grid of the other one.</summary>
    private void Meet(ColliderLayer a, ColliderLayer b)
    {
        if (a.Count == 0 || b.Count == 0)
            return;
        var (few, many) = a.Count <= b.Count ? (a, b) : (b, a);
        foreach (ref var asking in few.Entries)
        {
            foreach (var number in many.Grid.Near(asking.Middle, asking.Reach))
            {
                ref var found = ref many.Entries[number];
                if (found.Number != asking.Number && asking.Touches(found))
                    Remember(asking, ref found, few.Number.CompareTo(many.Number));
            }
        }
    }

    /// <summary>The collider of the lower layer is told first; within a layer, that of the older object.</summary>
    private void Remember(in ColliderLayer.Entry asking, ref ColliderLayer.Entry found, int order)
    {
        if (order == 0)
            order = asking.Collider.Object.Number.CompareTo(found.Collider.Object.Number);
        if (order <= 0 ? _contacts.Add(asking, found, ref found.LastContact) : _contacts.Add(found, asking, ref found.LastContact))
            _met.Add(order <= 0 ? (asking.Collider, found.Collider) : (found.Collider, asking.Collider));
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

    /// <summary>Tells both the collider's object and the body that carries it.</summary>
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
            catch (Exception exception) when (told.World.Failed is not null) { told.World.Failed(exception); }
        }
    }
}
