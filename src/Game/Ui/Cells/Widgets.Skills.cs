using SkiaSharp;

namespace Quorvane.Ui;

public static partial class Widgets
{
    /// <summary>The corner mark of a skill that upgrades another.</summary>
    /// <param name="cellSize">The size of the skill's cell.</param>
    public static Node SkillMark(Func<SkillData?> skill, float cellSize)
    {
        var size = MathF.Max(36, 0.38f * cellSize);
        return Group(
            new Box(Palette.Well, size / 2) { Border = 3, BorderColor = Palette.Muted }.Filling(),
            new Image().Sized(0.76f * size, 0.76f * size).Centered()
                .Bound(skill, static (mark, skill) => mark.Sprite = skill is null ? "" : SkillIcons.MarkOf(skill)))
            .Sized(size, size).Pinned(0, 1, -4, -4)
            .ShownWhile(() => skill() is { ParentSkill: not SkillName.None, SkillCategory: not SkillCategory.Equipments });
    }

    /// <summary>A skill's element and tags as chips. Augments have none.</summary>
    public static Tiles SkillTags(Func<SkillData?> skill)
    {
        IReadOnlyList<(string Text, SKColor Color)> tags = [];
        return Tiles(0).Spaced(10, 10)
            .Bound(skill, (_, skill) => tags = TagsOf(skill))
            .Each(() => tags, static tag => Tag(() => tag().Text, () => tag().Color))
            .ShownWhile(() => skill() is { } skillData && skillData.SkillCategory != SkillCategory.Augment
                && (skillData.SkillAttribute != SkillAttribute.None || skillData.SkillTags.Count > 0));
    }

    private static List<(string Text, SKColor Color)> TagsOf(SkillData? skill)
    {
        var tags = new List<(string, SKColor)>();
        if (skill is null || skill.SkillCategory == SkillCategory.Augment)
            return tags;
        if (skill.SkillAttribute != SkillAttribute.None)
            tags.Add((skill.SkillAttribute.GetName(), ElementColors.Of(skill.SkillAttribute).Main));
        tags.AddRange(skill.SkillTags.Where(static tag => tag != SkillTag.None).Select(static tag => (tag.GetSkillTagName(), Palette.Muted)));
        return tags;
    }
}
