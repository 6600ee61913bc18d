namespace Quorvane.Backend;

public enum GiftType
{
    Gem = 0,
    Energy = 1,
}

public sealed class FriendProfile
{
    public string? name { get; set; }
    public long power { get; set; }
    public int portrait { get; set; }
    public long time { get; set; }
}

public sealed class FriendEntry
{
    public long time { get; set; }
    public FriendProfile? profile { get; set; }
}

public sealed class GiftEntry
{
    public int count { get; set; }

    /// <summary>The day that the count belongs to.</summary>
    public long day { get; set; }
}

public sealed class RecommendEntry
{
    public string? id { get; set; }
    public FriendProfile? profile { get; set; }
}

/// <summary>A player's friends, requests and gifts, each by the other player's number id.</summary>
public sealed class FriendGetData
{
    public Dictionary<string, FriendEntry> friends { get; set; } = [];
    public Dictionary<string, FriendEntry> requestsIn { get; set; } = [];
    public Dictionary<string, FriendEntry> requestsOut { get; set; } = [];
    public Dictionary<string, Dictionary<GiftType, GiftEntry>> gifts { get; set; } = [];
}

public sealed class FriendRecommendData
{
    public List<RecommendEntry> recommend { get; set; } = [];
}

public sealed class FriendRequestResult
{
    /// <summary>The other player had asked too, so both are friends now.</summary>
    public bool mutual { get; set; }
}

public sealed class FriendBatchResult
{
    public int accepted { get; set; }
    public int skipped { get; set; }
    public int rejected { get; set; }
    public int deleted { get; set; }
    public int sent { get; set; }
}

/// <summary>Changes whenever the player's friend data does.</summary>
public sealed class FriendFlag
{
    public long updatedAt { get; set; }
}
