namespace Quorvane.Backend;

/// <summary>Whether the game's servers are open, and for which versions.</summary>
public sealed class ServerInfo
{
    public int CountChat { get; set; }
    public bool Deploy { get; set; }
    public string? Name { get; set; }
    public bool OnAndroid { get; set; }
    public bool OniOS { get; set; }
    public string? Server { get; set; }

    /// <summary>The oldest version allowed to play.</summary>
    public string? VerAndroid { get; set; }

    public string? VeriOS { get; set; }
    public string? VerGuest { get; set; }
}

/// <summary>One server on which characters live.</summary>
public sealed class PartServerInfo
{
    public bool Off { get; set; }

    /// <summary>The server that hosts these characters now; another one after a merger.</summary>
    public int Index { get; set; } = -1;

    public int Count { get; set; }
    public long Time { get; set; }
}
