namespace Quorvane.Core;

/// <summary>Whether and until when a user may not chat.</summary>
public sealed class ChatInfo
{
    public bool IsBanned { get; set; }
    public int ReportCount { get; set; }
    public long BanExpired { get; set; }
}

/// <summary>A chat message.</summary>
public sealed class ChatData
{
    public long time { get; set; }
    public string? text { get; set; }
    public string? uid { get; set; }
    public string? name { get; set; }
    public int rank { get; set; }
    public ChatType type { get; set; }
}
