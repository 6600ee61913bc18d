namespace Quorvane.Events;

/// <summary>Rewards the final ranks on the event's board.</summary>
public sealed class EventRankRewardHandler(EventServices services, RankType rankType, IReadOnlyList<RankRangeReward> rankRewards) : EventContent
{
    public RankType RankType => rankType;

    public Leaderboard CreateBoard(Func<long> score) => new(services.Network, rankType, score);

    public IReadOnlyList<RankRangeReward> RankRewards => rankRewards;

    public override string GetTitle() => Parent.GetTitle();

    /// <summary>Ranks begin at 1.</summary>
    public RankRangeReward? GetRankReward(int rank) => rankRewards.FirstOrDefault(range => range.Contains(rank));

    /// <summary>The board keeps only the last season's ranks, so a missed season pays nothing.</summary>
    public override void ResetSaveData(EventSaveData record, int newVersion)
    {
        if (newVersion == record.Version + 1)
            record.PendingRankRewardVersion = newVersion;
    }

    public override async Task MailPendingRewards(EventSaveData record)
    {
        var version = record.PendingRankRewardVersion;
        if (version < 1 || services.Network is not { DbManager: { } boards })
            return;
        var rank = (await boards.GetWeekRank(rankType)).rank;
        if (GetRankReward(rank) is { } reward)
        {
            var title = LocalizedText.Of(Parent.TitleKey);
            if (!await services.Mails.SendRewards($"rushRankReward_{rankType}_{version}_{rank}", "RankingReward", MailSource.Local,
                LocalizedText.Of(nameof(Lang.K.main_rushevent_rank_reward_title), title, rank),
                LocalizedText.Of(nameof(Lang.K.main_rushevent_rank_reward_desc), title, rank), reward.Reward))
                return;
        }
        if (record.PendingRankRewardVersion == version)
            record.PendingRankRewardVersion = 0;
    }
}
