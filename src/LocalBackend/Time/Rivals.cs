namespace Quorvane.LocalBackend;

/// <summary>Knights of the kingdom who take part in the races, so that nobody has a board to himself.</summary>
internal static class Rivals
{
    private const double BestScore = 6400;

    /// <summary>Each is that much slower than the one before him.</summary>
    private const double Distance = 0.9;

    private static readonly string Server = ServerKey.Of(1);

    private static readonly string[] Names =
    [
        "Sir Oddric", "Lady Fenmere", "Brunhild", "Old Hamish", "Sir Dents", "Wulfgar", "Mirabel", "Corporal Crumb", "Isolde", "Sir Reginald",
        "Tansy", "Grimbald", "Nightjar", "Sir Snores", "Halberta", "Quickwick", "Rosamund", "Captain Moss", "Edwin the Late", "Thistle",
        "Sir Plus", "Gunnhild", "Pip", "Baron Turnip", "Ysabeau", "Ironshoe", "Mother Goosefoot", "Sir Cumference", "Dunstan", "Little Agnes",
    ];

    /// <summary>Brings all of them to where they are when that part of the season is over. Each season somebody else leads.</summary>
    public static void Race(Transaction transaction, DataPath board, long season, double part)
    {
        for (var place = 0; place < Names.Length; place++)
        {
            var rival = (place * 7 + season * 11) % Names.Length;
            var pace = 0.8 + place % 5 * 0.1;
            var score = Math.Floor(BestScore * Math.Pow(Distance, place) * Math.Pow(part, pace));
            if (score >= 1)
                Leaves.Write(transaction, board / Server / $"R{rival}", new Map { ["name"] = Names[rival], ["numberId"] = -1 - rival, ["score"] = score });
        }
    }
}
