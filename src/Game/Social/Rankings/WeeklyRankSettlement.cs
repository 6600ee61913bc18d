namespace Quorvane.Social;

/// <summary>Sends the reward of a ranking week once the backend has counted its results. What fails is tried again later.</summary>
/// <param name="getWeekRank">The player's place in the week settled last; none when it can't be read.</param>
/// <param name="sendReward">For that place and the week that has begun; false when the reward isn't stored.</param>
public sealed class WeeklyRankSettlement(IWeeklySettlementSaveData record, Func<Task<RankData?>> getWeekRank, Func<RankData, int, Task<bool>> sendReward)
{
    private bool _isSending;

    /// <summary>Whether a new week has begun. The first one that is ever seen only starts the count.</summary>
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
                // Meanwhile the next week may have begun.
                if (record.PendingRewardWeekCount == week)
                    record.PendingRewardWeekCount = 0;
            }
        }
        catch (BackendException exception)
        {
            Log.Error("[Week] The reward isn't sent yet: " + exception.Message);
        }
        finally
        {
            _isSending = false;
        }
    }

    /// <summary>Whether nothing is owed for that week any more; who had no rank gets nothing.</summary>
    private async Task<bool> Settle(int week) =>
        await getWeekRank() is { } result && (result.rank < 1 || result.weekCount + 1 == week && await sendReward(result, week));
}
