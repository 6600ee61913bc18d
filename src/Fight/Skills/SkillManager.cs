namespace Quorvane.Skills;

/// <summary>Keeps the definitions of all skills, puts their effects on fighters, and deals skill cards.</summary>
public sealed partial class SkillManager : IManager
{
    private const int MaxParentTier = 2;

    private readonly Dictionary<SkillName, SkillData> _definitions = [];
    private List<SkillData> _skills;
    private readonly List<SkillData> _augmentSkills;
    private readonly List<SkillData> _equipStoneSkills;

    public SkillManager() : this(DataLoader.DataLoad<SkillData>)
    {
    }

    internal SkillManager(Func<string, List<SkillData>> load)
    {
        var modular = load("Data/ModularSkills");
        _skills = load("Data/Skills");
        var ultimates = load("Data/UltimateSkills");
        _equipStoneSkills = load("Data/EquipStone_Skills");
        var equipment = load("Data/Equipment_Skills");
        var monsters = load("Data/MonsterSkills");
        _augmentSkills = load("Data/AugmentSkills");
        var talents = load("Data/Talent_Skills");
        foreach (var table in new[] { modular, _skills, _augmentSkills, talents, ultimates, _equipStoneSkills, equipment, monsters })
            Register(table);
        LinkChildren();
    }

    /// <summary>The shared definition; to change it, take a copy from <see cref="GetSkill(SkillName)"/>.</summary>
    public SkillData? GetSkillRef(SkillName skill) => _definitions.GetValueOrDefault(skill);

    /// <summary>A copy of the definition.</summary>
    public SkillData? GetSkill(SkillName skill) => GetSkillRef(skill)?.Clone();

    public SkillData? GetSkill(string skill) => GetSkill(SkillNameCache.Find(skill));

    /// <summary>A sample that nobody owns, only to read what the skill would do.</summary>
    /// <param name="level">Zero-based.</param>
    /// <param name="reader">Whose stats, weapon and other skills count.</param>
    public SkillController GetSample(SkillData skill, int level, Character? reader) =>
        SkillTypes.Create(skill.SkillKey)!.ToSample(this, skill, level, reader);

    public Dictionary<SkillName, SkillData> GetAllSkills() => _definitions.ToDictionary(pair => pair.Key, pair => pair.Value.Clone());

    public SkillAttribute GetSkillAttribute(SkillName skill) => GetSkillRef(skill)?.SkillAttribute ?? SkillAttribute.None;

    /// <summary>Whether children of this skill count as weapon skills.</summary>
    public bool IsWeaponParent(SkillName parent) =>
        parent != SkillName.None && (parent.IsWeaponSkill() || GetSkillRef(parent)?.SkillCategory == SkillCategory.Weapon);

    /// <summary>High-tier skills that need it.</summary>
    public List<SkillName> GetHigherSkillNames(SkillName requiredSkill) =>
        [.. _definitions.Values
            .Where(skill => skill.ParentSkill == SkillName.None && skill.Tier > MaxParentTier)
            .Where(skill => skill.Prerequisite.Any(prerequisite => prerequisite.Key == requiredSkill))
            .Select(skill => skill.SkillKey)];

    /// <summary>Skills that combine this one with others.</summary>
    public List<SkillData> GetCombinationsWith(SkillName requiredSkill) =>
        _skills.FindAll(skill => skill.IsCombination && skill.Prerequisite.Any(prerequisite => prerequisite.Key == requiredSkill));

    /// <summary>Skills that have children, or that need several others.</summary>
    public List<SkillData> GetCombinationSkills() =>
        _skills.FindAll(skill => skill.ChildSkills is not null || skill.IsCombination);

    /// <summary>Skills that a spirit stone may strengthen, in table order.</summary>
    public List<SkillName> GetEquipStoneSkills() => _equipStoneSkills.ConvertAll(skill => skill.SkillKey);

    public void Dispose() => _skills = [];

    private void Register(List<SkillData> table)
    {
        foreach (var skill in table)
        {
            if (!_definitions.TryAdd(skill.SkillKey, skill))
                Log.Error($"[Skill] {skill.SkillKey} is defined twice; the second definition is ignored.");
        }
    }

    private void LinkChildren()
    {
        foreach (var row in _skills)
        {
            var child = _definitions[row.SkillKey];
            if (child.ParentSkill == SkillName.None)
                continue;
            if (GetSkillRef(child.ParentSkill) is not { } parent)
                Log.Error($"[Skill] {child.SkillKey}: its parentSkill {child.ParentSkill} has no definition.");
            else if (parent.Tier <= MaxParentTier && !(parent.ChildSkills ??= []).Contains(child.SkillKey))
                parent.ChildSkills.Add(child.SkillKey);
        }
    }
}
