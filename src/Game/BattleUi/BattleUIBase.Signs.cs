using SkiaSharp;

namespace Quorvane.BattleUi;

// What appears for a moment: bubbles, flashes, hints.
public abstract partial class BattleUIBase
{
    private const float SpeechTime = 3;
    private const float SurpriseTime = 1;
    private const float NoticeTime = 1500;

    /// <summary>Whoever hasn't walked by then doesn't want to, and the hand would only be in the way.</summary>
    private const float MoveHintTime = 10;

    private readonly SpeechBubble _bubble;
    private Node? _moveHint;
    private readonly Node _bossNotice = Group(new Box(Palette.Scrim).Filling(), Label("txtBoss", static () => Lang.K.main_battle_boss).Styled(TextStyles.Call).Coloured(Palette.Bad).Filling())
        .At(0, 640, 1080, 170).Faded(0);
    private readonly Image _vignette = new Image("vignette") { IsStretched = true }.Filling().Tinted(Palette.EnemyHp[0]).Faded(0);

    /// <summary>What comes up over the field now and then.</summary>
    protected Node Hints { get; } = Group().Filling();

    public void Talk(Character speaker, string textKey) => _bubble.Say(speaker, Lang.GetStringFromKey(textKey), SpeechTime);

    public void ShowSurprise(Character fighter) => _bubble.Say(fighter, "!", SurpriseTime);

    public void SetDamagedVignette() => _vignette.Animate(500, Easing.QuadOut, way => _vignette.Opacity = 0.7f * (1 - way));

    public void ShowBossNotice() => _bossNotice.Animate(NoticeTime, Easing.Swing, way => _bossNotice.Opacity = Math.Min(1, 3 * way));

    public void ShowLuckySkill() => Notices.Current?.Toast(Lang.K.main_panel_battle_luckyskill);

    /// <summary>A hand that draws to the sides for a while, at most until the hero walks.</summary>
    public void ShowMoveHint()
    {
        if (_moveHint is not null)
            return;
        var hand = Icon("ui_hand", 150).Around(540, 1250);
        hand.Animate(1600, Easing.Linear, way => hand.Shift = new Vector2(150 * MathF.Sin(way * MathF.Tau), 0)).Forever();
        Hints.Add(_moveHint = Group(Icon("pad", 320).Around(540, 1200).Faded(0.6f), hand).Named("moveHint").Filling());
        _moveHint.Start(EndMoveHint());
    }

    public void HideMoveHints()
    {
        _moveHint?.Parent?.Remove(_moveHint);
        _moveHint = null;
    }

    private IEnumerator<Wait> EndMoveHint()
    {
        yield return Wait.Seconds(MoveHintTime);
        HideMoveHints();
    }

    /// <summary>Numbers are read again each frame anyway.</summary>
    public void SetPlayerStatus() { }

    public virtual void UltGaugeGetAnimation() { }
    public virtual void AddPlayerCCStateUI(SkillEffectName effect, float duration) => SetDamagedVignette();
    public virtual void FlashExperience() { }
    public virtual void ShowMonster(MonsterKey key) { }
    public virtual void ShowAdChest() { }
}
