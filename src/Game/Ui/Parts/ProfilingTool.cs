using Engine.Text;
using SkiaSharp;

namespace Quorvane.Ui;

/// <summary>A developer overlay in the corner of the screen: speed and memory. Costs nothing while off.</summary>
public sealed class ProfilingTool : Label
{
    private const float Smoothing = 0.1f;

    private float _deltaTime;

    public ProfilingTool() : base(new TextStyle(24, SKColors.White, IsHeavy: false, Outline: 0.15f))
    {
        IsParagraph = true;
        VisibleWhile = () => IsShowProfiler;
        this.At(5, 10, 460, 140);
    }

    public bool IsShowProfiler { get; set; }

    protected override void OnStep(float seconds)
    {
        _deltaTime += (seconds - _deltaTime) * Smoothing;
        Text = $"""
            Frame Time (calc) :{_deltaTime * 1000:0.0} ms ({1 / _deltaTime:0.} fps)
            GC Memory: {InMegabytes(GC.GetGCMemoryInfo().TotalCommittedBytes)} MB
            System Memory: {InMegabytes(Environment.WorkingSet)} MB
            Total Memory: {InMegabytes(GC.GetTotalMemory(false))} MB
            """;
    }

    private static long InMegabytes(long bytes) => bytes / 1_048_576;
}
