namespace Quorvane.BattleUi;

/// <summary>Some skill cards; the hero gets one or more of them.</summary>
internal sealed class PopupSelectSkill : ChoicePopup<SkillCardChoice>
{
    private const string SkipKey = "SkillAnimationSkip";
    private const float MaxButtonWidth = 480;

    /// <summary>A scroll can be sold while its reel runs, so this gives time to decide.</summary>
    private const int ExtraTurnsOfScroll = 24;

    private readonly Flow _cards = Column().Spaced(24).At(40, 446);
    private readonly AutoAction _autoPick;
    private readonly bool _isScroll;
    private bool _hasShownGuide;

    public PopupSelectSkill(SkillCardChoice choice) : base(choice)
    {
        _isScroll = choice.Type == SelectType.BuyScroll;
        _autoPick = new AutoAction(Battle, BattleAutoPlayState.WaitingSkillSelect, PickAutomatically);
    }

    private IEnumerable<SkillCard> Cards => _cards.Children.OfType<SkillCard>();

    private bool IsReady => IsOpen && !IsClosing && Cards.All(static card => card.IsRevealed);

    private CardAllowance Allowance => Battle.CardAllowance;

    private string PreferenceKey => $"{Battle.BattleContents}_{SkipKey}";

    private static Func<string> TitleOf(SelectType type) => type switch
    {
        SelectType.BuyScroll => static () => Lang.K.main_buy_scroll,
        SelectType.Free => static () => Lang.K.main_select_skill,
        _ => static () => Lang.K.main_level_up,
    };

    protected override Node Build() => Sheet(TitleOf(Choice.Type), SelectionPrompt(), PhaseDots(), _cards, Buttons(), BottomControls());

    protected override void OnOpening() => Deal();

    protected override void OnStep(float seconds)
    {
        _autoPick.Step(seconds, IsOnTop && IsReady && !_isScroll);
        if (IsReady && Choice.IsGuidedTakeAll && !_hasShownGuide)
        {
            _hasShownGuide = true;
            Start(Guide("btnGetAllSkills", "main_tutorial_selectallskill_dialogue_0", "main_tutorial_selectallskill_dialogue_1"));
        }
        if (_isScroll && IsReady)
            LearnScrollSkill();
    }

    private Label SelectionPrompt() => Label("txtSkillSelect", () => (Choice.Selected.Count, Choice.SelectCount), static count => count.SelectCount > 1
            ? Lang.K.main_popup_selectskill_txt_desc(count.Count, count.SelectCount)
            : Lang.K.main_popup_selectskill_desc(count.SelectCount))
        .Sized(36).Outlined().At(40, 366, 1000, 60).ShownWhile(() => !_isScroll);

    private Flow PhaseDots()
    {
        var dots = Row().Spaced(18).Along(Align.Middle).At(340, 176, 400, 44).ShownWhile(() => Choice.Tiers.Count > 1);
        for (var phase = 0; phase < Choice.Tiers.Count; phase++)
        {
            var dotPhase = phase;
            dots.Add(Icon("diamond", 30).Bound(() => Choice.Phase == dotPhase, static (dot, isCurrent) =>
            {
                dot.Tint = isCurrent ? Palette.Value : Palette.Muted;
                dot.Scale = new Vector2(isCurrent ? 1.5f : 1);
            }));
        }
        return dots;
    }

    private Flow Buttons()
    {
        var row = Row(
            Button("btnRefreshSkill", () => Reroll(isAd: false), () => $"{Lang.K.main_refresh} {Allowance.Rerolls}/{Allowance.MaxRerolls}")
                .Guarded().WithIcon("ui_refresh", 50).ShownWhile(() => Choice.AllowsReroll && Allowance.Rerolls > 0).Sharing(),
            Button("btnRefreshSkillAD", RerollForAd, () => $"{Lang.K.main_refresh} {Allowance.AdRerolls}/{CardAllowance.MaxAdRerolls}")
                .Guarded().NotYetUnless(() => Allowance.AdRerolls > 0, static () => Lang.K.main_soldout_ad)
                .WithIcon("ui_gift", 50).ShownWhile(() => Choice.AllowsReroll && Allowance.Rerolls < 1 && !IsEarlyChapter).Sharing(),
            Button("btnChooseRest", ChooseRest, static () => Lang.K.main_popup_selectskill_auto).ShownWhile(() => Choice.Tiers.Count > 1).Sharing(),
            Button("btnGetAllSkills", RequestTakeAll, () => $"{Lang.K.main_popup_selectskill_getall} {Allowance.TakeAlls}/{CardAllowance.MaxTakeAlls}")
                .Primary().NotYetUnless(() => Allowance.TakeAlls > 0, static () => Lang.K.main_soldout_ad)
                .WithIcon("ui_gift", 50).ShownWhile(() => Choice.CanTakeAll || Choice.IsGuidedTakeAll).Sharing(),
            Button("btnSell", Sell, Label(static () => Lang.K.main_sell).Styled(TextStyles.Button),
                Icon("atlas_main_icon_luckycoin", 56), Label("txtSellPrice", () => $"+{Choice.SellPrice}").Styled(TextStyles.Button))
                .ShownWhile(() => _isScroll).Sharing(),
            OwnSkillsButton().Sharing())
            .Spaced(20).ShownWhile(() => _isScroll ? !IsClosing : IsReady);
        // In the first chapter there is only one button, which would look lost at full width.
        return row.Bound(() => Math.Min(1000, row.Children.Count(static button => button.IsShown) * MaxButtonWidth),
            static (row, width) => row.At(540 - width / 2, 1520, width, 122));
    }

