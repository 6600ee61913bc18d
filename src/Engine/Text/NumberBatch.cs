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
            var letter = new Letter(glyph.Width, SourceOf(i * 2), SourceOf(i * 2 + 1));
            _letters[letters[i]] = letter;
            Draw(surface.Canvas, glyph, letter.Line, paint, SKPaintStyle.StrokeAndFill);
            Draw(surface.Canvas, glyph, letter.Fill, paint, SKPaintStyle.Fill);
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
            if (letter.Width <= 0)
                continue;
            var place = SKRect.Create(start.X - Rim * scale, start.Y - Cell / 2f * scale, Cell * scale, Cell * scale);
            painter.Draw(_sheet, isOutline ? letter.Line : letter.Fill, place, colour);
            start.X += letter.Width * size;
        }
    }

    private Letter Find(char character) => character < _letters.Length ? _letters[character] : default;

    private static SKRect SourceOf(int cell) => SKRect.Create(cell % Columns * Cell, cell / Columns * Cell, Cell, Cell);

    private static void Draw(SKCanvas canvas, FontSet.Glyph glyph, SKRect cell, SKPaint paint, SKPaintStyle style)
    {
        using var letter = new SKTextBlobBuilder();
        letter.AddRun([glyph.Id], glyph.Face.At(Size), default);
        using var blob = letter.Build();
        paint.Style = style;
        if (blob is not null)
            canvas.DrawText(blob, cell.Left + Rim, cell.MidY + 0.365f * Size, paint);
    }

    private readonly record struct Letter(float Width, SKRect Line, SKRect Fill);
}
