namespace Quorvane.Social;

public sealed record RankRangeReward(int MinRank, int MaxRank, params IReadOnlyList<ItemBase> Reward)
{
    public bool Holds(int rank) => MinRank <= rank && rank <= MaxRank;
}
