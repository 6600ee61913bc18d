using System.Collections.Concurrent;
using System.Diagnostics;

namespace Quorvane.Bench;

/// <summary>Runs monkeys and whole accounts in turn, and reports each broken rule once, with the steps that led there.</summary>
internal static class Hunt
{
    private const int Players = 3;
    private const float SecondsPerPlace = 300;
    private const int Days = 12;

    private static readonly MonkeyPlace[] Places = Enum.GetValues<MonkeyPlace>();

    public static void Run(int minutes, int seed)
    {
        var (watch, told, next) = (Stopwatch.StartNew(), new ConcurrentDictionary<string, string>(), -1);
        var players = Enumerable.Range(0, Players).Select(_ => new Thread(() =>
        {
            while (watch.Elapsed.TotalMinutes < minutes)
            {
                var turn = Interlocked.Increment(ref next);
                foreach (var (finding, steps) in Play(turn % (Places.Length + 1), seed + turn))
                {
                    if (told.TryAdd(finding, steps))
                        Console.WriteLine($"{finding}\n    after {steps}\n");
                }
            }
        })).ToList();
        players.ForEach(static player => player.Start());
        players.ForEach(static player => player.Join());
        Console.WriteLine($"{told.Count} findings in {next + 1} games");
    }

    private static Dictionary<string, string> Play(int kind, int seed)
    {
        if (kind == Places.Length)
            return Season.Play(seed, Days);
        using var monkey = new Monkey(Places[kind], seed, isBackendSlow: seed % 2 == 0) { WantsAnswers = true };
        monkey.Play(SecondsPerPlace);
        // Copied, as errors on closing don't count.
        return new(monkey.Findings);
    }
}
