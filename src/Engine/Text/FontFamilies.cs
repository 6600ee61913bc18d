using SkiaSharp;

namespace Engine.Text;

/// <summary>The heavy, rounded fonts that Linux, macOS and Windows have, the best ones first.</summary>
internal static class FontFamilies
{
    public static readonly string[] Latin = ["M PLUS 1", "Arial Rounded MT Bold", "Avenir Next", "Segoe UI Black", "Segoe UI", "DejaVu Sans"];

    public static string[] Han(HanForms forms) => forms switch
    {
        HanForms.Korean => ["Noto Sans CJK KR", "Apple SD Gothic Neo", "Malgun Gothic"],
        HanForms.Simplified => ["Noto Sans CJK SC", "PingFang SC", "Microsoft YaHei"],
        HanForms.Traditional => ["Noto Sans CJK TC", "PingFang TC", "Microsoft JhengHei"],
        _ => ["Noto Sans CJK JP", "Hiragino Sans", "Yu Gothic UI", "Meiryo"],
    };

    /// <summary>The language tag for these Han forms.</summary>
    public static string Tag(HanForms forms) => forms switch
    {
        HanForms.Korean => "ko",
        HanForms.Simplified => "zh-Hans",
        HanForms.Traditional => "zh-Hant",
        _ => "ja",
    };

    /// <summary>The first family that is shipped or installed. One without the rare letter is a last resort, since it would mix two fonts in a word.</summary>
    public static SKTypeface? FirstOf(string[] families, SKFontStyle style, char rareLetter)
    {
        SKTypeface? incomplete = null;
        foreach (var family in families)
        {
            if ((FindShipped(family, style) ?? SKFontManager.Default.MatchFamily(family, style)) is not { } typeface)
                continue;
            if (Has(typeface, rareLetter))
            {
                incomplete?.Dispose();
                return typeface;
            }
            if (incomplete is null)
                incomplete = typeface;
            else
                typeface.Dispose();
        }
        return incomplete;
    }

    /// <summary>Any font with letters, even if the system has no default.</summary>
    public static SKTypeface Any(SKFontStyle style)
    {
        var manager = SKFontManager.Default;
        if ((manager.MatchCharacter(null, style, null, 'A')
            ?? manager.FontFamilies.Select(family => manager.MatchFamily(family, style))
                .FirstOrDefault(candidate => candidate is not null && Has(candidate, 'A'))) is { } typeface)
            return typeface;
        Log.Error($"[Text] No font is installed, so no text can be shown. Install {Latin[0]}, on Debian and Ubuntu the package fonts-mplus.");
        return SKTypeface.Default;
    }

    /// <summary>The best families ship with the game. Files are named after their weight, and may hold several.</summary>
    private static SKTypeface? FindShipped(string family, SKFontStyle style)
    {
        foreach (var file in Resources.FindFiles("Fonts", $"*-{(SKFontStyleWeight)style.Weight}.*"))
        {
            for (var index = 0; SKTypeface.FromFile(file, index) is { } typeface; index++)
            {
                if (typeface.FamilyName == family)
                    return typeface;
                typeface.Dispose();
            }
        }
        return null;
    }

    private static bool Has(SKTypeface typeface, char letter)
    {
        using var font = new SKFont(typeface);
        return font.ContainsGlyph(letter);
    }
}
