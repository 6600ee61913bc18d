using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Quorvane.LocalBackend;

/// <summary>
/// Sets a damaged database aside and carries every row that can still be read into a new one. It can be killed at any
/// moment: what it has begun goes on at the next start.
/// </summary>
internal static class Salvage
{
    /// <summary>All databases of the game have the same first page, so that a damaged one can be replaced.</summary>
    private const int FirstPage = 4096;

    /// <summary>So many rows in a row may be missing before the rest counts as lost.</summary>
    private const int LongestGap = 50_000;

    private static readonly string[] Parts = ["", "-wal"];

    public static bool IsUnfinished(string file) => File.Exists(Aside(file));

    /// <summary>Without a readable save nothing is carried: then the player begins from a backup.</summary>
    public static void Run(string file)
    {
        var aside = Aside(file);
        if (!File.Exists(aside) || !File.Exists(file))
        {
            Move(file, aside);
            var fresh = file + ".new";
            File.Delete(fresh);
            // Left by a game that was killed here, it would be played back into the new file.
            File.Delete(fresh + "-journal");
            if (Carry(aside, fresh))
                File.Move(fresh, file);
            else
                File.Delete(fresh);
        }
        var kept = $"{file}.damaged-{Guid.NewGuid():N}";
        Move(aside, kept);
        Engine.Log.Error($"[Backend] The database was damaged and kept as {Path.GetFileName(kept)}.");
    }

    /// <summary>Removes the damaged files that were kept.</summary>
    public static void Forget(string file) =>
        Array.ForEach(Directory.GetFiles(Path.GetDirectoryName(file)!, Path.GetFileName(Aside(file)) + "-*"), File.Delete);

    private static string Aside(string file) => file + ".damaged";

    private static void Move(string from, string to)
    {
        foreach (var part in Parts.Where(part => File.Exists(from + part)))
            File.Move(from + part, to + part, overwrite: true);
        File.Delete(from + "-shm");
    }

    private static bool Carry(string damaged, string fresh)
    {
        using var target = Store.Connect(fresh);
        Store.Create(target);
        MendFirstPage(damaged, fresh);
        using var source = Store.Connect(damaged);
        using var whole = target.BeginTransaction();
        var rows = 0;
        foreach (var (path, value) in Read(source).Where(static row => IsWhole(row.Path, row.Value)))
        {
            Execute(target, "INSERT OR REPLACE INTO node VALUES ($path, $value)", ("$path", path), ("$value", value));
            rows++;
        }
        // The save before a lost one is the newest now.
        Execute(target, """
            INSERT OR IGNORE INTO node SELECT substr(path, 1, length(path) - length('/Previous')), value FROM node
            WHERE path LIKE 'Saves/%/Previous'
            """);
        Execute(target, """
            INSERT OR IGNORE INTO node SELECT 'Accounts/' || substr(path, 7, instr(substr(path, 7), '/') - 1), '{"created":0}' FROM node
            WHERE path LIKE 'Saves/%'
            """);
        // Who alone has played here is the player, too.
        Execute(target, """
            INSERT OR IGNORE INTO node SELECT 'Settings/SignedIn', json_quote(min(substr(path, 10))) FROM node
            WHERE path LIKE 'Accounts/%' HAVING count(*) = 1
            """);
        whole.Commit();
        Engine.Log.Error($"[Backend] {rows} entries of the damaged database could be read.");
        return Execute(target, "SELECT 1 FROM node WHERE path LIKE 'Saves/%'") is not null;
    }

    private static void MendFirstPage(string damaged, string fresh)
    {
        var page = new byte[FirstPage];
        using (var whole = new FileStream(fresh, FileMode.Open, FileAccess.Read, FileShare.ReadWrite))
            whole.ReadExactly(page);
        // Zeros make SQLite count the pages itself, and the newest changes still stand in a log beside the file.
        page.AsSpan(28, 4).Clear();
        page[18] = page[19] = 2;
        using var file = new FileStream(damaged, FileMode.Open, FileAccess.Write);
        if (file.Length > FirstPage)
            file.Write(page);
    }

    private static IEnumerable<(string Path, string Value)> Read(SqliteConnection source)
    {
        var (last, gap) = (0L, 0);
        while (gap < LongestGap)
        {
            using var command = source.CreateCommand();
            command.CommandText = "SELECT rowid, path, value FROM node WHERE rowid > $last ORDER BY rowid";
            command.Parameters.AddWithValue("$last", last);
            SqliteDataReader? reader = null;
            while (Next(command, ref reader) is { } hasRow)
            {
                if (!hasRow)
                    yield break;
                (last, gap) = (reader!.GetInt64(0), 0);
                if (reader.GetValue(1) is string path && reader.GetValue(2) is string value)
                    yield return (path, value);
            }
            reader?.Dispose();
            (last, gap) = (last + 1, gap + 1);
        }
    }

    /// <summary>Whether there is a next row, or nothing when it can't be read.</summary>
    private static bool? Next(SqliteCommand command, ref SqliteDataReader? reader)
    {
        try
        {
            reader ??= command.ExecuteReader();
            return reader.Read();
        }
        catch (SqliteException)
        {
            return null;
        }
    }

    private static bool IsWhole(string path, string value)
    {
        try
        {
            using var document = JsonDocument.Parse(value);
            return path.Split('/').All(DataPath.IsName);
        }
        catch (JsonException)
        {
            return false;
        }
    }

    private static object? Execute(SqliteConnection connection, string sql, params (string Name, string Value)[] parameters)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in parameters)
            command.Parameters.AddWithValue(name, value);
        return command.ExecuteScalar();
    }
}
