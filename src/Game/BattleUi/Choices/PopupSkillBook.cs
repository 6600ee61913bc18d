namespace Quorvane.BattleUi;

/// <summary>A closed book; once it is open, the hero learns one of its skills.</summary>
internal sealed class PopupSkillBook : ChoicePopup<SkillBookChoice>
{
    private const float OpeningTime = 1000;

    private readonly Flow _cards = Column().Spaced(24).At(40, 446);
    private readonly UIButton _book;
    private readonly AutoPick _autoOpen;
    private readonly AutoPick _autoPick;
    private bool _isOpening;
    private bool _isOpen;

    public PopupSkillBook(SkillBookChoice choice) : base(choice)
    {
        _autoOpen = new AutoPick(Battle, BattleAutoPlayState.WaitingSkillBookOpen, OpenBook);
        _autoPick = new AutoPick(Battle, BattleAutoPlayState.WaitingSkillBookSelect, PickAutomatically);
        _book = Touchable("btnBook", OpenByHand, Icon($"ItemIcon_Book_{(int)choice.Tier}", 420)).As(KeyRole.Next).Sized(520, 520).Around(540, 860)
            .ShownWhile(() => !_isOpen);
    }

    protected override Node Build() => Sheet(static () => Lang.K.main_select_skill,
        Icon("rays", 900).Tinted(Palette.Of(Choice.Tier)).Around(540, 860).Faded(0.5f).Turning().ShownWhile(() => !_isOpen), _book,
        Label("txtClickDesc", static () => Lang.K.main_popup_skillbook_open)
            .Sized(36).Outlined().At(40, 1180, 1000, 80).ShownWhile(() => !_isOpening && !_isOpen),
        _cards, OwnSkillsButton().At(340, 1520, 400, 122).ShownWhile(() => _isOpen && !IsClosing));

    private IEnumerable<SkillCard> Cards => _cards.Children.OfType<SkillCard>();

    protected override void OnStep(float seconds)
    {
        _autoOpen.Step(seconds, IsOnTop && !_isOpening && !_isOpen);
        _autoPick.Step(seconds, IsOnTop && _isOpen && !IsClosing && Cards.All(static card => card.IsRevealed));
    }

    private void OpenByHand()
    {
        _autoOpen.Restart();
        OpenBook();
    }

    private void OpenBook()
    {
        if (_isOpening || _isOpen)
            return;
        _isOpening = true;
        SFXManager.Instance.PlaySound(SFXType.skill_book_open_01);
        if (Battle.IsAutoPlayMode)
            Battle.SetAutoPlayStatus(BattleAutoPlayState.OpeningSkillBook);
        _book.Animate(OpeningTime, Easing.CubicIn, progress =>
        {
            _book.Scale = new Vector2(1 + 0.3f * progress);
            _book.Turn = 8 * MathF.Sin(progress * 40) * progress;
        }).Then(Reveal);
    }

    private void Reveal()
    {
        (_isOpening, _isOpen) = (false, true);
        SFXManager.Instance.PlaySound(SFXType.ShowItemUI);
        foreach (var skill in Choice.Cards)
            _cards.Add(new SkillCard(skill, Hero, SkillCardView.NormalHeight, Pick));
        foreach (var card in Cards)
            card.Unfold();
    }

    private void Pick(SkillCard card)
    {
        if (IsClosing || !card.IsRevealed)
            return;
        _autoPick.Restart();
        card.IsSelected = true;
        Choice.Take(card.Skill);
        ShrinkAway(Cards.Where(other => other != card).ToList(), Close);
    }

    private void PickAutomatically()
    {
        Battle.SetAutoPlayStatus(BattleAutoPlayState.SelectingSkillBook);
        if (SkillManager.PickAutoNormalSkillFromCurrentCards(Choice.Cards) is { } skill)
            Pick(Cards.First(card => card.Skill == skill));
    }
}
