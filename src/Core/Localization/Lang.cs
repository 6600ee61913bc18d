using System.Globalization;
using Newtonsoft.Json;

namespace Quorvane.Localization;

/// <summary>The chosen language and its texts.</summary>
public static class Lang
{
    private const string PreferenceKey = "LanguageKey";
    private const string NoChoice = "none";

    public static LanguageKey K { get; } = new();

    /// <summary>Replays the current language to each new subscriber.</summary>
    public static ReadOnlyReactiveProperty<LanguageCode> OnLanguageChange => State.Language;

    private static LangState State => Session.State<LangState>();

    public static void Init() => SetLanguage(GetLanguage());

    public static IDisposable SubscribeLanguage(Action<LanguageCode> action) => State.Language.Subscribe(action);

    /// <summary>The stored choice, or the system's language.</summary>
    public static LanguageCode GetLanguage() =>
        Enum.TryParse<LanguageCode>(Preferences.GetString(PreferenceKey, NoChoice), ignoreCase: true, out var chosen) && Enum.IsDefined(chosen)
            ? chosen
            : GetLanguageCodeFromSystem(CultureInfo.CurrentUICulture);

    public static void SetLanguage(LanguageCode language)
    {
        if (ReadTable(language) is not { } table)
            return;
        Preferences.SetString(PreferenceKey, language.ToString());
        Preferences.Save();
        State.Table = table;
        State.Language.Value = language;
    }

    /// <summary>Whether players can choose a language. Its missing texts are shown in English.</summary>
    public static bool IsOffered(LanguageCode language) => Resources.HasFolder(FolderOf(language));

    public static string GetStringFromKey(string? key, params object?[] args)
    {
        if (string.IsNullOrEmpty(key))
            return "### key is null or empty###";
        if (State.Table is not { } table)
        {
            Log.Error("String Table is Null " + key);
            return "###Str Table is Empty###";
        }
        if (table.TryGetValue(key, out var text))
            return Format(key, text, args);
        Log.Error("Key not found. " + key);
        return "###Str is Empty " + key + "###";
    }

    public static bool TryGetStringFromKey(string? key, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out string? result, params object?[] args)
    {
        result = null;
        if (string.IsNullOrEmpty(key) || State.Table?.TryGetValue(key, out var text) is not true)
            return false;
        result = Format(key, text, args);
        return true;
    }

    public static string GetCountryCodeFromSystem()
    {
        try { return RegionInfo.CurrentRegion.TwoLetterISORegionName; }
        catch (Exception) { return CultureInfo.CurrentCulture.TwoLetterISOLanguageName.ToUpperInvariant(); }
    }

    internal static LanguageCode GetLanguageCodeFromSystem(CultureInfo culture) => culture.TwoLetterISOLanguageName switch
    {
        "ja" => LanguageCode.Ja,
        "ko" => LanguageCode.Kr,
        "zh" when IsVariantOf(culture, "zh-Hans") => LanguageCode.Zhs,
        "zh" when IsVariantOf(culture, "zh-Hant") => LanguageCode.Zht,
        "de" => LanguageCode.De,
        "fr" => LanguageCode.Fr,
        "es" => LanguageCode.Es,
        "pt" => LanguageCode.Pt,
        "vi" => LanguageCode.Vi,
        _ => LanguageCode.En,
    };

    private static bool IsVariantOf(CultureInfo culture, string ancestor)
    {
        for (; culture.Name.Length > 0; culture = culture.Parent)
        {
            if (culture.Name == ancestor)
                return true;
        }
        return false;
    }

    /// <summary>A text with missing arguments is shown unformatted: a wrong table must not break a screen.</summary>
    private static string Format(string key, string text, object?[] args)
    {
        if (args.Length == 0)
            return text;
        try
        {
            var formatted = string.Format(CultureInfo.InvariantCulture, text, args);
            return State.Language.Value switch
            {
                LanguageCode.Kr => KoreanParticles.Choose(formatted),
                LanguageCode.En => EnglishArticles.Choose(formatted),
                _ => formatted,
            };
        }
        catch (FormatException)
        {
            Log.Error($"[Lang] The placeholders of {key} don't match its {args.Length} arguments.");
            return text;
        }
    }

    /// <summary>The language's texts on top of the English ones, so that new texts are never missing; null if it has no texts.</summary>
    private static Dictionary<string, string>? ReadTable(LanguageCode language)
    {
        var texts = ReadTexts(language);
        if (texts.Count == 0)
        {
            Log.Error("JSON file not found. " + FolderOf(language));
            return null;
        }
        if (language == LanguageCode.En)
            return texts;
        var table = ReadTexts(LanguageCode.En);
        foreach (var (key, text) in texts)
            table[key] = text;
        return table;
    }

    private static Dictionary<string, string> ReadTexts(LanguageCode language)
    {
        var texts = new Dictionary<string, string>();
        foreach (var path in Resources.FindTables(FolderOf(language)))
        {
            try
            {
                JsonConvert.PopulateObject(File.ReadAllText(path), texts);
            }
            catch (JsonException exception)
            {
                Log.Error($"[Lang] {FolderOf(language)}/{Path.GetFileName(path)} can't be read: {exception.Message}");
            }
        }
        return texts;
    }

    private static string FolderOf(LanguageCode language) => "Lang/" + language.ToString().ToLowerInvariant();

    private sealed class LangState : IDisposable
    {
        public ReactiveProperty<LanguageCode> Language { get; } = new(LanguageCode.Kr);
        public Dictionary<string, string>? Table { get; set; }

        public void Dispose() => Language.Dispose();
    }
}
