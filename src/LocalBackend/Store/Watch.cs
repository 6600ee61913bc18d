namespace Quorvane.LocalBackend;

/// <summary>Watches a path until disposed.</summary>
internal sealed class Watch(DataPath path, Func<Transaction, Action?> read, Action<BackendException>? failed, SynchronizationContext loop) : IDisposable
{
    private volatile bool _ended;

    public DataPath Path => path;

    public bool IsEnded => _ended;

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

    public void Dispose() => _ended = true;

    private void Notify(Action notify)
    {
        if (!_ended)
            notify();
    }

    private void Fail(BackendException exception)
    {
        Notify(() => failed?.Invoke(exception));
        _ended = true;
    }
}