    private Node BottomControls() => Group(
        Toggle("toggleSkip", () => Preferences.IsOn(PreferenceKey), SetSkipping, () => Lang.K.main_skip_animation)
            .Padded(16, 0, 32, 0).OnPill().Pinned(0.5f, 0),
        Button("btnConfirm", Apply, () => Lang.K.main_confirm)
            .Primary().EnabledWhile(() => Choice.Selected.Count >= Choice.SelectCount).Wide(400).Pinned(0.5f, 0, 0, 96)
            .ShownWhile(() => Choice is { SelectCount: > 1, Selected.Count: > 0 }))
        .At(40, 1680, 1000, 220).ShownWhile(() => !_isScroll);

    /// <summary>The first chapters have no rerolls for advertisements.</summary>
    private bool IsEarlyChapter => Battle is { BattleContents: BattleContents.MainStage, IsChallengeMode: false, BattleLevel: < 2 };

    private void Deal()
    {
        _cards.Clear();
        _cards.Gap = Choice.Cards.Count > 3 ? 20 : 24;
        var height = Choice.Cards.Count > 3 ? SkillCardView.LowHeight : SkillCardView.NormalHeight;
        foreach (var skill in Choice.Cards)
        {
            _cards.Add(new SkillCard(skill, Hero, height, Pick)
            {
                MayClick = () => IsReady,
                IsEnabled = !_isScroll && !Choice.IsGuidedTakeAll,
                // With several picks a click only marks, so a quick Return is meant for the confirm button.
                ReactionTime = Choice.SelectCount > 1 ? 0 : null,
            }.Guarded());
        }
        SFXManager.Instance.PlaySound(SFXType.ShowItemUI);
        foreach (var (index, card) in Cards.Index())
            card.Spin(_isScroll ? ExtraTurnsOfScroll : index);
        SkipReveal();
    }

    private void SetSkipping(bool isOn)
    {
        Preferences.SaveSwitch(PreferenceKey, isOn);
        SkipReveal();
    }

    /// <summary>Also stops cards that are spinning.</summary>
    private void SkipReveal()
    {
        if (_isScroll || !Preferences.IsOn(PreferenceKey))
            return;
        foreach (var card in Cards)
            card.Unfold();
    }

    private void Pick(SkillCard card)
    {
        _autoPick.Restart();
        Select(card);
        if (Choice.SelectCount == 1)
            Apply();
    }

    private void Select(SkillCard card)
    {
        Choice.Toggle(card.Skill);
        card.IsSelected = Choice.Selected.Contains(card.Skill);
    }

    /// <summary>Makes all picks before a short fight at once, for players who have made them often.</summary>
    private void ChooseRest()
    {
        if (!IsReady)
            return;
        _autoPick.Restart();
        Choice.Decide();
        Close();
    }

    private void PickAutomatically()
    {
        Battle.SetAutoPlayStatus(BattleAutoPlayState.SelectingSkill);
        Choice.AutoSelect();
        foreach (var card in Cards)
            card.IsSelected = Choice.Selected.Contains(card.Skill);
        Apply();
    }

    private void Apply()
    {
        if (IsClosing)
            return;
        var notChosen = Cards.Where(card => !Choice.Selected.Contains(card.Skill)).ToList();
        var hasNextPhase = Choice.Apply();
        ShrinkAway(notChosen, () =>
        {
            if (hasNextPhase && Choice.Deal())
                Deal();
            else
                Close();
        });
    }

    private void Reroll(bool isAd)
    {
        if (!IsReady || Choice.IsGuidedTakeAll || (isAd ? Allowance.AdRerolls : Allowance.Rerolls) < 1 || !Choice.Deal())
            return;
        _autoPick.Restart();
        if (isAd)
            Allowance.AdRerolls--;
        else
            Allowance.Rerolls--;
        Deal();
    }

    private void RerollForAd() => AdManager.Instance.ShowReward(_ => Reroll(isAd: true), "refreshSkillCard");

    private void RequestTakeAll()
    {
        if (!IsReady)
            return;
        if (Choice.IsGuidedTakeAll)
            TakeAllCards();
        else
            AdManager.Instance.ShowReward(_ => TakeAllCards(), "getAllCardInGame");
    }

    private void TakeAllCards()
    {
        _autoPick.Restart();
        if (!Choice.TakeAll())
            return;
        foreach (var card in Cards)
            card.IsSelected = true;
        Apply();
        UIManager.Instance.PopToastMessage(Lang.K.main_panel_battle_getallskill);
    }

    /// <summary>A scroll holds one skill; the hero learns it when the reel stands still, unless it was sold before.</summary>
    private void LearnScrollSkill()
    {
        Select(Cards.First());
        Choice.Apply();
        Battle.Choices.Add(new GainedSkillsChoice([.. Choice.Selected]), isPrimary: true);
        Close();
    }

    private void Sell()
    {
        Hero.AddLuckyCoin(Choice.SellPrice);
        Close();
    }
}
