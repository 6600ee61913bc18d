using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>Knights who compete in rush events and the rune dungeon, so that nobody is alone on a board.</summary>
internal static class Rivals
{
    /// <summary>Scores in rush events are close together.</summary>
    public static readonly Pace RushPace = new(6400, 0.9);

    /// <summary>Newcomers to the rune dungeon start at the end of the board, and need a fifth more for each place.</summary>
    private static readonly Pace FirstRunePace = new(1e9, 0.84);

    /// <summary>Out of any player's reach; caps damaged scores.</summary>
    private const double MaxScore = 1e300;

    private static readonly string Server = ServerKey.Of(1);

    private const int Count = 30;

    /// <summary>The first knight who has unlocked the rune dungeon; from him on, all can compete everywhere.</summary>
    private static readonly long FirstKnight = Knights.Residents.First(static knight => ProgressBoards.HasUnlocked(knight, BattleContents.Rune));

    /// <summary>The rune dungeon's leader gets a third further than last week's best player, so that nobody runs out of rivals.</summary>
    /// <param name="lastBest">His score as stored; 0 if none.</param>
    public static Pace GetRunePace(long lastBest) =>
        FirstRunePace with { BestScore = Math.Clamp(BigNumber.FromLongScore(lastBest).ToDouble() * 4 / 3, FirstRunePace.BestScore, MaxScore) };

    /// <summary>Moves all rivals to their scores at that point of the season, from 0 to 1. The leader changes each season.</summary>
    public static void UpdateScores(Transaction transaction, DataPath board, Pace pace, long season, double seasonProgress)
    {
        for (var rank = 0; rank < Count; rank++)
        {
            var rival = (rank * 7 + season * 11) % Count;
            var exponent = 0.8 + rank % 5 * 0.1;
            var score = new BigNumber(pace.BestScore * Math.Pow(pace.Ratio, rank) * Math.Pow(seasonProgress, exponent)).ToLongScore();
            var knight = FirstKnight - rival;
            if (score >= 1)
                Leaves.Write(transaction, board / Server / $"R{rival}", ProgressBoards.EntryOf(knight, score));
        }
    }

    /// <param name="Ratio">Each score relative to the next better one.</param>
    public readonly record struct Pace(double BestScore, double Ratio);
}
