using System.Text.RegularExpressions;

namespace Quorvane.Localization;

/// <summary>Korean particles have two forms, depending on the sound before them. Texts contain both, as in "을(를)"; this picks the one that fits.</summary>
internal static partial class KoreanParticles
{
    private const char FirstSyllable = '가';
    private const char LastSyllable = '힣';
    private const int EndingCount = 28;
    private const int RieulEnding = 8;

    private enum Sound { Vowel, Rieul, Consonant }

    public static string Choose(string text) => text.Contains('(')
        ? ParticleForms().Replace(text, static match => match.Groups["word"].Value + match.Groups["marks"].Value + ChooseForm(match))
        : text;

    private static string ChooseForm(Match match)
    {
        var sound = SoundOf(match.Groups["word"].Value[0]);
        return match.Groups["form"].Value switch
        {
            "(으)로" => sound is Sound.Consonant ? "으로" : "로",
            var form when sound is Sound.Vowel => form[2..^1],
            var form => form[..1],
        };
    }

    private static Sound SoundOf(char lastLetter) => lastLetter switch
    {
        >= FirstSyllable and <= LastSyllable => ((lastLetter - FirstSyllable) % EndingCount) switch
        {
            0 => Sound.Vowel,
            RieulEnding => Sound.Rieul,
            _ => Sound.Consonant,
        },
        // By how digits and letters are pronounced.
        '1' or '7' or '8' or 'L' or 'R' or 'l' or 'r' => Sound.Rieul,
        '0' or '3' or '6' or 'M' or 'N' or 'm' or 'n' => Sound.Consonant,
        _ => Sound.Vowel,
    };

    /// <summary>The last letter of a word, the marks that close it, and both forms.</summary>
    [GeneratedRegex(@"(?<word>[\w%])(?<marks>(?:[^\w\s<%(]|</?[^>]*>)*)(?<form>\(으\)로|을\(를\)|이\(가\)|은\(는\)|과\(와\))")]
    private static partial Regex ParticleForms();
}
