namespace Quorvane.Registry;

/// <summary>First-purchase packages, and the single one in older saves.</summary>
public sealed class FirstPurchaseSaveData
{
    /// <summary>Whether the offer has popped up.</summary>
    public bool IsPoped { get; set; }

    public bool IsPurchased { get; set; }
    public int UnlockedDay { get; set; }
    public int ClaimedDayMask { get; set; }
    public long LastResetTime { get; set; }

    public bool[]? IsPurchasedItems { get; set; }
    public int[]? UnlockedDayItems { get; set; }

    /// <summary>A bit per day.</summary>
    public int[]? ClaimedDayMaskItems { get; set; }

    public long[]? LastResetTimeItems { get; set; }
}

public sealed class TimeLimitedPackageSaveData
{
    public Dictionary<string, TimeLimitedPackageSlotData> ActiveSlots { get; set; } = [];
    public Dictionary<string, TimeLimitedPackageHistoryData> HistoryById { get; set; } = [];
}

/// <summary>An offer on sale.</summary>
public sealed class TimeLimitedPackageSlotData
{
    public string? Pid { get; set; }
    public long ActivatedAtServerTime { get; set; }
    public long ExpireAtServerTime { get; set; }

    /// <summary>Whether the player has been shown the offer.</summary>
    public bool IsSeen { get; set; }
}

public sealed class TimeLimitedPackageHistoryData
{
    public string? Pid { get; set; }
    public int ActivatedCount { get; set; }
    public int PurchasedCount { get; set; }
    public long LastExpiredAtServerTime { get; set; }
}
