namespace Quorvane.Bench;

internal static class Simulation
{
    private const float Step = 0.02f;

    /// <summary>How many seconds of play one core gets through in a second, however busy the machine is.</summary>
    public static double MeasureRealtimeFactor(World world)
    {
        // Long enough for the JIT to optimize the hot code; its own work would count.
        Play(world, 240);
        var before = Environment.CpuUsage.TotalTime;
        const int seconds = 60;
        Play(world, seconds);
        return seconds / (Environment.CpuUsage.TotalTime - before).TotalSeconds;
    }

    private static void Play(World world, int seconds)
    {
        for (var remaining = seconds / Step; remaining > 0; remaining--)
            world.Step(Step);
    }
}
