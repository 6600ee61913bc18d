using System.Text;

namespace Quorvane.Ui;

/// <summary>What the player reads about a skill. Descriptions take the one-based level.</summary>
public static class SkillTexts
{
    private static readonly string CastLineFormat = "\n" + "{0}".Colored(Palette.Value);

    public static string GetSkillName(this SkillData skill) => skill.IsModular && skill.ParentSkill != SkillName.None
        ? Lang.K.main_skill_modular_name(skill.SkillKey.GetSkillName(), skill.ParentSkill.GetSkillName())
        : skill.SkillKey.GetSkillName();

    /// <param name="baseStatMultiplier">The strength of a spirit stone that isn't equipped; the reader's equipped stones count anyway.</param>
    /// <param name="reader">Whose stats, weapon and other skills count.</param>
    public static string GetSkillDescription(this SkillData skill, int skillLevel, float baseStatMultiplier = 1, Character? reader = null)
    {
        var sample = Main.Instance.Get<SkillManager>().GetSample(skill.StrengthenedBy(baseStatMultiplier), Math.Max(0, skillLevel - 1), reader);
        var text = new StringBuilder();
        if (skill.SkillCategory == SkillCategory.Augment)
            AppendTags(text, skill);
        if (skill is { SkillType: SkillType.Passive_StatApplyer or SkillType.Modular, SkillCategory: not SkillCategory.EquipStone })
            AppendStats(text, sample);
        else
            AppendDescription(text, sample);
        return text.ToString();
    }

    /// <summary>The icon as the owner sees it.</summary>
    public static Sprite? GetSkillImage(this SkillData skill, Character? owner = null) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, skill.IconFor(owner as Player));

    /// <summary>The icon for another player's build, in which empty slots are null.</summary>
    public static Sprite? GetSkillImage(this SkillData skill, UserSimpleStatData data)
    {
        var stone = data.SpiritStones?.Where(stone => stone?.UniqueStat?.Skill == skill.SkillKey).MaxBy(stone => stone!.UniqueStat!.Value);
        var weapon = data.Equipments?.FirstOrDefault(item => item?.Key.GetSlotType() == EquipmentSlotType.Weapon);
        return ImageUtil.GetSpriteFromAtlas(AtlasType.main, SkillIcons.NameOf(skill, (int?)stone?.Tier, weapon?.Key.ToString()));
    }

    private static SkillData StrengthenedBy(this SkillData skill, float baseStatMultiplier)
    {
        if (baseStatMultiplier == 1)
            return skill;
        var strengthened = skill.Clone();
        foreach (var stat in strengthened.Stats)
            stat.BaseStat *= baseStatMultiplier;
        return strengthened;
    }

    private static void AppendTags(StringBuilder text, SkillData skill)
    {
        text.AppendJoin(' ', skill.SkillTags.Where(tag => tag != SkillTag.None).Select(tag => $"[{tag.GetSkillTagName()}]"));
        if (text.Length > 0)
            text.Append('\n');
    }

    /// <summary>What the skill does, with its numbers, and below it how often it casts by itself.</summary>
    private static void AppendDescription(StringBuilder text, SkillController skill)
    {
        text.Append(SkillLinkText.GetText(Lang.GetStringFromKey($"skill_desc_{skill.SkillData.SkillKey}",
            [.. skill.ShownValues.Select(static value => new Highlighted(value))])));
        if (skill.CastSummary is { } cast)
            text.AppendFormat(CastLineFormat, Describe(cast));
    }

    private static string Describe(CastSummary cast)
    {
        var (cooldown, duration) = (ShownValue.Seconds(cast.Cooldown), ShownValue.Seconds(cast.Duration));
        if (cast.CountsHits)
            return Lang.K.main_skill_cast_hits(cast.Damage, cooldown, cast.Count);
        if (cast.Count == 1)
            return cast.Duration > 0 ? Lang.K.main_skill_cast_lasting(cast.Damage, cooldown, duration) : Lang.K.main_skill_cast(cast.Damage, cooldown);
        return cast.Duration > 0
            ? Lang.K.main_skill_cast_several_lasting(cast.Damage, cooldown, duration, cast.Count)
            : Lang.K.main_skill_cast_several(cast.Damage, cooldown, cast.Count);
    }

    /// <summary>Leaves out what gives the reader nothing. An upgrade that adds no object yet says so, or its card would be empty.</summary>
    private static void AppendStats(StringBuilder text, SkillController skill) => text.AppendJoin('\n', skill.SkillData.Stats.Zip(skill.ShownValues)
        .Where(line => line.First.StatType is not (StatType.None or StatType.Max_SkillStack) && (line.Second.Value != 0 || skill is CountUpgrade))
        .Select(static line => $"{line.First.StatType.GetStatName()} {line.Second:+}"));

    /// <summary>Highlights a number, so that two cards can be compared at a glance.</summary>
    private sealed record Highlighted(ShownValue Value) : IFormattable
    {
        public string ToString(string? format, IFormatProvider? formatProvider) => Value.ToString(format, formatProvider).Colored(Palette.Value);
    }
}
