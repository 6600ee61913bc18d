using System.Diagnostics;
using Quorvane.Desktop;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Quorvane.Bench;

/// <summary>Steps and draws a full battle in a window, and times each frame.</summary>
internal static class Frames
{
    public const int Width = 720;
    public const int Height = 1280;
    private const int WarmUp = 120;
    private const int Count = 600;

    public static void Measure(string? picture)
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        using var screen = Screen.Open("Bench", Width, Height);
        using var fight = new StageFight(SpriteStore.Load());
        var times = new double[Count];
        var allocated = 0L;
        Action<SKCanvas> draw = canvas =>
        {
            canvas.SetMatrix(Fit.To(screen.Width, screen.Height).Matrix);
            fight.Draw(canvas);
        };
        for (var frame = -WarmUp; frame < Count; frame++)
        {
            if (frame == 0)
                allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            fight.Step();
            screen.Show(draw);
            if (frame >= 0)
                times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        Figures.Print("frame.median_ms", times[Count / 2], "ms");
        Figures.Print("frame.p99_ms", times[Count * 99 / 100], "ms");
        Figures.Print("frame.allocated_bytes", allocated / Count, "bytes");
        if (picture is not null)
            Save(screen, picture);
    }

    private static void Save(Screen screen, string picture)
    {
        using var bitmap = new SKBitmap(screen.Width, screen.Height);
        screen.Read(bitmap);
        using var file = File.Create(picture);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 90);
    }
}
