using Engine.Scene;

namespace Engine.Interface;

public partial class Node
{
    private List<Binding>? _bindings;
    private List<Tween>? _tweens;
    private List<Routine>? _routines;
    private Func<bool>? _visibleWhile;
    private bool _isReading;

    /// <summary>Called each frame while the node is shown, with real seconds.</summary>
    public event Action<float>? FrameStep;

    /// <summary>The condition under which the node is visible, asked each frame.</summary>
    public Func<bool>? VisibleWhile
    {
        get => _visibleWhile;
        set
        {
            _visibleWhile = value;
            if (value is not null && IsShown)
                IsVisible = value();
        }
    }

    /// <summary>Reads a value each frame while the node is shown, and applies it when it has changed.</summary>
    public void Bind<T>(Func<T> read, Action<T> apply) => Bind(new Binding<T>(read, apply));

    /// <summary>
    /// Runs a sequence until it ends or the node is hidden. Wait with <see cref="Wait.RealSeconds"/>, so that it continues
    /// while the battle is paused.
    /// </summary>
    public Routine Start(IEnumerator<Wait> steps)
    {
        var routine = new Routine(Tree?.World ?? throw new InvalidOperationException($"\"{Name}\" isn't on any screen."), steps);
        routine.Start();
        if (!routine.IsRunning)
            return routine;
        if (IsShown)
            (_routines ??= []).Add(routine);
        else
            routine.Stop();
        return routine;
    }

    /// <summary>Animates something: the action gets the eased progress from 0 to 1. Hiding the node stops it where it is.</summary>
    public Tween Animate(float seconds, Easing easing, Action<float> apply)
    {
        var tween = new Tween(seconds, easing, apply);
        (_tweens ??= []).Add(tween);
        return tween;
    }

    /// <summary>Waits while the node is shown; continue with <see cref="Tween.Then"/>.</summary>
    public Tween Delay(float seconds) => Animate(seconds, Easing.Linear, static _ => { });

    /// <summary>Runs an action that depends on the layout: now, and again in the next frame, as a new node has no bounds until then.</summary>
    public Tween NowAndNextFrame(Action action) => Animate(0, Easing.Linear, _ => action());

    public void StopAnimations()
    {
        if (_tweens is { Count: > 0 })
        {
            foreach (var tween in _tweens)
                tween.Stop();
            _tweens.Clear();
        }
        if (_routines is not { Count: > 0 })
            return;
        var stopped = _routines.ToArray();
        _routines.Clear();
        foreach (var routine in stopped)
            routine.Stop();
    }

    internal void Bind(Binding binding)
    {
        (_bindings ??= []).Add(binding);
        if (IsShown)
            binding.Read(false);
    }

    /// <summary>Updates all bindings in the branch; with <paramref name="force"/>, even unchanged ones.</summary>
    internal void Refresh(bool force)
    {
        if (!IsShown || IsInert)
            return;
        ReadBindings(force);
        OnRefresh();
        for (var i = 0; i < _children.Count; i++)
        {
            var child = _children[i];
            if (child._visibleWhile is { } condition)
                child.IsVisible = condition();
            child.Refresh(force);
        }
    }

    internal void Step(float seconds)
    {
        if (!IsShown)
            return;
        StepAnimations(seconds);
        if (IsInert)
            return;
        FrameStep?.Invoke(seconds);
        OnStep(seconds);
        for (var i = 0; i < _children.Count; i++)
            _children[i].Step(seconds);
    }

    protected virtual void OnStep(float seconds) { }

    /// <summary>Runs after the node's own bindings, before its children's.</summary>
    protected virtual void OnRefresh() { }

    /// <summary>Updates the node's own bindings, for reads between two frames.</summary>
    private protected void UpdateBindings()
    {
        if (IsShown)
            ReadBindings();
    }

    private bool UpdateVisibility() => _isVisible = _visibleWhile?.Invoke() ?? _isVisible;

    private void ReadBindings(bool force = false)
    {
        // A binding may itself read a bound value of the node.
        if (_bindings is null || _isReading)
            return;
        _isReading = true;
        try
        {
            for (var i = 0; i < _bindings.Count; i++)
                _bindings[i].Read(force);
        }
        finally
        {
            _isReading = false;
        }
    }

    private void StepAnimations(float seconds)
    {
        for (var i = 0; i < (_tweens?.Count ?? 0); i++)
            _tweens![i].Step(seconds);
        _tweens?.RemoveAll(static tween => tween.HasEnded);
        for (var i = 0; i < (_routines?.Count ?? 0); i++)
            _routines![i].Step();
        _routines?.RemoveAll(static routine => !routine.IsRunning);
    }
}
