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

    /// <summary>The centre in the world, as of when this step began to look for contacts.</summary>
    public Vector3 Middle
    {
        get
        {
            CatchUp();
            return field;
        }
        private set;
    }

    /// <summary>The radius of a circle around the whole shape.</summary>
    public float Reach
    {
        get
        {
            CatchUp();
            return field;
        }
        private set;
    }

    /// <summary>Unique within its world.</summary>
    internal uint Number { get; set; }

    internal int Slot { get; set; }

    /// <summary>The nearest point of the shape to a place, on the ground plane.</summary>
    public abstract Vector3 ClosestPoint(Vector3 place);

    /// <summary>Updates place and size from the object.</summary>
    public void Sync()
    {
        Middle = Center == Vector3.Zero ? Object.Position : Object.ToWorld(Center);
        Reach = Measure(Object.Scale);
        _stamp = _layer?.Stamp ?? 0;
    }

    public bool Touches(Vector3 place, float radius) =>
        Flat.DistanceSquared(ClosestPoint(place), place) <= radius * radius;

    /// <summary>Subclasses call it whenever their size is set.</summary>
    protected void Remeasure()
    {
        if (_layer is not null)
            _layer.Entries[Slot].Remeasure();
    }

    /// <summary>Copies this step's values from the layer on demand, as most are never needed.</summary>
    protected void CatchUp()
    {
        if (_layer is null || _stamp == _layer.Stamp)
            return;
        _stamp = _layer.Stamp;
        Middle = _layer.Entries[Slot].Middle;
        Reach = Measure(Object.Scale);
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
        CatchUp();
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

    public override Vector3 ClosestPoint(Vector3 place)
    {
        var way = Flat.OnGround(place - Middle);
        var length = way.Length();
        return length <= Reach ? place : Middle + way * (Reach / length);
    }

    protected override float Measure(Vector3 scale) => Radius * Math.Max(scale.X, scale.Z);
}

/// <summary>A box that turns with its object.</summary>
public sealed class BoxCollider : Collider
{
    private Vector2 _half;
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

    public override Vector3 ClosestPoint(Vector3 place)
    {
        var local = Flat.Rotate(place - Middle, -_yaw);
        var inside = new Vector3(Math.Clamp(local.X, -_half.X, _half.X), local.Y, Math.Clamp(local.Z, -_half.Y, _half.Y));
        return Middle + Flat.Rotate(inside, _yaw);
    }

    /// <summary>Whether the boxes overlap along both axes of this one. If that holds both ways, they touch.</summary>
    internal bool Crosses(BoxCollider other)
    {
        var way = Flat.Rotate(other.Middle - Middle, -_yaw);
        var (sin, cos) = MathF.SinCos((other._yaw - _yaw) * (MathF.PI / 180));
        (sin, cos) = (MathF.Abs(sin), MathF.Abs(cos));
        return MathF.Abs(way.X) <= _half.X + other._half.X * cos + other._half.Y * sin
            && MathF.Abs(way.Z) <= _half.Y + other._half.X * sin + other._half.Y * cos;
    }

    protected override float Measure(Vector3 scale)
    {
        _yaw = Object.Yaw;
        _half = new Vector2(Size.X * scale.X, Size.Y * scale.Z) / 2;
        return _half.Length();
    }
}
