using System.Numerics;
using SkiaSharp;

namespace Engine.Text;

/// <summary>A text broken into lines, ready to be measured, touched and drawn.</summary>
public sealed class TextLayout : IDisposable
{
    /// <summary>From the middle of a line to its baseline, as a fraction of the size. Centers capitals, whatever the font's own metrics.</summary>
    internal const float HalfCapHeight = 0.365f;

    private readonly ShapedText _shapedText;
    private readonly List<Line> _lines;
    private readonly List<(SKTextBlob Glyphs, SKColor? Color)> _fills = [];
    private SKTextBlob? _allGlyphs;
    private TextAlign _align;
    private float _width;
    private bool _isBuilt;

    internal TextLayout(ShapedText shapedText, List<Line> lines, float scale)
    {
        (_shapedText, _lines, Scale) = (shapedText, lines, scale);
        var maxWidth = lines.Max(line => line.Width);
        var height = 0f;
        for (var i = 0; i < lines.Count; i++)
            height += HeightOf(i);
        Size = new Vector2(maxWidth, height);
        for (var i = 1; i < lines.Count; i++)
            SplitsWord |= lines[i].Start == lines[i - 1].End && IsLetter(lines[i].Start - 1) && IsLetter(lines[i].Start);

        bool IsLetter(int index) => shapedText.Items[index].Kind == ShapedText.Kind.Letter;
    }

    /// <summary>How far the text was shrunk, 1 for not at all.</summary>
    public float Scale { get; }

    public Vector2 Size { get; }

    /// <summary>Whether a word was too long for a line and had to be split.</summary>
    public bool SplitsWord { get; }

    public int LineCount => _lines.Count;

    /// <summary>Aligns the lines within this width.</summary>
    public void Align(TextAlign align, float width)
    {
        if (_align == align && _width == width)
            return;
        (_align, _width) = (align, width);
        Release();
    }

    /// <summary>Stays the same while the glyphs and their positions do.</summary>
    internal uint GlyphsId => AllGlyphs?.UniqueId ?? 0;

    /// <summary>The area that the text may cover with its top left corner there.</summary>
    internal SKRect BoundsAt(Vector2 position)
    {
        var bounds = AllGlyphs?.Bounds ?? default;
        bounds.Offset(position.X, position.Y);
        bounds.Inflate(new SKSize(_shapedText.Style.Size * Scale * _shapedText.Style.Outline, _shapedText.Style.Size * Scale * _shapedText.Style.Outline));
        return bounds;
    }

    /// <summary>Draws with the top left corner of its box at the position.</summary>
    /// <param name="paint">Modified; can be reused later.</param>
    public void Draw(SKCanvas canvas, SKPaint paint, Vector2 position, SKColor fill, SKColor outline, float opacity)
    {
        if (AllGlyphs is null)
            return;
        if (_shapedText.Style.Outline > 0 && outline.Alpha > 0)
        {
            paint.Color = outline;
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = _shapedText.Style.Size * Scale * _shapedText.Style.Outline;
            canvas.DrawText(_allGlyphs, position.X, position.Y, paint);
        }
        paint.Style = SKPaintStyle.Fill;
        foreach (var (glyphs, color) in _fills)
        {
            paint.Color = color is { } spanColor ? spanColor.WithAlpha((byte)(spanColor.Alpha * opacity + 0.5f)) : fill;
            canvas.DrawText(glyphs, position.X, position.Y, paint);
        }
    }

    /// <summary>The link under a point of the text's box, or null.</summary>
    public string? LinkAt(Vector2 point)
    {
        foreach (var (link, rect) in Links())
        {
            if (rect.Contains(point.X, point.Y))
                return link;
        }
        return null;
    }

    /// <summary>The links with their rectangles, one for each line that a link touches.</summary>
    public IEnumerable<(string Link, SKRect Rect)> Links()
    {
        var top = 0f;
        for (var i = 0; i < _lines.Count; i++)
        {
            var line = _lines[i];
            var (x, bottom) = (LeftOf(line), top + HeightOf(i));
            for (var index = line.Start; index < line.End;)
            {
                var link = _shapedText.Items[index].Link;
                var left = x;
                for (; index < line.End && _shapedText.Items[index].Link == link; index++)
                    x += _shapedText.Items[index].Width * Scale;
                if (link is not null)
                    yield return (link, new SKRect(left, top, x, bottom));
            }
            top = bottom;
        }
    }

