using SkiaSharp;

namespace Quorvane.BattleUi;

/// <summary>
/// What all battle screens share: steering, numbers and marks on the field, choices and the pause menu. Each panel belongs
/// to one battle and stays until it is over.
/// </summary>
public abstract partial class BattleUIBase : Panel, IBattlePanel
{
    private static readonly Vector3 AboveNumbers = new(0, 0.7f, 0);

    private static readonly string ShieldedHealthFormat = "{0} / {1} " + "(+{2})".Colored(Palette.Shield);

    /// <summary>World units around the hero's middle kept free of numbers.</summary>
    private const float HeroHalfWidth = 2.6f;

    private const float HeroHalfHeight = 2.4f;

    private FloatingTexts? _texts;
    private readonly JoystickController3D _joystick;
    private readonly SettingManager _settings;

    protected BattleUIBase(BattleManager battle, BattleView view, SettingManager settings)
    {
        (Battle, Camera, _settings) = (battle, view.Camera, settings);
        _joystick = new JoystickController3D(Camera);
        Speech = new SpeechBubble(Camera) { IsPaused = () => battle.IsBattlePause };
    }

    protected BattleManager Battle { get; }

    protected Camera Camera { get; }

    protected Player? Hero => Battle.Player;

    public void ShowDamageText(string text, Vector3 worldPos, float size, SKColor color, SKColor? criticalMark = null)
    {
        if (!_settings.HideText)
            _texts?.Show(Camera, text, MoveOffHero(worldPos), size, color, criticalMark);
    }

    public void ShowDamageTextFont(string textKey, Vector3 worldPos, float size, SKColor color)
    {
        if (_settings.HideText || _texts is null)
            return;
        var (text, position) = (Lang.GetStringFromKey(textKey), MoveOffHero(worldPos) + AboveNumbers);
        if (!_texts.IsShownNearby(text, position))
            _texts.Show(Camera, text, position, size, color);
    }

    /// <summary>Moves a text off the hero, to his nearer side.</summary>
    private Vector3 MoveOffHero(Vector3 position)
    {
        if (Hero?.BodyPosition is not { } heroPosition)
            return position;
        var offset = position - heroPosition;
        if (MathF.Abs(offset.X) >= HeroHalfWidth || MathF.Abs(offset.Y + offset.Z) >= HeroHalfHeight)
            return position;
        return position with { X = heroPosition.X + (offset.X < 0 ? -HeroHalfWidth : HeroHalfWidth) };
    }

    /// <summary>Opens the pause menu, unless something covers the battle, or the hero is dead or playing his ultimate.</summary>
    public virtual void PauseGame()
    {
        if (CanPause && !UIManager.Instance.IsPanelCovered)
            UIManager.Instance.Pop(new PopupBattlePause(Battle));
    }

    private bool CanPause => !Battle.IsBattleEnd && Hero is { IsDead: false, IsPlayingUltimate: false };

    /// <summary>Toggles double speed; without a subscription it takes an ad.</summary>
    protected void ToggleGameSpeed()
    {
        if (!Battle.ToggleGameSpeed())
            UIManager.Instance.Pop(new PopupBattleShowAd(Battle, AdRewardType.GameSpeed));
    }

    protected override void OnShown()
    {
        var numbers = Tree!.World.Create("DamageTexts");
        numbers.Add(_texts = new FloatingTexts { Fonts = Tree.Fonts });
        numbers.IsActive = true;
    }

    protected override void OnHidden()
    {
        _joystick.OnPointerUp();
        if (_texts.Exists())
            _texts.Object.Destroy();
        _texts = null;
    }

    /// <summary>Everything drawn over the field, behind the panel's controls.</summary>
    /// <param name="bossInBar">The boss whose effects the boss bar already shows.</param>
    protected Node FieldLayer(Func<Character?>? bossInBar = null) =>
        Group(Steering(), new FighterMarks(Battle, Camera, bossInBar).Filling(), _vignette, Hints).Filling();

    /// <summary>The background of the controls.</summary>
    protected static Node ControlBoard() =>
        Group(new Box(Palette.Panel).Filling().BlockingTouch(), new Box(Palette.Ink).At(0, -6, 1080, 6), new Box(Palette.Rim).At(0, 0, 1080, 5)).Filling();

    /// <summary>The controls at the bottom. They grow upwards when the hero has more skills than fit into one row.</summary>
    private protected static Node Controls(float top, SkillSlots skillSlots, params ReadOnlySpan<Node> controls) => Group(ControlBoard()).With(controls)
        .Bound(() => skillSlots.ExtraHeight, (board, extra) => board.At(0, top - extra, 1080, 1920 - top + extra));

    /// <summary>The hero's hit points as text for their bar.</summary>
    protected Label HealthLabel() =>
        Label("txtHP", () => (Hero?.Stats.CurrentHp ?? 0, Hero?.Stats.GetStat(StatType.Hp) ?? 0, Hero?.Stats.TotalShield ?? 0),
            static hp => FormatHealth(hp.Item1, hp.Item2, hp.Item3))
            .Outlined().Filling(16, 0, 16, 0);

    internal static string FormatHealth(BigNumber current, BigNumber max, BigNumber shield) => shield > 0
        ? string.Format(ShieldedHealthFormat, current.GetUnitString(0), max.GetUnitString(0), shield.GetUnitString(0))
        : $"{current.GetUnitString(0)} / {max.GetUnitString(0)}";

    protected Button PauseButton() => Button("btnPause", PauseGame, Icon("ui_pause", 50)).Neutral().EnabledWhile(() => CanPause).At(24, 24, 96, 96);

    protected Button SpeedButton() =>
        Button("btnGameSpeed", ToggleGameSpeed, Label("txtGameSpeed", () => Battle.GamePlaySpeed, static speed => $"x{speed + 1}").Styled(TextStyles.Button))
            .Neutral().EnabledWhile(() => !Battle.IsBattleEnd).At(960, 24, 96, 96);

    private Node Steering()
    {
        var area = new TouchArea
        {
            Pressed = touch => _joystick.OnPointerDown(touch.Position),
            Dragged = touch => _joystick.OnDrag(touch.Position),
            Released = _joystick.OnPointerUp,
        };
        return area.Named("field").Filling().With(new Drawing(DrawJoystick).Filling()).EachFrame((_, _) => SteerByKeys());
    }

    private void SteerByKeys()
    {
        var direction = new Vector3(Held(Key.Right, Key.D) - Held(Key.Left, Key.A), 0, Held(Key.Up, Key.W) - Held(Key.Down, Key.S));
        _joystick.OnKeys(direction == Vector3.Zero ? direction : Vector3.Normalize(direction));

        int Held(Key arrow, Key letter) => Tree!.IsHeld(arrow, letter) ? 1 : 0;
    }

    private void DrawJoystick(Painter painter, Vector2 size)
    {
        if (_joystick.Center is not { } center)
            return;
        painter.Draw("pad", Around(center, 320), SKColors.White);
        painter.Draw("pad", Around(center + _joystick.Handle, 130), Palette.Heading);

        static SKRect Around(Vector2 middle, float width) => SKRect.Create(middle.X - width / 2, middle.Y - width / 2, width, width);
    }
}
