using System.Text.RegularExpressions;

namespace Quorvane.Core;

/// <summary>Decides which nicknames a player may take, and which words a chat may hold.</summary>
public static partial class StringFilter
{
    private const int MinNameLength = 2;
    private const int MaxNameLength = 10;

    private static ForbiddenWords Forbidden => Session.State<ForbiddenWords>();

    /// <summary>Whether the name may be taken, and if not, what to tell the player.</summary>
    public static (bool IsValid, string Message) IsValidNickname(string? nickname)
    {
        if (nickname is not { Length: >= MinNameLength and <= MaxNameLength })
        {
            Log.Info("[Name] The name is too short or too long.");
            return (false, Lang.K.main_name_invalid_length);
        }
        if (nickname.StartsWith("gm", StringComparison.OrdinalIgnoreCase))
        {
            Log.Info("[Name] The name begins with \"gm\", which is reserved.");
            return (false, Lang.K.main_name_invalid_start);
        }
        if (!LettersAndDigits().IsMatch(nickname))
        {
            Log.Info("[Name] The name contains a character that isn't allowed.");
            return (false, Lang.K.main_name_invalid_language);
        }
        return IsForbiddenName(nickname) ? (false, Lang.K.main_name_invalid_forbidden) : (true, "");
    }

    /// <summary>Whether a name holds a forbidden word anywhere but in an ordinary name, such as "Yamashita".</summary>
    public static bool IsForbiddenName(string name) =>
        Forbidden.InNames.Exists(Forbidden.OrdinaryNames.Aggregate(name, static (rest, ordinary) => rest.Replace(ordinary, " ")).ToLowerInvariant().Contains);

    /// <summary>Whether one of the words between the text's spaces is forbidden in that language.</summary>
    public static bool IsForbiddenChat(string text, LanguageCode language) => text.Split(' ').Any(Forbidden.InChat(language).Contains);

    // \z, because $ would allow a line break at the end.
    [GeneratedRegex(@"^[a-zA-Z0-9가-힣]+\z")]
    private static partial Regex LettersAndDigits();

    private sealed class ForbiddenWords
    {
        private readonly Dictionary<LanguageCode, List<string>> _chatWords = [];

        public List<string> InNames { get; } = DataLoader.DataLoad<string>("FilterData/name_filter");

        /// <summary>Parts of ordinary names that hold a forbidden word by chance. A capital inside begins another word, as in "NaziMan".</summary>
        public List<string> OrdinaryNames { get; } = [.. DataLoader.DataLoad<string>("FilterData/name_ordinary")
            .SelectMany(static name => (string[])[name, char.ToUpperInvariant(name[0]) + name[1..], name.ToUpperInvariant()])];

        public List<string> InChat(LanguageCode language) =>
            _chatWords.TryGetValue(language, out var words)
                ? words
                : _chatWords[language] = DataLoader.DataLoad<string>($"FilterData/chat_filter_{language}");
    }
}
