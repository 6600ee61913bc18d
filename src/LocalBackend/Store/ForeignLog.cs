using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Quorvane.LocalBackend;

/// <summary>
/// After a crash, SQLite's log stays next to the database. If the player then puts a copy of his folder in place,
/// SQLite would write the log into the copied file, and so damage it or bring the old data back.
/// </summary>
internal static class ForeignLog
{
    /// <summary>Leaves an empty log next to a closed database. In a copy of the folder, it replaces whatever log was there.</summary>
    public static void Prevent(string file)
    {
        try
        {
            Engine.PrivateFile.Write(file + "-wal", FileMode.OpenOrCreate).Dispose();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Engine.Log.Info("[Backend] The empty log can't be written: " + exception.Message);
        }
    }

    /// <summary>For copies that lack the empty log, such as those of older versions.</summary>
    public static void SetAside(string file)
    {
        var log = file + "-wal";
        if (!File.Exists(file) || new FileInfo(log) is not { Exists: true, Length: > 0 })
            return;
        // SQLite ignores the log of an immutable file.
        if (Read($"file:{Uri.EscapeDataString(file)}?immutable=1") is not { } copied)
            return;
        // Its own log continues the database: the key stays, and the clock never goes back.
        if (Read(file) is { } continued && continued.Key == copied.Key && continued.Time >= copied.Time)
            return;
        File.Move(log, Salvage.NewKeptPath(file) + "-wal");
        Engine.Log.Error("[Backend] The log belongs to another database and was set aside.");
    }

    /// <summary>The key that every data folder makes for itself, and the backend's latest time; null if anything is damaged.</summary>
    private static (string Key, long Time)? Read(string address)
    {
        try
        {
            using var connection = Store.ConnectTo(address);
            // Closing would write the log into the file.
            raw.sqlite3_db_config(connection.Handle, raw.SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, out _);
            return Store.Execute(connection, "PRAGMA integrity_check") is "ok"
                && Store.Execute(connection, "SELECT value FROM node WHERE path = 'Settings/Cipher'") is string key
                ? (key, Store.Execute(connection, "SELECT CAST(value AS INTEGER) FROM node WHERE path = 'Clock/time/minute'") as long? ?? 0)
                : null;
        }
        catch (SqliteException exception) when (Store.IsDamage(exception.SqliteErrorCode))
        {
            return null;
        }
    }
}
