namespace Quorvane.LocalBackend;

/// <summary>Watches a path until disposed.</summary>
internal sealed class Watch(DataPath path, Func<Transaction, Action?> read, Action<BackendException>? failed, SynchronizationContext loop) : IDisposable
{
    private volatile bool _isEnded;

    public DataPath Path => path;

    public bool IsEnded => _isEnded;

    public void Check(Transaction transaction)
    {
        try
        {
            if (read(transaction) is { } notify)
                loop.Post(_ => Notify(notify), null);
        }
        catch (BackendException exception)
        {
            loop.Post(_ => Fail(exception), null);
        }
    }

    public void Dispose() => _isEnded = true;

    private void Notify(Action notify)
    {
        if (!_isEnded)
            notify();
    }

    private void Fail(BackendException exception)
    {
        Notify(() => failed?.Invoke(exception));
        _isEnded = true;
    }
}
