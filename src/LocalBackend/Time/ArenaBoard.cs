using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>The arena's board, which includes knights. They drop and climb with the players, who thus meet the same ones again.</summary>
internal static class ArenaBoard
{
    private static readonly DataPath Board = (DataPath)"Arena" / "PvP";

    /// <summary>Moves the knights to their ratings at that point of the week, from 0 to 1.</summary>
    public static void UpdateRatings(Transaction transaction, long week, double weekProgress)
    {
        foreach (var knight in Knights.Residents)
        {
            var entry = Board / ServerKey.Of(1) / $"K{-knight}";
            if (!ProgressBoards.HasUnlocked(knight, BattleContents.PVP))
            {
                transaction.Clear(entry);
                continue;
            }
            Leaves.Write(transaction, entry, ProgressBoards.EntryOf(knight, RatingOf(knight, week, weekProgress)));
        }
    }

    /// <summary>A knight starts at last week's reset rating and climbs back by the end of this one.</summary>
    public static double RatingOf(long knight, long week, double weekProgress)
    {
        var start = PvpTierTable.GetSoftResetScore(PvpTierTable.GetTier(FinalRatingOf(knight, week - 1)));
        return Math.Floor(double.Lerp(start, FinalRatingOf(knight, week), weekProgress));
    }

    /// <summary>Their form varies weekly.</summary>
    private static long FinalRatingOf(long knight, long week) =>
        Math.Max(PvpTierTable.InitialRating, Knights.RatingOf(knight) + (-knight * 37 + week * 53) % 101 - 50);

    /// <summary>Settles the finished week. Ratings drop by the same rule as in the players' own records.</summary>
    public static void Close(Transaction transaction, long week)
    {
        UpdateRatings(transaction, week, 1);
        Boards.Close(transaction, Board, week);
        foreach (var (server, entries) in Leaves.Branches(Leaves.Read(transaction, Board)))
        {
            foreach (var (character, entry) in Leaves.Branches(entries))
            {
                var score = Values.ToNumber(entry.GetValueOrDefault("score")) ?? 0;
                Leaves.Write(transaction, Board / server / character / "score", (long)PvpTierTable.GetSoftResetScore(PvpTierTable.GetTier((long)score)));
            }
        }
    }
}
