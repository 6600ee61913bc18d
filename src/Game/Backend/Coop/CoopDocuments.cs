namespace Quorvane.Backend.Coop;

/// <summary>Which session a player is in, and with whom.</summary>
public sealed class CoopPlayDoc
{
    public string? NumberId { get; set; }
    public string? SessionId { get; set; }
    public string? PeerId { get; set; }
    public long UpdatedAt { get; set; }
    public long ExpiresAt { get; set; }
}

public sealed class CoopSessionDoc
{
    public string? Mode { get; set; }
    public Dictionary<string, CoopPlayerEntry> Players { get; set; } = [];
    public List<string> PlayerNumberIds { get; set; } = [];
    public Dictionary<string, Dictionary<string, object?>> Rewards { get; set; } = [];
    public bool Suspicious { get; set; }
    public long CreatedAt { get; set; }
    public long ExpiresAt { get; set; }
}

public sealed class CoopPlayerEntry
{
    public long Slot { get; set; }
    public long FinishedAt { get; set; }
}

/// <summary>An event from one player to the other.</summary>
public sealed class CoopEventDoc
{
    /// <summary>Numbered per sender.</summary>
    public long Seq { get; set; }

    public string? NumberId { get; set; }
    public string? Type { get; set; }
    public Dictionary<string, object?>? P { get; set; }

    /// <summary>When it was sent, by the sender's clock.</summary>
    public long Cts { get; set; }

    /// <summary>When it was written, by the server's clock.</summary>
    public long Sts { get; set; }

    public long ExpiresAt { get; set; }
}

public sealed class CoopInviteDoc
{
    public string? From { get; set; }
    public string? To { get; set; }
    public string? Mode { get; set; }
    public long CreatedAt { get; set; }
    public long ExpiresAt { get; set; }
}
