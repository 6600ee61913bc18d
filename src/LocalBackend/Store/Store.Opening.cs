using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Quorvane.LocalBackend;

// Finding, creating and checking the file before it is used.
internal sealed partial class Store
{
    private const long Format = 1;

    /// <summary>Format versions count up by one, so a higher number means damage.</summary>
    private const long MaxFormat = 255;

    /// <summary>How long another program, such as a backup tool, may lock the file.</summary>
    private const int BusyTimeoutSeconds = 1;

    /// <summary>SQLite usually shares memory and locks with other programs, which many network disks and shared folders on Linux don't allow.</summary>
    public static string? FileSystem { get; } = OperatingSystem.IsLinux() ? "unix-excl" : null;

    public static SqliteConnection Connect(string file)
    {
        // SQLite gives its log the same permissions.
        if (!File.Exists(file))
            Engine.PrivateFile.Write(file, FileMode.CreateNew).Dispose();
        return ConnectTo(file);
    }

    /// <param name="address">An existing file, or an address with SQLite's options.</param>
    public static SqliteConnection ConnectTo(string address)
    {
        var connection = new SqliteConnection(
            new SqliteConnectionStringBuilder { DataSource = address, Vfs = FileSystem, Pooling = false, DefaultTimeout = BusyTimeoutSeconds }.ToString());
        connection.Open();
        return connection;
    }

    public static void Create(SqliteConnection connection) =>
        Execute(connection, $"BEGIN; CREATE TABLE node (path TEXT PRIMARY KEY, value TEXT NOT NULL); PRAGMA user_version = {Format}; COMMIT");

    /// <summary>Whether SQLite's result code means a broken file, not one that can't be read just now. A broken table definition is a plain error.</summary>
    public static bool IsDamage(int resultCode) => (resultCode & 0xFF) is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB or raw.SQLITE_ERROR;

    /// <summary>If it can't be opened, the file stays unchanged.</summary>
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

    /// <summary>SQLite would take a damaged version byte for a future file format, and open the file read-only.</summary>
    private static bool HasWrongVersion(string file)
    {
        const int versionOffset = 18;
        using var header = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite) { Position = versionOffset };
        return header.ReadByte() > 2;
    }

    private StoreState Examine(bool mayBeEmpty)
    {
        if (raw.sqlite3_db_readonly(_connection!.Handle, "main") != 0)
            return StoreState.ReadOnly;
        var format = (long)Execute("PRAGMA user_version")!;
        if (format > MaxFormat || Execute("PRAGMA integrity_check") is not "ok")
            return StoreState.Damaged;
        if (format > Format)
            return StoreState.Newer;
        if (format == 0)
        {
            if (!mayBeEmpty)
                return StoreState.Empty;
            Create(_connection!);
        }
        // Names both columns, so that a damaged table definition shows here.
        if (Execute("SELECT path FROM node WHERE NOT json_valid(value)") is not null)
            return StoreState.Damaged;
        if (!mayBeEmpty && Execute("SELECT 1 FROM node") is null)
            return StoreState.Empty;
        Execute("PRAGMA journal_mode = WAL");
        Execute("PRAGMA synchronous = FULL");
        // On a Mac, that alone leaves the latest saves in the disk's own memory, which a power failure erases.
        Execute("PRAGMA fullfsync = ON");
        return StoreState.Open;
    }
}

internal enum StoreState
{
    Open,

    /// <summary>There is nothing in it, or no file at all.</summary>
    Empty,
    Damaged,
    ReadOnly,

    /// <summary>Written by a newer version of the game.</summary>
    Newer,
}
