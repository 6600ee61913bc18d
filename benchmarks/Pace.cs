namespace Quorvane.Bench;

/// <summary>What the real program demands of a machine at normal speed, drawn by the CPU alone.</summary>
internal static class Pace
{
    private const int FramesPerSecond = 60;
    private const int Seconds = 20;

    public static void Measure() => StartTime.WithAccount(static folder =>
    {
        using var game = new RunningGame(folder);
        game.WaitFor(StartTime.StartButton);
        Print("lobby", game);
        game.Ask("click " + StartTime.StartButton);
        Print("battle", game);
    });

    /// <summary>The share of one core at the full frame rate, even if a busy machine draws fewer.</summary>
    private static void Print(string scene, RunningGame game)
    {
        // Until then, the JIT is still optimizing.
        Thread.Sleep(TimeSpan.FromSeconds(Seconds));
        var (cpuTime, frames) = (game.CpuTime, game.FrameCount);
        Thread.Sleep(TimeSpan.FromSeconds(Seconds));
        (cpuTime, frames) = (game.CpuTime - cpuTime, game.FrameCount - frames);
        Figures.Print(scene + ".cpu_percent", cpuTime.TotalSeconds / frames * FramesPerSecond * 100, "% of a core");
        Figures.Print(scene + ".frames_per_second", frames / (double)Seconds, "");
        Figures.Print(scene + ".memory_mb", game.MemoryMegabytes, "MB");
    }
}
