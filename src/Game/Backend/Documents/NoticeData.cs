using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>An announcement of the operators.</summary>
public sealed class NoticeData
{
    public string? category { get; set; }
    public NoticeTitle? title { get; set; }
    public NoticeTitle? text { get; set; }
    public long createdAt { get; set; }
    public long updatedAt { get; set; }

    [JsonIgnore]
    public string noticeId { get; set; } = "";
}

public sealed class NoticeTitle
{
    public string? en { get; set; }
    public string? ko { get; set; }
    public string? de { get; set; }

    public string GetText() => Lang.GetLanguage() switch
    {
        LanguageCode.Kr => ko,
        LanguageCode.De => de,
        _ => en,
    } ?? en ?? "";
}
