namespace Quorvane.Registry;

public sealed class MainEventSaveData
{
    /// <summary>By event name.</summary>
    public Dictionary<string, EventSaveData>? Events { get; set; }
}

public sealed class RushEventSaveData
{
    /// <summary>By event name.</summary>
    public Dictionary<string, EventSaveData>? QuestData { get; set; }
}

/// <summary>One event: the records of its modules, and what an ended season still owes.</summary>
public sealed class EventSaveData
{
    /// <summary>Steps of an ended season whose reward is still to be paid.</summary>
    public List<int>? PendingQuestRewardSteps { get; set; }

    /// <summary>Bought passes of ended seasons with rewards still to be paid, by season.</summary>
    public Dictionary<int, EventPassSaveData>? PendingPasses { get; set; }

    public List<ShopSaveData>? Package { get; set; }
    public EventStepQuestSaveData? StepQuest { get; set; }
    public DiceBlackjackSaveData? DiceBlackjack { get; set; }
    public Harvest2048SaveData? Harvest2048 { get; set; }
    public EventDailyQuestSaveData? DailyQuest { get; set; }
    public EventPassSaveData? Pass { get; set; }
    public List<ShopSaveData>? PassProduct { get; set; }
    public List<ShopSaveData>? CurrencyShop { get; set; }

    /// <summary>The season to which the modules belong.</summary>
    public int Version { get; set; }

    public int PendingRankRewardVersion { get; set; }
    public int PendingQuestRewardVersion { get; set; }
    public int PendingQuestCompleteRewardCount { get; set; }
    public int PendingSettlementVersion { get; set; }
    public long PendingSettlementValue { get; set; }
    public long PackageResetDaily { get; set; }
}

public sealed class EventStepQuestSaveData : IQuestSaveData
{
    public BigInteger Progress { get; set; }

    /// <summary>Whether the reward for completing every step is claimed.</summary>
    public bool GetComplete { get; set; }

    public List<EventStepQuest>? Quests { get; set; }

    public void Init() => (Progress, GetComplete) = (0, false);
}

public sealed class EventStepQuest
{
    public bool IsGet { get; set; }
}

public sealed class EventDailyQuestSaveData
{
    public List<EventDailyQuestEntrySaveData>? Quests { get; set; }
    public bool AllCompleteGet { get; set; }

    /// <summary>Gem-bought resets today.</summary>
    public int ResetCountToday { get; set; }

    public long LastDailyResetTime { get; set; }
}

public sealed class EventDailyQuestEntrySaveData : IQuestSaveData
{
    public BigInteger Progress { get; set; }
    public bool IsGet { get; set; }

    public void Init() => (Progress, IsGet) = (0, false);
}

/// <summary>The event pass: one bit for each reward claimed.</summary>
public sealed class EventPassSaveData
{
    public long FreeClaimedMask { get; set; }
    public long PremiumClaimedMask { get; set; }
    public bool IsPremium { get; set; }
}
