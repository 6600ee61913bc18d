using Quorvane.Bench;

namespace Quorvane.Tests.Startup;

public sealed class MonkeyTests
{
    [Theory]
    [InlineData((int)MonkeyPlace.Landing)]
    [InlineData((int)MonkeyPlace.FirstHour)]
    [InlineData((int)MonkeyPlace.Lobby)]
    [InlineData((int)MonkeyPlace.Battle)]
    public void Whoever_presses_everything_breaks_nothing(int place)
    {
        using var monkey = new Monkey((MonkeyPlace)place, seed: 1);
        monkey.Play(seconds: 60);
        Assert.True(monkey.Findings.Count == 0, string.Join("\n\n", monkey.Findings.Select(static finding => $"{finding.Key}\nafter {finding.Value}")));
    }
}
