namespace Quorvane.Registry;

public sealed class PassSaveData : IQuestSaveData, IShopSaveData
{
    /// <summary>When the current season began.</summary>
    public long ResetTime { get; set; }

    public BigInteger Progress { get; set; }
    public int GetFreeLevel { get; set; }
    public int GetFreeIndex { get; set; } = -1;
    public int GetPremiumLevel { get; set; }
    public int GetPremiumIndex { get; set; } = -1;

    /// <summary>How often the premium track was bought.</summary>
    public int BuyLevel { get; set; }

    /// <summary>Rewards beyond the last level.</summary>
    public PassExtraSaveData? ExtraSave { get; set; }

    public int Remain { get; set; }
    public int BuyCount { get; set; }
    public int Total { get; set; }
    public int Restored { get; set; }

    public void Init() => Progress = 0;

    /// <summary>Starts a season: nothing reached, claimed or bought.</summary>
    public void BeginSeason(long resetTime, int remain)
    {
        (ResetTime, Progress, Remain, BuyCount, BuyLevel) = (resetTime, 0, remain, 0, 0);
        (GetFreeLevel, GetFreeIndex, GetPremiumLevel, GetPremiumIndex) = (0, -1, 0, -1);
        ExtraSave?.GetIndex = -1;
    }

    /// <summary>A restored pass counts against the limit like a bought one.</summary>
    public void Buy(string pid, int amount, bool isAd, bool isRestored)
    {
        Total += amount;
        BuyCount += amount;
        BuyLevel += amount;
        if (isRestored)
            Restored += amount;
        this.TakeFromLimit(amount);
    }
}

public sealed class PassExtraSaveData
{
    /// <summary>The last reward claimed; -1 when there is none.</summary>
    public int GetIndex { get; set; } = -1;

    public int Total { get; set; }
}

public sealed class SubscribeSaveData : IShopSaveData
{
    public int Total { get; set; }
    public int Restored { get; set; }
    public int Remain { get; set; }
    public int BuyCount { get; set; }
    public long ResetTime { get; set; }
    public long BuyTime { get; set; }

    /// <summary>When the last daily reward was taken; 0 after a purchase.</summary>
    public long DailyGetTime { get; set; }

    public long GetTotal { get; set; }

    public void Buy(string pid, int amount, bool isAd, bool isRestored)
    {
        Total += amount;
        BuyCount += amount;
        BuyTime = ResetTime = TimeUtils.GetCurrentTime();
        DailyGetTime = 0;
        if (isRestored)
            Restored += amount;
        else
            this.TakeFromLimit(amount);
    }
}
