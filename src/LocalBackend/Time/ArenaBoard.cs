using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>
/// The arena's board. Knights of the kingdom stand on it; they fall back and climb with the players, who so meet again whom they left.
/// </summary>
internal static class ArenaBoard
{
    private static readonly DataPath Board = (DataPath)"Arena" / "PvP";

    /// <summary>Brings the knights to where they are when that part of the week is over.</summary>
    public static void UpdateRatings(Transaction transaction, long week, double part)
    {
        for (var knight = 1; knight <= Knights.Count; knight++)
        {
            var entry = Board / ServerKey.Of(1) / $"K{knight}";
            if (!ProgressBoards.HasReached(knight, BattleContents.PVP))
            {
                transaction.Clear(entry);
                continue;
            }
            Leaves.Write(transaction, entry, new Map
            {
                ["name"] = Knights.NameOf(-knight),
                ["numberId"] = (long)-knight,
                ["score"] = RatingOf(knight, week, part),
            });
        }
    }

    /// <summary>He begins where last week's end has left him, and by the end of this one he has climbed back.</summary>
    public static double RatingOf(int knight, long week, double part)
    {
        var start = PvpTierTable.GetSoftResetScore(PvpTierTable.GetTier(LastRatingOf(knight, week - 1)));
        return Math.Floor(double.Lerp(start, LastRatingOf(knight, week), part));
    }

    /// <summary>Each week others are in form.</summary>
    private static long LastRatingOf(int knight, long week) =>
        Math.Max(PvpTierTable.InitialRating, Knights.RatingOf(-knight) + (knight * 37 + week * 53) % 101 - 50);

    /// <summary>Counts the week that is over. Ratings fall by the same rule as in the players' own records.</summary>
    public static void Close(Transaction transaction, long week)
    {
        UpdateRatings(transaction, week, 1);
        Boards.Close(transaction, "Arena", "PvP", week);
        foreach (var (server, entries) in Leaves.Branches(Leaves.Read(transaction, Board)))
        {
            foreach (var (character, entry) in Leaves.Branches(entries))
            {
                var score = Values.Number(entry.GetValueOrDefault("score")) ?? 0;
                Leaves.Write(transaction, Board / server / character / "score", (long)PvpTierTable.GetSoftResetScore(PvpTierTable.GetTier((long)score)));
            }
        }
    }
}
