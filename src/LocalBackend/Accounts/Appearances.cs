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
            foreach (var (below, _) in transaction.Below(board))
            {
                if (below.IndexOf($"/P{number}/", StringComparison.Ordinal) is var found and >= 0)
                    entries.Add(Place(board, below[..(found + number.Length + 2)]));
            }
        }
        const string holder = "/numberId";
        foreach (var (below, text) in transaction.Below(Honors))
        {
            if (text == number && below.EndsWith(holder, StringComparison.Ordinal))
                entries.Add(Place(Honors, below[..^holder.Length]));
        }
        return entries;
    }

    private static DataPath Place(DataPath above, string below) => below.Split('/').Aggregate(above, static (place, name) => place / name);
}
