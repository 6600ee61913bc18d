namespace Quorvane.Backend;

/// <summary>Whether the game's servers are open, and for which versions.</summary>
public sealed class ServerInfo
{
    public int countChat { get; set; }
    public bool deploy { get; set; }
    public string? name { get; set; }
    public bool onAndroid { get; set; }
    public bool oniOS { get; set; }
    public string? server { get; set; }

    /// <summary>The oldest version allowed to play.</summary>
    public string? verAndroid { get; set; }

    public string? veriOS { get; set; }
    public string? verGuest { get; set; }
}

/// <summary>One server on which characters live.</summary>
public sealed class PartServerInfo
{
    public bool off { get; set; }

    /// <summary>The server that hosts these characters now; another one after a merger.</summary>
    public int index { get; set; } = -1;

    public int count { get; set; }
    public long time { get; set; }
}
