using System.Runtime.InteropServices;
using System.Text;
using SkiaSharp;

namespace Engine.Text;

/// <summary>The fonts of one language. Finds a font for every character.</summary>
public sealed class FontSet : IDisposable
{
    private readonly Face[] _heavyFaces;
    private readonly Face[] _boldFaces;
    private readonly Dictionary<(int Rune, bool IsHeavy), Glyph> _glyphs = [];
    private readonly Dictionary<(int Rune, bool IsHeavy), Face> _systemFaces = [];
    private readonly HanForms _hanForms;

    public FontSet(HanForms hanForms = HanForms.Japanese) : this(hanForms, FontFamilies.Latin, FontFamilies.Han(hanForms))
    {
    }

    /// <summary>Takes the first available family of each kind, or whatever the system has.</summary>
    public FontSet(HanForms hanForms, string[] latin, string[] eastAsian)
    {
        _hanForms = hanForms;
        _heavyFaces = Load(SKFontStyleWeight.Black);
        _boldFaces = Load(SKFontStyleWeight.Bold);

        Face[] Load(SKFontStyleWeight weight)
        {
            var style = Style(weight);
            SKTypeface?[] candidates = [FontFamilies.FirstOf(latin, style, 'ế'), FontFamilies.FirstOf(eastAsian, style, '直')];
            SKTypeface[] typefaces = [.. candidates.OfType<SKTypeface>()];
            return Array.ConvertAll(typefaces.Length > 0 ? typefaces : [FontFamilies.Any(style)], typeface => new Face(typeface));
        }
    }

    /// <summary>Widens letters, to see which texts wouldn't fit in a wordier language.</summary>
    public float WidthFactor { get; init; } = 1;

    /// <summary>The glyph of a character, with its width at size 1.</summary>
    internal Glyph Find(int rune, bool isHeavy)
    {
        ref var glyph = ref CollectionsMarshal.GetValueRefOrAddDefault(_glyphs, (rune, isHeavy), out var isKnown);
        if (!isKnown)
        {
            glyph = Search(rune, isHeavy);
            if (WidthFactor != 1 && Rune.IsLetter(new Rune(rune)))
                glyph = glyph with { Width = glyph.Width * WidthFactor };
        }
        return glyph;
    }

    public void Dispose()
    {
        foreach (var face in _heavyFaces.Concat(_boldFaces).Concat(_systemFaces.Values))
            face.Dispose();
    }

    private Glyph Search(int rune, bool isHeavy)
    {
        var faces = isHeavy ? _heavyFaces : _boldFaces;
        // The main font has the Japanese forms of Han characters, so other languages try it last.
        var isForeignHan = _hanForms != HanForms.Japanese && IsEastAsian(rune);
        for (var i = 0; i < faces.Length; i++)
        {
            if (faces[isForeignHan ? faces.Length - 1 - i : i].Find(rune) is { } glyph)
                return glyph;
        }
        if (!_systemFaces.TryGetValue((rune, isHeavy), out var face))
        {
            var style = Style(isHeavy ? SKFontStyleWeight.Black : SKFontStyleWeight.Bold);
            var typeface = SKFontManager.Default.MatchCharacter(null, style, [FontFamilies.Tag(_hanForms)], rune);
            face = typeface is null ? faces[0] : new Face(typeface);
            _systemFaces[(rune, isHeavy)] = face;
        }
        return face.Find(rune) ?? faces[0].Missing;
    }

    internal static bool IsEastAsian(int rune) =>
        rune is >= 0x2E80 and <= 0xA4CF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFFEF or >= 0x20000;

    private static SKFontStyle Style(SKFontStyleWeight weight) => new(weight, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright);

    internal readonly record struct Glyph(Face Face, ushort Id, float Width);

    /// <summary>One font file with its sizes.</summary>
    internal sealed class Face(SKTypeface typeface) : IDisposable
    {
        private const float MeasuringSize = 1000;

        private readonly Dictionary<float, SKFont> _fontsBySize = [];

        public Glyph Missing => Measure(0);

        public Glyph? Find(int rune) => At(MeasuringSize).GetGlyph(rune) is var id and > 0 ? Measure(id) : null;

        public SKFont At(float size)
        {
            ref var font = ref CollectionsMarshal.GetValueRefOrAddDefault(_fontsBySize, size, out _);
            return font ??= new SKFont(typeface, size)
            {
                Subpixel = true,
                LinearMetrics = true,
                Edging = SKFontEdging.Antialias,
                Hinting = SKFontHinting.None,
            };
        }

        public void Dispose()
        {
            foreach (var font in _fontsBySize.Values)
                font.Dispose();
            typeface.Dispose();
        }

        private Glyph Measure(ushort id)
        {
            Span<float> width = stackalloc float[1];
            At(MeasuringSize).GetGlyphWidths([id], width, [], null);
            return new Glyph(this, id, width[0] / MeasuringSize);
        }
    }
}
