using Engine.Interface;
using SkiaSharp;

namespace Engine.Tests.Interface;

public sealed class CoverTests
{
    [Theory]
    [InlineData(255, 1, 0, "above")]
    [InlineData(254, 1, 0, "below above")]
    [InlineData(255, 0.5f, 0, "below above")]
    [InlineData(255, 1, 10, "below above")]
    public void Only_what_can_be_seen_is_drawn(byte alpha, float opacity, float shift, string expected)
    {
        var drawn = new List<string>();
        var cover = new Node { Opacity = opacity, Shift = new(shift, 0) }.Filling()
            .With(new Box(SKColors.Navy.WithAlpha(alpha)).Filling(), new Drawing((_, _) => drawn.Add("above")).Filling());
        using var tree = new TestTree(new Node().Filling().With(new Drawing((_, _) => drawn.Add("below")).Filling()), cover);
        using var surface = SKSurface.Create(new SKImageInfo(108, 192));
        tree.Tree.Draw(surface.Canvas);
        Assert.Equal(expected, string.Join(' ', drawn));
    }
}
