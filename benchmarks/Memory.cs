using System.Diagnostics;

namespace Quorvane.Bench;

internal static class Memory
{
    private const int Minutes = 10;
    private const int FramesPerMinute = 60 * 60;

    /// <summary>The program's peak memory during a full battle; only one frame a second is drawn, to finish sooner.</summary>
    public static void Measure()
    {
        GarbageCollection.BeginStartup();
        using var fight = new StageFight();
        GarbageCollection.PrepareForBattle(true);
        var fullCollections = GC.CollectionCount(2);
        for (var frame = 0; frame < Minutes * FramesPerMinute; frame++)
        {
            fight.Step();
            if (frame % 60 == 0)
                fight.Draw();
        }
        using var process = Process.GetCurrentProcess();
        Figures.Print("memory.mb", process.PeakWorkingSet64 / 1e6, "MB");
        Figures.Print("memory.full_collections", GC.CollectionCount(2) - fullCollections, "in ten minutes");
    }
}
