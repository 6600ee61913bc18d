using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Engine.Text;

/// <summary>
/// A text whose tags have been parsed: &lt;color=#RRGGBB&gt;, &lt;size=N&gt; or &lt;size=N%&gt;, &lt;link="id"&gt;, each up to its
/// closing tag, and &lt;br&gt;. Anything else in angle brackets is ordinary text.
/// </summary>
public sealed class RichText
{
    private readonly List<Span> _spans = [];

    /// <param name="hasMarkup">False for text typed by players, shown as it is.</param>
    public RichText(string source, bool hasMarkup = true)
    {
        Plain = Sanitize(hasMarkup && source.Contains('<') ? Parse(source) : source);
        if (!Plain.IsNormalized())
            Plain = Plain.Normalize();
    }

    /// <summary>The text as the player reads it.</summary>
    public string Plain { get; }

    internal IReadOnlyList<Span> Spans => _spans;

    /// <summary>How the text looks from here to the next span.</summary>
    internal readonly record struct Span(int Start, SKColor? Color, float Size, bool IsPercent, string? Link);

    /// <summary>Replaces unpaired surrogates and U+FFFE: a text that contains them can't be normalized.</summary>
    private static string Sanitize(string text) =>
        (text.AsSpan().ContainsAnyInRange('\uD800', '\uDFFF') ? string.Concat(text.EnumerateRunes()) : text).Replace('\uFFFE', '\uFFFD');

    private string Parse(string source)
    {
        var plain = new StringBuilder(source.Length);
        var openTags = new List<(string Name, Span Previous)>();
        var current = default(Span);
        for (var index = 0; index < source.Length; index++)
        {
            var end = source[index] == '<' ? source.IndexOf('>', index) : -1;
            if (end < 0 || !ParseTag(source.AsSpan(index + 1, end - index - 1), openTags, ref current, plain))
            {
                plain.Append(source[index]);
                continue;
            }
            _spans.Add(current with { Start = plain.Length });
            index = end;
        }
        return plain.ToString();
    }

    private static bool ParseTag(ReadOnlySpan<char> tag, List<(string Name, Span Previous)> openTags, ref Span current, StringBuilder plain)
    {
        if (tag is "br" or "br/")
        {
            plain.Append('\n');
            return true;
        }
        if (tag is ['/', .. var closedName])
            return Close(closedName.ToString(), openTags, ref current);
        var equals = tag.IndexOf('=');
        if (equals < 0)
            return false;
        var name = tag[..equals].ToString();
        var value = tag[(equals + 1)..].Trim('"');
        var previous = current;
        switch (name)
        {
            case "color" when TryParseColor(value, out var color):
                current = current with { Color = color };
                break;
            case "size" when float.TryParse(value.TrimEnd('%'), CultureInfo.InvariantCulture, out var size) && size > 0:
                current = current with { Size = size, IsPercent = value.EndsWith("%") };
                break;
            case "link":
                current = current with { Link = value.ToString() };
                break;
            default:
                return false;
        }
        openTags.Add((name, previous));
        return true;
    }

    private static bool Close(string name, List<(string Name, Span Previous)> openTags, ref Span current)
    {
        var index = openTags.FindLastIndex(tag => tag.Name == name);
        if (index < 0)
            return false;
        var previous = openTags[index].Previous;
        current = name switch
        {
            "color" => current with { Color = previous.Color },
            "size" => current with { Size = previous.Size, IsPercent = previous.IsPercent },
            _ => current with { Link = previous.Link },
        };
        openTags.RemoveAt(index);
        return true;
    }

    /// <summary>#RRGGBB or #RRGGBBAA.</summary>
    public static bool TryParseColor(ReadOnlySpan<char> text, out SKColor color)
    {
        color = default;
        if (text is not ['#', .. { Length: 6 or 8 } digits]
            || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        if (digits.Length == 6)
            value = value << 8 | 0xFF;
        color = new SKColor((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }
}
