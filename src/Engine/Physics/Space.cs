using System.Numerics;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>All colliders of a world: tells them when they meet and part, and finds them by position.</summary>
public sealed class Space
{
    private const int LayerCount = 32;

    private readonly ColliderLayer[] _layers = new ColliderLayer[LayerCount];
    private readonly List<(int A, int B)> _pairs = [];
    private readonly Contacts _contacts = new();
    private readonly List<(Collider, Collider)> _newContacts = [];
    private readonly List<(Collider, Collider)> _endedContacts = [];
    private uint _lastId;

    internal Space()
    {
        for (var layer = 0; layer < LayerCount; layer++)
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
    public int FindInCircle(Vector3 center, float radius, int layerMask, Span<Collider> results)
    {
        var count = 0;
        for (var layer = 0; layer < LayerCount; layer++)
        {
            if ((layerMask & (1 << layer)) == 0)
                continue;
            foreach (ref var entry in _layers[layer].Entries)
            {
                if (count < results.Length && entry.IsNear(center, radius) && entry.Collider.Touches(center, radius))
                    results[count++] = entry.Collider;
            }
        }
        return count;
    }

    /// <summary>Finds the colliders of these layers that a circle touches along its path, nearest first; as many as the buffer holds.</summary>
    public int FindAlongPath(Vector3 from, Vector3 direction, float length, float radius, int layerMask, Span<Collider> results)
    {
        direction = Vector3.Normalize(Flat.OnGround(direction));
        var (center, reach) = (from + direction * (length / 2), length / 2 + radius);
        var count = 0;
        for (var layer = 0; layer < LayerCount; layer++)
        {
            if ((layerMask & (1 << layer)) == 0)
                continue;
            foreach (ref var entry in _layers[layer].Entries)
            {
                if (count < results.Length && entry.IsNear(center, reach) && entry.Collider.Touches(NearestOnPath(entry.Collider.WorldCenter), radius))
                    results[count++] = entry.Collider;
            }
        }
        results[..count].Sort((a, b) => DistanceAlongPath(a).CompareTo(DistanceAlongPath(b)));
        return count;

        float DistanceAlongPath(Collider collider) => Vector3.Dot(Flat.OnGround(collider.WorldCenter - from), direction);

        Vector3 NearestOnPath(Vector3 point) =>
            from + direction * Math.Clamp(Vector3.Dot(Flat.OnGround(point - from), direction), 0, length);
    }

    internal ColliderLayer Add(Collider collider)
    {
        if (collider.Id == 0)
            collider.Id = ++_lastId;
        var layer = _layers[collider.Object.Layer];
        layer.Add(collider);
        return layer;
    }

    internal void Step()
    {
        _contacts.BeginStep();
        SyncContactLayers();
        foreach (var (a, b) in _pairs)
            FindContacts(_layers[a], _layers[b]);
        _contacts.RemoveEnded(_endedContacts);
        Notify(_endedContacts, static (component, other) => component.ContactExit(other));
        Notify(_newContacts, static (component, other) => component.ContactEnter(other));
    }

    private void SyncContactLayers()
    {
        var contactMask = 0;
        foreach (var (a, b) in _pairs)
            contactMask |= (1 << a) | (1 << b);
        foreach (var layer in _layers)
        {
            if ((contactMask & (1 << layer.Index)) != 0)
                layer.Sync();
        }
    }

    /// <summary>The layer with fewer colliders asks the grid of the other one.</summary>
    private void FindContacts(ColliderLayer a, ColliderLayer b)
    {
        if (a.Count == 0 || b.Count == 0)
            return;
        var (few, many) = a.Count <= b.Count ? (a, b) : (b, a);
        foreach (ref var entry in few.Entries)
        {
            foreach (var number in many.Grid.FindTouching(entry.WorldCenter, entry.BoundingRadius))
            {
                ref var other = ref many.Entries[number];
                if (other.Id != entry.Id && entry.Touches(other))
                    AddContact(entry, ref other, few.Index.CompareTo(many.Index));
            }
        }
    }

    /// <summary>The collider of the lower layer is told first; within a layer, that of the older object.</summary>
    private void AddContact(in ColliderLayer.Entry entry, ref ColliderLayer.Entry other, int order)
    {
        if (order == 0)
            order = entry.Collider.Object.Id.CompareTo(other.Collider.Object.Id);
        if (order <= 0 ? _contacts.Add(entry, other, ref other.LastContact) : _contacts.Add(other, entry, ref other.LastContact))
            _newContacts.Add(order <= 0 ? (entry.Collider, other.Collider) : (other.Collider, entry.Collider));
    }

    private static void Notify(List<(Collider, Collider)> contacts, Action<Component, Collider> callback)
    {
        for (var i = 0; i < contacts.Count; i++)
        {
            var (first, second) = contacts[i];
            NotifyWithCarrier(first, second, callback);
            NotifyWithCarrier(second, first, callback);
        }
        contacts.Clear();
    }

    /// <summary>Tells both the collider's object and the body that carries it.</summary>
    private static void NotifyWithCarrier(Collider collider, Collider other, Action<Component, Collider> callback)
    {
        var target = collider.Object;
        NotifyObject(target, other, callback);
        var carrier = target.Parent?.GetInParents<Body>()?.Object;
        if (carrier is not null)
            NotifyObject(carrier, other, callback);
    }

    private static void NotifyObject(SceneObject target, Collider other, Action<Component, Collider> callback)
    {
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (!component.IsRunning)
                continue;
            try { callback(component, other); }
            catch (Exception exception) when (target.World.Failed is not null) { target.World.Failed(exception); }
        }
    }
}
