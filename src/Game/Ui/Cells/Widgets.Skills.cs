using SkiaSharp;

namespace Quorvane.Ui;

public static partial class Widgets
{
    /// <summary>The corner mark of a skill that upgrades another.</summary>
    /// <param name="cell">The size of the skill's cell.</param>
    public static Node SkillMark(Func<SkillData?> skill, float cell)
    {
        var size = MathF.Max(36, 0.38f * cell);
        return Group(
            new Box(Palette.Well, size / 2) { Border = 3, BorderColour = Palette.Muted }.Filling(),
            new Image().Sized(0.76f * size, 0.76f * size).Centred().Bound(skill, static (mark, now) => mark.Sprite = now is null ? "" : SkillIcons.MarkOf(now)))
            .Sized(size, size).Pinned(0, 1, -4, -4).ShownWhile(() => skill() is { ParentSkill: not SkillName.None, SkillCategory: not SkillCategory.Equipments });
    }

    /// <summary>A skill's element and tags as chips. Augments have none.</summary>
    public static Tiles SkillTags(Func<SkillData?> skill)
    {
        IReadOnlyList<(string Text, SKColor Colour)> tags = [];
        return Tiles(0).Spaced(10, 10)
            .Bound(skill, (_, now) => tags = TagsOf(now))
            .Each(() => tags, static tag => Tag(() => tag().Text, () => tag().Colour))
            .ShownWhile(() => skill() is { } known && known.SkillCategory != SkillCategory.Augment
                && (known.SkillAttribute != SkillAttribute.None || known.SkillTags.Count > 0));
    }

    private static List<(string Text, SKColor Colour)> TagsOf(SkillData? skill)
    {
        var tags = new List<(string, SKColor)>();
        if (skill is null || skill.SkillCategory == SkillCategory.Augment)
            return tags;
        if (skill.SkillAttribute != SkillAttribute.None)
            tags.Add((skill.SkillAttribute.GetName(), ElementColours.Of(skill.SkillAttribute).Main));
        tags.AddRange(skill.SkillTags.Where(static tag => tag != SkillTag.None).Select(static tag => (tag.GetSkillTagName(), Palette.Muted)));
        return tags;
    }
}
