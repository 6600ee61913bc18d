using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>An announcement of the operators.</summary>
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

public sealed class NoticeTitle
{
    public string? En { get; set; }
    public string? Ko { get; set; }
    public string? De { get; set; }

    public string GetText() => Lang.GetLanguage() switch
    {
        LanguageCode.Kr => Ko,
        LanguageCode.De => De,
        _ => En,
    } ?? En ?? "";
}
