using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Quorvane.LocalBackend;

/// <summary>
/// One SQLite file that holds everything the backend keeps. Work runs off the loop's thread, one piece after another,
/// each in its own transaction; then whoever watches a changed place is told.
/// </summary>
internal sealed class Store(ServerTime time) : IAsyncDisposable
{
    private const long Format = 1;

    /// <summary>Formats count up by one, so that a higher number is a damaged one.</summary>
    private const long HighestFormat = 255;

    /// <summary>How long another program, such as one that makes copies, may hold the file.</summary>
    private const int SecondsForOthers = 1;

    private const int Damaged = 11;
    private const int NotADatabase = 26;
    private const int BadSchema = 1;

    private readonly ConcurrentExclusiveSchedulerPair _schedulers = new();
    private readonly List<Watch> _watches = [];
    private SqliteConnection? _connection;
    private Statements? _statements;
    private volatile bool _isOpen;

    public static SqliteConnection Connect(string file)
    {
        // SQLite gives the files beside it the same rights.
        if (!File.Exists(file))
            Engine.PrivateFile.Write(file, FileMode.CreateNew).Dispose();
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = SecondsForOthers }.ToString());
        connection.Open();
        return connection;
    }

    public static void Create(SqliteConnection connection) =>
        Ask(connection, $"BEGIN; CREATE TABLE node (path TEXT PRIMARY KEY, value TEXT NOT NULL); PRAGMA user_version = {Format}; COMMIT");

    /// <summary>Whether SQLite's answer means that the file is broken, and not that it can't be read just now.</summary>
    public static bool IsDamage(int answer) => (answer & 0xFF) is Damaged or NotADatabase or BadSchema;

    /// <summary>Whatever keeps it from opening, the file stays as it is.</summary>
    public StoreState Open(string file, bool mayBeEmpty)
    {
        if (!mayBeEmpty && !File.Exists(file))
            return StoreState.Empty;
        if (File.Exists(file) && HasWrongVersion(file))
            return StoreState.Damaged;
        try
        {
            _connection = Connect(file);
            var state = Examine(mayBeEmpty);
            if (state != StoreState.Open)
                return state;
            _statements = new Statements(_connection);
            _isOpen = true;
            return state;
        }
        catch (SqliteException exception) when (IsDamage(exception.SqliteErrorCode))
        {
            Engine.Log.Error($"[Backend] The database is damaged: {exception.Message}");
            return StoreState.Damaged;
        }
        finally
        {
            if (!_isOpen)
                _connection?.Dispose();
        }
    }

    public Task<T> Run<T>(Func<Transaction, T> work)
    {
        if (!_isOpen)
            return Task.FromException<T>(new BackendException(BackendFailure.Unavailable, "The backend is not open."));
        var now = time.Now();
        return Task.Factory.StartNew(() => Carry(work, now), default, TaskCreationOptions.DenyChildAttach, _schedulers.ExclusiveScheduler);
    }

    public Task Run(Action<Transaction> work) => Run(transaction =>
    {
        work(transaction);
        return true;
    });

    /// <summary>
    /// Writes the file anew without what was deleted, which otherwise stays in it until its place is needed. Damaged
    /// files that were kept go with the last account.
    /// </summary>
    public Task Compact() => Task.Factory.StartNew(() =>
    {
        try
        {
            if (Ask("SELECT 1 FROM node WHERE path LIKE 'Accounts/%'") is null)
                Salvage.Forget(_connection!.DataSource);
            Execute("VACUUM");
            Execute("PRAGMA wal_checkpoint(TRUNCATE)");
        }
        catch (Exception exception) when (exception is SqliteException or IOException or UnauthorizedAccessException)
        {
            Engine.Log.Error($"[Backend] What was deleted stays on the disk for now: {exception.Message}");
        }
    }, default, TaskCreationOptions.DenyChildAttach, _schedulers.ExclusiveScheduler);

    /// <summary>
    /// Has <paramref name="look"/> read a place now and after each change at, above or below it;
    /// what it gives back is run on the calling thread's loop. A refused read ends the watch.
    /// </summary>
    public IDisposable Watch(DataPath place, Func<Transaction, Action?> look, Action<BackendException>? failed = null)
    {
        var loop = SynchronizationContext.Current ?? throw new InvalidOperationException("Listeners need a loop to call back on.");
        var watch = new Watch(place, look, failed, loop);
        Run(transaction =>
        {
            _watches.Add(watch);
            watch.Look(transaction);
        });
        return watch;
    }

    /// <summary>Ends what was begun, then closes the file.</summary>
    public async ValueTask DisposeAsync()
    {
        if (!_isOpen)
            return;
        _isOpen = false;
        _schedulers.Complete();
        await _schedulers.Completion.ConfigureAwait(false);
        _statements!.Dispose();
        _connection!.Dispose();
    }

    private T Carry<T>(Func<Transaction, T> work, long now)
    {
        try
        {
            var transaction = new Transaction(_statements!, now);
            var result = Commit(work, transaction);
            Tell(transaction);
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
            Undo();
            throw;
        }
    }

    private void Undo()
    {
        try
        {
            Execute("ROLLBACK");
        }
        catch (SqliteException)
        {
            // After some failures, such as a full disk, SQLite has already undone everything by itself.
        }
    }

    private void Tell(Transaction transaction)
    {
        if (transaction.Changed.Count == 0)
            return;
        _watches.RemoveAll(watch => watch.IsEnded);
        foreach (var watch in _watches.Where(watch => transaction.Changed.Any(watch.Place.Touches)))
            watch.Look(transaction);
    }

    /// <summary>SQLite would take the file for one of its own future, which it may only read.</summary>
    private static bool HasWrongVersion(string file)
    {
        const int writeVersion = 18;
        using var header = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite) { Position = writeVersion };
        return header.ReadByte() > 2;
    }

    private StoreState Examine(bool mayBeEmpty)
    {
        if (raw.sqlite3_db_readonly(_connection!.Handle, "main") != 0)
            return StoreState.ReadOnly;
        var format = (long)Ask("PRAGMA user_version")!;
        if (format > HighestFormat || Ask("PRAGMA integrity_check") is not "ok")
            return StoreState.Damaged;
        if (format > Format)
            return StoreState.Newer;
        if (format == 0)
        {
            if (!mayBeEmpty)
                return StoreState.Empty;
            Create(_connection!);
        }
        // Names both columns, so that damage to the description of the table shows here.
        if (Ask("SELECT path FROM node WHERE NOT json_valid(value)") is not null)
            return StoreState.Damaged;
        if (!mayBeEmpty && Ask("SELECT 1 FROM node") is null)
            return StoreState.Empty;
        Execute("PRAGMA journal_mode = WAL");
        Execute("PRAGMA synchronous = FULL");
        return StoreState.Open;
    }

    private object? Ask(string sql) => Ask(_connection!, sql);

    private static object? Ask(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    private void Execute(string sql) => Ask(sql);
}

internal enum StoreState
{
    Open,

    /// <summary>There is nothing in it, or no file at all.</summary>
    Empty,
    Damaged,
    ReadOnly,

    /// <summary>A newer version of the game has written it.</summary>
    Newer,
}
