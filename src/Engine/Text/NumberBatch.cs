using System.Numerics;
using Engine.Interface;
using SkiaSharp;

namespace Engine.Text;

/// <summary>
/// Draws many short texts that change and move all the time, such as damage numbers. The letters are drawn once;
/// after that a text is a handful of pieces of one picture, and hundreds of texts are one call.
/// </summary>
public sealed class NumberBatch : IDisposable
{
    private const float Size = 64;
    private const float Outline = 0.22f;
    private const int Rim = 10;
    private const int Cell = 96;
    private const int Columns = 10;

    private readonly SKImage _sheet;
    private readonly Letter[] _letters = new Letter[128];

    /// <param name="letters">All that the texts may contain, in plain ASCII; anything else is left out.</param>
    public NumberBatch(FontSet fonts, string letters = "0123456789.,+-%/:!^ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz ")
    {
        var rows = (letters.Length * 2 + Columns - 1) / Columns;
        using var surface = SKSurface.Create(new SKImageInfo(Columns * Cell, rows * Cell));
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = Size * Outline };
        for (var i = 0; i < letters.Length; i++)
        {
            var glyph = fonts.Find(letters[i], true);
            _letters[letters[i]] = new Letter(glyph.Width,
                Draw(surface.Canvas, glyph, i * 2, paint, SKPaintStyle.StrokeAndFill),
                Draw(surface.Canvas, glyph, i * 2 + 1, paint, SKPaintStyle.Fill));
        }
        _sheet = surface.Snapshot();
    }

    public float Measure(ReadOnlySpan<char> text, float size)
    {
        var width = 0f;
        foreach (var character in text)
            width += Find(character).Width;
        return width * size;
    }

    /// <summary>Draws a text around a point.</summary>
    public void Draw(Painter painter, ReadOnlySpan<char> text, Vector2 middle, float size, SKColor fill, SKColor outline)
    {
        var left = middle.X - Measure(text, size) / 2;
        DrawRow(painter, text, new Vector2(left, middle.Y), size, outline, true);
        DrawRow(painter, text, new Vector2(left, middle.Y), size, fill, false);
    }

    public void Dispose() => _sheet.Dispose();

    private void DrawRow(Painter painter, ReadOnlySpan<char> text, Vector2 start, float size, SKColor colour, bool isOutline)
    {
        var scale = size / Size;
        foreach (var character in text)
        {
            var letter = Find(character);
            var piece = isOutline ? letter.Line : letter.Fill;
            if (!piece.Source.IsEmpty)
            {
                var place = SKRect.Create(start.X + piece.X * scale, start.Y + piece.Y * scale, piece.Source.Width * scale, piece.Source.Height * scale);
                painter.Draw(_sheet, piece.Source, place, colour);
            }
            start.X += letter.Width * size;
        }
    }

    private Letter Find(char character) => character < _letters.Length ? _letters[character] : default;

    private static Piece Draw(SKCanvas canvas, FontSet.Glyph glyph, int cell, SKPaint paint, SKPaintStyle style)
    {
        var font = glyph.Face.At(Size);
        var bounds = new SKRect[1];
        font.GetGlyphWidths([glyph.Id], [], bounds, null);
        if (bounds[0].IsEmpty)
            return default;
        paint.Style = style;
        var (x, y) = (cell % Columns * Cell + Rim, cell / Columns * Cell + Cell * 0.7f);
        using var builder = new SKTextBlobBuilder();
        builder.AddRun([glyph.Id], font, default);
        using var letter = builder.Build();
        canvas.DrawText(letter, x, y, paint);
        // Only what is inked is copied: on machines without a graphics card every pixel counts.
        var rim = style == SKPaintStyle.Fill ? 1 : Size * Outline / 2 + 1;
        var inked = bounds[0];
        inked.Inflate(rim, rim);
        return new Piece(SKRect.Create(x + inked.Left, y + inked.Top, inked.Width, inked.Height), inked.Left, inked.Top + 0.365f * Size);
    }

    /// <param name="X">From the letter's start.</param>
    /// <param name="Y">From the middle of the capitals.</param>
    private readonly record struct Piece(SKRect Source, float X, float Y);

    private readonly record struct Letter(float Width, Piece Line, Piece Fill);
}
