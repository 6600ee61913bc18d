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
    public long Time { get; set; }
    public string? Text { get; set; }
    public string? Uid { get; set; }
    public string? Name { get; set; }
    public int Rank { get; set; }
    public ChatType Type { get; set; }
}
