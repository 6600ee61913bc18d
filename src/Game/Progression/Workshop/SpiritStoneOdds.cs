namespace Quorvane.Progression;

/// <summary>How the workshop's level affects the stones it makes, and what they are worth.</summary>
public static class SpiritStoneOdds
{
    private const float MaxTotalChance = 0.999f;
    private const int LevelSpan = 51;

    /// <summary>How a tier's chance grows, from the workshop level that unlocks it to the one where it peaks.</summary>
    private static readonly GradeParam[] Grades =
    [
        new(Tier.C, 2, 0.01f, 0.29f, 30, 1.0f),
        new(Tier.B, 4, 0.005f, 0.21f, 35, 1.1f),
        new(Tier.A, 7, 0.0025f, 0.14f, 40, 1.2f),
        new(Tier.S, 10, 0.00125f, 0.08f, 45, 1.4f),
        new(Tier.SS, 15, 0.000625f, 0.03f, 60, 1.6f),
        new(Tier.SSS, 55, 0.00001f, 0.0002f, 70, 1.0f),
    ];

    private static readonly int[] SalePrices = [1, 2, 3, 5, 10, 20, 40];
    private static readonly int[] RushPoints = [10, 10, 15, 25, 60, 110, 110];

    /// <summary>The chance of each tier; the lowest gets the rest.</summary>
    public static float[] GetTierChart(int workshopLevel)
    {
        var chances = new float[(int)Tier.SSS + 1];
        foreach (var grade in Grades)
            chances[(int)grade.Tier] = grade.ChanceAt(workshopLevel);
        var sum = chances.Sum();
        if (sum > MaxTotalChance)
            chances = Array.ConvertAll(chances, chance => chance * MaxTotalChance / sum);
        chances[0] = Math.Max(0, 1 - chances.Sum());
        return chances;
    }

    public static Tier DrawTier(int workshopLevel) => (Tier)Gambler.Gamble(GetTierChart(workshopLevel));

    public static int DrawLevel(int workshopLevel)
    {
        var lowestLevel = Math.Max(1, (int)((workshopLevel - 1) * 2.5f));
        var highestLevel = Math.Max(5, workshopLevel * 5);
        var startLevel = Math.Max(lowestLevel, highestLevel - LevelSpan);
        return startLevel + Gambler.Gamble(highestLevel - startLevel);
    }

    /// <summary>The shards that a stone is sold for.</summary>
    public static int GetSalePrice(Tier tier) => SalePrices[(int)tier];

    /// <summary>What a stone counts for in the rush event.</summary>
    public static int GetRushPoints(Tier tier) => RushPoints[(int)tier];

    private sealed record GradeParam(
        Tier Tier, int UnlockLevel, float UnlockProbability, float TargetProbability, int TargetLevel, float CurvePower)
    {
        public float ChanceAt(int level)
        {
            if (level < UnlockLevel)
                return 0;
            var progress = Math.Clamp((level - UnlockLevel) / (float)(TargetLevel - UnlockLevel), 0, 1);
            return float.Lerp(UnlockProbability, TargetProbability, MathF.Pow(progress, CurvePower));
        }
    }
}
