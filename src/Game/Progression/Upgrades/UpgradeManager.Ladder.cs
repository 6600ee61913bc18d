namespace Quorvane.Progression;

/// <summary>The rules of the ladder: what a step costs and what a level is worth.</summary>
public sealed partial class UpgradeManager
{
    public const CurrencyType RequireCurrencyType = CurrencyType.Gold;

    /// <summary>How far each stat can rise within a minor tier.</summary>
    public const int StatUpgradeMaxLevel = 10;

    private const int CostPerTier = 100;

    private static readonly StatType[] Stats = [StatType.Attack, StatType.Hp, StatType.Defence, StatType.Penetration];

    public static IReadOnlyList<StatType> UpgradeStatTypes => Stats;

    /// <summary>How many minor tiers each major tier has.</summary>
    public static IReadOnlyDictionary<UpgradeTierType, int> UpgradeTierLimits { get; } = new OrderedDictionary<UpgradeTierType, int>
    {
        [UpgradeTierType.Bronze] = 3,
        [UpgradeTierType.Silver] = 5,
        [UpgradeTierType.Gold] = 10,
        [UpgradeTierType.Platinum] = 15,
        [UpgradeTierType.Diamond] = 20,
        [UpgradeTierType.Master] = 20,
        [UpgradeTierType.GrandMaster] = 30,
    };

    /// <summary>The total stat levels in a minor tier.</summary>
    public static int MaxStatLevelPerTier { get; } = UpgradeStatTypes.Count * StatUpgradeMaxLevel;

    /// <summary>The highest total level.</summary>
    public static int UpgradeMaxLevel { get; } = MaxStatLevelPerTier * (UpgradeTierLimits.Values.Sum() - 1);

    /// <summary>The tier at that minor step of the ladder, counted from 1; Bronze 1 if there is none.</summary>
    public static UpgradeTierInfo GetTierInfoInstance(int totalMinorTier)
    {
        var remaining = totalMinorTier;
        foreach (var (major, limit) in UpgradeTierLimits)
        {
            if (remaining <= limit)
                return new UpgradeTierInfo(major, remaining);
            remaining -= limit;
        }
        return new UpgradeTierInfo();
    }

    public static BigInteger GetUpgradeCost(UpgradeTierInfo tier) =>
        (BigInteger)(CostPerTier * tier.GetTotalMinorTier(UpgradeTierLimits)) * ((int)tier.MajorTier + 1);

    /// <summary>A stat's value at that level; each tier makes every level worth more.</summary>
    public static BigNumber GetStatValue(StatType stat, int totalMinorTier, int statLevel)
    {
        var major = (int)GetTierInfoInstance(totalMinorTier).MajorTier;
        var growth = major * 1.5f + (totalMinorTier - 1 - major) / 2f;
        return stat switch
        {
            StatType.Attack => statLevel * 3 * (1 + growth),
            StatType.Hp => statLevel * 15 * (1 + growth),
            StatType.Defence or StatType.Penetration => statLevel * 0.0005f * (1 + 0.1f * growth),
            _ => 0,
        };
    }
}
