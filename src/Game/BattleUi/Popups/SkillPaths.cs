namespace Quorvane.BattleUi;

/// <summary>Which skills upgrade into which, and which two combine. Those the hero lacks are faded.</summary>
internal static class SkillPaths
{
    /// <summary>The longest path, a weapon's seven tiers, fits in one line.</summary>
    private const float SlotSize = 84;

    public static Node Build(Player hero)
    {
        var rows = Column().Spaced(14).Padded(12, 20).Across(Align.Stretch);
        foreach (var skill in hero.SkillManager!.GetCombinationSkills().OrderBy(skill => !IsStarted(skill, hero)).ThenBy(static skill => skill.IsCombination))
            rows.Add(skill.IsCombination ? Combination(skill, hero) : Chain(skill, hero));
        return rows;
    }

    /// <summary>Whether the hero has learned any part of it.</summary>
    private static bool IsStarted(SkillData skill, Player hero) =>
        (skill.IsCombination ? skill.Prerequisite.Select(static prerequisite => prerequisite.Key) : skill.ChildSkills!)
            .Append(skill.SkillKey).Any(name => IsOwned(name, hero));

    private static bool IsOwned(SkillName name, Player hero) => hero.OwnSkills.ContainsKey(SkillNameCache.Get(name));

    private static Flow Combination(SkillData skill, Player hero) => PathRow(skill, hero,
        CellOf(skill.Prerequisite[0].Key, hero), Sign("+"), CellOf(skill.Prerequisite[1].Key, hero), Sign("="), CellOf(skill.SkillKey, hero));

    private static Flow Chain(SkillData skill, Player hero) =>
        PathRow(skill, hero, [CellOf(skill.SkillKey, hero), .. skill.ChildSkills!.SelectMany(child => new[] { Icon("ui_arrow", 20), CellOf(child, hero) })]);

    private static Flow PathRow(SkillData skill, Player hero, params Node[] nodes) => Column(
        Label("txtPath", skill.GetSkillName).Sized(26).Colored(IsStarted(skill, hero) ? Palette.Value : Palette.Muted).Left(),
        Row(nodes).Spaced(2)).Spaced(8).Across(Align.Start).Padded(16, 12).OnCard();

    private static Label Sign(string sign) => Label(() => sign).Sized(48);

    private static Node CellOf(SkillName name, Player hero)
    {
        if (hero.SkillManager!.GetSkillRef(name) is not { } skill)
            return Group();
        return SkillArt.SkillCell(skill, hero, SlotSize).Faded(IsOwned(name, hero) ? 1 : 0.65f);
    }
}
