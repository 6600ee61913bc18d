namespace Quorvane.Events;

/// <summary>Sends the player's best score of a season to the event's board.</summary>
public sealed class EventRankScoreReporter(NetworkManager? network, RankType rankType) : EventContent
{
    private long _lastReported;

    public Leaderboard CreateBoard(Func<long> score) => new(network, rankType, score);

    public override void CreateSaveData(EventSaveData record) => _lastReported = 0;

    /// <summary>Sends the score if it beats the last one sent; returns whether it did.</summary>
    public bool Report(long score)
    {
        if (score <= _lastReported || !IsActive() || network is not { DbManager: { } boards })
            return false;
        _lastReported = score;
        _ = boards.SetRank(rankType, RankEntry.Create(score));
        return true;
    }
}
