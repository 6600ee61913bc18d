namespace Quorvane.Tests.Core;

public sealed class GamblerTests : IDisposable
{
    private readonly Session _session = new(new World(seed: 3));

    public void Dispose() => _session.Dispose();

    [Fact]
    public void Draws_follow_their_weights()
    {
        AssertShares([0.75, 0.25], () => Gambler.GetRandomIndex([3, 1]));
        AssertShares([0, 0.25, 0.75], () => Gambler.GetRandomIndex([0f, 1f, 3f]));
        AssertShares([0.2, 0.8], () => Gambler.Gamble([0.2f, 0.8f]));
        AssertShares([0.7, 0.3], () => Gambler.Gamble([0.1f, 0.3f]), "beyond the chart is the first entry");
        AssertShares([0.25, 0, 0.75], () => Gambler.Gamble([new Prize(0, 1), new Prize(1, 0), new Prize(2, 3)], 0, 4)!.Index);
    }

    [Fact]
    public void Zero_chance_never_wins_and_full_chance_always_does()
    {
        for (var i = 0; i < 10_000; i++)
        {
            Assert.False(Gambler.Gamble(0f));
            Assert.True(Gambler.Gamble(BigNumber.One));
            Assert.Equal(2, Gambler.GetRandomIndex([0, 0, 5]));
        }
        Assert.Equal(0, Gambler.GetRandomIndex(Array.Empty<int>()));
        Assert.Null(Gambler.Gamble(new List<Prize>()));
    }

    [Fact]
    public void A_chart_that_falls_short_gives_its_likeliest_entry_and_says_so()
    {
        var lines = new List<string>();
        Log.SendTo(lines.Add);

        var prize = Gambler.Gamble([new Prize(0, 0.1f), new Prize(1, 0.2f)], 0, 0.9f * 1e6f);
        Log.SendTo(null);

        Assert.Equal(1, prize!.Index);
        Assert.StartsWith("Gamble failed.", Assert.Single(lines));
    }

    [Fact]
    public void Picks_differ_and_shuffles_keep_their_start()
    {
        Assert.Equal(["a", "b"], Gambler.GetUniqueRandomItems(["a", "a", "b"], 5).Order());
        Assert.Empty(Gambler.GetUniqueRandomItems([1, 2], 0));
        AssertShares([0.25, 0.25, 0.25, 0.25], static () => Gambler.GetUniqueRandomItems([0, 1, 2, 3], 1)[0]);

        var shuffled = Enumerable.Range(0, 50).Shuffle(2).ToList();
        Assert.Equal([0, 1], shuffled.Take(2));
        Assert.Equal(Enumerable.Range(0, 50), shuffled.Order());
        Assert.NotEqual(Enumerable.Range(0, 50), shuffled);
    }

    private static void AssertShares(double[] expected, Func<int> draw, string? because = null)
    {
        const int draws = 20_000;
        var counts = new int[expected.Length];
        for (var i = 0; i < draws; i++)
            counts[draw()]++;
        for (var i = 0; i < expected.Length; i++)
            Assert.True(Math.Abs(expected[i] - counts[i] / (double)draws) < (expected[i] == 0 ? 1e-9 : 0.02), because ?? $"{i}: {counts[i]}");
    }

    private sealed record Prize(int Index, float Rate) : IGambleData;
}
