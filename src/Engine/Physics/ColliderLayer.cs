using System.Numerics;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>The colliders of one layer, with the data that every step needs contiguous in memory.</summary>
internal sealed class ColliderLayer(int index)
{
    private Entry[] _entries = new Entry[16];

    public int Index { get; } = index;

    /// <summary>Where the circles around the shapes were when this step began.</summary>
    public CellGrid Grid { get; } = new();

    /// <summary>Changes with every <see cref="Sync"/>.</summary>
    public long Stamp { get; private set; }

    public int Count { get; private set; }

    public Span<Entry> Entries => _entries.AsSpan(0, Count);

    public void Add(Collider collider)
    {
        if (Count == _entries.Length)
            Array.Resize(ref _entries, Count * 2);
        collider.Slot = Count;
        _entries[Count++] = new Entry(collider);
    }

    public void Remove(int slot)
    {
        ref var last = ref _entries[--Count];
        last.Collider.Slot = slot;
        _entries[slot] = last;
        last = default;
    }

    /// <summary>Reads where everything is now.</summary>
    public void Sync()
    {
        Stamp++;
        Grid.Clear();
        foreach (ref var entry in Entries)
        {
            entry.Sync();
            Grid.Add(entry.WorldCenter, entry.BoundingRadius);
        }
    }

    /// <summary>A collider with the circle around it, as it was when this step began.</summary>
    public struct Entry(Collider collider)
    {
        public readonly Collider Collider = collider;
        public readonly uint Id = collider.Id;
        private readonly bool _isCircle = collider is CircleCollider;
        public int LastContact;
        private readonly SceneObject _object = collider.Object;

        /// <summary>The object's scale when its radius was measured; NaN if the shape must be measured each time.</summary>
        private Vector3 _measuredScale = new(float.NaN);

        public Vector3 WorldCenter { get; private set; } = collider.WorldCenter;
        public float BoundingRadius { get; private set; } = collider.BoundingRadius;

        public void Remeasure() => _measuredScale = new Vector3(float.NaN);

        /// <summary>Most only move, so there is no need to read the collider itself.</summary>
        public void Sync()
        {
            if (IsMeasured)
            {
                WorldCenter = _object.LocalPosition;
                return;
            }
            Collider.Sync();
            (WorldCenter, BoundingRadius) = (Collider.WorldCenter, Collider.BoundingRadius);
            if (Collider.Center == Vector3.Zero)
                _measuredScale = _object.LocalScale;
        }

        /// <summary>Call it only if the circles overlap. Reads the collider itself only where its exact shape matters.</summary>
        public readonly bool Touches(in Entry other)
        {
            if (_isCircle)
                return other._isCircle || Contains(other.WorldCenter) || Contains(other.Collider.ClosestPoint(WorldCenter));
            if (other._isCircle)
                return other.Touches(this);
            return Collider is BoxCollider box && other.Collider is BoxCollider another && box.OverlapsOnAxes(another) && another.OverlapsOnAxes(box);
        }

        private readonly bool Contains(Vector3 point) => Flat.DistanceSquared(WorldCenter, point) <= BoundingRadius * BoundingRadius;

        /// <summary>Whether a circle may touch the shape where it is now; if so, the collider is synced.</summary>
        public bool IsNear(Vector3 center, float radius)
        {
            var reach = radius + BoundingRadius;
            if (IsMeasured && Flat.DistanceSquared(_object.LocalPosition, center) > reach * reach)
                return false;
            Collider.Sync();
            return true;
        }

        private bool IsMeasured => _object.Parent is null && _object.LocalScale == _measuredScale;
    }
}
