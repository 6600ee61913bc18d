namespace Quorvane.Progression;

/// <summary>Three statues that were made together.</summary>
/// <param name="Pool">All possible results.</param>
/// <param name="LevelsBefore">By reel.</param>
/// <param name="PowerBefore">The hero's, before the new levels counted.</param>
public sealed record StatueCreation(
    IReadOnlyList<StatueItem> Pool, IReadOnlyList<StatueItem> Reels, IReadOnlyList<int> LevelsBefore, BigNumber PowerBefore)
{
    public Tier Tier => Pool[0].Tier;

    /// <summary>The copies a reel shows: equal reels split theirs, and the first ones take the remainder.</summary>
    public int CopiesOf(int reel)
    {
        var equalReels = Enumerable.Range(0, Reels.Count).Where(other => Reels[other] == Reels[reel]).ToList();
        var (share, remainder) = Math.DivRem(StatueManager.GetStatuePairAmount(equalReels.Count), equalReels.Count);
        return share + (equalReels.IndexOf(reel) < remainder ? 1 : 0);
    }

    /// <summary>The statues that have gained levels, each with the level it had.</summary>
    public IReadOnlyList<(StatueItem Statue, int LevelBefore)> LevelUps =>
        [.. Reels.Zip(LevelsBefore).DistinctBy(pair => pair.First).Where(pair => pair.First.Save?.Level > pair.Second)];
}

public static class StatueDisplay
{
    /// <summary>Spreads the three statue tiers over the tiers up to S.</summary>
    public static Tier GetDisplayTier(Tier tier) => (Tier)((int)tier * 2);

    public static Tier GetDisplayTier(this StatueItem statue) => GetDisplayTier(statue.Tier);

    /// <summary>An entry for a list of rewards.</summary>
    public static ItemBase ForDisplay(this StatueItem statue, int amount)
    {
        var copy = (StatueItem)statue.Clone(amount);
        copy.SetDisplayTier(statue.GetDisplayTier());
        return copy;
    }
}
