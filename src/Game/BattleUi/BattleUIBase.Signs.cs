namespace Quorvane.BattleUi;

// What appears for a moment: bubbles, flashes, hints.
public abstract partial class BattleUIBase
{
    private const float SpeechTime = 3;
    private const float SurpriseTime = 1;
    private const float NoticeTime = 1.5f;

    private MoveHint? _moveHint;
    private readonly Node _bossNotice = Group(
        new Box(Palette.Scrim).Filling(),
        new Box(Palette.EnemyHp[0]).Sized(1080, 10), new Box(Palette.EnemyHp[0]).At(0, 160, 1080, 10),
        Row(Icon("skull", 120), Label("txtBoss", static () => Lang.K.main_battle_boss).Styled(TextStyles.Display).Colored(Palette.Bad), Icon("skull", 120))
            .Spaced(40).Along(Align.Middle).Filling())
        .Sized(1080, 170).Faded(0);
    private readonly Image _vignette = new Image("vignette") { IsStretched = true }.Filling().Tinted(Palette.EnemyHp[0]).Faded(0);

    /// <summary>Each panel draws it above its own displays, which would otherwise cover the text.</summary>
    private protected SpeechBubble Speech { get; }

    /// <summary>Holds what pops up over the field.</summary>
    protected Node Hints { get; } = Group().Filling();

    public void Talk(Character speaker, string textKey) => Speech.Say(speaker, Lang.GetStringFromKey(textKey), SpeechTime);

    public void ShowSurprise(Character fighter) => Speech.Say(fighter, "!", SurpriseTime);

    public void SetDamagedVignette() => _vignette.Animate(0.5f, Easing.QuadOut, progress => _vignette.Opacity = 0.7f * (1 - progress));

    public void ShowBossNotice() => _bossNotice.Animate(NoticeTime, Easing.Swing, progress => _bossNotice.Opacity = Math.Min(1, 3 * progress))
        .WaitingWhile(() => Battle.IsBattlePause);

    /// <summary>Just above the controls and their experience bar, where it hides neither the hero nor the boss's first attack.</summary>
    private protected Node BossNotice() => _bossNotice.At(0, FieldBottom - 190);

    public void ShowLuckySkill() => UIManager.Instance.PopToastMessage(Lang.K.main_panel_battle_luckyskill);

    /// <summary>Where the controls begin.</summary>
    protected virtual float FieldBottom => 1640;

    /// <summary>Stays until the hero walks, or for a few seconds.</summary>
    public void ShowMoveHint()
    {
        if (_moveHint is null)
            Hints.Add(_moveHint = new MoveHint(Battle.GetWalkingText, FieldBottom, HideMoveHints));
    }

    public void HideMoveHints()
    {
        _moveHint?.Parent?.Remove(_moveHint);
        _moveHint = null;
    }

    /// <summary>Nothing to do: the numbers are re-read each frame.</summary>
    public void SetPlayerStatus() { }

    public virtual void FlashUltimateGauge() { }
    public virtual void AddPlayerCCStateUI(SkillEffectName effect, float duration) => SetDamagedVignette();
    public virtual void FlashExperience() { }
    public virtual void ShowMonster(MonsterKey key) { }
    public virtual void ShowAdChest() { }
}
