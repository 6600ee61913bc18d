using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Engine.Text;

/// <summary>
/// A text whose marks have been read: &lt;color=#RRGGBB&gt;, &lt;size=N&gt; or &lt;size=N%&gt;, &lt;link="id"&gt;, each up to its
/// closing mark, and &lt;br&gt;. Anything else in angle brackets is ordinary text.
/// </summary>
public sealed class RichText
{
    private readonly List<Span> _spans = [];

    /// <param name="hasMarks">False for text typed by players, shown as it is.</param>
    public RichText(string source, bool hasMarks = true)
    {
        Plain = Mend(hasMarks && source.Contains('<') ? Read(source) : source);
        if (!Plain.IsNormalized())
            Plain = Plain.Normalize();
    }

    /// <summary>The text as the player reads it.</summary>
    public string Plain { get; }

    internal IReadOnlyList<Span> Spans => _spans;

    /// <summary>How the text looks from here to the next span.</summary>
    internal readonly record struct Span(int Start, SKColor? Colour, float Size, bool IsPercent, string? Link);

    /// <summary>Replaces each unpaired surrogate, which no font or system could read.</summary>
    private static string Mend(string text) =>
        text.AsSpan().ContainsAnyInRange('\uD800', '\uDFFF') ? string.Concat(text.EnumerateRunes()) : text;

    private string Read(string source)
    {
        var plain = new StringBuilder(source.Length);
        var open = new List<(string Name, Span Before)>();
        var now = default(Span);
        for (var at = 0; at < source.Length; at++)
        {
            var end = source[at] == '<' ? source.IndexOf('>', at) : -1;
            if (end < 0 || !ReadMark(source.AsSpan(at + 1, end - at - 1), open, ref now, plain))
            {
                plain.Append(source[at]);
                continue;
            }
            _spans.Add(now with { Start = plain.Length });
            at = end;
        }
        return plain.ToString();
    }

    private static bool ReadMark(ReadOnlySpan<char> mark, List<(string Name, Span Before)> open, ref Span now, StringBuilder plain)
    {
        if (mark is "br" or "br/")
        {
            plain.Append('\n');
            return true;
        }
        if (mark is ['/', .. var closed])
            return Close(closed.ToString(), open, ref now);
        var equals = mark.IndexOf('=');
        if (equals < 0)
            return false;
        var name = mark[..equals].ToString();
        var value = mark[(equals + 1)..].Trim('"');
        var before = now;
        switch (name)
        {
            case "color" when TryReadColour(value, out var colour):
                now = now with { Colour = colour };
                break;
            case "size" when float.TryParse(value.TrimEnd('%'), CultureInfo.InvariantCulture, out var size) && size > 0:
                now = now with { Size = size, IsPercent = value.EndsWith("%") };
                break;
            case "link":
                now = now with { Link = value.ToString() };
                break;
            default:
                return false;
        }
        open.Add((name, before));
        return true;
    }

    private static bool Close(string name, List<(string Name, Span Before)> open, ref Span now)
    {
        var at = open.FindLastIndex(mark => mark.Name == name);
        if (at < 0)
            return false;
        var before = open[at].Before;
        now = name switch
        {
            "color" => now with { Colour = before.Colour },
            "size" => now with { Size = before.Size, IsPercent = before.IsPercent },
            _ => now with { Link = before.Link },
        };
        open.RemoveAt(at);
        return true;
    }

    /// <summary>#RRGGBB or #RRGGBBAA.</summary>
    public static bool TryReadColour(ReadOnlySpan<char> text, out SKColor colour)
    {
        colour = default;
        if (text is not ['#', .. { Length: 6 or 8 } digits]
            || !uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value))
            return false;
        if (digits.Length == 6)
            value = value << 8 | 0xFF;
        colour = new SKColor((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
        return true;
    }
}
