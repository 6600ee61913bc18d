namespace Quorvane.Economy;

/// <summary>Growth limits of each tier, and the cost of merging.</summary>
public static class EquipmentRules
{
    /// <summary>Merging stops at tier SS, so no piece can exceed this level.</summary>
    public static int MaxLevel => GetMaxLevel(GetMaxAscension(Tier.SS));

    public static int GetMaxGrade(this Tier tier) => tier switch
    {
        Tier.A or Tier.S => 2,
        Tier.SS => 3,
        _ => 0,
    };

    public static int GetMaxAscension(Tier tier) => tier switch
    {
        Tier.SSS => 9,
        >= Tier.D => (int)tier + 1,
        _ => 0,
    };

    public static int GetMaxLevel(int ascension) => 10 * (ascension + 1);

    /// <summary>How many ingredients the next merge takes; -1 when there is none.</summary>
    public static int GetTierUpIngredientCount(Tier tier, int grade) => tier switch
    {
        Tier.D or Tier.C or Tier.B => 3,
        Tier.A or Tier.S => grade == 0 ? 1 : 2,
        Tier.SS => 1,
        _ => -1,
    };

    /// <summary>Whether the next merge raises the tier (needs identical pieces) and not the grade (takes any piece of the slot).</summary>
    public static bool IsTierPromotion(Tier tier, int grade) => tier is >= Tier.D and < Tier.SSS && grade >= tier.GetMaxGrade();

    public static bool IsMaxTier(Tier tier, int grade) => tier > Tier.SS || tier is Tier.SS && grade >= Tier.SS.GetMaxGrade();

    /// <summary>Upgrade stones for the step from that level to the next.</summary>
    public static int GetLevelUpPriceForUpgradeStone(int level) => level switch
    {
        < 10 => 2 * level,
        < 20 => 3 * level + 27,
        < 30 => 3 * level + 57,
        < 40 => 3 * level + 87,
        < 50 => 3 * level + 117,
        < 70 => 3 * level + 147,
        _ => 3 * level + 177,
    };

    /// <summary>Recipes for the step from that ascension to the next.</summary>
    public static int GetAscensionPriceForEquipmentRecipe(int ascension) => ascension switch
    {
        <= 0 => 15,
        1 => 35,
        2 => 60,
        3 => 150,
        4 => 300,
        5 or 6 => 500,
        _ => 800,
    };
}
