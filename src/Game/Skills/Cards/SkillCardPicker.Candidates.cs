namespace Quorvane.Skills;

// Which cards the fighter may be offered at all.
public sealed partial class SkillCardPicker
{
    private readonly List<SkillData> _base = [];
    private readonly List<SkillData> _children = [];
    private readonly List<SkillData> _modular = [];

    private void FindCandidates()
    {
        foreach (var skill in _manager.Skills)
        {
            if (skill.IsModular || _context.Owns(skill.skillKey) || !IsSelectable(skill))
                continue;
            if (skill.parentSkill == SkillName.None)
                _base.Add(skill);
            else if (_context.Owns(skill.parentSkill))
                _children.Add(skill);
        }
        if (_request.BattleType == BattleContents.PVP)
            return;
        foreach (var parent in _context.ownedSkillKeys)
        {
            if (IsModularParent(parent))
                AddModularCards(parent);
        }
    }

    private void AddModularCards(SkillName parent)
    {
        var owned = _context.ModularSkillsOf(parent);
        foreach (var name in ModularSkillData.GetModularSkill(parent))
        {
            if (owned.Contains(name) || _context.LevelOf(name) > 0 || _manager.GetSkillRef(name) is not { IsModular: true } definition
                || !PrerequisitesPass(definition))
                continue;
            var card = definition.Clone();
            card.parentSkill = parent;
            _modular.Add(card);
        }
    }

    private bool HasBaseLeft() => _base.Exists(card => !IsSelected(card));

    private List<SkillData> Base(int tier) => Preferred(_base.FindAll(card => card.tier == tier && !IsSelected(card)));

    private List<SkillData> Regular(int tier) => [.. Base(tier), .. Special(tier)];

    private List<SkillData> Special(int tier) =>
    [
        .. Preferred(_modular.FindAll(card => card.tier == tier && IsOfferable(card))),
        .. Preferred(_children.FindAll(card => card.tier == tier && !IsSelected(card))),
    ];

    /// <summary>Plain stat cards that fill an offer.</summary>
    private List<SkillData> Status(int tier) => _manager.Skills.FindAll(skill =>
        skill.tier == tier && skill.skillCategory == SkillCategory.Status && IsWithinMaxTier(skill) && HasAppeared(skill)
        && skill.prerequisite.Length == 0 && IsBelowMaxLevel(skill) && !_selected.Exists(card => card.skillKey == skill.skillKey));

    private bool IsOfferable(SkillData modular) =>
        !IsSelected(modular)
        && _selected.Count(card => card.IsModular && card.parentSkill == modular.parentSkill) < _modularParentCap;

    private List<SkillData> Preferred(List<SkillData> cards)
    {
        if (IsTierFixed || _request.Category == SkillCategory.Normal)
            return cards;
        var preferred = cards.FindAll(card => card.skillCategory == _request.Category);
        return preferred.Count > 0 ? preferred : cards;
    }

    private bool IsSelectable(SkillData skill) =>
        !_request.ExcludeSkills.Contains(skill.skillKey)
        && skill.skillCategory is not (SkillCategory.None or SkillCategory.Status or SkillCategory.Buff)
        && !NeedsWeaponInPvp(skill)
        && (skill.skillCategory != SkillCategory.Weapon || skill.skillKey == _context.equippedWeaponType)
        && IsWithinMaxTier(skill) && HasAppeared(skill) && PrerequisitesPass(skill);

    /// <summary>Between players a skill must not depend on a weapon that the other side may lack.</summary>
    private bool NeedsWeaponInPvp(SkillData skill) =>
        _request.BattleType == BattleContents.PVP && !skill.IsWeaponLine
        && skill.prerequisite.Any(needed => _manager.GetSkillRef(needed.key) is { } other && IsWeaponRelated(other));

    private bool IsWithinMaxTier(SkillData skill) => _request.MaxTier < 0 || skill.tier <= _request.MaxTier;

    private bool HasAppeared(SkillData skill) =>
        skill.appearChapter <= _chapter && (_request.IgnoreLevel || skill.appearLevel <= _request.CharacterLevel);

    private bool PrerequisitesPass(SkillData skill)
    {
        if (skill.prerequisite.Length == 0)
            return true;
        return skill.requireAllPrerequisites ? skill.prerequisite.All(IsMet) : skill.prerequisite.Any(IsMet);
    }

    private bool IsMet(SkillData.SkillPrerequiste needed) => _context.LevelOf(needed.key) >= needed.level;

    private bool IsBelowMaxLevel(SkillData skill) => _context.LevelOf(skill.skillKey) < Math.Max(1, skill.maxLevel);

    private bool IsModularParent(SkillName skill) => ModularSkillData.IsParent(skill) && _manager.GetSkillRef(skill)?.IsModular == false;

    private bool IsWeaponRelated(SkillData skill) =>
        skill.IsWeaponLine || skill.IsModular && _manager.GetSkillRef(skill.parentSkill)?.skillCategory == SkillCategory.Weapon;

    private static bool IsCombination(SkillData skill) =>
        skill is { skillCategory: SkillCategory.Normal, requireAllPrerequisites: true, prerequisite.Length: >= 2 };
}
