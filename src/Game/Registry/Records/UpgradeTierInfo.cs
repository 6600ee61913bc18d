using Newtonsoft.Json;

namespace Quorvane.Registry;

/// <summary>A place on the ladder of the gold upgrades.</summary>
public sealed class UpgradeTierInfo
{
    [JsonConstructor]
    public UpgradeTierInfo() : this(UpgradeTierType.Bronze, 1)
    {
    }

    public UpgradeTierInfo(UpgradeTierType majorTier, int minorTier) => (MajorTier, MinorTier) = (majorTier, minorTier);

    public UpgradeTierInfo(UpgradeTierInfo other) : this(other.MajorTier, other.MinorTier)
    {
    }

    public UpgradeTierType MajorTier { get; set; }

    /// <summary>The step within the major tier, from 1.</summary>
    public int MinorTier { get; set; }

    /// <summary>The place as one step count, given the number of steps per major tier.</summary>
    public int GetTotalMinorTier(IReadOnlyDictionary<UpgradeTierType, int> upgradeTierLimit)
    {
        var total = MinorTier;
        for (var lowerTier = UpgradeTierType.Bronze; lowerTier < MajorTier && upgradeTierLimit.TryGetValue(lowerTier, out var steps); lowerTier++)
            total += steps;
        return total;
    }

    public string GetTierString() => $"{MajorTier.GetName()} - {MinorTier}";
}
