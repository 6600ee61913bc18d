using System.Diagnostics.CodeAnalysis;
using Engine.Physics;

namespace Engine.Scene;

/// <summary>
/// A part of a scene object. Callbacks come in this order: wake (once, when first switched on), activation (whenever
/// switched on), start, fixed steps, contacts, frame steps, routines, late steps, deactivation, destruction.
/// </summary>
public abstract class Component
{
    private bool _enabled = true;
    private List<Routine>? _routines;

    internal StepIndices StepIndices;

    public SceneObject Object { get; internal set; } = null!;

    public World World => Object.World;

    public bool IsDestroyed { get; internal set; }

    /// <summary>Whether its object is in the active scene and the component itself is enabled.</summary>
    public bool IsRunning { get; private set; }

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;
            _enabled = value;
            Refresh();
        }
    }

    internal bool HasWoken { get; private set; }
    internal bool HasStarted { get; set; }

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Runs a sequence to its first wait at once, and continues it for as long as this component runs.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps)
    {
        var routine = new Routine(World, steps);
        if (!IsRunning)
        {
            routine.Stop();
            return routine;
        }
        _routines ??= [];
        if (_routines.Count == 0)
            World.RoutineOwners.Add(this);
        _routines.Add(routine);
        routine.Start();
        return routine;
    }

    public void StopAllRoutines()
    {
        if (_routines is null)
            return;
        for (var i = _routines.Count - 1; i >= 0 && i < _routines.Count; i--)
            _routines[i].Stop();
    }

    protected virtual void Wake() { }
    protected virtual void Activated() { }
    protected virtual void Started() { }
    protected internal virtual void FixedStep() { }
    protected internal virtual void ContactEnter(Collider other) { }
    protected internal virtual void ContactExit(Collider other) { }
    protected internal virtual void FrameStep() { }
    protected internal virtual void LateStep() { }
    protected virtual void Deactivated() { }
    protected virtual void Destroyed() { }

    internal void WakeOnce()
    {
        if (HasWoken || IsDestroyed)
            return;
        HasWoken = true;
        Guard(static component => component.Wake());
    }

    internal void Refresh()
    {
        var shouldRun = _enabled && HasWoken && !IsDestroyed && Object.IsActiveInScene;
        if (shouldRun == IsRunning)
            return;
        IsRunning = shouldRun;
        if (shouldRun)
        {
            World.Steps.Add(this);
            Guard(static component => component.Activated());
            return;
        }
        World.Steps.Remove(this);
        StopAllRoutines();
        Guard(static component => component.Deactivated());
    }

    internal void Start()
    {
        HasStarted = true;
        Guard(static component => component.Started());
    }

    internal void End()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        Refresh();
        if (HasWoken)
            Guard(static component => component.Destroyed());
    }

    /// <summary>Steps the routines that are due; false when none is left.</summary>
    internal bool StepRoutines()
    {
        var routines = _routines!;
        for (var i = 0; i < routines.Count; i++)
            routines[i].Step();
        routines.RemoveAll(static routine => !routine.IsRunning);
        return routines.Count > 0;
    }

    private void Guard(Action<Component> callback)
    {
        try { callback(this); }
        catch (Exception exception) when (World.Failed is not null) { World.Failed(exception); }
    }
}

public static class ComponentExtensions
{
    /// <summary>Whether the component is there and not destroyed: a destroyed one counts as missing.</summary>
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };

    public static bool Exists([NotNullWhen(true)] this SceneObject? sceneObject) => sceneObject is { IsDestroyed: false };
}
