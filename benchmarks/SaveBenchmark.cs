using System.Diagnostics;

namespace Quorvane.Bench;

/// <summary>How long saving a full account blocks the main thread; the limit is 8 ms.</summary>
internal static class SaveBenchmark
{
    private const int RoundCount = 50;

    /// <summary>Enough for the JIT to optimize the code, as after some minutes of play.</summary>
    private const int WarmUpRounds = 500;

    public static void Run()
    {
        using var session = new Session(new World());
        var save = FullAccount.Create();
        var times = new double[RoundCount];
        for (var round = -WarmUpRounds; round < RoundCount; round++)
        {
            foreach (var (_, log) in save.CurrencyData.Log[ItemType.Currency])
                log.Get(1, ItemTrace.UnitTest);
            var start = Stopwatch.GetTimestamp();
            _ = FunctionManager.SerializeSave(save, "uid", 1);
            if (round >= 0)
                times[round] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        Figures.Print("save.main_thread_ms", times[RoundCount / 2], "ms");
    }
}
