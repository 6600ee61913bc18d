using System.Text.RegularExpressions;

namespace Quorvane.Localization;

/// <summary>Turns "a" into "an" before numbers that begin with a vowel sound, as in "an 18% chance".</summary>
internal static partial class EnglishArticles
{
    public static string Choose(string text) => ArticleBeforeVowel().Replace(text, "an ");

    [GeneratedRegex(@"\ba (?=(?:<[^>]*>)*(?:8|1[18](?!\d)))")]
    private static partial Regex ArticleBeforeVowel();
}
