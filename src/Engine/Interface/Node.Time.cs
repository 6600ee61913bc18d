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

    /// <summary>Reads a value each frame while the node is shown and hands it on when it has changed.</summary>
    public void Bind<T>(Func<T> read, Action<T> apply) => Bind(new Binding<T>(read, apply));

    /// <summary>
    /// Runs a sequence that ends with the node being hidden. Let it wait with <see cref="Wait.RealSeconds"/>,
    /// so that it goes on over a paused battle.
    /// </summary>
    public Routine Start(IEnumerator<Wait> steps)
    {
        var routine = new Routine(Tree?.World ?? throw new InvalidOperationException($"\"{Name}\" lies on no screen."), steps);
        routine.Start();
        if (!routine.IsRunning)
            return routine;
        if (IsShown)
            (_routines ??= []).Add(routine);
        else
            routine.Stop();
        return routine;
    }

    /// <summary>Moves something over time: the action gets the eased way, from 0 to 1. Hiding the node ends it where it stands.</summary>
    public Tween Animate(float milliseconds, Easing easing, Action<float> apply)
    {
        var tween = new Tween(milliseconds / 1000, easing, apply);
        (_tweens ??= []).Add(tween);
        return tween;
    }

    /// <summary>Lets time pass while the node is shown, to be followed by <see cref="Tween.Then"/>.</summary>
    public Tween Delay(float milliseconds) => Animate(milliseconds, Easing.Linear, static _ => { });

    /// <summary>For what depends on the layout: a new node gets its place only in the next frame, a known one has it now.</summary>
    public Tween NowAndNextFrame(Action action) => Animate(0, Easing.Linear, _ => action());

    public void StopMotions()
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

    /// <summary>Brings what is bound up to date in the whole branch; <paramref name="again"/> also where nothing changed.</summary>
    internal void Refresh(bool again)
    {
        if (!IsShown || IsInert)
            return;
        ReadBindings(again);
        OnRefresh();
        for (var i = 0; i < _children.Count; i++)
        {
            var child = _children[i];
            if (child._visibleWhile is { } condition)
                child.IsVisible = condition();
            child.Refresh(again);
        }
    }

    internal void Step(float seconds)
    {
        if (!IsShown)
            return;
        StepMotions(seconds);
        if (IsInert)
            return;
        FrameStep?.Invoke(seconds);
        OnStep(seconds);
        for (var i = 0; i < _children.Count; i++)
            _children[i].Step(seconds);
    }

    protected virtual void OnStep(float seconds) { }

    /// <summary>After the own values were read, before those of the children.</summary>
    protected virtual void OnRefresh() { }

    /// <summary>Brings the node's own bound values up to date, for whoever asks between two frames.</summary>
    private protected void ReadNow()
    {
        if (IsShown)
            ReadBindings();
    }

    private bool UpdateVisibility() => _isVisible = _visibleWhile?.Invoke() ?? _isVisible;

    private void ReadBindings(bool again = false)
    {
        // What is read may itself ask the node for a bound value.
        if (_bindings is null || _isReading)
            return;
        _isReading = true;
        try
        {
            for (var i = 0; i < _bindings.Count; i++)
                _bindings[i].Read(again);
        }
        finally
        {
            _isReading = false;
        }
    }

    private void StepMotions(float seconds)
    {
        for (var i = 0; i < (_tweens?.Count ?? 0); i++)
            _tweens![i].Step(seconds);
        _tweens?.RemoveAll(static tween => tween.HasEnded);
        for (var i = 0; i < (_routines?.Count ?? 0); i++)
            _routines![i].Step();
        _routines?.RemoveAll(static routine => !routine.IsRunning);
    }
}
