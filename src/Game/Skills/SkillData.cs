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

    /// <summary>The type as the row gave it; only rows have one.</summary>
    public SkillType rawSkillType;

    public SkillType skillType;

    /// <summary>Damage, chances and whatever else the skill gives or uses.</summary>
    public SkillDataStats[] stats = [];

    [JsonProperty("Attribute")] public SkillAttribute skillAttribute = SkillAttribute.None;

    /// <summary>All prerequisites are needed, not just any of them.</summary>
    public bool requireAllPrerequisites;

    /// <summary>How rare it is as a card; skills of tier 0 also cool down at their full speed.</summary>
    public int tier;

    /// <summary>How far the skill looks for targets; 0 takes the range of its owner's weapon.</summary>
    public float range;

    /// <summary>World units a second of what it shoots.</summary>
    public float speed;

    /// <summary>Seconds; 0 for something that doesn't end by time, below 0 for an effect that never does.</summary>
    public float duration;

    /// <summary>Seconds between two casts, before any bonus.</summary>
    public float cooltime;

    /// <summary>While it lasts the cooldown waits, and a new cast only renews its objects.</summary>
    public bool isChannelingSkill;

    [JsonProperty("SkillCount")] public int baseSkillCount;

    /// <summary>Sizes of its objects; most skills have one.</summary>
    public float[] size = [];

    public int maxLevel;

    /// <summary>From this chapter and hero level on it is offered as a card.</summary>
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
