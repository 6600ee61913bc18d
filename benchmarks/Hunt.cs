using System.Collections.Concurrent;
using System.Diagnostics;

namespace Quorvane.Bench;

/// <summary>Runs monkeys and whole accounts in turn, and reports each broken rule once, with the steps that led there.</summary>
internal static class Hunt
{
    private const int PlayerCount = 3;
    private const float SecondsPerPlace = 300;
    private const int Days = 12;

    private static readonly MonkeyPlace[] Places = Enum.GetValues<MonkeyPlace>();

    public static void Run(int minutes, int seed)
    {
        var (watch, findings, lastGame) = (Stopwatch.StartNew(), new ConcurrentDictionary<string, string>(), -1);
        var players = Enumerable.Range(0, PlayerCount).Select(_ => new Thread(() =>
        {
            while (watch.Elapsed.TotalMinutes < minutes)
            {
                var gameNumber = Interlocked.Increment(ref lastGame);
                foreach (var (finding, steps) in Play(gameNumber % (Places.Length + 1), seed + gameNumber))
                {
                    if (findings.TryAdd(finding, steps))
                        Console.WriteLine($"{finding}\n    after {steps}\n");
                }
            }
        })).ToList();
        players.ForEach(static player => player.Start());
        players.ForEach(static player => player.Join());
        Console.WriteLine($"{findings.Count} findings in {lastGame + 1} games");
    }

    private static Dictionary<string, string> Play(int gameKind, int seed)
    {
        if (gameKind == Places.Length)
            return FirstDays.Play(seed, Days);
        using var monkey = new Monkey(Places[gameKind], seed, isBackendSlow: seed % 2 == 0) { ReportsDeadButtons = true };
        monkey.Play(SecondsPerPlace);
        // Copied, as errors on closing don't count.
        return new(monkey.Findings);
    }
}
