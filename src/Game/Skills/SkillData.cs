using Newtonsoft.Json;

namespace Quorvane.Skills;

/// <summary>
/// One skill as the tables define it, with the formulas that turn it, a zero-based level and its owner into numbers.
/// Whoever changes a definition works on a <see cref="Clone"/>.
/// </summary>
public sealed partial class SkillData
{
    [JsonProperty("Key")] public SkillName skillKey = SkillName.None;
    [JsonProperty("Category")] public SkillCategory skillCategory;
    public List<SkillTag> skillTags = [];
    public SkillType rawSkillType;
    public SkillType skillType;
    public SkillDataStats[] stats = [];
    [JsonProperty("Attribute")] public SkillAttribute skillAttribute = SkillAttribute.None;
    public bool requireAllPrerequisites;
    public int tier;
    public float range;
    public float speed;
    public float duration;
    public float cooltime;
    public bool isChannelingSkill;
    [JsonProperty("SkillCount")] public int baseSkillCount;
    public float[] size = [];
    public int maxLevel;
    public int appearChapter;
    public int appearLevel;
    public SkillPrerequiste[] prerequisite = [];
    public SkillName parentSkill = SkillName.None;
    public List<SkillName>? childSkills;

    private (SkillName Skill, SkillName Parent, string Text) _modularKey = (SkillName.None, SkillName.None, "");

    /// <summary>Under this text a fighter owns the skill; a modular skill carries its parent's name in front.</summary>
    [JsonIgnore] public string skillName => GetSkillKey();

    /// <summary>A weapon skill or one that hangs below a weapon skill.</summary>
    [JsonIgnore] public bool IsWeaponLine => skillCategory == SkillCategory.Weapon || parentSkill.IsWeaponSkill();

    [JsonIgnore] public bool IsModular => skillType == SkillType.Modular;

    public string GetSkillKey()
    {
        if (!IsModular || parentSkill == SkillName.None)
            return SkillNameCache.Get(skillKey);
        if (_modularKey.Skill != skillKey || _modularKey.Parent != parentSkill)
            _modularKey = (skillKey, parentSkill, $"{SkillNameCache.Get(parentSkill)}_{SkillNameCache.Get(skillKey)}");
        return _modularKey.Text;
    }

    public bool HasTag(SkillTag tag) => skillTags.Contains(tag);

    public SkillDataStats? GetSkillStat(StatType stat)
    {
        for (var i = stats.Length - 1; i >= 0; i--)
        {
            if (stats[i].statType == stat)
                return stats[i];
        }
        return null;
    }

    public SkillData Clone()
    {
        var copy = (SkillData)MemberwiseClone();
        copy.rawSkillType = skillType;
        copy.skillTags = [.. skillTags];
        copy.stats = Array.ConvertAll(stats, static line => line.Clone());
        copy.size = [.. size];
        copy.prerequisite = [.. prerequisite];
        copy.childSkills = childSkills is null ? null : [.. childSkills];
        return copy;
    }

    /// <summary>One stat that the skill gives or uses, and how it grows.</summary>
    public sealed class SkillDataStats
    {
        public StatType statType = StatType.None;
        public float baseStat;
        public float statIncrease;
        public int increasePerLevel;
        public bool selfEffect;

        /// <summary>What the level adds; only whole steps count.</summary>
        public float IncreaseAt(int level) => statIncrease * (level / Math.Max(1, increasePerLevel));

        public SkillDataStats Clone() => (SkillDataStats)MemberwiseClone();
    }

    public sealed class SkillPrerequiste
    {
        public SkillName key = SkillName.None;
        public int level;
    }
}
