using System.Diagnostics;
using Quorvane.Desktop;
using SDL;
using static SDL.SDL3;

namespace Quorvane.Bench;

internal static class Memory
{
    private const int Minutes = 10;
    private const int FramesPerMinute = 60 * 60;

    /// <summary>The program's peak memory during a full battle; only one frame a second is drawn, to finish sooner.</summary>
    public static void Measure()
    {
        GarbageCollection.BeginStartup();
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        using var screen = Screen.Open("Bench", Frames.Width, Frames.Height);
        using var fight = new StageFight(SpriteStore.Load());
        GarbageCollection.PrepareForBattle(true);
        var fullCollections = GC.CollectionCount(2);
        for (var frame = 0; frame < Minutes * FramesPerMinute; frame++)
        {
            fight.Step();
            if (frame % 60 != 0)
                continue;
            screen.Show(canvas =>
            {
                canvas.SetMatrix(Viewport.For(screen.Width, screen.Height).Matrix);
                fight.Draw(canvas);
            });
        }
        using var process = Process.GetCurrentProcess();
        Figures.Print("memory.mb", process.PeakWorkingSet64 / 1e6, "MB");
        Figures.Print("memory.full_collections", GC.CollectionCount(2) - fullCollections, "in ten minutes");
    }
}
