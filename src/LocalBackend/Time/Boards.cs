namespace Quorvane.LocalBackend;

/// <summary>Settles ranking boards when their week or season ends.</summary>
internal static class Boards
{
    /// <summary>Ranks the final entries of every server from 1 and stores them as the board's only results.</summary>
    public static void Close(Transaction transaction, DataPath board, long period)
    {
        var results = new Map();
        foreach (var (server, entries) in Leaves.Branches(Leaves.Read(transaction, board)))
            results[server] = Rank(entries, period);
        Leaves.Write(transaction, ResultsOf(board), results);
    }

    /// <summary>The best player's score in the board's results; 0 if none took part. Knights' keys don't start with P.</summary>
    public static long BestPlayerScore(Transaction transaction, DataPath board) =>
        (long)Leaves.Branches(Leaves.Read(transaction, ResultsOf(board) / ServerKey.Of(1)))
            .Where(static entry => entry.Name.StartsWith('P')).Select(static entry => ScoreOf(entry.Node).Score).DefaultIfEmpty().Max();

    private static DataPath ResultsOf(DataPath board) => board.Parent!.Value / $"{board.Name}Week" / "Rank";

    private static Map Rank(Map entries, long period)
    {
        var rank = 0L;
        var ranked = new Map();
        foreach (var (character, entry) in Leaves.Branches(entries).OrderByDescending(static entry => ScoreOf(entry.Node)))
            ranked[character] = new Map(entry) { ["rank"] = ++rank, ["weekCount"] = period };
        return ranked;
    }

    /// <summary>Of equal scores, the earlier one has the larger fraction and wins. Knights have none: they were there first.</summary>
    private static (double Score, double Earliness) ScoreOf(Map entry)
    {
        var stored = Values.ToNumber(entry.GetValueOrDefault("score")) ?? 0;
        var score = Math.Floor(stored);
        return (score, score == stored ? 1 : stored - score);
    }
}
