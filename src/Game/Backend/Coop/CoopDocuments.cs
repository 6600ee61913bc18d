namespace Quorvane.Backend.Coop;

/// <summary>Which session a player is in, and with whom.</summary>
public sealed class CoopPlayDoc
{
    public string? numberId { get; set; }
    public string? sessionId { get; set; }
    public string? peerId { get; set; }
    public long updatedAt { get; set; }
    public long expiresAt { get; set; }
}

public sealed class CoopSessionDoc
{
    public string? mode { get; set; }
    public Dictionary<string, CoopPlayerEntry> players { get; set; } = [];
    public List<string> playerNumberIds { get; set; } = [];
    public Dictionary<string, Dictionary<string, object?>> rewards { get; set; } = [];
    public bool suspicious { get; set; }
    public long createdAt { get; set; }
    public long expiresAt { get; set; }
}

public sealed class CoopPlayerEntry
{
    public long slot { get; set; }
    public long finishedAt { get; set; }
}

/// <summary>Something that one player tells the other.</summary>
public sealed class CoopEventDoc
{
    /// <summary>The sender's running number.</summary>
    public long seq { get; set; }

    public string? numberId { get; set; }
    public string? type { get; set; }
    public Dictionary<string, object?>? p { get; set; }

    /// <summary>When it was sent, by the sender's clock.</summary>
    public long cts { get; set; }

    /// <summary>When it was written, by the server's clock.</summary>
    public long sts { get; set; }

    public long expiresAt { get; set; }
}

public sealed class CoopInviteDoc
{
    public string? from { get; set; }
    public string? to { get; set; }
    public string? mode { get; set; }
    public long createdAt { get; set; }
    public long expiresAt { get; set; }
}
