using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>Knights of the kingdom who take part in the races, so that nobody has a board to himself.</summary>
internal static class Rivals
{
    /// <summary>What counts in the rush events lies close together.</summary>
    public static readonly Pace Rush = new(6400, 0.9);

    /// <summary>Who has just got into the rune dungeon stands at the end of the board, and needs a fifth more for the next place.</summary>
    private static readonly Pace FirstRunes = new(1e9, 0.84);

    /// <summary>No player gets there; damaged scores may say so.</summary>
    private const double Unreachable = 1e300;

    private static readonly string Server = ServerKey.Of(1);

    private const int Count = 30;

    /// <summary>He and those after him have come as far as the rune dungeon, and so may be in every race.</summary>
    private static readonly int First = Enumerable.Range(1, Knights.Count).First(static knight => ProgressBoards.HasReached(knight, BattleContents.Rune));

    /// <summary>The rune dungeon's leader gets a third further than the best player did in the week before, so that nobody outgrows the race.</summary>
    /// <param name="lastBest">His score as boards keep it, 0 for none.</param>
    public static Pace RunesAfter(long lastBest) =>
        FirstRunes with { Best = Math.Clamp(BigNumber.FromLongScore(lastBest).ToDouble() * 4 / 3, FirstRunes.Best, Unreachable) };

    /// <summary>Brings all of them to where they are when that part of the season is over. Each season somebody else leads.</summary>
    public static void UpdateScores(Transaction transaction, DataPath board, Pace pace, long season, double part)
    {
        for (var place = 0; place < Count; place++)
        {
            var rival = (place * 7 + season * 11) % Count;
            var haste = 0.8 + place % 5 * 0.1;
            var score = new BigNumber(pace.Best * Math.Pow(pace.Distance, place) * Math.Pow(part, haste)).ToLongScore();
            var knight = First + rival;
            if (score >= 1)
                Leaves.Write(transaction, board / Server / $"R{rival}", new Map { ["name"] = Knights.NameOf(-knight), ["numberId"] = -knight, ["score"] = (double)score });
        }
    }

    /// <param name="Distance">Each gets that part of what the one before him has.</param>
    public readonly record struct Pace(double Best, double Distance);
}
