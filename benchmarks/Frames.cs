using System.Diagnostics;
using Quorvane.Desktop;
using SkiaSharp;

namespace Quorvane.Bench;

/// <summary>Steps and draws a full battle in a window, and times each frame.</summary>
internal static class Frames
{
    private const int WarmUpFrames = 120;
    private const int FrameCount = 600;

    public static void Measure(string? picturePath)
    {
        using var fight = new StageFight();
        var times = new double[FrameCount];
        var allocated = 0L;
        for (var frame = -WarmUpFrames; frame < FrameCount; frame++)
        {
            if (frame == 0)
                allocated = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            fight.Step();
            fight.Draw();
            if (frame >= 0)
                times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        allocated = GC.GetAllocatedBytesForCurrentThread() - allocated;
        Array.Sort(times);
        Figures.Print("frame.median_ms", times[FrameCount / 2], "ms");
        Figures.Print("frame.p99_ms", times[FrameCount * 99 / 100], "ms");
        Figures.Print("frame.allocated_bytes", allocated / FrameCount, "bytes");
        if (picturePath is not null)
            Save(fight.Screen, picturePath);
    }

    private static void Save(Screen screen, string picturePath)
    {
        using var bitmap = new SKBitmap(screen.Width, screen.Height);
        screen.CopyFrame(bitmap);
        using var file = File.Create(picturePath);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 90);
    }
}
