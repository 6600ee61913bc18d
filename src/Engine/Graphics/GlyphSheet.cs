using System.Numerics;
using Engine.Text;
using SkiaSharp;

namespace Engine.Graphics;

/// <summary>
/// White letters with an ink outline on a page of their own, so that hundreds of short texts in the world are drawn like
/// sprites. A letter is drawn when it is first needed.
/// </summary>
internal sealed class GlyphSheet(FontSet fonts) : IDisposable
{
    /// <summary>Letters are drawn at this size; texts are scaled from it.</summary>
    public const float FontSize = 56;

    /// <summary>Most texts are numbers: drawn up front, these change the page only once.</summary>
    private const string CommonLetters = "0123456789.KMBT+-!";

    private const int PageSize = 1024;
    private const int CellSize = 84;
    private const int CellsPerRow = PageSize / CellSize;
    private const float Baseline = 60;
    private const float Margin = 8;

    private readonly Dictionary<int, Letter> _letters = [];
    private readonly SKBitmap _pixels = new(new SKImageInfo(PageSize, PageSize, SKColorType.Rgba8888, SKAlphaType.Premul));
    private SKImage? _page;

    public FontSet Fonts => fonts;

    /// <summary>The page with all letters asked for so far. It shares the pixels instead of copying them.</summary>
    public SKImage Page => _page ??= SKImage.FromPixels(_pixels.Info, _pixels.GetPixels(), _pixels.RowBytes);

    /// <summary>Draws missing letters; true when the page has been replaced.</summary>
    public bool Prepare(string text)
    {
        var isChanged = false;
        foreach (var rune in (_letters.Count == 0 ? CommonLetters + text : text).EnumerateRunes())
        {
            if (_letters.ContainsKey(rune.Value))
                continue;
            Draw(rune.Value);
            isChanged = true;
        }
        if (isChanged)
        {
            _page?.Dispose();
            _page = null;
        }
        return isChanged;
    }

    public float WidthOf(string text)
    {
        var width = 0f;
        foreach (var rune in text.EnumerateRunes())
            width += _letters[rune.Value].Width;
        return width;
    }

    /// <summary>Adds a text. The matrix maps from <see cref="FontSize"/> units, with the origin at the left of the middle line.</summary>
    public void Add(QuadBatch batch, SKCanvas canvas, string text, in Matrix3x2 matrix, SKColor color)
    {
        var x = -Margin;
        foreach (var rune in text.EnumerateRunes())
        {
            var letter = _letters[rune.Value];
            var target = SKRect.Create(x, TextLayout.HalfCapHeight * FontSize - Baseline, letter.Source.Width, letter.Source.Height);
            batch.Add(canvas, Page, letter.Source, target, matrix, color);
            x += letter.Width;
        }
    }

    public void Dispose()
    {
        _page?.Dispose();
        _pixels.Dispose();
    }

    private void Draw(int rune)
    {
        // A full page starts over; the letters still in use are drawn again.
        if (_letters.Count == CellsPerRow * CellsPerRow)
        {
            _letters.Clear();
            _pixels.Erase(SKColors.Empty);
        }
        var glyph = fonts.Find(rune, isHeavy: true);
        var corner = new SKPoint(_letters.Count % CellsPerRow * CellSize, _letters.Count / CellsPerRow * CellSize);
        using var canvas = new SKCanvas(_pixels);
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun([glyph.Id], glyph.Face.At(FontSize), [default]);
        using var text = builder.Build();
        using var paint = new SKPaint
        {
            IsAntialias = true,
            StrokeJoin = SKStrokeJoin.Round,
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = FontSize * 0.2f,
            Color = TextStyle.Ink,
        };
        canvas.DrawText(text, corner.X + Margin, corner.Y + Baseline, paint);
        (paint.Style, paint.Color) = (SKPaintStyle.Fill, SKColors.White);
        canvas.DrawText(text, corner.X + Margin, corner.Y + Baseline, paint);
        var width = glyph.Width * FontSize;
        _letters[rune] = new Letter(SKRect.Create(corner.X, corner.Y, Math.Min(CellSize, width + Margin * 2), CellSize), width);
    }

    private readonly record struct Letter(SKRect Source, float Width);
}
