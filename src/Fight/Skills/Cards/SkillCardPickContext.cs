namespace Quorvane.Skills;

/// <summary>What the card picker knows about a fighter; can also describe one that doesn't exist.</summary>
public sealed class SkillCardPickContext
{
    /// <summary>Owned levels by text key.</summary>
    public Dictionary<string, int> SkillLevels = [];

    public HashSet<SkillName> OwnedSkillKeys = [];

    /// <summary>How many skills of each element the fighter has.</summary>
    public Dictionary<SkillAttribute, int> OwnAttributes = [];

    public SkillName EquippedWeaponType = SkillName.None;
    public bool IsChallengeMode;
    public int LuckyPoint;

    /// <summary>Owned modular skills by parent.</summary>
    public Dictionary<SkillName, HashSet<SkillName>> OwnedModularSkills = [];

    /// <summary>A copy without the lucky points: those belong to one run.</summary>
    public SkillCardPickContext Clone() => new()
    {
        SkillLevels = new(SkillLevels),
        OwnedSkillKeys = [.. OwnedSkillKeys],
        OwnAttributes = new(OwnAttributes),
        EquippedWeaponType = EquippedWeaponType,
        IsChallengeMode = IsChallengeMode,
        OwnedModularSkills = OwnedModularSkills.ToDictionary(pair => pair.Key, pair => pair.Value.ToHashSet()),
    };

    public int LevelOf(SkillName skill) => skill == SkillName.None ? 0 : SkillLevels.GetValueOrDefault(SkillNameCache.Get(skill));

    public bool Owns(SkillName skill) =>
        skill != SkillName.None && (OwnedSkillKeys.Contains(skill) || SkillLevels.ContainsKey(SkillNameCache.Get(skill)));

    public IReadOnlySet<SkillName> ModularSkillsOf(SkillName parent) =>
        OwnedModularSkills.TryGetValue(parent, out var owned) ? owned : System.Collections.Frozen.FrozenSet<SkillName>.Empty;

    /// <summary>Records a card that was taken.</summary>
    public void Take(SkillData card)
    {
        var key = SkillNameCache.Get(card.SkillKey);
        SkillLevels[key] = SkillLevels.GetValueOrDefault(key) + 1;
        AddOwned(card);
    }

    public void AddOwned(SkillData skill)
    {
        OwnedSkillKeys.Add(skill.SkillKey);
        if (!skill.IsModular || skill.ParentSkill == SkillName.None)
            return;
        if (!OwnedModularSkills.TryGetValue(skill.ParentSkill, out var owned))
            OwnedModularSkills[skill.ParentSkill] = owned = [];
        owned.Add(skill.SkillKey);
    }
}
