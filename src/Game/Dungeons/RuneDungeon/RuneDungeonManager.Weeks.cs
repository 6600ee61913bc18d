namespace Quorvane.Dungeons;

// The board, and the end of a week.
public sealed partial class RuneDungeonManager
{
    public TimeSpan GetResetRemainTime() => RankingWeek.TimeUntilEnd(TimeUtils.GetCurrentTime());

    /// <summary>Starts a week: resets everything, and last week's reward is due.</summary>
    public void WeeklyCountReset(int count)
    {
        if (_settlement?.OnWeekCountChanged(count) is not true)
        {
            // Retry what the board may have missed.
            _ = UploadRank();
            return;
        }
        Record.ResetWeekly();
        RankingCache.Clear();
        foreach (var quest in _weeklyQuests)
            quest.Record.Init();
        Refresh();
        _ = _settlement.TrySendPendingReward();
        _saves.LateSaveData();
    }

    /// <summary>Sends the best run to the board. An equal score isn't sent again, as the earlier one ranks higher.</summary>
    private async Task UploadRank()
    {
        if (_network?.DbManager is not { } boards)
            return;
        var scoreOnBoard = (await boards.GetRank(RankType.RuneDungeon))?.score ?? 0;
        // Read after the wait, because a new week may have begun.
        var score = GetBestLongScore();
        if (score > scoreOnBoard && !_saves.IsClosed)
            await boards.SetRank(RankType.RuneDungeon, RankEntry.Create(score));
    }

    private async Task<RankData?> GetWeekRank() => _network?.DbManager is { } boards ? await boards.GetWeekRank(RankType.RuneDungeon) : null;

    private Task<bool> SendReward(RankData result, int week) => _mails.SendRewards(
        $"runeDungeonWeekReward_{week}_{result.rank}", "RankingReward", MailSource.RankingReward,
        LocalizedText.Of(nameof(Lang.K.main_runedungeon_rank_reward_title), result.rank),
        LocalizedText.Of(nameof(Lang.K.main_runedungeon_rank_reward_desc), result.rank),
        RuneDungeonQuestTable.GetRankReward(result.rank)!.Reward);
}
