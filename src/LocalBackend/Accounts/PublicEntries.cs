namespace Quorvane.LocalBackend;

/// <summary>A character's entries that others see: on boards, in clear logs and in the hall of honor.</summary>
internal static class PublicEntries
{
    private static readonly DataPath Honors = (DataPath)"Honor" / "honor";
    private static readonly DataPath[] Boards = ["Ranking", "Arena", "RotationEvents", (DataPath)"Logs" / "clearlog"];

    public static void Rename(Transaction transaction, string numberId, string name)
    {
        foreach (var entry in Find(transaction, numberId))
            transaction.Write(entry / "name", name);
    }

    public static void Remove(Transaction transaction, string numberId)
    {
        foreach (var entry in Find(transaction, numberId))
            transaction.Clear(entry);
    }

    private static HashSet<DataPath> Find(Transaction transaction, string numberId)
    {
        var entries = new HashSet<DataPath>();
        foreach (var board in Boards)
        {
            foreach (var (relativePath, _) in transaction.ReadBelow(board))
            {
                if (relativePath.IndexOf($"/P{numberId}/", StringComparison.Ordinal) is var index and >= 0)
                    entries.Add(PathOf(board, relativePath[..(index + numberId.Length + 2)]));
            }
        }
        const string idSuffix = "/numberId";
        foreach (var (relativePath, text) in transaction.ReadBelow(Honors))
        {
            if (text == numberId && relativePath.EndsWith(idSuffix, StringComparison.Ordinal))
                entries.Add(PathOf(Honors, relativePath[..^idSuffix.Length]));
        }
        return entries;
    }

    private static DataPath PathOf(DataPath parent, string relativePath) => relativePath.Split('/').Aggregate(parent, static (path, name) => path / name);
}
