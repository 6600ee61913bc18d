using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>An announcement by the operators.</summary>
public sealed class NoticeData
{
    public string? Category { get; set; }
    public NoticeTitle? Title { get; set; }
    public NoticeTitle? Text { get; set; }
    public long CreatedAt { get; set; }
    public long UpdatedAt { get; set; }

    [JsonIgnore]
    public string NoticeId { get; set; } = "";
}

/// <summary>A text in several languages, by language code.</summary>
public sealed class NoticeTitle() : Dictionary<string, string>(StringComparer.OrdinalIgnoreCase)
{
    private const string Fallback = "en";

    public string GetText() => TextIn(Lang.GetLanguage());

    public string TextIn(LanguageCode language) => GetValueOrDefault(CodeOf(language)) ?? GetValueOrDefault(Fallback) ?? "";

    private static string CodeOf(LanguageCode language) => language == LanguageCode.Kr ? "ko" : language.ToString();

    private string? GetValueOrDefault(string code) => TryGetValue(code, out var text) ? text : null;
}
