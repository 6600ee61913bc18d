using Newtonsoft.Json;

namespace Quorvane.Tests.Skills;

/// <summary>Reads the skill tables unprocessed, and reports mistakes.</summary>
public class SkillTablesTests
{
    private static readonly string[] Tables =
    [
        "ModularSkills", "Skills", "UltimateSkills", "EquipStone_Skills", "Equipment_Skills", "MonsterSkills", "AugmentSkills", "Talent_Skills",
    ];

    [Fact]
    public void Rows_have_only_known_fields_and_valid_references()
    {
        using var session = new Session(new World());
        Lang.SetLanguage(LanguageCode.En);
        var strict = new JsonSerializerSettings(JsonSettings.DictionarySettings) { MissingMemberHandling = MissingMemberHandling.Error };
        var rows = Tables.SelectMany(table => JsonConvert.DeserializeObject<List<SkillData>>(Resources.ReadText("Data/" + table)!, strict)!
            .Select(row => (Table: table, Row: row))).ToList();
        var keys = rows.Select(row => row.Row.SkillKey).ToHashSet();

        var faults = rows.SelectMany(row => FaultsOf(row.Row, keys).Select(fault => $"{row.Table}, {row.Row.SkillKey}: {fault}"))
            .Concat(rows.CountBy(row => row.Row.SkillKey).Where(count => count.Value > 1).Select(count => $"{count.Key} has {count.Value} rows"))
            .Concat(ModularSkillData.Parents.SelectMany(ModularSkillData.GetModularSkill).Distinct()
                .Where(modular => !keys.Contains(modular)).Select(modular => $"ModularSkills lacks {modular}"));

        Assert.Empty(faults);
    }

    private static IEnumerable<string> FaultsOf(SkillData skill, HashSet<SkillName> keys)
    {
        if (!SkillTypes.Exists(skill.SkillKey))
            yield return "there is no class of that name, so the skill would do nothing";
        if (skill.ParentSkill != SkillName.None && !keys.Contains(skill.ParentSkill))
            yield return $"parentSkill {skill.ParentSkill} has no row";
        foreach (var needed in skill.Prerequisite.Where(needed => !keys.Contains(needed.Key)))
            yield return $"prerequisite {needed.Key} has no row";
        if (skill.SkillCategory == SkillCategory.Weapon && (skill.Cooltime <= 0 || skill.BaseSkillCount < 1 || skill.Size.Length == 0))
            yield return "a weapon needs cooltime, SkillCount and size";
        if (skill.SkillType != SkillType.Passive_SubSkill && skill.SkillTags.Contains(SkillTag.DOT)
            && !(skill.GetSkillStat(StatType.DamageInterval)?.BaseStat > 0))
            yield return "a lasting skill needs a DamageInterval above 0";
        if (skill is { SkillCategory: SkillCategory.Equipments, SkillType: SkillType.Passive_SubSkill })
            yield return
                "equipment shows no skill name, so bare numbers would seem to apply to the hero: use skillType Passive, and describe the change in words";
        if (!Lang.TryGetStringFromKey($"skill_{skill.SkillKey}", out _))
            yield return $"the text skill_{skill.SkillKey} is missing";
        var describesItself = skill.SkillType is SkillType.Passive_SubSkill or SkillType.Modular or SkillType.Passive_StatApplyer;
        if (!describesItself && !Lang.TryGetStringFromKey($"skill_desc_{skill.SkillKey}", out _, [.. skill.Stats.Select(_ => "1")]))
            yield return $"the text skill_desc_{skill.SkillKey} is missing";
    }
}
