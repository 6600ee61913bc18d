namespace Quorvane.Battle;

/// <summary>A stat that the hero can raise step by step, for this battle only.</summary>
/// <param name="statType">What rises.</param>
/// <param name="statValue">By how much with each level.</param>
/// <param name="price">Of the first level, in lucky coins.</param>
/// <param name="priceIncrease">How much more each further level costs.</param>
/// <param name="maxLevel">The last one.</param>
public sealed record UpgradeStatData(StatType statType, float statValue, int price, int priceIncrease, int maxLevel)
{
    public int PriceAfter(int level) => price + level * priceIncrease;
}

/// <summary>What lucky coins can raise in the middle of a battle.</summary>
public static class BattleUpgradeManager
{
    public static readonly IReadOnlyList<UpgradeStatData> upgradeBaseStatData =
    [
        new(StatType.Attack_Mult, 0.02f, 3, 1, 100),
        new(StatType.Hp_Mult, 0.02f, 3, 1, 100),
        new(StatType.CritChance, 0.005f, 3, 1, 100),
        new(StatType.CritDamage, 0.05f, 3, 1, 100),
        new(StatType.Weapon_AttackSpeed, 0.03f, 5, 2, 50),
        new(StatType.Skill_AttackSpeed, 0.03f, 5, 2, 50),
        new(StatType.SkillDuration_Mult, 0.03f, 5, 2, 20),
        new(StatType.SkillSize, 0.03f, 5, 2, 20),
        new(StatType.SkillRange_Mult, 0.03f, 5, 2, 20),
        new(StatType.Evasion, 0.01f, 5, 2, 20),
        new(StatType.HpRecovery_Flat, 0.005f, 5, 2, 20),
        new(StatType.Weapon_MultistrikeChance, 0.01f, 5, 2, 20),
        new(StatType.Skill_MultistrikeChance, 0.01f, 10, 5, 20),
    ];

    public static int GetUpgradeLevel(this Player hero, UpgradeStatData stat) => hero.playerState.statUpgradeLevels.GetValueOrDefault(stat.statType);

    public static bool CanUpgrade(this Player hero, UpgradeStatData stat) =>
        hero.GetUpgradeLevel(stat) is var level && level < stat.maxLevel && hero.GetLuckyCoin(false) >= stat.PriceAfter(level);

    public static bool UpgradeStat(this Player hero, UpgradeStatData stat)
    {
        if (!hero.CanUpgrade(stat))
            return false;
        var level = hero.GetUpgradeLevel(stat);
        hero.UseLuckyCoin(stat.PriceAfter(level));
        hero.playerState.statUpgradeLevels[stat.statType] = ++level;
        hero.stats.SetUpgradeStat(stat.statType, stat.statValue * level);
        return true;
    }
}
