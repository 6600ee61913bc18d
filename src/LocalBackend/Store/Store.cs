using Microsoft.Data.Sqlite;

namespace Quorvane.LocalBackend;

/// <summary>
/// One SQLite file with everything the backend stores. Work runs off the loop's thread, one
/// piece at a time, each in its own transaction; then the watches on changed paths are notified.
/// </summary>
internal sealed partial class Store(ServerTime time) : IAsyncDisposable
{
    private readonly ConcurrentExclusiveSchedulerPair _schedulers = new();
    private readonly List<Watch> _watches = [];
    private SqliteConnection? _connection;
    private Statements? _statements;
    private volatile bool _isOpen;

    public Task<T> Run<T>(Func<Transaction, T> work)
    {
        if (!_isOpen)
            return Task.FromException<T>(new BackendException(BackendFailure.Unavailable, "The backend is not open."));
        var now = time.Now();
        return Task.Factory.StartNew(() => Perform(work, now), default, TaskCreationOptions.DenyChildAttach, _schedulers.ExclusiveScheduler);
    }

    public Task Run(Action<Transaction> work) => Run(transaction =>
    {
        work(transaction);
        return true;
    });

    /// <summary>For work whose failure nobody awaits: returns whether it succeeded. If the file can't be used, that is already logged.</summary>
    public async Task<bool> TryRun(Action<Transaction> work)
    {
        try
        {
            await Run(work).ConfigureAwait(false);
            return true;
        }
        catch (BackendException exception) when (exception.Failure is BackendFailure.Unavailable)
        {
            return false;
        }
    }

    /// <summary>Rewrites the file without deleted data, which otherwise stays until its space is reused. Kept damaged files go with the last account.</summary>
    public Task Compact() => Task.Factory.StartNew(() =>
    {
        try
        {
            if (Execute("SELECT 1 FROM node WHERE path LIKE 'Accounts/%'") is null)
                Salvage.DeleteDamaged(_connection!.DataSource);
            Execute("VACUUM");
            Execute("PRAGMA wal_checkpoint(TRUNCATE)");
        }
        catch (Exception exception) when (exception is SqliteException or IOException or UnauthorizedAccessException)
        {
            Engine.Log.Error($"[Backend] Deleted data stays on the disk for now: {exception.Message}");
        }
    }, default, TaskCreationOptions.DenyChildAttach, _schedulers.ExclusiveScheduler);

    /// <summary>
    /// Calls <paramref name="read"/> now and after each change at, above or below a path; the
    /// action it returns runs on the calling thread's loop. A refused read ends the watch.
    /// </summary>
    public IDisposable Watch(DataPath path, Func<Transaction, Action?> read, Action<BackendException>? failed = null)
    {
        var loop = SynchronizationContext.Current ?? throw new InvalidOperationException("Listeners need a loop to call back on.");
        var watch = new Watch(path, read, failed, loop);
        _ = TryRun(transaction =>
        {
            _watches.Add(watch);
            watch.Check(transaction);
        });
        return watch;
    }

    /// <summary>Passes on the value at a path, now and whenever its text has changed.</summary>
    public IDisposable WatchValue<T>(
        DataPath path, Func<Transaction, (string? Text, T Value)> read, Action<T> changed, Action<BackendException>? failed = null)
    {
        // No value has this text, so the first one always counts.
        var lastText = "";
        return Watch(path, transaction =>
        {
            var (text, value) = read(transaction);
            if (text == lastText)
                return null;
            lastText = text;
            return () => changed(value);
        }, failed);
    }

    /// <summary>Finishes its work, then closes the file.</summary>
    public async ValueTask DisposeAsync()
    {
        if (!_isOpen)
            return;
        _isOpen = false;
        _schedulers.Complete();
        await _schedulers.Completion.ConfigureAwait(false);
        _statements!.Dispose();
        var file = _connection!.DataSource;
        _connection.Dispose();
        ForeignLog.Prevent(file);
    }

    /// <summary>Returns the first value of the first row, if any.</summary>
    public static object? Execute(SqliteConnection connection, string sql, params (string Name, string Value)[] parameters)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in parameters)
            command.Parameters.AddWithValue(name, value);
        return command.ExecuteScalar();
    }

    private T Perform<T>(Func<Transaction, T> work, long now)
    {
        try
        {
            var transaction = new Transaction(_statements!, now);
            var result = Commit(work, transaction);
            Notify(transaction);
            return result;
        }
        catch (SqliteException exception)
        {
            Engine.Log.Error($"[Backend] The store failed: {exception.Message}");
            throw new BackendException(BackendFailure.Unavailable, "The backend's file can't be read or written now.", exception);
        }
    }

    private T Commit<T>(Func<Transaction, T> work, Transaction transaction)
    {
        Execute("BEGIN");
        try
        {
            var result = work(transaction);
            Execute("COMMIT");
            return result;
        }
        catch
        {
            RollBack();
            throw;
        }
    }

    private void RollBack()
    {
        try
        {
            Execute("ROLLBACK");
        }
        catch (SqliteException)
        {
            // After some errors, such as a full disk, SQLite has already rolled back.
        }
    }

    private void Notify(Transaction transaction)
    {
        if (transaction.ChangedPaths.Count == 0)
            return;
        _watches.RemoveAll(watch => watch.IsEnded);
        foreach (var watch in _watches.Where(watch => transaction.ChangedPaths.Any(watch.Path.Overlaps)))
            watch.Check(transaction);
    }

    private object? Execute(string sql) => Execute(_connection!, sql);
}
