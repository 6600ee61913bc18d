namespace Quorvane.Social;

public sealed record RankRangeReward(int MinRank, int MaxRank, params IReadOnlyList<ItemBase> Reward)
{
    public bool Contains(int rank) => MinRank <= rank && rank <= MaxRank;
}
