using System.Text.Json;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Quorvane.LocalBackend;

/// <summary>Sets a damaged database aside and copies every readable row into a new one. It can be killed at any time and resumes at the next start.</summary>
internal static class Salvage
{
    /// <summary>The first page is the same in all databases of the game, so a damaged one can be replaced.</summary>
    private const int PageSize = 4096;

    /// <summary>After this many consecutive missing rows, the rest counts as lost.</summary>
    private const int MaxMissingRows = 50_000;

    private static readonly string[] Suffixes = ["", "-wal"];

    public static bool IsUnfinished(string file) => File.Exists(DamagedPathOf(file));

    /// <summary>If no save is readable, nothing is copied: the player starts from a backup.</summary>
    public static void Run(string file)
    {
        var damagedPath = DamagedPathOf(file);
        if (!File.Exists(damagedPath) || !File.Exists(file))
        {
            Move(file, damagedPath);
            var newPath = file + ".new";
            File.Delete(newPath);
            // A leftover from a game killed here would be replayed into the new file.
            File.Delete(newPath + "-journal");
            if (TryCopyRows(damagedPath, newPath))
                File.Move(newPath, file);
            else
                File.Delete(newPath);
        }
        var keptPath = NewKeptPath(file);
        Move(damagedPath, keptPath);
        Engine.Log.Error($"[Backend] The damaged database is kept as {Path.GetFileName(keptPath)}.");
    }

    /// <summary>Where to keep a file that the game no longer uses, until the last account is deleted.</summary>
    public static string NewKeptPath(string file) => $"{DamagedPathOf(file)}-{Guid.NewGuid():N}";

    /// <summary>Removes the files that were kept.</summary>
    public static void DeleteDamaged(string file) =>
        Array.ForEach(Directory.GetFiles(Path.GetDirectoryName(file)!, Path.GetFileName(DamagedPathOf(file)) + "-*"), File.Delete);

    private static string DamagedPathOf(string file) => file + ".damaged";

    private static void Move(string from, string to)
    {
        foreach (var suffix in Suffixes.Where(suffix => File.Exists(from + suffix)))
            File.Move(from + suffix, to + suffix, overwrite: true);
        File.Delete(from + "-shm");
    }

    private static bool TryCopyRows(string damagedPath, string newPath)
    {
        using var target = Store.Connect(newPath);
        Store.Create(target);
        RepairFirstPage(damagedPath, newPath);
        using var source = Store.Connect(damagedPath);
        using var transaction = target.BeginTransaction();
        var rows = 0;
        foreach (var (path, value) in Read(source).Where(static row => IsIntact(row.Path, row.Value)))
        {
            Store.Execute(target, "INSERT OR IGNORE INTO node VALUES ($path, $value)", ("$path", path), ("$value", value));
            rows++;
        }
        // The previous save replaces a lost one.
        Store.Execute(target, """
            INSERT OR IGNORE INTO node SELECT substr(path, 1, length(path) - length('/Previous')), value FROM node
            WHERE path LIKE 'Saves/%/Previous'
            """);
        Store.Execute(target, """
            INSERT OR IGNORE INTO node SELECT 'Accounts/' || substr(path, 7, instr(substr(path, 7), '/') - 1), '{"created":0}' FROM node
            WHERE path LIKE 'Saves/%'
            """);
        // If there is just one account, sign it in.
        Store.Execute(target, """
            INSERT OR IGNORE INTO node SELECT 'Settings/SignedIn', json_quote(min(substr(path, 10))) FROM node
            WHERE path LIKE 'Accounts/%' HAVING count(*) = 1
            """);
        transaction.Commit();
        Engine.Log.Error($"[Backend] Recovered {rows} entries from the damaged database.");
        return Store.Execute(target, "SELECT 1 FROM node WHERE path LIKE 'Saves/%'") is not null;
    }

    private static void RepairFirstPage(string damagedPath, string newPath)
    {
        var page = new byte[PageSize];
        using (var intactFile = new FileStream(newPath, FileMode.Open, FileAccess.Read, FileShare.ReadWrite))
            intactFile.ReadExactly(page);
        // Zeros make SQLite count the pages itself, and a 2 makes it read the latest changes from the log.
        page.AsSpan(28, 4).Clear();
        page[18] = page[19] = 2;
        using var file = new FileStream(damagedPath, FileMode.Open, FileAccess.Write);
        if (file.Length > PageSize)
            file.Write(page);
    }

    /// <summary>Calls SQLite directly: a damaged page can fail tens of thousands of times, and exceptions are slow.</summary>
    private static IEnumerable<(string Path, string Value)> Read(SqliteConnection source)
    {
        var prepareCode = raw.sqlite3_prepare_v2(source.Handle, "SELECT rowid, path, value FROM node WHERE rowid > ? ORDER BY rowid", out var statement);
        if (!IsReadable(source, prepareCode))
            yield break;
        using (statement)
        {
            for (var (lastRowId, gap) = (0L, 0); gap < MaxMissingRows; (lastRowId, gap) = (lastRowId + 1, gap + 1))
            {
                raw.sqlite3_reset(statement);
                raw.sqlite3_bind_int64(statement, 1, lastRowId);
                int resultCode;
                while ((resultCode = raw.sqlite3_step(statement)) == raw.SQLITE_ROW && gap < MaxMissingRows)
                {
                    // A broken page may lead back to rows already read, in an endless loop.
                    (lastRowId, gap) = raw.sqlite3_column_int64(statement, 0) is var rowId && rowId > lastRowId ? (rowId, 0) : (lastRowId, gap + 1);
                    yield return (raw.sqlite3_column_text(statement, 1).utf8_to_string() ?? "", raw.sqlite3_column_text(statement, 2).utf8_to_string() ?? "");
                }
                if (IsReadable(source, resultCode))
                    yield break;
            }
        }
    }

    /// <summary>Only damage skips rows. Any other error, such as a full disk, stops the salvage until the next start.</summary>
    private static bool IsReadable(SqliteConnection source, int resultCode)
    {
        if (Store.IsDamage(resultCode))
            return false;
        SqliteException.ThrowExceptionForRC(resultCode, source.Handle);
        return true;
    }

    private static bool IsIntact(string path, string value)
    {
        try
        {
            using var document = JsonDocument.Parse(value);
            return path.Split('/').All(DataPath.IsValidName);
        }
        catch (JsonException)
        {
            return false;
        }
    }
}
