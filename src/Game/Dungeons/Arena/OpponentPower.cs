namespace Quorvane.Dungeons;

/// <summary>
/// How strong those are who come to fight the player, in shares of his own power: neither easy prey nor hopeless. Within these
/// limits they are what their rating lets expect.
/// </summary>
internal static class OpponentPower
{
    /// <summary>Of the weakest newcomer, were there nothing to win.</summary>
    private const float Least = 0.1f;

    /// <summary>More points to win are a greater risk.</summary>
    private const float PerPoint = 0.02f;

    /// <summary>The higher the player has climbed, the better are those around him.</summary>
    private const float PerThousandRating = 0.15f;

    /// <summary>How far the strongest are above the weakest.</summary>
    private const float Room = 0.3f;

    /// <summary>Brings the power of somebody with that rating to what a match against him needs.</summary>
    public static BigNumber Fit(BigNumber power, long score, long myScore)
    {
        var own = StatCalculator.BattlePower.Value;
        var least = Least + PerPoint * PvpMatchPointTable.GetPoints(myScore, score).Win + PerThousandRating * (score - PvpTierTable.InitialRating) / 1000;
        return BigNumber.Max(own * least, BigNumber.Min(own * (least + Room), power));
    }
}
