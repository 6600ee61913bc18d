using System.Numerics;
using SkiaSharp;

namespace Quorvane.ArtPacker;

/// <summary>Pixels on their way to a page, with their place in the drawing.</summary>
internal sealed record Picture(SKBitmap Pixels, Vector2 Origin, float Density)
{
    public Vector2 Size => new Vector2(Pixels.Width, Pixels.Height) / Density;

    /// <summary>Draws onto a canvas in the drawing's units.</summary>
    /// <param name="margin">How far, as a share of the size, the picture may reach beyond the drawing's edge.</param>
    public static Picture Draw(Vector2 size, float density, float margin, Action<SKCanvas> draw)
    {
        var edge = margin * MathF.Max(size.X, size.Y);
        var pixelSize = (size + new Vector2(edge * 2)) * density;
        var bitmap = new SKBitmap(new SKImageInfo((int)MathF.Ceiling(pixelSize.X), (int)MathF.Ceiling(pixelSize.Y), SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(density);
        canvas.Translate(edge, edge);
        draw(canvas);
        return new Picture(bitmap, new Vector2(-edge), density);
    }

    /// <summary>Its shape in white, a little larger all around, at half the resolution: for outlines and flashes.</summary>
    public Picture Silhouette(float border)
    {
        var margin = MathF.Ceiling(border * Density) + 1;
        var silhouette = new SKBitmap(new SKImageInfo((int)(Pixels.Width / 2 + margin), (int)(Pixels.Height / 2 + margin), Pixels.ColorType, Pixels.AlphaType));
        using var canvas = new SKCanvas(silhouette);
        using var white = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn) };
        canvas.Clear();
        canvas.Scale(0.5f);
        for (var i = 0; i < 12; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 6);
            canvas.DrawBitmap(Pixels, margin + cos * border * Density, margin + sin * border * Density, new SKSamplingOptions(SKFilterMode.Linear), white);
        }
        return new Picture(silhouette, Origin - new Vector2(margin / Density), Density / 2);
    }

    /// <summary>Cuts off the empty border, except for one clear pixel that keeps the edge smooth when rotated.</summary>
    public Picture Trimmed()
    {
        var pixels = Pixels.GetPixelSpan();
        var (left, top, right, bottom) = (Pixels.Width, Pixels.Height, -1, -1);
        for (var y = 0; y < Pixels.Height; y++)
        {
            for (var x = 0; x < Pixels.Width; x++)
            {
                if (pixels[(y * Pixels.Width + x) * 4 + 3] < 4)
                    continue;
                (left, top) = (Math.Min(left, x), Math.Min(top, y));
                (right, bottom) = (Math.Max(right, x), Math.Max(bottom, y));
            }
        }
        if (right < 0)
            (left, top, right, bottom) = (0, 0, 0, 0);
        var bounds = SKRectI.Intersect(new SKRectI(left - 1, top - 1, right + 2, bottom + 2), SKRectI.Create(Pixels.Width, Pixels.Height));
        var trimmed = new SKBitmap(new SKImageInfo(bounds.Width, bounds.Height, Pixels.ColorType, Pixels.AlphaType));
        using (var canvas = new SKCanvas(trimmed))
            canvas.DrawBitmap(Pixels, -bounds.Left, -bounds.Top, SKSamplingOptions.Default);
        Pixels.Dispose();
        return new Picture(trimmed, Origin + new Vector2(bounds.Left, bounds.Top) / Density, Density);
    }
}
