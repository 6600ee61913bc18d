namespace Quorvane.Progression;

/// <summary>Which automatically made stones are worth a look; the others are sold at once.</summary>
public sealed record SpiritStoneAutoCreateFilter(Tier Tier, IReadOnlyList<StatType> Stats, bool SellsLowerPower)
{
    /// <summary>Stones this many tiers or more below the equipped one aren't even compared.</summary>
    private const int TierGapLimit = 2;

    private const int LevelsPerBatch = 5;

    /// <summary>Default settings for new players.</summary>
    public static SettingAutoStone NewSettings => new() { sellLowPower = true };

    public static SpiritStoneAutoCreateFilter From(SettingAutoStone settings, IEnumerable<StatInfoData> options)
    {
        var selectableStats = options.Select(option => option.Stat).ToList();
        int[] choices = [settings.option1, settings.option2];
        return new SpiritStoneAutoCreateFilter(
            (Tier)Math.Clamp((int)settings.tier, 0, (int)Tier.SSS),
            [.. choices.Where(choice => choice > 0 && choice <= selectableStats.Count).Select(choice => selectableStats[choice - 1])],
            settings.sellLowPower);
    }

    /// <summary>The most stones in one go.</summary>
    public static int GetAutoCreateBatchCount(int workshopLevel) => Math.Max(1, workshopLevel / LevelsPerBatch);

    /// <summary>The workshop level needed for a batch of that size.</summary>
    public static int GetLevelOfBatch(int count) => count * LevelsPerBatch;

    /// <summary>0 always selects the largest batch.</summary>
    public static int GetSelectedAutoCreateBatchCount(int workshopLevel, int selectedCount) =>
        selectedCount < 1 ? GetAutoCreateBatchCount(workshopLevel) : Math.Min(selectedCount, GetAutoCreateBatchCount(workshopLevel));

    /// <summary>Computes the power gain only when it decides.</summary>
    public bool Keeps(SpiritStoneItem stone, SpiritStoneItem? equipped, Func<SpiritStoneItem, BigNumber> powerGain) =>
        equipped is null
        || stone.Tier >= Tier && Stats.All(stone.OptionStats.ContainsKey)
            && (!SellsLowerPower || equipped.Tier - stone.Tier < TierGapLimit && powerGain(stone) >= 1);
}
