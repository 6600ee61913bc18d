namespace Quorvane.BattleUi;

/// <summary>Skill icons as their owner sees them. Pressing one explains the skill.</summary>
internal static class SkillArt
{
    /// <summary>The icon in its tier's colors, with a mark for what it changes in its parent skill.</summary>
    public static Node FramedIcon(SkillData skill, Player owner, float size) => FramedIcon(() => skill, owner, size);

    public static Node FramedIcon(Func<SkillData> skill, Player? owner, float size) =>
        TierCell(size, () => (Tier)skill().Tier, () => skill().IconFor(owner), 0.78f).With(SkillMark(skill, size));

    /// <summary>A skill's icon that explains it when pressed.</summary>
    public static UIButton SkillCell(SkillData skill, Player owner, float size) =>
        FramedIcon(skill, owner, size).Explaining(skill, owner).Sized(size, size);

    /// <summary>Makes a node explain the skill when pressed.</summary>
    public static UIButton Explaining(this Node face, SkillData skill, Player owner, Func<string>? note = null)
    {
        var button = Touchable("skill" + skill.GetSkillKey(), () => { }, face);
        (button.OnlyExplains, button.Clicked) = (true, () => Explain(skill, owner, button, note));
        return button;
    }

    public static PopupTooltip Explain(SkillData skill, Player owner, Node beside, Func<string>? note = null) =>
        UIManager.Instance.Pop<PopupTooltip>(popup => popup.SetItem(new SkillItem(skill, owner, 1, ItemType.Skills), beside, note));
}
