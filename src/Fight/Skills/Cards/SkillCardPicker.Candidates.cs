namespace Quorvane.Skills;

// Which cards the fighter may be offered at all.
public sealed partial class SkillCardPicker
{
    private readonly List<SkillData> _baseCards = [];
    private readonly List<SkillData> _childCards = [];
    private readonly List<SkillData> _modularCards = [];

    private void FindCandidates()
    {
        foreach (var skill in _manager.Skills)
        {
            if (skill.IsModular || _context.Owns(skill.SkillKey) || !IsSelectable(skill))
                continue;
            if (skill.ParentSkill == SkillName.None)
                _baseCards.Add(skill);
            else if (_context.Owns(skill.ParentSkill))
                _childCards.Add(skill);
        }
        if (_request.BattleType == BattleContents.PVP)
            return;
        foreach (var parent in _context.OwnedSkillKeys)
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
                || !MeetsPrerequisites(definition))
                continue;
            var card = definition.Clone();
            card.ParentSkill = parent;
            _modularCards.Add(card);
        }
    }

    private bool HasUnselectedBase() => _baseCards.Exists(card => !IsSelected(card));

    private List<SkillData> BaseCards(int tier) => Preferred(_baseCards.FindAll(card => card.Tier == tier && !IsSelected(card)));

    private List<SkillData> RegularCards(int tier) => [.. BaseCards(tier), .. SpecialCards(tier)];

    private List<SkillData> SpecialCards(int tier) =>
    [
        .. Preferred(_modularCards.FindAll(card => card.Tier == tier && IsOfferable(card))),
        .. Preferred(_childCards.FindAll(card => card.Tier == tier && !IsSelected(card))),
    ];

    /// <summary>Stat cards that fill up an offer once no skills are left.</summary>
    private List<SkillData> StatCards(int tier) => _manager.Skills.FindAll(skill =>
        skill.Tier == tier && skill.SkillCategory == SkillCategory.Status && IsWithinMaxTier(skill) && HasAppeared(skill)
        && skill.Prerequisite.Length == 0 && IsBelowMaxLevel(skill) && !_selected.Exists(card => card.SkillKey == skill.SkillKey));

    private bool IsOfferable(SkillData modular) =>
        !IsSelected(modular)
        && _selected.Count(card => card.IsModular && card.ParentSkill == modular.ParentSkill) < _modularParentCap;

    private List<SkillData> Preferred(List<SkillData> cards)
    {
        if (IsTierFixed || _request.Category == SkillCategory.Normal)
            return cards;
        var preferred = cards.FindAll(card => card.SkillCategory == _request.Category);
        return preferred.Count > 0 ? preferred : cards;
    }

    private bool IsSelectable(SkillData skill) =>
        !_request.ExcludeSkills.Contains(skill.SkillKey)
        && skill.SkillCategory is not (SkillCategory.None or SkillCategory.Status or SkillCategory.Buff)
        && !NeedsWeaponInPvp(skill)
        && (skill.SkillCategory != SkillCategory.Weapon || skill.SkillKey == _context.EquippedWeaponType)
        && IsWithinMaxTier(skill) && HasAppeared(skill) && MeetsPrerequisites(skill);

    /// <summary>In PvP a skill must not depend on a weapon that the other side may lack.</summary>
    private bool NeedsWeaponInPvp(SkillData skill) =>
        _request.BattleType == BattleContents.PVP && !skill.IsWeaponLine
        && skill.Prerequisite.Any(prerequisite => _manager.GetSkillRef(prerequisite.Key) is { } requiredSkill && IsWeaponRelated(requiredSkill));

    private bool IsWithinMaxTier(SkillData skill) => _request.MaxTier < 0 || skill.Tier <= _request.MaxTier;

    private bool HasAppeared(SkillData skill) =>
        skill.AppearChapter <= _chapter && (_request.IgnoresLevel || skill.AppearLevel <= _request.CharacterLevel);

    private bool MeetsPrerequisites(SkillData skill)
    {
        if (skill.Prerequisite.Length == 0)
            return true;
        return skill.RequireAllPrerequisites ? skill.Prerequisite.All(IsMet) : skill.Prerequisite.Any(IsMet);
    }

    private bool IsMet(SkillData.SkillPrerequisite prerequisite) => _context.LevelOf(prerequisite.Key) >= prerequisite.Level;

    private bool IsBelowMaxLevel(SkillData skill) => _context.LevelOf(skill.SkillKey) < Math.Max(1, skill.MaxLevel);

    private bool IsModularParent(SkillName skill) => ModularSkillData.IsParent(skill) && _manager.GetSkillRef(skill)?.IsModular == false;

    private bool IsWeaponRelated(SkillData skill) =>
        skill.IsWeaponLine || skill.IsModular && _manager.GetSkillRef(skill.ParentSkill)?.SkillCategory == SkillCategory.Weapon;
}
