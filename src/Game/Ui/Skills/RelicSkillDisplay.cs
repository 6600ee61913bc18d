namespace Quorvane.Ui;

/// <summary>What a relic's skill gains with every star.</summary>
public static class RelicSkillDisplay
{
    private static readonly Dictionary<SkillName, Func<string>> GrowthNames = new()
    {
        [SkillName.Excaliver] = static () => Lang.K.main_popup_relic_skill_growth_Excaliver,
        [SkillName.EternalIce] = static () => Lang.K.main_popup_relic_skill_growth_EternalIce,
        [SkillName.WindOfRenewal] = static () => Lang.K.main_popup_relic_skill_growth_WindOfRenewal,
        [SkillName.Crown] = static () => Lang.K.main_popup_relic_skill_growth_Crown,
        [SkillName.Hourglass] = static () => Lang.K.main_popup_relic_skill_growth_Hourglass,
        [SkillName.BatteringRam] = static () => Lang.K.main_popup_relic_skill_growth_BatteringRam,
    };

    public static string GetGrowthName(SkillData skill) => GrowthNames.TryGetValue(skill.SkillKey, out var name) ? name() : "";

    /// <param name="skill">A relic's skill.</param>
    /// <param name="skillLevel">From 1.</param>
    public static string GetGrowthValue(SkillData skill, int skillLevel) =>
        $"{((RelicSkill)Main.Instance.Get<SkillManager>().GetSample(skill, skillLevel - 1, null)).Growth}";
}
