namespace Quorvane.Events;

/// <summary>Steps of an event's pass, one bit each, for the free and the premium row.</summary>
internal readonly record struct PassSteps(long Free, long Premium)
{
    public bool IsEmpty => (Free | Premium) == 0;

    public static bool Has(long mask, int step) => (mask >> step & 1) != 0;

    /// <summary>The steps with a reward that isn't claimed, reached or not.</summary>
    public static PassSteps UnclaimedIn(EventPassSaveData pass, IReadOnlyList<PassRewardData> steps)
    {
        var (free, premium) = (0L, 0L);
        for (var step = 0; step < steps.Count; step++)
        {
            if (steps[step].FreeRewards.Count > 0)
                free |= 1L << step;
            if (steps[step].PremiumRewards.Count > 0 && pass.IsPremium)
                premium |= 1L << step;
        }
        return new PassSteps(free & ~pass.FreeClaimedMask, premium & ~pass.PremiumClaimedMask);
    }

    public PassSteps Below(int step)
    {
        var mask = step < 64 ? (1L << step) - 1 : -1;
        return new PassSteps(Free & mask, Premium & mask);
    }

    public List<ItemBase> RewardsFrom(IReadOnlyList<PassRewardData> steps)
    {
        var rewards = new List<ItemBase>();
        for (var step = 0; step < steps.Count; step++)
        {
            if (Has(Free, step))
                rewards.AddRange(steps[step].FreeRewards.Select(static reward => reward.Clone()));
            if (Has(Premium, step))
                rewards.AddRange(steps[step].PremiumRewards.Select(static reward => reward.Clone()));
        }
        return rewards;
    }

    public void MarkClaimedIn(EventPassSaveData pass)
    {
        pass.FreeClaimedMask |= Free;
        pass.PremiumClaimedMask |= Premium;
    }
}
