namespace Engine.Interface;

/// <summary>A value that is polled and passed on whenever it changes.</summary>
internal abstract class Binding
{
    public abstract void Read(bool again);
}

internal sealed class Binding<T>(Func<T> read, Action<T> apply) : Binding
{
    private T? _last;
    private bool _isRead;

    public override void Read(bool again)
    {
        var value = read();
        if (_isRead && !again && EqualityComparer<T>.Default.Equals(value, _last))
            return;
        (_last, _isRead) = (value, true);
        apply(value);
    }
}
