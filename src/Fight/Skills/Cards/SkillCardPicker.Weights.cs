namespace Quorvane.Skills;

// How the candidates of a tier compete.
public sealed partial class SkillCardPicker
{
    private const float ModularRatio = 0.3f;
    private const int FocusLevel = 11;
    private const int MaxLineDepth = 7;

    /// <summary>Makes combined skills more likely, since few picks are left once a hero owns both halves.</summary>
    private const float CombinationWeight = 2;

    private readonly Dictionary<SkillName, float> _investments = [];
    private int _weaponCardCount = -1;

    private SkillData? PickFromBucket(List<SkillData> cards, bool isWeapon)
    {
        var bucket = cards.FindAll(card => IsWeaponRelated(card) == isWeapon);
        if (bucket.Count == 0)
            return null;
        return isWeapon ? PickUniform(bucket) : PickWithModularShare(bucket);
    }

    private SkillData? PickWithModularShare(List<SkillData> cards)
    {
        var modular = cards.FindAll(card => card.IsModular);
        var nonModular = cards.FindAll(card => !card.IsModular);
        if (nonModular.Count == 0)
            return PickBoostedModular() ?? PickWeighted(modular);
        if (modular.Count == 0 && (IsTierFixed || _request.BattleType == BattleContents.PVP))
            return PickWeighted(nonModular);
        if (_random.NextFloat() < ModularRatio && (PickBoostedModular() ?? PickWeighted(modular)) is { } upgrade)
            return upgrade;
        return PickWeighted(nonModular);
    }

    private SkillData? PickUniform(List<SkillData> cards) => cards.Count == 0 ? null : cards[_random.Range(0, cards.Count)];

    private SkillData? PickWeighted(List<SkillData> cards) => PickWeighted(cards, GetSkillWeight);

    private SkillData? PickWeighted(List<SkillData> cards, Func<SkillData, float> weightOf) =>
        cards.Count == 0 ? null : cards[Gambler.GetRandomIndex(cards.ConvertAll(card => weightOf(card)), _random)];

    private float GetSkillWeight(SkillData card) =>
        GetLineWeight(card) * GetAttributeWeight(card.SkillAttribute) * (card.IsCombination ? CombinationWeight : 1);

    private float GetAttributeWeight(SkillAttribute element)
    {
        if (element == SkillAttribute.None)
            return 1;
        var points = _request.AttributeWeightPoints is { } weightPoints
            ? weightPoints.GetValueOrDefault(element)
            : _context.OwnAttributes.GetValueOrDefault(element);
        return Math.Min(1.5f, 1 + 0.2f * MathF.Sqrt(Math.Max(0, points)));
    }

    /// <summary>High-level heroes see more of the lines they invested in.</summary>
    private float GetLineWeight(SkillData card) =>
        _request.CharacterLevel < FocusLevel ? 1 : Math.Min(1.6f, 1 + 0.15f * Math.Min(4, GetInvestment(GetLineRoot(card))));

    private SkillName GetLineRoot(SkillData skill)
    {
        if (skill.ParentSkill == SkillName.None)
            return skill.SkillKey;
        var lineRoot = skill.ParentSkill;
        for (var step = 0; step < MaxLineDepth && _manager.GetSkillRef(lineRoot) is { } parent && parent.ParentSkill != SkillName.None; step++)
            lineRoot = parent.ParentSkill;
        return lineRoot;
    }

    private float GetInvestment(SkillName lineRoot)
    {
        if (_investments.TryGetValue(lineRoot, out var cached))
            return cached;
        var investment = _manager.PlainSkillsOf(_context)
            .Where(skill => GetLineRoot(skill) == lineRoot)
            .Sum(skill => Math.Max(1, _context.LevelOf(skill.SkillKey)));
        foreach (var modular in _context.ModularSkillsOf(lineRoot))
        {
            var key = $"{SkillNameCache.Get(lineRoot)}_{SkillNameCache.Get(modular)}";
            investment += Math.Max(1, Math.Max(_context.SkillLevels.GetValueOrDefault(key), _context.LevelOf(modular)));
        }
        return _investments[lineRoot] = investment;
    }

    /// <summary>How often a draw goes to the weapon; grows with the weapon cards already taken.</summary>
    private float GetWeaponBucketRatio()
    {
        if (_isFirstChapter)
            return 0.5f;
        if (_weaponCardCount < 0)
            _weaponCardCount = CountWeaponCards();
        var ratio = 0.15f + 0.15f * Math.Clamp((_weaponCardCount - 1) / 7f, 0, 1);
        if (_request.CharacterLevel < FocusLevel)
            return ratio;
        var expected = (_request.CharacterLevel - 5) / 5 + 1;
        var missing = expected - _weaponCardCount;
        if (missing <= 0)
            return ratio;
        var ramp = Math.Clamp((_request.CharacterLevel - 10) / 5f, 0, 1);
        return Math.Max(0.07f, ratio * Math.Clamp(1 - ramp * 0.2f * missing, 0, 1));
    }

    private int CountWeaponCards()
    {
        var owned = _manager.PlainSkillsOf(_context).Where(IsWeaponRelated).Select(skill => skill.SkillKey).ToHashSet();
        foreach (var (parent, modular) in _context.OwnedModularSkills)
        {
            if (_manager.IsWeaponParent(parent))
                owned.UnionWith(modular);
        }
        return owned.Count;
    }

    /// <summary>A skill with many small upgrades may get a high-tier one early.</summary>
    private SkillData? PickBoostedModular()
    {
        if (IsTierFixed || _request.BattleType == BattleContents.PVP)
            return null;
        var (tier4, tier5) = (BoostedCards(4), BoostedCards(5));
        var chance4 = tier4.Count == 0 ? 0 : tier4.Max(BoostChanceOf);
        var chance5 = tier5.Count == 0 ? 0 : tier5.Max(BoostChanceOf);
        if (chance4 <= 0 && chance5 <= 0)
            return null;
        var draw = _random.NextFloat();
        if (draw < chance5)
            return Pick(tier5);
        return draw < chance5 + Math.Min(chance4, 1 - chance5) ? Pick(tier4) : null;

        SkillData? Pick(List<SkillData> cards) => PickWeighted(cards, card => Math.Max(0.0001f, BoostChanceOf(card) * GetSkillWeight(card)));
    }

    private List<SkillData> BoostedCards(int tier) =>
        _request.MaxTier >= 0 && _request.MaxTier < tier
            ? []
            : _modularCards.FindAll(card => card.Tier == tier && IsOfferable(card) && BoostChanceOf(card) > 0);

    /// <summary>The chance of a high-tier upgrade grows with the skill's upgrades, until it has one of that tier.</summary>
    private float BoostChanceOf(SkillData card)
    {
        var owned = _context.ModularSkillsOf(card.ParentSkill);
        var hasTier = owned.Any(modular => _manager.GetSkillRef(modular)?.Tier == card.Tier);
        var (perOwned, max) = card.Tier == 4 ? (0.1f, 0.5f) : (0.05f, 0.3f);
        return owned.Count < 3 || hasTier || _manager.IsWeaponParent(card.ParentSkill) ? 0 : Math.Min(max, perOwned * owned.Count);
    }
}
