using System.Numerics;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>All colliders of a world: tells them when they meet and part, and finds them by place.</summary>
public sealed class Space
{
    private const int Layers = 32;

    private readonly List<Collider>[] _colliders = new List<Collider>[Layers];
    private readonly LayerGrid[] _grids = new LayerGrid[Layers];
    private readonly List<(int A, int B)> _pairs = [];
    private readonly Dictionary<(Collider, Collider), long> _contacts = [];
    private readonly List<(Collider, Collider)> _met = [];
    private readonly List<(Collider, Collider)> _parted = [];
    private long _stamp;

    internal Space()
    {
        for (var layer = 0; layer < Layers; layer++)
            (_colliders[layer], _grids[layer]) = ([], new LayerGrid());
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
        foreach (var (contact, stamp) in _contacts)
        {
            if (stamp != _stamp)
                _parted.Add(contact);
        }
        foreach (var contact in _parted)
            _contacts.Remove(contact);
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
            _grids[layer].Clear();
            if ((synced & (1 << layer)) == 0)
                continue;
            foreach (var collider in _colliders[layer])
                collider.Sync();
        }
    }

    /// <summary>The layer with fewer colliders asks the grid of the other one.</summary>
    private void Meet(int a, int b)
    {
        if (_colliders[a].Count == 0 || _colliders[b].Count == 0)
            return;
        var (few, many) = _colliders[a].Count <= _colliders[b].Count ? (a, b) : (b, a);
        _grids[many].Fill(_colliders[many]);
        foreach (var asking in _colliders[few])
        {
            foreach (var near in _grids[many].Near(asking))
            {
                if (near != asking && AreTouching(asking, near))
                    Remember(asking, near);
            }
        }
    }

    private void Remember(Collider one, Collider other)
    {
        var contact = one.Object.Number < other.Object.Number ? (one, other) : (other, one);
        ref var stamp = ref System.Runtime.InteropServices.CollectionsMarshal.GetValueRefOrAddDefault(_contacts, contact, out var known);
        stamp = _stamp;
        if (!known)
            _met.Add(contact);
    }

    private static bool AreTouching(Collider one, Collider other)
    {
        var edge = one.ClosestPoint(other.Middle);
        return other.Touches(edge, 0.0001f);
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
