namespace Quorvane.Dungeons;

/// <summary>How strong opponents are, as shares of the player's own power: neither too easy nor hopeless. Within these limits their rating decides.</summary>
internal static class OpponentPower
{
    /// <summary>At the initial rating, with no points to win.</summary>
    private const float MinShare = 0.1f;

    /// <summary>More points to win mean more risk.</summary>
    private const float SharePerPoint = 0.02f;

    /// <summary>The higher the rating, the stronger the opponents.</summary>
    private const float SharePerThousandRating = 0.15f;

    /// <summary>From the weakest to the strongest opponent.</summary>
    private const float ShareRange = 0.3f;

    /// <summary>Clamps an opponent's power to what his rating allows.</summary>
    public static BigNumber Fit(BigNumber power, long score, long myScore)
    {
        var ownPower = StatCalculator.BattlePower.Value;
        var minShare = MinShare + SharePerPoint * PvpMatchPointTable.GetPoints(myScore, score).Win
            + SharePerThousandRating * (score - PvpTierTable.InitialRating) / 1000;
        return BigNumber.Max(ownPower * minShare, BigNumber.Min(ownPower * (minShare + ShareRange), power));
    }
}
