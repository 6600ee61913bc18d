namespace Quorvane.Events;

/// <summary>Shows the player's best score of a season on the event's board.</summary>
public sealed class EventRankScoreReporter(NetworkManager? network, RankType rankType) : EventContent
{
    private long _lastReported;

    public Leaderboard CreateBoard(Func<long> score) => new(network, rankType, score);

    public override void CreateSaveData(EventSaveData record) => _lastReported = 0;

    /// <summary>Answers whether the score was better than the last one.</summary>
    public bool Report(long score)
    {
        if (score <= _lastReported || !IsActive() || network is not { DbManager: { } boards })
            return false;
        _lastReported = score;
        _ = boards.SetRank(rankType, RankEntry.Create(score));
        return true;
    }
}