    /// <summary>The top of the caret before that character of the plain text, and the height of its line.</summary>
    public (Vector2 Position, float Height) CaretAt(int character)
    {
        var top = 0f;
        for (var i = 0; i < _lines.Count; i++)
        {
            var line = _lines[i];
            var x = LeftOf(line);
            var index = line.Start;
            for (; index < line.End && _shapedText.Items[index].TextIndex < character; index++)
                x += _shapedText.Items[index].Width * Scale;
            if (index < line.End || i == _lines.Count - 1)
                return (new Vector2(x, top), HeightOf(i));
            top += HeightOf(i);
        }
        return default;
    }

    /// <summary>The character of the plain text that follows a caret at x on the first line.</summary>
    public int CharacterAt(float x)
    {
        var left = LeftOf(_lines[0]);
        for (var index = _lines[0].Start; index < _lines[0].End; index++)
        {
            var width = _shapedText.Items[index].Width * Scale;
            if (x < left + width / 2)
                return _shapedText.Items[index].TextIndex;
            left += width;
        }
        return _shapedText.Text.Plain.Length;
    }

    public void Dispose() => Release();

    private SKTextBlob? AllGlyphs
    {
        get
        {
            if (!_isBuilt)
                Build();
            return _allGlyphs;
        }
    }

    private void Release()
    {
        _allGlyphs?.Dispose();
        foreach (var (glyphs, _) in _fills)
            glyphs.Dispose();
        _fills.Clear();
        (_allGlyphs, _isBuilt) = (null, false);
    }

    private void Build()
    {
        _isBuilt = true;
        _allGlyphs = BuildBlob(_ => true);
        foreach (var color in _shapedText.Items.Select(item => item.Color).Distinct())
        {
            if (BuildBlob(item => item.Color == color) is { } glyphs)
                _fills.Add((glyphs, color));
        }
    }

    private SKTextBlob? BuildBlob(Predicate<ShapedText.Item> isWanted)
    {
        using var builder = new SKTextBlobBuilder();
        var glyphs = new List<ushort>();
        var positions = new List<SKPoint>();
        var (face, size) = (default(FontSet.Face), 0f);
        var top = 0f;
        for (var i = 0; i < _lines.Count; i++)
        {
            var x = LeftOf(_lines[i]);
            var baseline = top + HeightOf(i) / 2 + HalfCapHeight * SizeOf(i);
            for (var index = _lines[i].Start; index < _lines[i].End; index++)
            {
                var item = _shapedText.Items[index];
                if (item.Kind != ShapedText.Kind.Space && isWanted(item))
                {
                    if (item.Glyph.Face != face || item.Size != size)
                        AddRun();
                    (face, size) = (item.Glyph.Face, item.Size);
                    glyphs.Add(item.Glyph.Id);
                    positions.Add(new SKPoint(x, baseline));
                }
                x += item.Width * Scale;
            }
            top += HeightOf(i);
        }
        AddRun();
        return builder.Build();

        void AddRun()
        {
            if (glyphs.Count > 0)
                builder.AddPositionedRun([.. glyphs], face!.At(size * Scale), [.. positions]);
            glyphs.Clear();
            positions.Clear();
        }
    }

    private float LeftOf(Line line) => _align switch
    {
        TextAlign.Center => (_width - line.Width) / 2,
        TextAlign.Right => _width - line.Width,
        _ => 0,
    };

    private float HeightOf(int line) => SizeOf(line) * _shapedText.Style.LineHeight;

    private float SizeOf(int line)
    {
        var size = 0f;
        for (var index = _lines[line].Start; index < _lines[line].End; index++)
            size = Math.Max(size, _shapedText.Items[index].Size);
        return (size > 0 ? size : _shapedText.Style.Size) * Scale;
    }

    internal readonly record struct Line(int Start, int End, float Width);
}
