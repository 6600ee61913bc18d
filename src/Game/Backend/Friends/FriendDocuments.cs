namespace Quorvane.Backend;

public enum GiftType
{
    Gem = 0,
    Energy = 1,
}

public sealed class FriendProfile
{
    public string? Name { get; set; }
    public long Power { get; set; }
    public int Portrait { get; set; }
    public long Time { get; set; }
}

public sealed class FriendEntry
{
    public long Time { get; set; }
    public FriendProfile? Profile { get; set; }
}

public sealed class GiftEntry
{
    public int Count { get; set; }

    /// <summary>The day that the count belongs to.</summary>
    public long Day { get; set; }
}

public sealed class RecommendEntry
{
    public string? Id { get; set; }
    public FriendProfile? Profile { get; set; }
}

/// <summary>A player's friends, requests and gifts, each by the other player's number id.</summary>
public sealed class FriendGetData
{
    public Dictionary<string, FriendEntry> Friends { get; set; } = [];
    public Dictionary<string, FriendEntry> RequestsIn { get; set; } = [];
    public Dictionary<string, FriendEntry> RequestsOut { get; set; } = [];
    public Dictionary<string, Dictionary<GiftType, GiftEntry>> Gifts { get; set; } = [];
}

public sealed class FriendRecommendData
{
    public List<RecommendEntry> Recommend { get; set; } = [];
}

public sealed class FriendRequestResult
{
    /// <summary>The other player had asked too, so both are friends now.</summary>
    public bool Mutual { get; set; }
}

public sealed class FriendBatchResult
{
    public int Accepted { get; set; }
    public int Skipped { get; set; }
    public int Rejected { get; set; }
    public int Deleted { get; set; }
    public int Sent { get; set; }
}

/// <summary>Changes whenever the player's friend data does.</summary>
public sealed class FriendFlag
{
    public long UpdatedAt { get; set; }
}
