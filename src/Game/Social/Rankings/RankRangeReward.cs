namespace Quorvane.Social;

/// <summary>What the places from one rank to another are given.</summary>
public sealed record RankRangeReward(int MinRank, int MaxRank, params IReadOnlyList<ItemBase> Reward)
{
    public bool Holds(int rank) => MinRank <= rank && rank <= MaxRank;
}
