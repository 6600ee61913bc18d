namespace Quorvane.Battle;

// What a battle costs and earns, and what is saved of it.
public abstract partial class BattleManager
{
    private readonly long? _startDay;

    /// <summary>Skill quests to advance once the entry is paid.</summary>
    protected List<QuestType> PendingQuests { get; } = [];

    /// <summary>Records the running battle in the save as soon as leaving costs something.</summary>
    protected void MarkRunning()
    {
        if (StageManager.Record is { } record && (record.PlayingQuests is null || record.PlayingWave != WavesWon) && !CheckFreeExit())
            new BattleSettlement(Services, BattleContents, BattleLevel, WavesWon, IsChallengeMode)
                .MarkRunning(DropRewards, PendingQuests, Player!.OwnSkills.Keys);
    }

    private List<ItemBase> Settle(bool isClear, bool isForceEnd)
    {
        var isFree = !isClear && IsMainBattleMode && CheckFreeExit();
        var settlement = new BattleSettlement(Services, BattleContents, BattleLevel, WavesWon, IsChallengeMode);
        List<ItemBase> rewards = [];
        if (!isFree)
        {
            if (IsEntryDue(isClear))
                PayEntry(settlement);
            rewards = settlement.GrantRewards(isClear, DropRewards);
            rewards.AddRange(settlement.GrantCodexPages(Player!.OwnSkills.Keys));
        }
        if (isClear)
            RecordVictory(settlement);
        else
            RecordDefeat(settlement, isForceEnd);
        OnSettled(isClear, isForceEnd);
        settlement.MarkSettled();
        _ = Services.Saves.Save();
        return rewards;
    }

    /// <summary>A battle that began the day before takes yesterday's ticket, not one of today's.</summary>
    private void PayEntry(BattleSettlement settlement)
    {
        settlement.PayEntry(PendingQuests);
        if (Dungeon.Find(BattleContents) is { NeedsTicket: true } dungeon && StageManager.Record?.DailyReset != _startDay)
            StageManager.RefillDailyTicket(dungeon.Ticket);
    }

    private void RecordVictory(BattleSettlement settlement)
    {
        if (IsMainBattleMode)
            (BattleWaveLevel, TrackedClearLogData) = (BattleWaves.Length, null);
        settlement.RecordVictory();
        var power = (StatCalculator.BattlePower.Value / 100).ToBigInt(true) * 100;
        EventTracker.StageClear(BattleContents, BattleLevel, power.GetUnitString(0), Services.Saves.GetLoginCount());
        ClearLog.Upload(this);
    }

    private void RecordDefeat(BattleSettlement settlement, bool isForceEnd)
    {
        settlement.RecordDefeat(Player is { IsDead: true } ? "Dead" : BattleRemainTime <= 0 ? "TimeOver" : "GiveUp");
        if (!IsMainBattleMode || StageManager.Record is not { } record)
            return;
        if (!IsChallengeMode)
        {
            if (IsReasonIsDead)
                record.FailCount++;
            record.TotalDamage = BigNumber.Max(record.TotalDamage, Player!.SkillDamageMeter.TotalDamage);
        }
        NeedsAdvice = !isForceEnd;
    }
}
