namespace Quorvane.Progression;

// What resets daily: tickets, entries by advertisement and fast battles. Also loads the record.
public sealed partial class StageManager
{
    public const int DefaultStageFastClearCount = 4;
    public const int DefaultStageFastClearAdCount = 2;

    /// <summary>The daily reset tops up each dungeon's tickets to this number.</summary>
    public const int DefaultDailyDungeonTicket = 2;

    private const int FastClearPrice = 10;
    private const long BaseIdleTime = 6 * TimeUtils.OneHourMillisecond;

    /// <summary>Entries by advertisement each day.</summary>
    public static int GetTicketAdMax(BattleContents contents) => Dungeon.Find(contents) is { NeedsTicket: true } ? 1 : 0;

    public int GetRemainTicketAd(BattleContents contents) => DungeonRecordOf(contents)?.AdRemain ?? 0;

    /// <summary>Takes one of today's entries by advertisement; the caller then grants the ticket.</summary>
    public bool UseAdTicket(BattleContents contents)
    {
        if (DungeonRecordOf(contents) is not { AdRemain: > 0 } dungeon)
            return false;
        dungeon.AdRemain--;
        return true;
    }

    /// <summary>In milliseconds.</summary>
    public long GetMaxIdleTime() => BaseIdleTime + (long)(abilities.ValueOf(AbilityType.MaxIdleTime) * TimeUtils.OneHourMillisecond);

    /// <summary>How long the idle rewards have been piling up, in milliseconds.</summary>
    public long GetIdleTime() => _saveData?.StageFastClear is not { LastGetIdleTime: not 0 } fastClear ? 0
        : Math.Clamp(TimeUtils.GetCurrentTime() - fastClear.LastGetIdleTime, 0, GetMaxIdleTime());

    /// <summary>The part that pays out: whole hours, or all of it once full.</summary>
    public long GetDueIdleTime()
    {
        var time = GetIdleTime();
        return time < GetMaxIdleTime() ? time - time % TimeUtils.OneHourMillisecond : time;
    }

    public void SetStageFastClearTime(long time) => _saveData?.StageFastClear?.LastGetIdleTime = time;

    public int GetStageFastClearCount() => _saveData?.StageFastClear?.FastClear ?? 0;

    public int GetStageFastClearAdCount() => _saveData?.StageFastClear?.FastClearAd ?? 0;

    /// <summary>Rewards for repeating the best victory in a dungeon.</summary>
    public List<RewardData> GetDungeonFastBattleRewards(BattleContents contents) =>
        Definitions.GetContentClearRewardData(contents, GetLevelsWon(contents) - 1, 0, true, false, false);

    /// <summary>In energy.</summary>
    public static int GetFastClearPrice() => FastClearPrice;

    public static int GetMaxStageFastClearCount() => DefaultStageFastClearCount;

    public static int GetMaxStageFastClearAdCount() => DefaultStageFastClearAdCount;

    public void UseStageFastClear(int count)
    {
        if (_saveData?.StageFastClear is { } fastClear)
            fastClear.FastClear = Math.Max(0, fastClear.FastClear - count);
    }

    public bool UseStageFastClearAd()
    {
        if (_saveData?.StageFastClear is not { FastClearAd: > 0 } fastClear)
            return false;
        fastClear.FastClearAd--;
        return true;
    }

    public void DailyReset(long resetTime)
    {
        if (_saveData is not { StageFastClear: { } fastClear } record || record.DailyReset >= resetTime)
            return;
        record.DailyReset = resetTime;
        foreach (var (contents, entries) in record.DungeonData ?? [])
            entries.AdRemain = GetTicketAdMax(contents);
        foreach (var dungeon in Dungeon.All.Where(static dungeon => dungeon.NeedsTicket))
        {
            // An unsettled battle still takes yesterday's ticket.
            var owedTickets = record.PlayingQuests is not null && record.PlayingContents == dungeon.Contents ? 1 : 0;
            RefillDailyTicket(dungeon.Ticket, owedTickets);
        }
        fastClear.FastClear = Math.Max(fastClear.FastClear, DefaultStageFastClearCount);
        fastClear.FastClearAd = Math.Max(fastClear.FastClearAd, DefaultStageFastClearAdCount);
    }

    /// <summary>Tops up to the daily number, and to one more for each ticket that yesterday still owes.</summary>
    public void RefillDailyTicket(CurrencyType ticket, int owedTickets = 0)
    {
        if (DefaultDailyDungeonTicket + owedTickets - itemManager.Get(ticket) is var missing && missing > 0)
            itemManager.Add(ticket, missing, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.DungeonResetDaily);
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var record = saveData.PlayData.Stage ??= new StageSaveData();
        record.StageFastClear ??= new StageFastClearSaveData
        {
            FastClear = DefaultStageFastClearCount,
            FastClearAd = DefaultStageFastClearAdCount,
            LastGetIdleTime = TimeUtils.GetCurrentTime() - TimeUtils.OneHourMillisecond,
        };
        record.DungeonData ??= [];
        foreach (var dungeon in Dungeon.All)
        {
            if (record.DungeonData.TryAdd(dungeon.Contents, new DungeonSaveData { AdRemain = GetTicketAdMax(dungeon.Contents) }) && dungeon.NeedsTicket)
                RefillDailyTicket(dungeon.Ticket);
        }
        _saveData = record;
        EnterNewLevels(record);
        _stageProgress.Value = GetHighestStageToInt();
        InitSubscribe();
        CheckBadge();
    }

    /// <summary>After clearing everything, the player continues with levels added since.</summary>
    private void EnterNewLevels(StageSaveData record)
    {
        // Clears the marks first, as with them even the new levels count as won.
        if (record.ClearAllChapter && record.Chapter < Definitions.MainStageData.Count - 1)
        {
            record.ClearAllChapter = false;
            SetHighestStage(BattleContents.MainStage, record.Chapter + 1, 0);
        }
        foreach (var (contents, dungeon) in record.DungeonData!)
        {
            if (!IsClearable(contents) || !dungeon.ClearAll || dungeon.Level >= Definitions.GetContentMaxLevel(contents) - 1)
                continue;
            dungeon.ClearAll = false;
            SetHighestStage(contents, dungeon.Level + 1, 0);
        }
    }
}
