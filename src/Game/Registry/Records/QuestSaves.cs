using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>One quest's progress.</summary>
public sealed class QuestSaveData : IQuestSaveData
{
    public string? key { get; set; }

    /// <summary>The reward is claimed; for a repeated quest, no further claim is possible.</summary>
    public bool IsGet { get; set; }

    public bool IsShowAd { get; set; }

    /// <summary>How often the reward was claimed.</summary>
    public BigInteger TotalGet { get; set; }

    public BigInteger Progress { get; set; }

    public void Init() => (Progress, IsGet, IsShowAd) = (0, false, false);
}

/// <summary>The daily and weekly quests and the rewards for doing many of them.</summary>
public sealed class DailyQuestSaveData
{
    /// <summary>1 for each daily progress reward that is claimed.</summary>
    public List<int> GetDaily { get; set; } = [];

    public List<int> GetWeekly { get; set; } = [];
    public List<QuestSaveData> quests { get; set; } = [];
    public long DailyReset { get; set; }
    public long WeeklyReset { get; set; }

    /// <summary>The points gathered today.</summary>
    [JsonProperty("Daily")] public int DailyProgress { get; set; }

    [JsonProperty("Weekly")] public int WeeklyProgress { get; set; }

    /// <summary>Number of daily progress rewards, claimed or not. Unused.</summary>
    public int GetDailyCount() => GetDaily.Count;

    /// <summary>The same per week.</summary>
    public int GetWeeklyCount() => GetWeekly.Count;

    public bool GetDailyValue(int index) => GetDaily.At(index) == 1;

    public bool GetWeeklyValue(int index) => GetWeekly.At(index) == 1;

    public void SetDailyValue(int index, bool value) => GetDaily.SetAt(index, value ? 1 : 0);

    public void SetWeeklyValue(int index, bool value) => GetWeekly.SetAt(index, value ? 1 : 0);

    public void DailyProgressReset()
    {
        DailyProgress = 0;
        GetDaily = GetDaily.ConvertAll(_ => 0);
    }

    public void WeeklyProgressReset()
    {
        WeeklyProgress = 0;
        GetWeekly = GetWeekly.ConvertAll(_ => 0);
    }
}

public sealed class RepeatQuestSaveData
{
    public List<QuestSaveData> quests { get; set; } = [];
}

public sealed class TutorialSaveData
{
    /// <summary>The step reached.</summary>
    public int Progress { get; set; }

    /// <summary>The first step that the player hasn't seen yet.</summary>
    public int Introduced { get; set; }

    /// <summary>In the order of the tutorial's table.</summary>
    public List<QuestSaveData> Quests { get; set; } = [];
}

/// <summary>The check-in rewards of the first seven days.</summary>
public sealed class CheckInSaveData
{
    /// <summary>Days checked in, at most seven.</summary>
    public int CheckIn { get; set; }

    /// <summary>Days whose rewards are claimed.</summary>
    public int GetIndex { get; set; }

    /// <summary>The reset time of the last day counted.</summary>
    public long Time { get; set; }

    public int Total { get; set; }
}

/// <summary>The quests of the first seven days.</summary>
public sealed class Quest7DaysSaveData
{
    /// <summary>1 for each total-point reward that is claimed.</summary>
    public List<int> GetTotal { get; set; } = [];

    /// <summary>Days since the event began.</summary>
    public int CheckIn { get; set; }

    public long StartTime { get; set; }

    /// <summary>The reset time of the last day counted.</summary>
    public long Time { get; set; }

    public Dictionary<int, List<Quest7DaysQuestSaveData>> Quests { get; set; } = [];

    public bool GetTotalValue(int index) => GetTotal.At(index) == 1;

    public void SetTotalValue(int index, bool value) => GetTotal.SetAt(index, value ? 1 : 0);
}

public sealed class Quest7DaysQuestSaveData : IQuestSaveData
{
    public string? key { get; set; }
    public bool IsGet { get; set; }
    public BigInteger Progress { get; set; }

    public void Init() => (Progress, IsGet) = (0, false);
}
