namespace Quorvane.Battle;

/// <summary>A stat that the hero can raise step by step, for this battle only.</summary>
/// <param name="StatType">What rises.</param>
/// <param name="StatValue">By how much with each level.</param>
/// <param name="Price">Of the first level, in lucky coins.</param>
/// <param name="PriceIncrease">How much more each further level costs.</param>
/// <param name="MaxLevel">The last one.</param>
public sealed record UpgradeStatData(StatType StatType, float StatValue, int Price, int PriceIncrease, int MaxLevel)
{
    public int PriceAfter(int level) => Price + level * PriceIncrease;
}

/// <summary>Stats that lucky coins can raise during a battle.</summary>
public static class BattleUpgradeManager
{
    /// <summary>The first entries are the basic stats; the others have a page of their own.</summary>
    public const int BaseStatCount = 6;

    public static readonly IReadOnlyList<UpgradeStatData> UpgradeBaseStatData =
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

    public static int GetUpgradeLevel(this Player hero, UpgradeStatData stat) => hero.PlayerState.StatUpgradeLevels.GetValueOrDefault(stat.StatType);

    public static bool CanUpgrade(this Player hero, UpgradeStatData stat) =>
        hero.GetUpgradeLevel(stat) is var level && level < stat.MaxLevel && hero.GetLuckyCoin(false) >= stat.PriceAfter(level);

    public static bool UpgradeStat(this Player hero, UpgradeStatData stat)
    {
        if (!hero.CanUpgrade(stat))
            return false;
        var level = hero.GetUpgradeLevel(stat);
        hero.UseLuckyCoin(stat.PriceAfter(level));
        hero.PlayerState.StatUpgradeLevels[stat.StatType] = ++level;
        hero.Stats.SetUpgradeStat(stat.StatType, stat.StatValue * level);
        return true;
    }
}
