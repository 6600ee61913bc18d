using System.Text;
using SkiaSharp;

namespace Engine.Text;

/// <summary>The glyphs of a text in one style, before they are broken into lines.</summary>
public sealed class ShapedText
{
    private const string NeverFirst = "、。，．・：；？！）」』】〉》”’ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ%)]}!?.,:;";
    private const string NeverLast = "（「『【〈《“‘([{";

    /// <summary>In a small window, the heavy weight turns East Asian characters of up to this size into blots.</summary>
    private const float MaxBoldSize = 30;

    /// <summary>A line must be at least this full to end with a phrase.</summary>
    private const float MinPhraseFill = 0.5f;

    internal readonly List<Item> Items = [];

    private readonly bool _isJapanese;

    public ShapedText(FontSet fonts, RichText text, TextStyle style)
    {
        (Text, Style) = (text, style);
        _isJapanese = text.Plain.AsSpan().ContainsAnyInRange('ぁ', 'ゟ');
        var spanIndex = -1;
        var format = new RichText.Span(0, null, 0, false, null);
        var index = 0;
        foreach (var rune in text.Plain.EnumerateRunes())
        {
            while (spanIndex + 1 < text.Spans.Count && text.Spans[spanIndex + 1].Start <= index)
                format = text.Spans[++spanIndex];
            var size = format.IsPercent ? style.Size * format.Size / 100 : format.Size > 0 ? format.Size : style.Size;
            if (rune.Value == '\n')
                Items.Add(new Item(default, index, 0, size, Kind.NewLine, format.Color, format.Link));
            else if (rune.Value >= ' ' && !IsInvisible(rune))
            {
                var glyph = fonts.Find(rune.Value, style.IsHeavy && (size > MaxBoldSize || !FontSet.IsEastAsian(rune.Value)));
                Items.Add(new Item(glyph, index, glyph.Width * size, size, KindOf(rune), format.Color, format.Link));
            }
            index += rune.Utf16SequenceLength;
        }
    }

    public RichText Text { get; }
    public TextStyle Style { get; }

    /// <summary>Breaks the text at that width: at spaces and between East Asian characters, in Japanese preferably between phrases.</summary>
    public TextLayout Break(float maxWidth = float.PositiveInfinity, float scale = 1)
    {
        var lines = new List<TextLayout.Line>();
        var start = 0;
        while (start <= Items.Count)
        {
            var (end, next, width) = FindLineEnd(start, maxWidth / scale);
            lines.Add(new TextLayout.Line(start, end, width * scale));
            if (next == Items.Count && (next == end || Items[next - 1].Kind != Kind.NewLine))
                break;
            start = next;
        }
        return new TextLayout(this, lines, scale);
    }

    /// <summary>Where the line ends, where the next one begins, and how wide it is.</summary>
    private (int End, int Next, float Width) FindLineEnd(int start, float maxWidth)
    {
        var width = 0f;
        (int End, int Next, float Width) lastBreak = (-1, 0, 0), lastPhraseBreak = lastBreak;
        for (var index = start; index < Items.Count; index++)
        {
            var item = Items[index];
            if (item.Kind == Kind.NewLine)
                return (index, index + 1, width);
            if (item.Kind == Kind.Space)
                lastBreak = lastPhraseBreak = (index, index + 1, width);
            else if (index > start && MayBreakBefore(index))
            {
                lastBreak = (index, index, width);
                lastPhraseBreak = IsWithinPhrase(index) ? lastPhraseBreak : lastBreak;
            }
            // The tolerance lets a text fit into the width that was measured for it.
            if (item.Kind != Kind.Space && width + item.Width > maxWidth + 0.01f && index > start)
                return lastPhraseBreak.Width > maxWidth * MinPhraseFill ? lastPhraseBreak : lastBreak.End > start ? lastBreak : (index, index, width);
            width += item.Width;
        }
        return (Items.Count, Items.Count, width);
    }

    private bool MayBreakBefore(int index) =>
        (Items[index].Kind == Kind.Ideograph || Items[index - 1].Kind == Kind.Ideograph)
        && !NeverFirst.Contains(Text.Plain[Items[index].TextIndex])
        && !NeverLast.Contains(Text.Plain[Items[index - 1].TextIndex]);

    /// <summary>Japanese phrases begin with Kanji, Katakana or a number and end in Hiragana. Chinese has none and may break everywhere.</summary>
    private bool IsWithinPhrase(int index)
    {
        var (before, after) = (Text.Plain[Items[index - 1].TextIndex], Text.Plain[Items[index].TextIndex]);
        return _isJapanese && char.IsLetterOrDigit(before) && (IsHiragana(after) || !IsHiragana(before));
    }

    private static bool IsHiragana(char letter) => letter is >= 'ぁ' and <= 'ゟ';

    private static Kind KindOf(Rune rune) => rune.Value switch
    {
        ' ' or 0x200B or 0x3000 => Kind.Space,
        var value when FontSet.IsEastAsian(value) => Kind.Ideograph,
        _ => Kind.Letter,
    };

    /// <summary>Invisible characters such as joiners and variation selectors.</summary>
    private static bool IsInvisible(Rune rune) => rune.Value is >= 0x200C and <= 0x200F or >= 0xFE00 and <= 0xFE0F or 0xFEFF;

    internal enum Kind : byte { Letter, Ideograph, Space, NewLine }

    internal readonly record struct Item(FontSet.Glyph Glyph, int TextIndex, float Width, float Size, Kind Kind, SKColor? Color, string? Link);
}
