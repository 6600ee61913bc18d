using System.Numerics;
using Engine.Graphics;
using SkiaSharp;

namespace Engine.Tests.Graphics;

public sealed class QuadRasterTests
{
    private static readonly SKImageInfo Info = new(240, 240, SKColorType.Bgra8888);

    /// <summary>The raster draws on a surface's canvas; on a bitmap's, the canvas draws its own triangles.</summary>
    [Theory]
    [InlineData(1.3f, 0, QuadBatch.Fill.Picture)]
    [InlineData(-0.7f, 30, QuadBatch.Fill.Picture)]
    [InlineData(0.3f, 0, QuadBatch.Fill.Picture)]
    [InlineData(1, 75, QuadBatch.Fill.Silhouette)]
    [InlineData(0.9f, 10, QuadBatch.Fill.Plain)]
    public void It_draws_what_the_canvas_would(float scale, float degrees, QuadBatch.Fill fill)
    {
        using var page = DrawPage();
        using var surface = SKSurface.Create(Info);
        using var bitmap = new SKBitmap(Info);
        using var canvas = new SKCanvas(bitmap);
        Draw(surface.Canvas, page, scale, degrees, fill);
        Draw(canvas, page, scale, degrees, fill);

        using var pixels = surface.PeekPixels();
        var (drawn, expected) = (pixels.GetPixelSpan().ToArray(), bitmap.Bytes);
        var (difference, content) = (0, 0);
        for (var i = 0; i < expected.Length; i++)
            (difference, content) = (difference + Math.Abs(drawn[i] - expected[i]), content + expected[i]);
        Assert.InRange(difference / (float)expected.Length, 0, 1);
        Assert.NotEqual(0, content);
    }

    [Fact]
    public void A_piece_thinner_than_a_pixel_shows_no_color_of_its_neighbors()
    {
        using var page = SKSurface.Create(new SKImageInfo(64, 64, SKColorType.Bgra8888));
        page.Canvas.Clear(SKColors.Blue);
        using var paint = new SKPaint { Color = SKColors.Red };
        page.Canvas.DrawRect(0, 20, 64, 24, paint);
        using var picture = page.Snapshot();
        using var surface = SKSurface.Create(Info);
        using var batch = new QuadBatch();
        batch.Add(surface.Canvas, picture, new SKRect(0, 22, 64, 42), new SKRect(0, 10.45f, 64, 10.65f), Matrix3x2.Identity, SKColors.White);
        batch.Flush(surface.Canvas);

        using var pixels = surface.PeekPixels();
        Assert.Equal(SKColors.Red, pixels.GetPixelColor(30, 10));
    }

    private static SKImage DrawPage()
    {
        using var surface = SKSurface.Create(new SKImageInfo(128, 128, SKColorType.Rgba8888));
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.Orange };
        surface.Canvas.DrawCircle(50, 60, 40, paint);
        paint.Color = SKColors.Navy.WithAlpha(150);
        surface.Canvas.DrawRoundRect(30, 70, 90, 40, 12, 12, paint);
        return surface.Snapshot();
    }

    private static void Draw(SKCanvas canvas, SKImage page, float scale, float degrees, QuadBatch.Fill fill)
    {
        using var batch = new QuadBatch();
        canvas.Clear(SKColors.SeaGreen);
        canvas.Translate(3, 5);
        for (var i = 0; i < 4; i++)
        {
            var matrix = Matrix3x2.CreateScale(scale, MathF.Abs(scale))
                * Matrix3x2.CreateRotation(degrees * MathF.PI / 180)
                * Matrix3x2.CreateTranslation(60 + 37 * i, 180 - 41.3f * i);
            if (fill == QuadBatch.Fill.Plain)
                batch.Add(canvas, Transformed(-40, -10), Transformed(-40, 10), Transformed(50, -4), Transformed(50, 4),
                    SKColors.Red, SKColors.Yellow.WithAlpha(40));
            else
                batch.Add(canvas, page, new SKRect(8, 16, 128, 116), new SKRect(-50, -50, 50, 34), matrix,
                    SKColors.White.WithAlpha((byte)(255 - 50 * i)).WithRed(180), fill);

            Vector2 Transformed(float x, float y) => Vector2.Transform(new Vector2(x, y), matrix);
        }
        batch.Flush(canvas);
    }
}
