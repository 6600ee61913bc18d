using Newtonsoft.Json;

namespace Quorvane.Skills;

/// <summary>
/// One skill as the tables define it, with the formulas that derive its numbers from a zero-based level and its owner. Only ever change a <see cref="Clone"/>.
/// </summary>
public sealed partial class SkillData
{
    [JsonProperty("Key")] public SkillName SkillKey = SkillName.None;
    [JsonProperty("Category")] public SkillCategory SkillCategory;
    public List<SkillTag> SkillTags = [];

    public SkillType SkillType;

    /// <summary>Damage, chances and whatever else the skill gives or uses.</summary>
    public SkillDataStats[] Stats = [];

    [JsonProperty("Attribute")] public SkillAttribute SkillAttribute = SkillAttribute.None;

    /// <summary>All prerequisites are needed, not just any of them.</summary>
    public bool RequireAllPrerequisites;

    /// <summary>Rarity as a card. Tier 0 also skips the general cooldown factor, except for weapons.</summary>
    public int Tier;

    /// <summary>How far the skill looks for targets; 0 takes the range of its owner's weapon.</summary>
    public float Range;

    /// <summary>Projectile speed, in units a second.</summary>
    public float Speed;

    /// <summary>Seconds; 0 if it doesn't end by time, negative for a permanent effect.</summary>
    public float Duration;

    /// <summary>Seconds between two casts, before any bonus.</summary>
    public float Cooltime;

    /// <summary>While it lasts the cooldown waits, and a new cast only renews its objects.</summary>
    public bool IsChannelingSkill;

    [JsonProperty("SkillCount")] public int BaseSkillCount;

    /// <summary>Sizes of its objects; most skills have one.</summary>
    public float[] Size = [];

    public int MaxLevel;

    /// <summary>Offered as a card from this chapter and hero level on.</summary>
    public int AppearChapter;

    public int AppearLevel;
    public SkillPrerequisite[] Prerequisite = [];
    public SkillName ParentSkill = SkillName.None;
    public List<SkillName>? ChildSkills;

    private (SkillName Skill, SkillName Parent, string Text) _modularKey = (SkillName.None, SkillName.None, "");

    /// <summary>A weapon skill, or a child of one.</summary>
    [JsonIgnore] public bool IsWeaponLine => SkillCategory == SkillCategory.Weapon || ParentSkill.IsWeaponSkill();

    /// <summary>Requires several other skills.</summary>
    [JsonIgnore] public bool IsCombination => RequireAllPrerequisites && Prerequisite.Length > 1;

    [JsonIgnore] public bool IsModular => SkillType == SkillType.Modular;

    /// <summary>Whether the codex has a page for it.</summary>
    public bool IsCodexEligible() =>
        SkillCategory is SkillCategory.Normal or SkillCategory.Augment && !IsModular && !ParentSkill.IsWeaponSkill();

    /// <summary>The key under which a fighter owns the skill; modular ones start with their parent's name.</summary>
    public string GetSkillKey()
    {
        if (!IsModular || ParentSkill == SkillName.None)
            return SkillNameCache.Get(SkillKey);
        if (_modularKey.Skill != SkillKey || _modularKey.Parent != ParentSkill)
            _modularKey = (SkillKey, ParentSkill, $"{SkillNameCache.Get(ParentSkill)}_{SkillNameCache.Get(SkillKey)}");
        return _modularKey.Text;
    }

    public bool HasTag(SkillTag tag) => SkillTags.Contains(tag);

    public SkillDataStats? GetSkillStat(StatType stat)
    {
        for (var i = Stats.Length - 1; i >= 0; i--)
        {
            if (Stats[i].StatType == stat)
                return Stats[i];
        }
        return null;
    }

    public SkillData Clone()
    {
        var copy = (SkillData)MemberwiseClone();
        copy.SkillTags = [.. SkillTags];
        copy.Stats = Array.ConvertAll(Stats, static skillStat => skillStat.Clone());
        copy.Size = [.. Size];
        copy.Prerequisite = [.. Prerequisite];
        copy.ChildSkills = ChildSkills is null ? null : [.. ChildSkills];
        return copy;
    }

    /// <summary>One stat that the skill gives or uses, and how it grows.</summary>
    public sealed class SkillDataStats
    {
        public StatType StatType = StatType.None;
        public float BaseStat;
        public float StatIncrease;
        public int IncreasePerLevel;
        public bool SelfEffect;

        /// <summary>What the level adds; only whole steps count.</summary>
        public float IncreaseAt(int level) => StatIncrease * (level / Math.Max(1, IncreasePerLevel));

        public SkillDataStats Clone() => (SkillDataStats)MemberwiseClone();
    }

    public sealed class SkillPrerequisite
    {
        public SkillName Key = SkillName.None;
        public int Level;
    }
}
