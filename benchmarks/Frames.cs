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
    private const int WarmUpFrames = 120;
    private const int FrameCount = 600;

    public static void Measure(string? picturePath)
    {
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        using var screen = Screen.Open("Bench", Width, Height);
        using var fight = new StageFight(SpriteStore.Load());
        var times = new double[FrameCount];
        var allocated = 0L;
        Action<SKCanvas> draw = canvas =>
        {
            canvas.SetMatrix(Viewport.For(screen.Width, screen.Height).Matrix);
            fight.Draw(canvas);
        };
        for (var frame = -WarmUpFrames; frame < FrameCount; frame++)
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
        Figures.Print("frame.median_ms", times[FrameCount / 2], "ms");
        Figures.Print("frame.p99_ms", times[FrameCount * 99 / 100], "ms");
        Figures.Print("frame.allocated_bytes", allocated / FrameCount, "bytes");
        if (picturePath is not null)
            Save(screen, picturePath);
    }

    private static void Save(Screen screen, string picturePath)
    {
        using var bitmap = new SKBitmap(screen.Width, screen.Height);
        screen.CopyFrame(bitmap);
        using var file = File.Create(picturePath);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 90);
    }
}
