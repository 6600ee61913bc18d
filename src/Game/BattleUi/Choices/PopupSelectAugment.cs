namespace Quorvane.BattleUi;

/// <summary>Three augments, one of which the hero keeps for the whole battle. Each can be rerolled once.</summary>
internal sealed class PopupSelectAugment : ChoicePopup<AugmentChoice>
{
    private const float AppearTime = 0.6f;

    private readonly Flow _slots = Column().Spaced(24).At(40, 446);
    private readonly AutoAction _autoPick;
    private SkillName _takenAugment = SkillName.None;
    private bool _isReady;

    public PopupSelectAugment(AugmentChoice choice) : base(choice)
    {
        _autoPick = new AutoAction(Battle, BattleAutoPlayState.WaitingAugmentSelect, PickAutomatically);
        for (var slot = 0; slot < choice.Offer.Count; slot++)
            _slots.Add(Slot(slot));
    }

    protected override Node Build() => Sheet(static () => Lang.K.main_select_augment,
        Label("txtDesc", static () => Lang.K.main_popup_selectskill_desc(1)).Sized(36).Outlined().At(40, 366, 1000, 60), _slots,
        OwnSkillsButton().At(340, 1520, 400, 122).ShownWhile(() => _isReady && !IsClosing));

    protected override void OnShown() => Delay(AppearTime).Then(() =>
    {
        _isReady = true;
        if (Choice.IsFirstOffer)
            Start(Guide("augment1", "main_tutorial_selectaugment_dialogue_0", "main_tutorial_selectaugment_dialogue_1"));
    });

    protected override void OnStep(float seconds) => _autoPick.Step(seconds, IsOnTop && _isReady && !IsClosing);

    private Node Slot(int slot)
    {
        var card = Touchable($"augment{slot}", () => Take(slot), FaceOf(slot)).As(KeyRole.Card).Sized(1000, SkillCardView.NormalHeight);
        card.Animate(0.26f, Easing.Pop, progress => card.Scale = new Vector2(progress)).After(0.1f * slot);
        return card;
    }

    /// <summary>Rebuilt after a reroll.</summary>
    private Node FaceOf(int slot)
    {
        var face = Group().Filling();
        return face.Bound(() => Choice.Offer[slot], (face, augment) =>
        {
            face.Clear();
            if (Battle.SkillManager.GetSkillRef(augment) is not { } skill)
                return;
            face.Add(Group().OnChoice(() => Palette.Of((Tier)skill.Tier)).Filling(), new SkillCardView(skill, Hero, false),
                // Still blocks touches when the button has gone, or another click would take the card below.
                Group(Button("btnRefreshSkill", () => Reroll(slot), Icon("ui_refresh", 46))
                        .Neutral().Guarded().Filling().ShownWhile(() => Choice.CanReroll(slot)))
                    .BlockingTouch().Sized(96, 92).Pinned(1, 0, 20, 20).ShownWhile(() => _isReady && !IsClosing && Choice.AllowsReroll));
        });
    }

    private void Reroll(int slot)
    {
        _autoPick.Restart();
        Choice.Reroll(slot);
        var card = _slots.Children[slot];
        card.Animate(0.26f, Easing.Pop, progress => card.Scale = new Vector2(progress));
    }

    private void PickAutomatically()
    {
        Battle.SetAutoPlayStatus(BattleAutoPlayState.SelectingAugment);
        Take(Choice.Offer.IndexOf(SkillManager.PickAutoAugmentSkillFromCurrentCards(Choice.Offer)));
    }

    private void Take(int slot)
    {
        if (!_isReady || IsClosing || _takenAugment != SkillName.None)
            return;
        _autoPick.Restart();
        _takenAugment = Choice.Offer[slot];
        Choice.Take(_takenAugment);
        ShrinkAway(_slots.Children.Where((_, index) => index != slot), Close);
    }
}
