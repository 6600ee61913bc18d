using System.Numerics;
using Engine.Scene;

namespace Engine.Physics;

/// <summary>A shape for contacts and searches; it never pushes anything.</summary>
public abstract class Collider : Component
{
    private ColliderLayer? _layer;
    private long _stamp;

    /// <summary>The middle of the shape, relative to its object.</summary>
    public Vector3 Center
    {
        get;
        set
        {
            field = value;
            Remeasure();
        }
    }

    /// <summary>The center in the world, as of when this step began to look for contacts.</summary>
    public Vector3 WorldCenter
    {
        get
        {
            SyncFromLayer();
            return field;
        }
        private set;
    }

    /// <summary>The radius of a circle around the whole shape.</summary>
    public float BoundingRadius
    {
        get
        {
            SyncFromLayer();
            return field;
        }
        private set;
    }

    /// <summary>Unique within its world.</summary>
    internal uint Id { get; set; }

    internal int Slot { get; set; }

    /// <summary>The nearest point of the shape to a position, on the ground plane.</summary>
    public abstract Vector3 ClosestPoint(Vector3 point);

    /// <summary>Updates position and size from the object.</summary>
    public void Sync()
    {
        WorldCenter = Center == Vector3.Zero ? Object.Position : Object.ToWorld(Center);
        BoundingRadius = Measure(Object.Scale);
        _stamp = _layer?.Stamp ?? 0;
    }

    public bool Touches(Vector3 point, float radius) =>
        Flat.DistanceSquared(ClosestPoint(point), point) <= radius * radius;

    /// <summary>Subclasses call it whenever their size is set.</summary>
    protected void Remeasure()
    {
        if (_layer is not null)
            _layer.Entries[Slot].Remeasure();
    }

    /// <summary>Copies this step's values from the layer on demand, as most are never needed.</summary>
    protected void SyncFromLayer()
    {
        if (_layer is null || _stamp == _layer.Stamp)
            return;
        _stamp = _layer.Stamp;
        WorldCenter = _layer.Entries[Slot].WorldCenter;
        BoundingRadius = Measure(Object.Scale);
    }

    protected abstract float Measure(Vector3 scale);

    protected override void Activated()
    {
        Sync();
        _layer = World.Space.Add(this);
        _stamp = _layer.Stamp;
    }

    protected override void Deactivated()
    {
        SyncFromLayer();
        _layer!.Remove(Slot);
        _layer = null;
    }
}

public sealed class CircleCollider : Collider
{
    public float Radius
    {
        get;
        set
        {
            field = value;
            Remeasure();
        }
    } = 0.5f;

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var offset = Flat.OnGround(point - WorldCenter);
        var length = offset.Length();
        return length <= BoundingRadius ? point : WorldCenter + offset * (BoundingRadius / length);
    }

    protected override float Measure(Vector3 scale) => Radius * Math.Max(scale.X, scale.Z);
}

/// <summary>A box that turns with its object.</summary>
public sealed class BoxCollider : Collider
{
    private Vector2 _halfSize;
    private float _yaw;

    /// <summary>Width along the object's x, length along its z.</summary>
    public Vector2 Size
    {
        get;
        set
        {
            field = value;
            Remeasure();
        }
    } = Vector2.One;

    public override Vector3 ClosestPoint(Vector3 point)
    {
        var local = Flat.Rotate(point - WorldCenter, -_yaw);
        var clamped = new Vector3(Math.Clamp(local.X, -_halfSize.X, _halfSize.X), local.Y, Math.Clamp(local.Z, -_halfSize.Y, _halfSize.Y));
        return WorldCenter + Flat.Rotate(clamped, _yaw);
    }

    /// <summary>Whether the boxes overlap along both axes of this one. If that holds both ways, they touch.</summary>
    internal bool OverlapsOnAxes(BoxCollider other)
    {
        var offset = Flat.Rotate(other.WorldCenter - WorldCenter, -_yaw);
        var (sin, cos) = MathF.SinCos((other._yaw - _yaw) * (MathF.PI / 180));
        (sin, cos) = (MathF.Abs(sin), MathF.Abs(cos));
        return MathF.Abs(offset.X) <= _halfSize.X + other._halfSize.X * cos + other._halfSize.Y * sin
            && MathF.Abs(offset.Z) <= _halfSize.Y + other._halfSize.X * sin + other._halfSize.Y * cos;
    }

    protected override float Measure(Vector3 scale)
    {
        _yaw = Object.Yaw;
        _halfSize = new Vector2(Size.X * scale.X, Size.Y * scale.Z) / 2;
        return _halfSize.Length();
    }
}
