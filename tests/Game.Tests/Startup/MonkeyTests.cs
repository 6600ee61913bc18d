namespace Quorvane.Tests.Startup;

public sealed class MonkeyTests
{
    [Theory]
    [InlineData((int)MonkeyPlace.Landing)]
    [InlineData((int)MonkeyPlace.FirstHour)]
    [InlineData((int)MonkeyPlace.Lobby)]
    [InlineData((int)MonkeyPlace.Battle)]
    public void Pressing_everything_breaks_nothing(int place)
    {
        using var monkey = new Monkey((MonkeyPlace)place, seed: 1);
        monkey.Play(seconds: 60);
        ExpectNone(monkey.Findings);
    }

    [Fact]
    public void Victories_outlive_a_sudden_end()
    {
        using var monkey = new Monkey(MonkeyPlace.Battle, seed: 1);
        monkey.WinAndBeKilled(BattleContents.Catacomb);
        ExpectNone(monkey.Findings);
        Assert.Equal((1, 1), (monkey.KillCount, Victories.Count()[nameof(BattleContents.Catacomb)]));
    }

    private static void ExpectNone(Dictionary<string, string> findings) =>
        Assert.True(findings.Count == 0, string.Join("\n\n", findings.Select(static finding => $"{finding.Key}\nafter {finding.Value}")));
}
