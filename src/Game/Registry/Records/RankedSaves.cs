namespace Quorvane.Registry;

/// <summary>A record whose ranking is settled every week.</summary>
public interface IWeeklySettlementSaveData
{
    /// <summary>The week settled last.</summary>
    int LastWeekCount { get; set; }

    /// <summary>The week whose reward is still to be sent; 0 when there is none.</summary>
    int PendingRewardWeekCount { get; set; }
}

public sealed class RuneDungeonSaveData : IWeeklySettlementSaveData
{
    public BigInteger BestScore { get; set; }
    public int BestStage { get; set; }

    /// <summary>Damage dealt this week.</summary>
    public BigInteger AccumulatedDamage { get; set; }

    public int ClaimedDamageStep { get; set; }
    public List<QuestSaveData>? Quests { get; set; }
    public int LastWeekCount { get; set; }
    public int PendingRewardWeekCount { get; set; }
    public List<ShopSaveData>? ShopData { get; set; }
    public long ResetMonthly { get; set; }

    public void ResetWeekly() => (BestScore, BestStage, AccumulatedDamage, ClaimedDamageStep) = (0, 0, 0, 0);
}

public sealed class PvpSaveData : IWeeklySettlementSaveData
{
    /// <summary>The current match.</summary>
    public PvpMatchRecord? lastMatchRecord { get; set; }

    /// <summary>Finished matches, oldest first.</summary>
    public List<PvpMatchRecord>? MatchLogs { get; set; }

    public int MyRating { get; set; }
    public int Wins { get; set; }
    public int Losses { get; set; }
    public int WinStreak { get; set; }

    /// <summary>Stored, but unused.</summary>
    public bool IsMatching { get; set; }

    /// <summary>Ticket purchases with gems left today.</summary>
    public int GemMatch { get; set; }

    public List<ShopSaveData>? ShopData { get; set; }
    public long ResetDaily { get; set; }
    public long ResetWeekly { get; set; }
    public long ResetMonthly { get; set; }
    public int LastWeekCount { get; set; }
    public int PendingRewardWeekCount { get; set; }
}

/// <summary>A match: the opponent and what it did to the player's rating.</summary>
public sealed class PvpMatchRecord
{
    public long opponentId { get; set; }
    public string? name { get; set; }
    public int portrait { get; set; }
    public bool isWin { get; set; }
    public long score { get; set; }

    /// <summary>The opponent's; older records have none.</summary>
    public long power { get; set; }

    public int rate { get; set; }
    public long time { get; set; }
}
