using System.Text;

namespace Quorvane.Ui;

/// <summary>What the player reads about a skill. Descriptions take the one-based level.</summary>
public static class SkillTexts
{
    /// <summary>How a skill works inside, which helps nobody to choose it, and what its sentence says in words.</summary>
    private static readonly StatType[] Untold =
    [
        StatType.None, StatType.Max_SkillStack, StatType.DamageInterval, StatType.CastTime_Flat, StatType.TriggerCount, StatType.Knockback,
        StatType.SkillDuration_Flat, StatType.Defence, StatType.TriggerDistance, StatType.Rage_Return, StatType.SkillCount_Flat,
        StatType.SkillCount_Mult,
    ];

    internal static bool IsUntold(StatType stat) => Untold.Contains(stat);

    public static string GetSkillName(this SkillData skill) => skill.IsModular && skill.ParentSkill != SkillName.None
        ? Lang.K.main_skill_modular_name(skill.SkillKey.GetSkillName(), skill.ParentSkill.GetSkillName())
        : skill.SkillKey.GetSkillName();

    /// <param name="reader">Isn't promised what his weapon never makes of it.</param>
    public static string GetSkillDescription(this SkillData skill, int skillLevel, float baseStatMultiplier = 1, Character? reader = null)
    {
        if (skill.SkillCategory == SkillCategory.RelicSkill)
            return RelicSkillDisplay.GetDescription(skill, skillLevel);
        var step = Math.Max(0, skillLevel - 1);
        var text = new StringBuilder();
        if (skill.SkillCategory == SkillCategory.Augment)
            AppendTags(text, skill);
        if (skill.SkillCategory == SkillCategory.EquipStone)
            text.Append(Lang.GetStringFromKey($"skill_desc_{skill.SkillKey}", skill.Stats.Length > 0 ? Shown(skill.Stats[0], step, baseStatMultiplier) : ""));
        else if (skill.SkillType is SkillType.Passive_SubSkill or SkillType.Modular or SkillType.Passive_StatApplyer && !IsShareOfHealth(skill))
            AppendStats(text, skill, step, baseStatMultiplier, reader);
        else
            AppendSentence(text, skill, step, baseStatMultiplier);
        if (skill.GetSkillStat(StatType.Max_SkillStack) is { } stacks && !IsInWords(skill, stacks) && (int)ValueAt(stacks, step, baseStatMultiplier) is var most and >= 1)
            text.Append(' ').Append(Lang.K.main_skill_stack_count(most));
        return text.ToString();
    }

    /// <summary>From the weakest to the strongest stone that grants the skill.</summary>
    public static string GetEquipStoneRangeStatDescription(this SkillData skill)
    {
        if (skill.Stats.Length == 0)
            return "";
        var line = skill.Stats[0];
        var unit = line.BaseStat * (line.StatType.IsPercentageExposeStat() ? 100 : 1);
        var sign = unit > 0 ? "+" : "";
        return $"{sign}{Number(line.StatIncrease * unit)}~{Number(2 * line.StatIncrease * unit)}{line.StatType.GetFormat()}";
    }

    /// <summary>The icon as the owner sees it.</summary>
    public static Sprite? GetSkillImage(this SkillData skill, Character? owner = null) => owner is Player hero
        ? Icon(skill, hero.GetEquipStoneTier(skill.SkillKey), hero.PlayerState.WeaponKey.ToString())
        : Icon(skill, null, null);

    /// <summary>The icon as another player sees it, who has no entry for what he doesn't wear.</summary>
    public static Sprite? GetSkillImage(this SkillData skill, UserSimpleStatData data)
    {
        var stone = data.SpiritStones?.Where(own => own?.UniqueStat?.Skill == skill.SkillKey).MaxBy(own => own!.UniqueStat!.Value);
        var weapon = data.Equipments?.FirstOrDefault(own => own?.Key.GetSlotType() == EquipmentSlotType.Weapon);
        return Icon(skill, (int?)stone?.Tier, weapon?.Key.ToString());
    }

