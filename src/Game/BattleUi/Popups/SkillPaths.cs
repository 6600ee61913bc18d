namespace Quorvane.BattleUi;

/// <summary>Which skills grow into which, and which two make a third. What the hero lacks is shaded.</summary>
internal static class SkillPaths
{
    /// <summary>The longest path, a weapon's seven tiers, fits in one line.</summary>
    private const float Slot = 84;

    public static Node Build(Player hero)
    {
        var rows = Column().Spaced(14).Padded(12, 20).Across(Side.Stretch);
        foreach (var skill in hero.SkillManager!.GetCombinationSkills().OrderBy(static skill => skill.IsCombination))
            rows.Add(skill.IsCombination ? Combination(skill, hero) : Chain(skill, hero));
        return rows;
    }

    private static Flow Combination(SkillData skill, Player hero) => PathRow(
        Owned(skill.Prerequisite[0].Key, hero), Sign("+"), Owned(skill.Prerequisite[1].Key, hero), Sign("="), Owned(skill.SkillKey, hero));

    private static Flow Chain(SkillData skill, Player hero)
    {
        var row = PathRow(Owned(skill.SkillKey, hero));
        foreach (var child in skill.ChildSkills!)
            row.Add(Icon("ui_arrow", 20), Owned(child, hero));
        return row;
    }

    private static Flow PathRow(params ReadOnlySpan<Node?> parts) => Row(parts).Spaced(2).Along(Side.Middle).Padded(0, 14).OnCard();

    private static Label Sign(string sign) => Label(() => sign).Sized(48);

    private static Node Owned(SkillName name, Player hero)
    {
        if (hero.SkillManager!.GetSkillRef(name) is not { } skill)
            return Group();
        var isOwned = hero.OwnSkills.ContainsKey(SkillNameCache.Get(name));
        return SkillArt.SkillCell(skill, hero, Slot).Faded(isOwned ? 1 : 0.4f);
    }
}
