namespace Quorvane.Social;

/// <summary>Sends a week's ranking reward once the backend has the results. Failures are retried later.</summary>
/// <param name="getWeekRank">The player's rank in the last settled week; null if it can't be read.</param>
/// <param name="sendReward">Gets that rank and the new week's number; false if the reward isn't stored.</param>
public sealed class WeeklyRankSettlement(IWeeklySettlementSaveData record, Func<Task<RankData?>> getWeekRank, Func<RankData, int, Task<bool>> sendReward)
{
    private bool _isSending;

    /// <summary>Whether a new week has begun. The first week ever seen only starts the count.</summary>
    public bool OnWeekCountChanged(int count)
    {
        if (count <= record.LastWeekCount)
            return false;
        var isFirst = record.LastWeekCount == 0;
        record.LastWeekCount = count;
        if (!isFirst)
            record.PendingRewardWeekCount = count;
        return !isFirst;
    }

    public async Task TrySendPendingReward()
    {
        if (_isSending)
            return;
        _isSending = true;
        try
        {
            while (record.PendingRewardWeekCount is > 0 and var week && await Settle(week))
            {
                // The next week may have begun meanwhile.
                if (record.PendingRewardWeekCount == week)
                    record.PendingRewardWeekCount = 0;
            }
        }
        catch (BackendException exception)
        {
            Log.Error("[Week] Can't send the ranking reward yet: " + exception.Message);
        }
        finally
        {
            _isSending = false;
        }
    }

    /// <summary>Whether that week is settled; without a rank nothing is owed.</summary>
    private async Task<bool> Settle(int week) =>
        await getWeekRank() is { } result && (result.rank < 1 || result.weekCount + 1 == week && await sendReward(result, week));
}
