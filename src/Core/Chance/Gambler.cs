namespace Quorvane.Core;

/// <summary>Random draws by chance and by weight. Zero weight is never drawn.</summary>
public static class Gambler
{
    public const float MinChance = 0;
    public const float MaxChance = 1;

    /// <summary>How far rounding may leave a sum of rates below the bound.</summary>
    private const float RoundingTolerance = 1e-4f;

    private static RandomSource Random => Session.Current.World.Random;

    public static bool Gamble(float chance) => Random.Chance(chance);

    public static bool Gamble(BigNumber chance) => Gamble(chance.ToFloat());

    /// <summary>An index below the count.</summary>
    public static int Gamble(int count) => Random.Range(0, count);

    public static int GetRandomIndex(IReadOnlyList<int> weights)
    {
        var total = 0;
        for (var i = 0; i < weights.Count; i++)
            total += weights[i];
        var draw = Gamble(total);
        for (var i = 0; i < weights.Count; i++)
        {
            if (draw < weights[i])
                return i;
            draw -= weights[i];
        }
        return 0;
    }

    /// <param name="random">The world's by default; a seeded one repeats its draws.</param>
    public static int GetRandomIndex(IReadOnlyList<float> weights, RandomSource? random = null)
    {
        var total = 0f;
        for (var i = 0; i < weights.Count; i++)
            total += weights[i];
        return Draw(weights, 0, total, random ?? Random);
    }

    /// <summary>Draws between the bounds and returns the entry it falls on; beyond the end of the chart, the first one.</summary>
    public static int Gamble(IReadOnlyList<float> chart, float min = MinChance, float max = MaxChance) => Draw(chart, min, max, Random);

    private static int Draw(IReadOnlyList<float> chart, float min, float max, RandomSource random)
    {
        var draw = random.Range(min, max);
        var total = 0f;
        var lastIndex = 0;
        for (var i = 0; i < chart.Count; i++)
        {
            if (chart[i] == 0)
                continue;
            lastIndex = i;
            total += chart[i];
            if (draw <= total)
                return i;
        }
        return draw - total <= RoundingTolerance * total ? lastIndex : 0;
    }

    /// <summary>Draws between the bounds, with rates laid end to end from the lower one; null without entries.</summary>
    public static T? Gamble<T>(IReadOnlyList<T>? entries, float min = MinChance, float max = MaxChance) where T : class, IGambleData
    {
        if (entries is not { Count: > 0 })
            return null;
        var draw = Random.Range(min, max);
        var total = min;
        var likeliest = entries[0];
        for (var i = 0; i < entries.Count; i++)
        {
            var entry = entries[i];
            if (entry.Rate > likeliest.Rate)
                likeliest = entry;
            total += entry.Rate;
            if (entry.Rate != 0 && draw <= total)
                return entry;
        }
        Log.Error($"Gamble failed. Check Chart rate {draw}/{total}");
        return likeliest;
    }

    /// <summary>Up to that many different items, in random order.</summary>
    public static List<T> GetUniqueRandomItems<T>(IEnumerable<T> items, int count) =>
        [.. items.Distinct().Shuffle(0).Take(count)];
}
