namespace Quorvane.Ui;

/// <summary>What a relic's skill gains with every star.</summary>
public static class RelicSkillDisplay
{
    public static string GetGrowthName(SkillData skill) =>
        Lang.TryGetStringFromKey("main_popup_relic_skill_growth_" + skill.SkillKey, out var name) ? name : "";

    /// <param name="skill">A relic's skill.</param>
    /// <param name="skillLevel">From 1.</param>
    public static string GetGrowthValue(SkillData skill, int skillLevel) =>
        $"{((RelicSkill)Main.Instance.Get<SkillManager>().GetSample(skill, skillLevel - 1, null)).Growth}";
}
