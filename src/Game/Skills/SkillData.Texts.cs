using System.Globalization;
using System.Text;
using Quorvane.BattleUi;

namespace Quorvane.Skills;

// What the player reads about a skill. Descriptions take the one-based level.
public sealed partial class SkillData
{
    public string GetSkillName() => IsModular && ParentSkill != SkillName.None
        ? $"{SkillKey.GetSkillName()} {ParentSkill.GetSkillName()}"
        : SkillKey.GetSkillName();

    public string GetSkillDescription(int skillLevel, float baseStatMultiplier = 1)
    {
        if (SkillCategory == SkillCategory.RelicSkill)
            return RelicSkillDisplay.GetDescription(this, skillLevel);
        var step = Math.Max(0, skillLevel - 1);
        var text = new StringBuilder();
        if (SkillCategory == SkillCategory.Augment)
            AppendTags(text);
        if (SkillCategory == SkillCategory.EquipStone)
            text.Append(Lang.GetStringFromKey($"skill_desc_{SkillKey}", Stats.Length > 0 ? StatText(Stats[0], step, baseStatMultiplier) : ""));
        else if (SkillType is SkillType.Passive_SubSkill or SkillType.Modular or SkillType.Passive_StatApplyer)
            AppendStats(text, step, baseStatMultiplier);
        else
            text.Append(SkillLinkText.GetText(Lang.GetStringFromKey(
                $"skill_desc_{SkillKey}", [.. Stats.Select(line => StatText(line, step, baseStatMultiplier))])));
        if (GetSkillStat(StatType.Max_SkillStack) is { } stacks && (int)ValueAt(stacks, step, baseStatMultiplier) is var most and >= 1)
            text.Append(' ').Append(Lang.K.main_skill_stack_count(most));
        return text.ToString();
    }

    /// <summary>From the weakest to the strongest stone that grants the skill.</summary>
    public string GetEquipStoneRangeStatDescription()
    {
        if (Stats.Length == 0)
            return "";
        var line = Stats[0];
        var unit = line.BaseStat * (line.StatType.IsPercentageExposeStat() ? 100 : 1);
        var sign = unit > 0 ? "+" : "";
        return $"{sign}{Number(line.StatIncrease * unit)}~{sign}{Number(2 * line.StatIncrease * unit)}{line.StatType.GetFormat()}";
    }

    /// <summary>Whether the codex has a page for it.</summary>
    public bool IsCodexEligible() =>
        SkillCategory is SkillCategory.Normal or SkillCategory.Augment && RawSkillType != SkillType.Modular && !ParentSkill.IsWeaponSkill();

    /// <summary>The icon as the owner sees it.</summary>
    public Sprite? GetSkillImage(Character? owner = null) => owner is Player hero
        ? Icon(hero.GetEquipStoneTier(SkillKey), hero.PlayerState.WeaponKey.ToString())
        : Icon(null, null);

    /// <summary>The icon as another player sees it, who has no entry for what he doesn't wear.</summary>
    public Sprite? GetSkillImage(UserSimpleStatData data)
    {
        var stone = data.SpiritStones?.Where(own => own?.UniqueStat?.Skill == SkillKey).MaxBy(own => own!.UniqueStat!.Value);
        var weapon = data.Equipments?.FirstOrDefault(own => own?.Key.GetSlotType() == EquipmentSlotType.Weapon);
        return Icon((int?)stone?.Tier, weapon?.Key.ToString());
    }

    private Sprite? Icon(int? equipStoneTier, string? weaponSprite) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, SkillIcons.NameOf(this, equipStoneTier, weaponSprite));

    private static float ValueAt(SkillDataStats line, int step, float baseStatMultiplier) =>
        line.BaseStat * baseStatMultiplier + line.IncreaseAt(step);

    private static string StatText(SkillDataStats line, int step, float baseStatMultiplier)
    {
        var value = ValueAt(line, step, baseStatMultiplier) * (line.StatType.IsPercentageExposeStat() ? 100 : 1);
        var sign = value > 0 && line.StatType != StatType.None ? "+" : "";
        return sign + Number(value) + line.StatType.GetFormat();
    }

    private static string Number(float value) => value.ToString("G6", CultureInfo.InvariantCulture);

    private void AppendTags(StringBuilder text)
    {
        text.AppendJoin(' ', SkillTags.Where(tag => tag != SkillTag.None).Select(tag => $"[{tag.GetSkillTagName()}]"));
        if (text.Length > 0)
            text.Append('\n');
    }

    private void AppendStats(StringBuilder text, int step, float baseStatMultiplier) =>
        text.AppendJoin('\n', Stats
            .Where(line => line.StatType != StatType.None && ValueAt(line, step, baseStatMultiplier) != 0)
            .Select(line => $"{line.StatType.GetStatName()} {StatText(line, step, baseStatMultiplier)}"));
}
