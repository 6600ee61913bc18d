namespace Quorvane.BattleUi;

/// <summary>Skills dropped by a beaten boss, revealed one after another. The hero takes the marked one.</summary>
internal sealed class PopupBossSkillSelect : ChoicePopup<BossSkillChoice>
{
    private const float RevealInterval = 0.3f;

    private readonly Flow _cards = Column().Spaced(24).At(40, 446);
    private readonly AutoAction _autoPick;

    public PopupBossSkillSelect(BossSkillChoice choice) : base(choice) =>
        _autoPick = new AutoAction(Battle, BattleAutoPlayState.WaitingSkillSelect, PickAutomatically);

    private IEnumerable<SkillCard> Cards => _cards.Children.OfType<SkillCard>();

    private SkillCard? MarkedCard => Cards.FirstOrDefault(static card => card.IsSelected);

    protected override Node Build() => Sheet(static () => Lang.K.main_popup_bossskillselect_title,
        Label("txtDesc", static () => Lang.K.main_popup_bossskillselect_desc).Sized(36).Outlined().At(40, 366, 1000, 60), _cards,
        Row(OwnSkillsButton().Sharing(),
            Button("btnConfirm", Confirm, static () => Lang.K.main_confirm).Primary().Sharing().ShownWhile(() => MarkedCard is not null))
            .Spaced(24).At(140, 1520, 800, 122).ShownWhile(() => !IsClosing));

    protected override void OnOpening()
    {
        foreach (var (index, skill) in Choice.Cards.Index())
        {
            // The click only marks it, so a quick Return is meant for the confirm button.
            var card = new SkillCard(skill, Hero, SkillCardView.NormalHeight, Mark) { Opacity = 0, ReactionTime = 0 };
            _cards.Add(card);
            card.Delay(0).After(RevealInterval * index).Then(() =>
            {
                card.Opacity = 1;
                card.Unfold();
                SFXManager.Instance.PlaySound(SFXType.ShowItemUI);
            });
        }
    }

    protected override void OnStep(float seconds) => _autoPick.Step(seconds, IsOnTop && !IsClosing && Cards.All(static card => card.IsRevealed));

    private void Mark(SkillCard marked)
    {
        if (IsClosing || !marked.IsRevealed)
            return;
        _autoPick.Restart();
        foreach (var card in Cards)
            card.IsSelected = card == marked;
    }

    private void Confirm()
    {
        if (MarkedCard is not { } card || IsClosing)
            return;
        Choice.Take(card.Skill);
        ShrinkAway(Cards.Where(other => other != card).ToList(), Close);
    }

    private void PickAutomatically()
    {
        Battle.SetAutoPlayStatus(BattleAutoPlayState.SelectingSkill);
        if (MarkedCard is null && SkillManager.PickAutoNormalSkillFromCurrentCards(Choice.Cards) is { } skill)
            Mark(Cards.First(card => card.Skill == skill));
        Confirm();
    }
}
