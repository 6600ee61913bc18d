using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Tests.Graphics;

public sealed class ChangeFinderTests : IDisposable
{
    private static readonly SKRect Left = new(0, 0, 8, 8), Right = new(8, 0, 16, 8);

    private readonly SKSurface _surface = SKSurface.Create(new SKImageInfo(96, 96, SKColorType.Bgra8888));
    private readonly QuadBatch _batch = new();
    private readonly SKImage _page = DrawPage(SKColors.Red, SKColors.Lime);
    private readonly SKImage _otherPage = DrawPage(SKColors.Cyan, SKColors.Yellow);

    public static TheoryData<string> Changes => [.. Variations.Keys];

    private static Dictionary<string, Func<DrawStyle, DrawStyle>> Variations { get; } = new()
    {
        ["its color"] = static style => style with { Tint = SKColors.Gray },
        ["its opacity"] = static style => style with { Tint = SKColors.White.WithAlpha(100) },
        ["its place on the page"] = static style => style with { Source = Right },
        ["its page"] = static style => style with { IsOther = true },
        ["its fill"] = static style => style with { Fill = QuadBatch.Fill.Silhouette },
        ["its place"] = static style => style with { X = 20 },
        ["the view"] = static style => style with { Shift = 11 },
        ["the clip"] = static style => style with { Clip = 45 },
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void A_picture_is_redrawn_only_when_it_changes(string change)
    {
        var style = new DrawStyle(SKColors.White, Left, IsOther: false, QuadBatch.Fill.Picture, X: 36, Shift: 0, Clip: 96);
        using var pixels = _surface.PeekPixels();
        using var finder = new ChangeFinder(pixels);
        Assert.NotEqual(0, finder.Redraw(canvas => Draw(canvas, style)).Length);
        Assert.Equal(0, finder.Redraw(canvas => Draw(canvas, style)).Length);
        var before = pixels.GetPixelSpan().ToArray();

        Assert.NotEqual(0, finder.Redraw(canvas => Draw(canvas, Variations[change](style))).Length);
        Assert.NotEqual(before, pixels.GetPixelSpan().ToArray());
    }

    /// <summary>Dragging the window's edge creates one for each size, and during a fight their garbage would pile up.</summary>
    [Fact]
    public void A_replacement_finder_allocates_hardly_any_memory()
    {
        var style = new DrawStyle(SKColors.White, Left, IsOther: false, QuadBatch.Fill.Picture, X: 36, Shift: 0, Clip: 96);
        using var pixels = _surface.PeekPixels();
        using var first = new ChangeFinder(pixels);
        first.Redraw(canvas => Draw(canvas, style));
        var before = GC.GetAllocatedBytesForCurrentThread();
        using var next = new ChangeFinder(pixels, first);
        next.Redraw(canvas => Draw(canvas, style));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 32 << 10);
    }

    public void Dispose()
    {
        _batch.Dispose();
        _surface.Dispose();
        _page.Dispose();
        _otherPage.Dispose();
    }

    private void Draw(SKCanvas canvas, DrawStyle style)
    {
        canvas.Clear(SKColors.Black);
        canvas.ClipRect(new SKRect(0, 0, style.Clip, 96));
        canvas.Translate(style.Shift, 0);
        _batch.Add(canvas, style.IsOther ? _otherPage : _page, style.Source, SKRect.Create(style.X, 36, 24, 24), Matrix3x2.Identity, style.Tint, style.Fill);
        _batch.Flush(canvas);
    }

    private static SKImage DrawPage(SKColor left, SKColor right)
    {
        using var surface = SKSurface.Create(new SKImageInfo(16, 8, SKColorType.Bgra8888));
        using var paint = new SKPaint { Color = right };
        surface.Canvas.Clear(left);
        surface.Canvas.DrawRect(Right, paint);
        return surface.Snapshot();
    }

    private sealed record DrawStyle(SKColor Tint, SKRect Source, bool IsOther, QuadBatch.Fill Fill, float X, float Shift, float Clip);
}
