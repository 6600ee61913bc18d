using System.Diagnostics;

namespace Quorvane.Bench;

/// <summary>How long saving a full account blocks the main thread; the limit is 8 ms.</summary>
internal static class SaveBenchmark
{
    private const int Rounds = 50;

    /// <summary>Enough for the JIT to optimize the code, as after some minutes of play.</summary>
    private const int WarmUp = 500;

    public static void Run()
    {
        using var session = new Session(new World());
        var save = FullAccount.Create();
        var times = new double[Rounds];
        for (var round = -WarmUp; round < Rounds; round++)
        {
            foreach (var (_, log) in save.CurrencyData.Log[ItemType.Currency])
                log.Get(1, ItemTrace.UnitTest);
            var start = Stopwatch.GetTimestamp();
            _ = FunctionManager.FormSaveText(save, "uid", 1);
            if (round >= 0)
                times[round] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        Figures.Print("save.main_thread_ms", times[Rounds / 2], "ms");
    }
}
