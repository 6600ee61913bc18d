namespace Quorvane.BattleUi;

/// <summary>Shows the skills the hero has just learned, one after another.</summary>
internal sealed class PopupBattleShowSkill : ChoicePopup<GainedSkillsChoice>
{
    private const float MinDisplayTime = 0.5f;

    private readonly Node _card = Group().At(40, 700, 1000, SkillCardView.NormalHeight);
    private readonly AutoAction _autoContinue;
    private int _shownIndex = -1;
    private bool _canClose;

    public PopupBattleShowSkill(GainedSkillsChoice choice) : base(choice) =>
        _autoContinue = new AutoAction(Battle, BattleAutoPlayState.WaitingSkillSelect, Next);

    protected override Node Build() => Sheet(static () => Lang.K.main_popup_battleshowskill_title_0,
        TapAnywhere(Next), _card,
        Label("txtClose", static () => Lang.K.main_touch_close).Sized(36).Outlined().At(40, 1140, 1000, 80).ShownWhile(() => _canClose));

    protected override void OnStep(float seconds) => _autoContinue.Step(seconds, IsOnTop && _canClose);

    protected override void OnShown()
    {
        Delay(MinDisplayTime).Then(() => _canClose = true);
        if (_shownIndex < 0)
            ShowNext();
    }

    private void Next()
    {
        if (!_canClose)
            return;
        if (_shownIndex + 1 == Choice.Skills.Count)
        {
            Close();
            return;
        }
        ShowNext();
        _autoContinue.Restart();
    }

    private void ShowNext()
    {
        var skill = Choice.Skills[++_shownIndex];
        _card.Clear();
        _card.Add(Group().OnChoice(() => Palette.Of((Tier)skill.Tier)).Filling(), new SkillCardView(skill, Hero, true));
        _card.Reveal(0);
        SFXManager.Instance.PlaySound(SFXType.UI_Get);
    }
}
