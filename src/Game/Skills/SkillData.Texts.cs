using System.Globalization;
using System.Text;
using Quorvane.BattleUi;

namespace Quorvane.Skills;

// What the player reads about a skill. Descriptions take the one-based level.
public sealed partial class SkillData
{
    public string GetSkillName() => IsModular && parentSkill != SkillName.None
        ? $"{skillKey.GetSkillName()} {parentSkill.GetSkillName()}"
        : skillKey.GetSkillName();

    public string GetSkillDescription(int skillLevel, float baseStatMultiplier = 1)
    {
        if (skillCategory == SkillCategory.RelicSkill)
            return RelicSkillDisplay.GetDescription(this, skillLevel);
        var step = Math.Max(0, skillLevel - 1);
        var text = new StringBuilder();
        if (skillCategory == SkillCategory.Augment)
            AppendTags(text);
        if (skillCategory == SkillCategory.EquipStone)
            text.Append(Lang.GetStringFromKey($"skill_desc_{skillKey}", stats.Length > 0 ? StatText(stats[0], step, baseStatMultiplier) : ""));
        else if (skillType is SkillType.Passive_SubSkill or SkillType.Modular or SkillType.Passive_StatApplyer)
            AppendStats(text, step, baseStatMultiplier);
        else
            text.Append(SkillLinkText.GetText(Lang.GetStringFromKey(
                $"skill_desc_{skillKey}", [.. stats.Select(line => StatText(line, step, baseStatMultiplier))])));
        if (GetSkillStat(StatType.Max_SkillStack) is { } stacks && (int)ValueAt(stacks, step, baseStatMultiplier) is var most and >= 1)
            text.Append(' ').Append(Lang.K.main_skill_stack_count(most));
        return text.ToString();
    }

    /// <summary>From the weakest to the strongest stone that grants the skill.</summary>
    public string GetEquipstoneRangeStatDescription()
    {
        if (stats.Length == 0)
            return "";
        var line = stats[0];
        var unit = line.baseStat * (line.statType.isPercentageExposeStat() ? 100 : 1);
        var sign = unit > 0 ? "+" : "";
        return $"{sign}{Number(line.statIncrease * unit)}~{sign}{Number(2 * line.statIncrease * unit)}{line.statType.GetFormat()}";
    }

    /// <summary>Whether the codex has a page for it.</summary>
    public bool IsCodexEligible() =>
        skillCategory is SkillCategory.Normal or SkillCategory.Augment && rawSkillType != SkillType.Modular && !parentSkill.IsWeaponSkill();

    /// <summary>The icon as the owner sees it.</summary>
    public Sprite? GetSkillImage(Character? owner = null) => owner is Player hero
        ? Icon(hero.GetEquipstoneTier(skillKey), hero.playerState.weaponKey.ToString())
        : Icon(null, null);

    /// <summary>The icon as another player sees it, who has no entry for what he doesn't wear.</summary>
    public Sprite? GetSkillImage(UserSimpleStatData data)
    {
        var stone = data.SpiritStones?.Where(own => own?.UniqueStat?.Skill == skillKey).MaxBy(own => own!.UniqueStat!.Value);
        var weapon = data.Equipments?.FirstOrDefault(own => own?.Key.GetSlotType() == EquipmentSlotType.Weapon);
        return Icon((int?)stone?.Tier, weapon?.Key.ToString());
    }

    private Sprite? Icon(int? equipstoneTier, string? weaponSprite) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, SkillIcons.NameOf(this, equipstoneTier, weaponSprite));

    private static float ValueAt(SkillDataStats line, int step, float baseStatMultiplier) =>
        line.baseStat * baseStatMultiplier + line.IncreaseAt(step);

    private static string StatText(SkillDataStats line, int step, float baseStatMultiplier)
    {
        var value = ValueAt(line, step, baseStatMultiplier) * (line.statType.isPercentageExposeStat() ? 100 : 1);
        var sign = value > 0 && line.statType != StatType.None ? "+" : "";
        return sign + Number(value) + line.statType.GetFormat();
    }

    private static string Number(float value) => value.ToString("G6", CultureInfo.InvariantCulture);

    private void AppendTags(StringBuilder text)
    {
        text.AppendJoin(' ', skillTags.Where(tag => tag != SkillTag.None).Select(tag => $"[{tag.GetSkillTagName()}]"));
        if (text.Length > 0)
            text.Append('\n');
    }

    private void AppendStats(StringBuilder text, int step, float baseStatMultiplier) =>
        text.AppendJoin('\n', stats
            .Where(line => line.statType != StatType.None && ValueAt(line, step, baseStatMultiplier) != 0)
            .Select(line => $"{line.statType.GetStatName()} {StatText(line, step, baseStatMultiplier)}"));
}
