namespace Engine.Interface;

/// <summary>An animation of a node over real time.</summary>
public sealed class Tween
{
    private readonly float _duration;
    private readonly Easing _easing;
    private readonly Action<float> _apply;
    private Action? _then;
    private Func<bool>? _waitCondition;
    private float _time;
    private bool _isLooping;

    internal Tween(float duration, Easing easing, Action<float> apply)
    {
        (_duration, _easing, _apply) = (duration, easing, apply);
        apply(Ease.At(easing, 0));
    }

    public bool HasEnded { get; private set; }

    /// <summary>Delays the start by that much.</summary>
    public Tween After(float seconds)
    {
        _time = -seconds;
        return this;
    }

    /// <summary>Restarts whenever it ends.</summary>
    public Tween Forever()
    {
        _isLooping = true;
        return this;
    }

    /// <summary>Stands still as long as the condition holds.</summary>
    public Tween WaitingWhile(Func<bool> condition)
    {
        _waitCondition = condition;
        return this;
    }

    /// <summary>Runs when the animation finishes, not when it is stopped.</summary>
    public Tween Then(Action action)
    {
        _then += action;
        return this;
    }

    public void Stop() => HasEnded = true;

    internal void Step(float seconds)
    {
        if (HasEnded || _waitCondition?.Invoke() == true)
            return;
        _time += seconds;
        if (_time < 0)
            return;
        if (_isLooping && _duration > 0)
            _time %= _duration;
        HasEnded = _time >= _duration;
        _apply(Ease.At(_easing, HasEnded ? 1 : _time / _duration));
        if (HasEnded)
            _then?.Invoke();
    }
}
