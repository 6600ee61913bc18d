namespace Quorvane.LocalBackend;

/// <summary>Settles ranking boards when their week or season ends.</summary>
internal static class Boards
{
    /// <summary>Numbers the final entries of every server from 1 and leaves them as the only results of the board.</summary>
    public static void Close(Transaction transaction, DataPath instance, string board, long number)
    {
        var results = new Map();
        foreach (var (server, entries) in Leaves.Read(transaction, instance / board) as Map ?? [])
            results[server] = Rank((Map)entries!, number);
        Leaves.Write(transaction, instance / $"{board}Week" / "Rank", results);
    }

    public static void Empty(Transaction transaction, DataPath instance, string board) => transaction.Clear(instance / board);

    private static Map Rank(Map entries, long number)
    {
        var rank = 0L;
        var ranked = new Map();
        foreach (var (character, entry) in entries.OrderByDescending(entry => Values.Number(((Map)entry.Value!).GetValueOrDefault("score")) ?? 0))
            ranked[character] = new Map((Map)entry!) { ["rank"] = ++rank, ["weekCount"] = number };
        return ranked;
    }
}
