namespace Quorvane.Skills;

/// <summary>
/// Deals one offer of skill cards. The more weapon cards a hero has, the more draws go to them;
/// level and luck raise the tiers; elements and lines that he already has come up more often.
/// </summary>
public sealed partial class SkillCardPicker
{
    private const int TierRolls = 8;
    private const float NewTier0BaseSkillRatio = 0.3f;
    private const int ChallengeCardOffset = 10;

    /// <summary>How often an offer holds at most 1, 2 or 3 modular cards of the same parent.</summary>
    private static readonly float[] ModularParentCapWeights = [40, 40, 20];

    private readonly SkillManager _manager;
    private readonly SkillCardPickContext _context;
    private readonly SkillCardRequest _request;
    private readonly RandomSource _random = Session.Current.World.Random;
    private readonly List<SkillData> _selected = [];
    private readonly bool _isFirstChapter;
    private readonly int _chapter;
    private readonly int _topTier;
    private int _modularParentCap;

    public SkillCardPicker(SkillManager manager, SkillCardPickContext context, SkillCardRequest request)
    {
        (_manager, _context, _request) = (manager, context, request);
        _isFirstChapter = request is { BattleType: BattleContents.MainStage, Chapter: 0 };
        _chapter = ChapterOf(request.BattleType, request.Chapter, context.IsChallengeMode);
        _topTier = manager.Skills.Count == 0 ? 0 : manager.Skills.Max(skill => skill.Tier);
    }

    private bool IsTierFixed => _request.Tier >= 0;

    /// <summary>The last chapter whose cards such a battle deals, counted from 0.</summary>
    public static int ChapterOf(BattleContents contents, int level, bool isChallenge) => Math.Max(
        ContentLevels.GetConvertContentsLevel(contents, level),
        ContentLevels.GetContentsUnlockLevel(contents)) + (isChallenge ? ChallengeCardOffset : 0);

    /// <summary>Copies of the chosen definitions; fewer than wanted when there is nothing left to offer.</summary>
    public List<SkillData> Deal()
    {
        if (_request.Count < 1)
            return _selected;
        _modularParentCap = Math.Min(Gambler.GetRandomIndex(ModularParentCapWeights) + 1, _request.Count);
        FindCandidates();
        if (_request.GuaranteeCombinationSkill)
            Select(PickCombination());
        while (_selected.Count < _request.Count && Select(PickNext()))
        {
        }
        while (_selected.Count < _request.Count && Select(PickStatCard()))
        {
        }
        return _selected;
    }

    /// <summary>False when there was no card.</summary>
    private bool Select(SkillData? card)
    {
        if (card is null)
            return false;
        _selected.Add(card.Clone());
        return true;
    }

    private bool IsSelected(SkillData card)
    {
        foreach (var selected in _selected)
        {
            if (selected.SkillKey == card.SkillKey && selected.ParentSkill == card.ParentSkill)
                return true;
        }
        return false;
    }

    private SkillData? PickNext()
    {
        var isWeapon = _random.NextFloat() < GetWeaponBucketRatio();
        return PickNewTier0Base(isWeapon)
            ?? PickNewBaseInFirstChapter(isWeapon)
            ?? WalkTiers(tier => PickFromBucket(RegularCards(tier), isWeapon))
            ?? (isWeapon || _isFirstChapter ? WalkTiers(tier => PickFromBucket(RegularCards(tier), !isWeapon)) : null);
    }

    private SkillData? PickNewTier0Base(bool isWeapon)
    {
        if (IsTierFixed || !HasUnselectedBase() || _random.NextFloat() > NewTier0BaseSkillRatio)
            return null;
        var candidates = BaseCards(0).Where(card => IsWeaponRelated(card) == isWeapon).ToList();
        return isWeapon ? PickUniform(candidates) : PickWeighted(candidates);
    }

    /// <summary>In the first chapter a low-level hero gets new skills rather than upgrades.</summary>
    private SkillData? PickNewBaseInFirstChapter(bool isWeapon)
    {
        if (!_isFirstChapter || !HasUnselectedBase() || _random.NextFloat() > Math.Max(0, 1 - 0.1f * (_request.CharacterLevel - 1)))
            return null;
        return WalkTiers(tier => PickFromBucket(BaseCards(tier), isWeapon));
    }

    /// <summary>A combined skill, from the rolled tier only.</summary>
    private SkillData? PickCombination()
    {
        var tier = IsTierFixed ? _request.Tier : RollTier();
        return PickWeighted(RegularCards(tier).Where(static skill => skill is { SkillCategory: SkillCategory.Normal, IsCombination: true }).ToList());
    }

    private SkillData? PickStatCard()
    {
        if (!IsTierFixed)
        {
            for (var roll = 0; roll < TierRolls; roll++)
            {
                if (PickWeighted(StatCards(RollTier())) is { } rolled)
                    return rolled;
            }
        }
        return WalkDown(IsTierFixed ? _request.Tier : _topTier, tier => PickWeighted(StatCards(tier)));
    }

    /// <summary>Searches down from a rolled tier, or after some misses from the top.</summary>
    private SkillData? WalkTiers(Func<int, SkillData?> pick)
    {
        if (IsTierFixed)
            return WalkDown(_request.Tier, pick);
        for (var roll = 0; roll < TierRolls; roll++)
        {
            if (WalkDown(RollTier(), pick) is { } card)
                return card;
        }
        return WalkDown(_topTier, pick);
    }

    private static SkillData? WalkDown(int tier, Func<int, SkillData?> pick)
    {
        for (; tier >= 0; tier--)
        {
            if (pick(tier) is { } card)
                return card;
        }
        return null;
    }

    private int RollTier() => SkillManager.GetRandomTier(_request.CharacterLevel, _context.LuckyPoint);
}
