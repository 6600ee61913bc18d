namespace Quorvane.Registry;

/// <summary>Where the player stands on the reward track of a minigame.</summary>
public sealed class EventRewardTrackSaveData
{
    public int SlotIndex { get; set; }
    public int Lap { get; set; } = 1;
    public int Progress { get; set; }

    /// <summary>The choices made on the track.</summary>
    public List<int>? Selections { get; set; }
}

public sealed class DiceBlackjackSaveData
{
    public int TotalRounds { get; set; }

    /// <summary>Rounds won or drawn.</summary>
    public int Wins { get; set; }

    public int LossStreak { get; set; }

    /// <summary>The smallest bet of the losing streak.</summary>
    public int LossStreakMinBet { get; set; }

    public int RoundBet { get; set; }
    public bool RoundGuaranteedWin { get; set; }
    public int Busts { get; set; }
    public long TotalScore { get; set; }
    public EventRewardTrackSaveData? Track { get; set; }
    public bool RoundActive { get; set; }
    public int RoundPlayerTotal { get; set; }
    public int RollCount { get; set; }

    /// <summary>Random seed for all rounds; the draw counts below say where to continue.</summary>
    public int Seed { get; set; }

    public int PlayerDrawCount { get; set; }
    public int StatueDrawCount { get; set; }

    /// <summary>When the current ticket recovery started; -1 or 0 if none.</summary>
    public long TicketRecoveryTime { get; set; }

    public bool InitialTicketGranted { get; set; }
    public int AdUsedToday { get; set; }
    public int GemBoughtToday { get; set; }
    public long LastDailyResetTime { get; set; }
}

public sealed class Harvest2048SaveData
{
    /// <summary>The cells, row by row.</summary>
    public List<int>? Board { get; set; }

    /// <summary>One bit for each unlocked cell.</summary>
    public long UnlockedMask { get; set; }

    /// <summary>Cells unlocked beyond the initial ones.</summary>
    public int UnlockCount { get; set; }

    public long TotalScore { get; set; }
    public int GaugeStage { get; set; }
    public long GaugeProgress { get; set; }
    public int AdvancedTileLevel { get; set; }
    public int MaxChargeLevel { get; set; }
    public int ChargeSpeedLevel { get; set; }
    public int AdChargeUsedToday { get; set; }
    public int GemChargeBoughtToday { get; set; }
    public bool InitialChargeGranted { get; set; }
    public long LastDailyResetTime { get; set; }
    public long ChargeRecoveryTime { get; set; }

    /// <summary>Unused: the board keeps its own sum.</summary>
    public long GetBoardSum() => Board?.Sum(cell => (long)cell) ?? 0;
}
