using System.Numerics;
using Engine.Physics;

namespace Engine.Scene;

/// <summary>
/// A thing in the world: a position on the field, a name, children and components. New objects are switched off,
/// so that they can be set up before their components wake.
/// </summary>
public sealed class SceneObject
{
    private readonly List<Component> _components = [];
    private readonly List<SceneObject> _children = [];
    private bool _isActive;
    private LivePositions? _livePositions;
    private int _liveNumber;

    internal SceneObject(World world, string name, int id)
    {
        World = world;
        Name = name;
        Id = id;
    }

    public World World { get; }
    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>0 to 31; colliders meet and are found by layer.</summary>
    public int Layer { get; set; }

    /// <summary>Never reused within this world.</summary>
    public int Id { get; }

    public bool IsDestroyed { get; private set; }
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<Component> Components => _components;

    public Vector3 LocalPosition
    {
        get;
        set
        {
            field = value;
            _livePositions?.UpdatePosition(this, _liveNumber, value);
        }
    }

    /// <summary>Degrees from +z towards +x.</summary>
    public float LocalYaw { get; set; }

    public Vector3 LocalScale { get; set; } = Vector3.One;

    public Vector3 Position
    {
        get => Parent is null ? LocalPosition : Parent.ToWorld(LocalPosition);
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public float Yaw
    {
        get => Parent is null ? LocalYaw : Parent.Yaw + LocalYaw;
        set => LocalYaw = Parent is null ? value : value - Parent.Yaw;
    }

    public Vector3 Scale => Parent is null ? LocalScale : Parent.Scale * LocalScale;

    /// <summary>The flat direction in which the object looks.</summary>
    public Vector3 Forward
    {
        get => Flat.Direction(Yaw);
        set => Yaw = Flat.YawOf(value);
    }

    public Vector3 Right => Flat.Direction(Yaw + 90);

    /// <summary>Its own switch; see <see cref="IsActiveInScene"/> for whether it is really on.</summary>
    public bool IsActive
    {
        get => _isActive;
        set
        {
            if (_isActive == value || IsDestroyed)
                return;
            _isActive = value;
            // This object may still be on while its parent is going off, so its own state counts.
            if (value ? Parent is null or { IsActiveInScene: true } : IsActiveInScene)
                SwitchTree(value);
        }
    }

    public bool IsActiveInScene { get; private set; }

    public Vector3 ToWorld(Vector3 localPoint)
    {
        var position = Flat.Rotate(localPoint * LocalScale, LocalYaw) + LocalPosition;
        return Parent is null ? position : Parent.ToWorld(position);
    }

    public Vector3 ToLocal(Vector3 worldPoint)
    {
        var position = Parent is null ? worldPoint : Parent.ToLocal(worldPoint);
        return Flat.Rotate(position - LocalPosition, -LocalYaw) / LocalScale;
    }

    /// <summary>Moves the object under another one (or none), keeping its position in the world by default.</summary>
    public void SetParent(SceneObject? parent, bool keepWorldPosition = true)
    {
        if (Parent == parent)
            return;
        var (position, yaw) = (Position, Yaw);
        Parent?._children.Remove(this);
        Parent = parent;
        parent?._children.Add(this);
        if (keepWorldPosition)
            (Position, Yaw) = (position, yaw);
        var isOn = _isActive && (parent is null || parent.IsActiveInScene);
        if (isOn != IsActiveInScene)
            SwitchTree(isOn);
    }

    public SceneObject AddChild(string name)
    {
        var child = World.Create(name);
        child.SetParent(this, keepWorldPosition: false);
        child.Layer = Layer;
        child.IsActive = true;
        return child;
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>Adds a component made elsewhere, for example by class name.</summary>
    public Component Add(Component component)
    {
        component.Object = this;
        _components.Add(component);
        if (IsActiveInScene)
        {
            component.WakeOnce();
            component.Refresh();
        }
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T { } found && !component.IsDestroyed)
                return found;
        }
        return null;
    }

    public T? GetInParents<T>() where T : class
    {
        for (var ancestor = this; ancestor is not null; ancestor = ancestor.Parent)
        {
            if (ancestor.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The first object of that name below this one.</summary>
    public SceneObject? Find(string name)
    {
        foreach (var child in _children)
        {
            if ((child.Name == name ? child : child.Find(name)) is { } found)
                return found;
        }
        return null;
    }

    public void SetLayerOfTree(int layer)
    {
        Layer = layer;
        foreach (var child in _children)
            child.SetLayerOfTree(layer);
    }

    /// <summary>Switches the object and all below it off for good; from now on it counts as missing.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;
        IsActive = false;
        EndTree();
        Parent?._children.Remove(this);
        Parent = null;
        World.Remove(this);
    }

    public override string ToString() => Name;

    internal void ReportTo(LivePositions positions, int number)
    {
        if (_livePositions != positions)
            _livePositions = positions;
        _liveNumber = number;
    }

    private void EndTree()
    {
        IsDestroyed = true;
        foreach (var component in _components.ToArray())
            component.End();
        foreach (var child in _children.ToArray())
        {
            child.EndTree();
            World.Remove(child);
        }
    }

    private void SwitchTree(bool isOn)
    {
        IsActiveInScene = isOn;
        if (isOn)
        {
            for (var i = 0; i < _components.Count; i++)
                _components[i].WakeOnce();
        }
        for (var i = 0; i < _components.Count && IsActiveInScene == isOn; i++)
            _components[i].Refresh();
        SwitchChildren(isOn);
    }

    private void SwitchChildren(bool isOn)
    {
        if (isOn)
        {
            for (var i = 0; i < _children.Count && IsActiveInScene; i++)
                SwitchChild(i, true);
            return;
        }
        // Backwards, because children may leave for their pool as they are switched off, and none must be skipped.
        for (var i = _children.Count - 1; i >= 0 && !IsActiveInScene; i--)
            SwitchChild(Math.Min(i, _children.Count - 1), false);
    }

    private void SwitchChild(int index, bool isOn)
    {
        if (index >= 0 && _children[index]._isActive && _children[index].IsActiveInScene != isOn)
            _children[index].SwitchTree(isOn);
    }
}
