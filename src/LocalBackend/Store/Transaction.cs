using Microsoft.Data.Sqlite;

namespace Quorvane.LocalBackend;

/// <summary>Reads and writes that take effect together. Every path leads to one JSON value.</summary>
internal sealed class Transaction(Statements statements, long now)
{
    private readonly HashSet<DataPath> _changedPaths = [];

    /// <summary>The server's time when this was requested, in Unix milliseconds.</summary>
    public long Now => now;

    public IReadOnlyCollection<DataPath> ChangedPaths => _changedPaths;

    public string? ReadText(DataPath path) => statements.Read(path.Text);

    public object? Read(DataPath path) => ReadText(path) is { } text ? Values.Parse(text) : null;

    public Map? ReadMap(DataPath path) => Read(path) as Map;

    /// <summary>Everything below a path, sorted by path and with paths relative to it.</summary>
    public List<(string RelativePath, string Text)> ReadBelow(DataPath path) => statements.ReadBelow(path.Text);

    /// <summary>Replaces the value at a path; null removes it. Values below it stay.</summary>
    public void Write(DataPath path, object? value)
    {
        if (value is null)
            statements.Delete(path.Text);
        else
            statements.Write(path.Text, Values.Serialize(value));
        _changedPaths.Add(path);
    }

    /// <summary>Removes a path and everything below it.</summary>
    public void Clear(DataPath path)
    {
        statements.Delete(path.Text);
        statements.DeleteBelow(path.Text);
        _changedPaths.Add(path);
    }
}

/// <summary>The connection's prepared statements.</summary>
internal sealed class Statements(SqliteConnection connection) : IDisposable
{
    private readonly SqliteCommand _read = Prepare(connection, "SELECT value FROM node WHERE path = $path");
    private readonly SqliteCommand _write = Prepare(connection,
        "INSERT INTO node VALUES ($path, $value) ON CONFLICT (path) DO UPDATE SET value = excluded.value");
    private readonly SqliteCommand _delete = Prepare(connection, "DELETE FROM node WHERE path = $path");
    private readonly SqliteCommand _readBelow = Prepare(connection,
        "SELECT path, value FROM node WHERE path > $path || '/' AND path < $path || '0' ORDER BY path");
    private readonly SqliteCommand _deleteBelow = Prepare(connection, "DELETE FROM node WHERE path > $path || '/' AND path < $path || '0'");

    public string? Read(string path) => (string?)BindPath(_read, path).ExecuteScalar();

    public void Write(string path, string value)
    {
        _write.Parameters["$value"].Value = value;
        BindPath(_write, path).ExecuteNonQuery();
    }

    public void Delete(string path) => BindPath(_delete, path).ExecuteNonQuery();

    public List<(string RelativePath, string Text)> ReadBelow(string path)
    {
        var entries = new List<(string, string)>();
        using var reader = BindPath(_readBelow, path).ExecuteReader();
        while (reader.Read())
            entries.Add((reader.GetString(0)[(path.Length + 1)..], reader.GetString(1)));
        return entries;
    }

    public void DeleteBelow(string path) => BindPath(_deleteBelow, path).ExecuteNonQuery();

    public void Dispose()
    {
        foreach (var command in new[] { _read, _write, _delete, _readBelow, _deleteBelow })
            command.Dispose();
    }

    private static SqliteCommand BindPath(SqliteCommand command, string path)
    {
        command.Parameters["$path"].Value = path;
        return command;
    }

    private static SqliteCommand Prepare(SqliteConnection connection, string sql)
    {
        var command = connection.CreateCommand();
        command.CommandText = sql;
        command.Parameters.Add("$path", SqliteType.Text);
        if (sql.Contains("$value"))
            command.Parameters.Add("$value", SqliteType.Text);
        return command;
    }
}
