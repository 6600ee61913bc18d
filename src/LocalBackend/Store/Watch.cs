namespace Quorvane.LocalBackend;

/// <summary>Watches a path until disposed.</summary>
internal sealed class Watch(DataPath place, Func<Transaction, Action?> look, Action<BackendException>? failed, SynchronizationContext loop) : IDisposable
{
    private volatile bool _ended;

    public DataPath Place => place;

    public bool IsEnded => _ended;

    public void Look(Transaction transaction)
    {
        try
        {
            if (look(transaction) is { } tell)
                loop.Post(_ => Tell(tell), null);
        }
        catch (BackendException exception)
        {
            loop.Post(_ => Fail(exception), null);
        }
    }

    public void Dispose() => _ended = true;

    private void Tell(Action tell)
    {
        if (!_ended)
            tell();
    }

    private void Fail(BackendException exception)
    {
        Tell(() => failed?.Invoke(exception));
        _ended = true;
    }
}
