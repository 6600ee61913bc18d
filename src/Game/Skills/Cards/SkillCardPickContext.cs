namespace Quorvane.Skills;

/// <summary>What the card picker knows of a fighter; also a stand-in for fighters that aren't there.</summary>
public sealed class SkillCardPickContext
{
    /// <summary>Owned levels by text key.</summary>
    public Dictionary<string, int> skillLevels = [];

    public HashSet<SkillName> ownedSkillKeys = [];

    /// <summary>How many skills of each element the fighter has.</summary>
    public Dictionary<SkillAttribute, int> ownAttributes = [];

    public SkillName equippedWeaponType = SkillName.None;
    public bool isChallengeMode;
    public int luckyPoint;

    /// <summary>Per parent the modular skills owned below it.</summary>
    public Dictionary<SkillName, HashSet<SkillName>> ownedModularSkills = [];

    /// <summary>A copy without the lucky points: those belong to one run.</summary>
    public SkillCardPickContext Clone() => new()
    {
        skillLevels = new(skillLevels),
        ownedSkillKeys = [.. ownedSkillKeys],
        ownAttributes = new(ownAttributes),
        equippedWeaponType = equippedWeaponType,
        isChallengeMode = isChallengeMode,
        ownedModularSkills = ownedModularSkills.ToDictionary(pair => pair.Key, pair => pair.Value.ToHashSet()),
    };

    public int LevelOf(SkillName skill) => skill == SkillName.None ? 0 : skillLevels.GetValueOrDefault(SkillNameCache.Get(skill));

    public bool Owns(SkillName skill) =>
        skill != SkillName.None && (ownedSkillKeys.Contains(skill) || skillLevels.ContainsKey(SkillNameCache.Get(skill)));

    public IReadOnlySet<SkillName> ModularSkillsOf(SkillName parent) =>
        ownedModularSkills.TryGetValue(parent, out var owned) ? owned : System.Collections.Frozen.FrozenSet<SkillName>.Empty;

    /// <summary>The fighter has taken this card.</summary>
    public void Take(SkillData card)
    {
        var key = SkillNameCache.Get(card.skillKey);
        skillLevels[key] = skillLevels.GetValueOrDefault(key) + 1;
        Own(card);
    }

    public void Own(SkillData skill)
    {
        ownedSkillKeys.Add(skill.skillKey);
        if (!skill.IsModular || skill.parentSkill == SkillName.None)
            return;
        if (!ownedModularSkills.TryGetValue(skill.parentSkill, out var owned))
            ownedModularSkills[skill.parentSkill] = owned = [];
        owned.Add(skill.skillKey);
    }
}
