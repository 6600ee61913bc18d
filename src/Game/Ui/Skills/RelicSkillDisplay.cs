using System.Globalization;

namespace Quorvane.Ui;

/// <summary>Which of a relic skill's values its text names, and which of them grows.</summary>
public static class RelicSkillDisplay
{
    private static readonly Dictionary<SkillName, Entry> Entries = new()
    {
        [SkillName.Excaliver] = new([Stat(StatType.Damage)], Stat(StatType.Damage), static () => Lang.K.main_popup_relic_skill_growth_Excaliver),
        [SkillName.EternalIce] = new([Stat(StatType.Hp_Mult)], Stat(StatType.Hp_Mult), static () => Lang.K.main_popup_relic_skill_growth_EternalIce),
        [SkillName.WindOfRenewal] = new([Duration, Stat(StatType.MaxHp_Recovery)], Duration, static () => Lang.K.main_popup_relic_skill_growth_WindOfRenewal),
        [SkillName.Crown] = new([Stat(StatType.TakenDamage), Duration], Stat(StatType.TakenDamage), static () => Lang.K.main_popup_relic_skill_growth_Crown),
        [SkillName.Hourglass] = new([new(ArgKind.AbsStat, StatType.All_AttackSpeed_Mult), Duration], Duration, static () => Lang.K.main_popup_relic_skill_growth_Hourglass),
        [SkillName.BatteringRam] = new([Stat(StatType.Damage)], Stat(StatType.Damage), static () => Lang.K.main_popup_relic_skill_growth_BatteringRam),
    };

    private enum ArgKind
    {
        Stat,
        AbsStat,
        Duration,
    }

    private static Arg Duration => new(ArgKind.Duration, StatType.SkillDuration_Flat);

    /// <summary>The skill's text with its values at a relic skill's level, from 1.</summary>
    public static string GetDescription(SkillData? skill, int relicSkillLevel)
    {
        if (skill is null)
            return "";
        var arguments = Entries.TryGetValue(skill.SkillKey, out var entry)
            ? Array.ConvertAll(entry.DescArgs, object? (arg) => FormatStatValue(arg.Stat, GetValue(skill, arg, relicSkillLevel), withUnit: true))
            : [];
        return Lang.TryGetStringFromKey($"skill_desc_{skill.SkillKey}", out var text, arguments) ? SkillLinkText.GetText(text) : "";
    }

    /// <summary>The value that grows with each level, and its name; null for a skill without one.</summary>
    public static (string Name, string Value)? GetGrowth(SkillData skill, int relicSkillLevel) => Entries.TryGetValue(skill.SkillKey, out var entry)
        ? (entry.GrowthName(), FormatStatValue(entry.Growth.Stat, GetValue(skill, entry.Growth, relicSkillLevel), withUnit: true))
        : null;

    public static string FormatStatValue(StatType stat, double value, bool withUnit)
    {
        var isPercentage = stat.IsPercentageExposeStat();
        return (value * (isPercentage ? 100 : 1)).ToString("0.##", CultureInfo.InvariantCulture) + (isPercentage || withUnit ? stat.GetFormat() : "");
    }

    private static Arg Stat(StatType stat) => new(ArgKind.Stat, stat);

    private static float GetValue(SkillData skill, Arg arg, int relicSkillLevel)
    {
        var level = Math.Max(0, relicSkillLevel - 1);
        return arg.Kind switch
        {
            ArgKind.Duration => skill.GetSkillDuration(level, null),
            ArgKind.AbsStat => Math.Abs(skill.GetOnlySkillLevelStat(arg.Stat, level, null)),
            _ => skill.GetOnlySkillLevelStat(arg.Stat, level, null),
        };
    }

    private readonly record struct Arg(ArgKind Kind, StatType Stat);

    private sealed record Entry(Arg[] DescArgs, Arg Growth, Func<string> GrowthName);
}
