namespace Engine.Interface;

/// <summary>A value that is polled and passed on whenever it changes.</summary>
internal abstract class Binding
{
    public abstract void Read(bool force);
}

internal sealed class Binding<T>(Func<T> read, Action<T> apply) : Binding
{
    private T? _lastValue;
    private bool _isRead;

    public override void Read(bool force)
    {
        var value = read();
        if (_isRead && !force && EqualityComparer<T>.Default.Equals(value, _lastValue))
            return;
        (_lastValue, _isRead) = (value, true);
        apply(value);
    }
}
