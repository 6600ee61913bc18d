using System.Text;
using Quorvane.BattleUi;

namespace Quorvane.Skills;

// What the player reads about a skill. Descriptions take the one-based level.
public sealed partial class SkillData
{
    /// <summary>How a skill works inside, which helps nobody to choose it.</summary>
    private static readonly StatType[] Untold =
    [
        StatType.None, StatType.Max_SkillStack, StatType.DamageInterval, StatType.CastTime_Flat, StatType.TriggerCount, StatType.Knockback,
        StatType.SkillDuration_Flat, StatType.Defence,
    ];

    public string GetSkillName() => IsModular && ParentSkill != SkillName.None
        ? Lang.K.main_skill_modular_name(SkillKey.GetSkillName(), ParentSkill.GetSkillName())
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
            text.Append(Lang.GetStringFromKey($"skill_desc_{SkillKey}", Stats.Length > 0 ? Shown(Stats[0], step, baseStatMultiplier) : ""));
        else if (SkillType is SkillType.Passive_SubSkill or SkillType.Modular or SkillType.Passive_StatApplyer)
            AppendStats(text, step, baseStatMultiplier);
        else
            AppendSentence(text, step, baseStatMultiplier);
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

    private static ShownValue Shown(SkillDataStats line, int step, float baseStatMultiplier) =>
        new(ValueAt(line, step, baseStatMultiplier) * (line.StatType.IsPercentageExposeStat() ? 100 : 1), line.StatType.GetFormat());

    private static string Number(float value) => ShownValue.Number(value);

    private void AppendTags(StringBuilder text)
    {
        text.AppendJoin(' ', SkillTags.Where(tag => tag != SkillTag.None).Select(tag => $"[{tag.GetSkillTagName()}]"));
        if (text.Length > 0)
            text.Append('\n');
    }

    /// <summary>What the skill does, in words, and below them the numbers that the words leave out.</summary>
    private void AppendSentence(StringBuilder text, int step, float baseStatMultiplier)
    {
        var key = $"skill_desc_{SkillKey}";
        var words = Lang.GetStringFromKey(key);
        text.Append(SkillLinkText.GetText(Lang.GetStringFromKey(key, [.. Stats.Select(line => Shown(line, step, baseStatMultiplier))])));
        var numbers = Stats
            .Where((line, index) => !Untold.Contains(line.StatType) && ValueAt(line, step, baseStatMultiplier) != 0 && !words.Contains("{" + index))
            .Select(line => $"{line.StatType.GetStatName()} {Shown(line, step, baseStatMultiplier).ToString(line.StatType == StatType.Damage ? "" : ShownValue.Signed)}")
            .ToList();
        if (numbers.Count > 0)
            text.Append("\n<color=#FFDA50>").AppendJoin(" · ", numbers).Append("</color>");
    }

    private void AppendStats(StringBuilder text, int step, float baseStatMultiplier) =>
        text.AppendJoin('\n', Stats
            .Where(line => line.StatType != StatType.None && ValueAt(line, step, baseStatMultiplier) != 0)
            .Select(line => $"{line.StatType.GetStatName()} {Shown(line, step, baseStatMultiplier):+}"));
}
