namespace Quorvane.Battle;

public enum SelectType
{
    Levelup = 0,
    Free = 1,
    BuyScroll = 2,
}

/// <summary>Some skill cards to pick from, in one or more phases.</summary>
public sealed class SkillCardChoice(SelectType type) : BattleChoice
{
    private const int BestOfferLevel = 10;
    private const int SellPricePerTier = 10;
    private const string TakeAllLesson = "TakeAll";

    private readonly List<SkillData> _selected = [];

    public SelectType Type => type;

    /// <summary>One per phase; −1 picks at random.</summary>
    public IReadOnlyList<int> Tiers { get; init; } = [-1];

    public int CardCount { get; init; } = Player.DefaultCardCount;

    /// <summary>How many cards the hero gets in each phase.</summary>
    public int SelectCount { get; init; } = 1;

    public bool AllowsReroll { get; init; } = true;
    public bool IgnoresLevel { get; init; }

    /// <summary>From 0.</summary>
    public int Phase { get; private set; }

    public IReadOnlyList<SkillData> Cards { get; private set; } = [];
    public IReadOnlyList<SkillData> Selected => _selected;

    /// <summary>Once per battle in chapter 2, the best cards are offered.</summary>
    public bool IsBestOffer => IsMainLevelUp && Battle.GetConvertBattleLevel() == 1 && Hero.PlayerState.Level >= BestOfferLevel
        && Battle.CardAllowance.HasBestOffer;

    /// <summary>Whether this offer teaches taking all cards at once; there is then no other way out.</summary>
    public bool IsGuidedTakeAll => IsBestOffer && !Battle.StageManager.HasLearned(TakeAllLesson);

    /// <summary>From the third chapter on, or as soon as the player has learned it.</summary>
    public bool CanTakeAll => IsMainLevelUp && (Battle.GetConvertBattleLevel() > 1 || Battle.StageManager.HasLearned(TakeAllLesson));

    /// <summary>Lucky coins the hero gets for selling the offer.</summary>
    public int SellPrice => Cards.Count == 0 ? 0 : (Cards[0].Tier + 1) * SellPricePerTier;

    private bool IsMainLevelUp => type == SelectType.Levelup && Battle.BattleContents == BattleContents.MainStage;

    /// <summary>Ten cards for battles too short to level up in; the last two are of a high tier.</summary>
    public static SkillCardChoice HeadStart() => new(SelectType.Free) { Tiers = [-1, -1, -1, -1, (int)Tier.A], SelectCount = 2 };

    /// <summary>Deals new cards for this phase; false when there are none.</summary>
    public bool Deal()
    {
        _selected.Clear();
        Cards = Battle.SkillManager.GetSkillCards(Hero, new SkillCardRequest(Hero, CardCount)
        {
            IgnoresLevel = IgnoresLevel,
            Tier = IsBestOffer ? (int)Tier.SS : Tiers[Phase],
            AttributeWeightPoints = SkillManager.GetSkillCardAttributeWeightPoints(Hero, Hero.PlayerState.MasteryPoints),
        });
        return Cards.Count > 0;
    }

    /// <summary>Selects or deselects a card; false when the selection is full.</summary>
    public bool Toggle(SkillData card)
    {
        if (_selected.Remove(card))
            return true;
        if (_selected.Count >= SelectCount)
            return false;
        _selected.Add(card);
        return true;
    }

    /// <summary>Gives the hero the selected cards; true when another phase follows and has to be dealt.</summary>
    public bool Apply()
    {
        if (IsBestOffer)
            Battle.CardAllowance.HasBestOffer = false;
        foreach (var card in _selected)
            Grant(card);
        return ++Phase < Tiers.Count;
    }

    /// <summary>Selects every card, however many may be picked.</summary>
    public bool TakeAll()
    {
        if (Battle.CardAllowance.TakeAlls < 1)
            return false;
        Battle.CardAllowance.TakeAlls--;
        Battle.StageManager.RecordLesson(TakeAllLesson);
        _selected.Clear();
        _selected.AddRange(Cards);
        return true;
    }

    public override void Decide()
    {
        do
            AutoSelect();
        while (Apply() && Deal());
    }

    /// <summary>Selects what auto play would take.</summary>
    public void AutoSelect()
    {
        if (IsBestOffer)
            TakeAll();
        while (_selected.Count < SelectCount && PickNext() is { } card)
            Toggle(card);
    }

    private SkillData? PickNext() =>
        SkillManager.PickAutoNormalSkillFromCurrentCards([.. Cards.Where(card => !_selected.Contains(card))]);

    protected internal override bool Prepare()
    {
        if (!Deal())
            return false;
        // Not earlier: an augment choice may come first.
        if (CardCount > Player.DefaultCardCount)
            Battle.Screen?.ShowLuckySkill();
        return true;
    }
}
