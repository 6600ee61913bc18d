using Quorvane.Contents;

namespace Quorvane.LocalBackend;

/// <summary>The boards of how far everybody has come. Knights have settled all along the way, so that there is always one to overtake.</summary>
internal static class ProgressBoards
{
    public const int Chapters = 30;

    private static readonly (RankType Board, int Best)[] Boards =
    [
        (RankType.Stage, 599), (RankType.Catacomb, 20), (RankType.GoldTemple, 20), (RankType.Arsenal, 20), (RankType.Mine, 20), (RankType.Challenge, 90),
    ];

    public static void Plant(Transaction transaction)
    {
        foreach (var (board, best) in Boards)
        {
            var entries = (DataPath)"Ranking" / board.ToString() / ServerKey.Of(1);
            if (Leaves.Read(transaction, entries / "K1") is not null)
                continue;
            for (long knight = 1; knight <= Knights.Count; knight++)
            {
                var score = Math.Max(1, Math.Floor(best * Knights.ProgressOf(-knight)));
                Leaves.Write(transaction, entries / $"K{knight}", new Map { ["name"] = Knights.NameOf(-knight), ["numberId"] = -knight, ["score"] = score });
            }
        }
    }
}
