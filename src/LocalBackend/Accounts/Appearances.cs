namespace Quorvane.LocalBackend;

/// <summary>Where others see a character: on boards, in clear logs and in the hall of honor.</summary>
internal static class Appearances
{
    private static readonly DataPath Honors = (DataPath)"Honor" / "honor";
    private static readonly DataPath[] Boards = ["Ranking", "Arena", "RotationEvents", (DataPath)"Logs" / "clearlog"];

    public static void Rename(Transaction transaction, string number, string name)
    {
        foreach (var entry in Of(transaction, number))
            transaction.Write(entry / "name", name);
    }

    public static void Remove(Transaction transaction, string number)
    {
        foreach (var entry in Of(transaction, number))
            transaction.Clear(entry);
    }

    private static HashSet<DataPath> Of(Transaction transaction, string number)
    {
        var entries = new HashSet<DataPath>();
        foreach (var board in Boards)
        {
            foreach (var (relativePath, _) in transaction.ReadBelow(board))
            {
                if (relativePath.IndexOf($"/P{number}/", StringComparison.Ordinal) is var index and >= 0)
                    entries.Add(PathOf(board, relativePath[..(index + number.Length + 2)]));
            }
        }
        const string holder = "/numberId";
        foreach (var (relativePath, text) in transaction.ReadBelow(Honors))
        {
            if (text == number && relativePath.EndsWith(holder, StringComparison.Ordinal))
                entries.Add(PathOf(Honors, relativePath[..^holder.Length]));
        }
        return entries;
    }

    private static DataPath PathOf(DataPath parent, string relativePath) => relativePath.Split('/').Aggregate(parent, static (path, name) => path / name);
}
