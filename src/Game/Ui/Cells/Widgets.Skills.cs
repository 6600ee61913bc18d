using SkiaSharp;

namespace Quorvane.Ui;

public static partial class Widgets
{
    /// <summary>A skill's element and tags, each in its rim. Augments have none.</summary>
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