    private static Sprite? Icon(SkillData skill, int? equipStoneTier, string? weaponSprite) =>
        ImageUtil.GetSpriteFromAtlas(AtlasType.main, SkillIcons.NameOf(skill, equipStoneTier, weaponSprite));

    private static float ValueAt(SkillData.SkillDataStats line, int step, float baseStatMultiplier) =>
        line.BaseStat * baseStatMultiplier + line.IncreaseAt(step);

    private static ShownValue Shown(SkillData.SkillDataStats line, int step, float baseStatMultiplier) =>
        new(ValueAt(line, step, baseStatMultiplier) * (line.StatType.IsPercentageExposeStat() ? 100 : 1), line.StatType.GetFormat());

    private static string Number(float value) => ShownValue.Number(value);

    private static void AppendTags(StringBuilder text, SkillData skill)
    {
        text.AppendJoin(' ', skill.SkillTags.Where(tag => tag != SkillTag.None).Select(tag => $"[{tag.GetSkillTagName()}]"));
        if (text.Length > 0)
            text.Append('\n');
    }

    /// <summary>What the skill does, in words, and below them the numbers that the words leave out. What is its own stands without a sign; all else adds to the hero's.</summary>
    private static void AppendSentence(StringBuilder text, SkillData skill, int step, float baseStatMultiplier)
    {
        var key = $"skill_desc_{skill.SkillKey}";
        text.Append(SkillLinkText.GetText(Lang.GetStringFromKey(key, [.. skill.Stats.Select(line => Shown(line, step, baseStatMultiplier))])));
        var numbers = skill.Stats
            .Where(line => !Untold.Contains(line.StatType) && ValueAt(line, step, baseStatMultiplier) != 0 && !IsInWords(skill, line))
            .Select(line => $"{line.StatType.GetStatName()} {Shown(line, step, baseStatMultiplier).ToString(IsItsOwn(line.StatType, skill) ? "" : ShownValue.Signed)}")
            .ToList();
        if (numbers.Count > 0)
            text.Append("\n<color=#FFDA50>").AppendJoin(" · ", numbers).Append("</color>");
    }

    /// <summary>Whether the skill's sentence names that number.</summary>
    private static bool IsInWords(SkillData skill, SkillData.SkillDataStats line) =>
        Lang.GetStringFromKey($"skill_desc_{skill.SkillKey}").Contains("{" + Array.IndexOf(skill.Stats, line), StringComparison.Ordinal);

    /// <summary>Cards that hang below a skill, and joined elements, deal a part of another skill's damage, but for those that make that skill stronger.</summary>
    private static bool IsItsOwn(StatType stat, SkillData skill) => stat is StatType.Damage or StatType.TriggerChance
        || stat is StatType.Damage_Mult && (skill.ParentSkill != SkillName.None || skill.IsCombination)
            && skill.SkillKey is not (SkillName.Sword_3 or SkillName.ChainLightning_2 or SkillName.BlackHole_2);

    /// <summary>Such a share is a shield for one skill and a second life for another, which only a sentence can say.</summary>
    private static bool IsShareOfHealth(SkillData skill) => skill.GetSkillStat(StatType.MaxHp_Ratio) is not null;

    /// <summary>Bows strike back with arrows like any others.</summary>
    private static bool IsFelt(StatType stat, Character? reader) =>
        stat is not StatType.WeaponCounterAttackDamage || reader is not Player { PlayerState.EquipWeaponType: SkillName.Arrow };

    private static void AppendStats(StringBuilder text, SkillData skill, int step, float baseStatMultiplier, Character? reader) =>
        text.AppendJoin('\n', skill.Stats
            .Where(line => line.StatType != StatType.None && ValueAt(line, step, baseStatMultiplier) != 0 && IsFelt(line.StatType, reader))
            .Select(line => $"{line.StatType.GetStatName()} {Shown(line, step, baseStatMultiplier):+}"));
}
