namespace Quorvane.BattleUi;

/// <summary>A closed book; once it is open, the hero learns one of its skills.</summary>
internal sealed class PopupSkillBook : ChoicePopup<SkillBookChoice>
{
    private const float OpeningTime = 1;

    private readonly Flow _cards = Column().Spaced(24).At(40, 446);
    private readonly UIButton _book;
    private readonly AutoAction _autoOpen;
    private readonly AutoAction _autoPick;
    private bool _isOpening;
    private bool _isBookOpen;

    public PopupSkillBook(SkillBookChoice choice) : base(choice)
    {
        _autoOpen = new AutoAction(Battle, BattleAutoPlayState.WaitingSkillBookOpen, OpenBook);
        _autoPick = new AutoAction(Battle, BattleAutoPlayState.WaitingSkillBookSelect, PickAutomatically);
        _book = Touchable("btnBook", OpenByHand, Icon($"ItemIcon_Book_{(int)choice.Tier}", 420)).As(KeyRole.Next).Sized(520, 520).CenterAt(540, 860)
            .ShownWhile(() => !_isBookOpen);
    }

    protected override Node Build() => Sheet(static () => Lang.K.main_select_skill,
        Icon("rays", 900).Tinted(Palette.Of(Choice.Tier)).CenterAt(540, 860).Faded(0.5f).Rotating().ShownWhile(() => !_isBookOpen), _book,
        Label("txtClickDesc", static () => Lang.K.main_popup_skillbook_open)
            .Sized(36).Outlined().At(40, 1180, 1000, 80).ShownWhile(() => !_isOpening && !_isBookOpen),
        _cards, OwnSkillsButton().At(340, 1520, 400, 122).ShownWhile(() => _isBookOpen && !IsClosing));

    private IEnumerable<SkillCard> Cards => _cards.Children.OfType<SkillCard>();

    protected override void OnStep(float seconds)
    {
        _autoOpen.Step(seconds, IsOnTop && !_isOpening && !_isBookOpen);
        _autoPick.Step(seconds, IsOnTop && _isBookOpen && !IsClosing && Cards.All(static card => card.IsRevealed));
    }

    private void OpenByHand()
    {
        _autoOpen.Restart();
        OpenBook();
    }

    private void OpenBook()
    {
        if (_isOpening || _isBookOpen)
            return;
        _isOpening = true;
        SFXManager.Instance.PlaySound(SFXType.skill_book_open_01);
        if (Battle.IsAutoPlayMode)
            Battle.SetAutoPlayStatus(BattleAutoPlayState.OpeningSkillBook);
        _book.Animate(OpeningTime, Easing.CubicIn, progress =>
        {
            _book.Scale = new Vector2(1 + 0.3f * progress);
            _book.Rotation = 8 * MathF.Sin(progress * 40) * progress;
        }).Then(Reveal);
    }

    private void Reveal()
    {
        (_isOpening, _isBookOpen) = (false, true);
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
