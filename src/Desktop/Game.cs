using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Interface;
using Engine.Scene;
using Quorvane.Backend;
using Quorvane.Battle;
using Quorvane.Core;
using Quorvane.LocalBackend;
using Quorvane.Localization;
using Quorvane.Registry;
using Quorvane.Startup;
using Quorvane.Ui;
using R3;
using SkiaSharp;

namespace Quorvane.Desktop;

/// <summary>The whole game: one world, its session with the player's data, and its view and sound.</summary>
internal sealed class Game : IApplication
{
    /// <summary>A larger gap means the clock was set or the computer slept.</summary>
    private static readonly TimeSpan ClockTolerance = TimeSpan.FromSeconds(3);

    /// <summary>After a shorter gap, the player may just have dragged the window, which stops all frames on Windows.</summary>
    private static readonly TimeSpan MinSleepTime = TimeSpan.FromSeconds(30);

    private const float FastForwardStep = 1 / 30f;

    /// <summary>In longer steps of game time, some skills lose hits and the workshop falls behind.</summary>
    private const float MaxStep = 1 / 20f;

    private const string FullScreenKey = "FillsScreen";

    /// <summary>Pressing Escape again after this many seconds leaves full screen.</summary>
    private const double GracePeriod = 1;

    private static readonly TimeSpan ShutdownTimeout = TimeSpan.FromSeconds(5);

    private readonly Options _options;
    private readonly World _world;
    private readonly Session _session;
    private readonly EmbeddedBackend _backend;
    private readonly Task _backendOpening;
    private readonly Task<SpriteStore> _sprites = Task.Run(SpriteStore.Load);
    private readonly ProfilingTool _profiler = new();
    private IDisposable? _languageSubscription;
    private bool _leavesUnsaved;
    private double _wentBackAt = double.NegativeInfinity;

    /// <param name="failed">Gets a frame's exceptions.</param>
    public Game(Options options, Action<Exception>? failed)
    {
        _options = options;
        _world = new World(Environment.TickCount, Now) { Failed = failed };
        _session = new Session(_world) { DataFolder = options.DataFolder };
        _backend = new EmbeddedBackend(options.DataFolder, _world.Clock, VersionUtils.GameVersion())
        {
            IsPlayerKnown = static () => !LoginManager.Instance.GetOnlyFirstOpen(),
        };
        // Continues while the window opens; code that needs the backend waits for it.
        _backendOpening = _backend.Open();
    }

    public Sprite[] Icon => [Tree.Sprites.Find("PortraitBackground_Meadow"), Tree.Sprites.Find("Portrait_Tuskel")];

    public bool IsIdle => BattleManager.Instance is null or { BattleContents: BattleContents.IdleStage };

    public NodeTree Tree { get; private set; } = null!;

    /// <summary>Runs this many steps of 1/30 second per frame; 0 means real time.</summary>
    public int StepsPerFrame { get; set; }

    private DateTimeOffset Now => DateTimeOffset.UtcNow + _options.ClockShift;

    public void Start(IDevice device)
    {
        BackendHost.Current = _backend;
        Main.Instance.Register(new NetworkManager());
        Lang.Init();
        var sprites = _sprites.Result;
        if (sprites.IsEmpty)
            throw new StartException("The game's pictures can't be read. Please extract the whole archive again.");
        Tree = new NodeTree(_world, sprites, TextStyles.FontsFor(Lang.GetLanguage())) { Device = device };
        _languageSubscription = Lang.OnLanguageChange.Skip(1).Subscribe(language => Tree.ChangeFonts(TextStyles.FontsFor(language)));
        UIManager.Instance.Attach(Tree);
        Tree.Root.Add(_profiler.Ordered(int.MaxValue));
        SFXManager.Instance.Attach(device.Sound);
        Machine.LinkOpener = device.Open;
        if (Preferences.IsOn(FullScreenKey))
            device.IsFullScreen = true;
        BattleTemplates.Register();
        GameSceneConfig.Instance.Start();
    }

    public void Frame(float seconds)
    {
        if (StepsPerFrame > 0)
        {
            for (var step = 0; step < StepsPerFrame; step++)
                Step(FastForwardStep);
            return;
        }
        var gap = Now - _world.Clock.GetUtcNow();
        Step(seconds);
        if (_options.IsRemoteControlled || gap.Duration() <= ClockTolerance)
            return;
        _world.Clock.SetUtcNow(Now);
        _backend.CatchUp();
        // While the computer sleeps, some drivers lose what is on the graphics card.
        Tree.Sprites.ReleasePixels();
        // The player may still have to unlock the computer. An arena match never pauses; asking whether to leave would only hide it.
        if (gap >= MinSleepTime && BattleManager.Instance is not PvpBattleManager)
            GameManager.PauseBattle();
    }

    private void Step(float seconds)
    {
        // A frame covers more game time than that while the window is minimized, or at double speed while saving power.
        var count = seconds * _world.TimeScale > MaxStep ? 2 : 1;
        for (var step = 0; step < count; step++)
        {
            _world.Step(seconds / count);
            Tree.Step();
        }
    }

    public void Draw(SKCanvas canvas) => Tree.Draw(canvas);

    public void PointerPressed(Vector2 position) => Tree.Pointer.Press(position);

    public void PointerMoved(Vector2 position) => Tree.Pointer.Move(position);

    public void PointerReleased(Vector2 position) => Tree.Pointer.Release(position);

    public void PointerLost() => Tree.Pointer.Cancel();

    public void WheelTurned(float lines) => Tree.Pointer.Wheel(lines);

    public void KeyChanged(KeyPress press)
    {
        if (press is { IsDown: true, IsRepeat: false } and ({ Key: Key.F11 } or { Key: Key.Enter, WithAlt: true }))
        {
            ToggleFullScreen(Tree.Device!);
            return;
        }
        if (Tree.HandleKey(press) || press is not { IsDown: true, IsRepeat: false })
            return;
        switch (press.Key)
        {
            case Key.F3:
                _profiler.IsShowProfiler = !_profiler.IsShowProfiler;
                break;
            case Key.Enter:
                UIManager.Instance.Confirm();
                break;
            case >= Key.Digit1 and <= Key.Digit9:
                UIManager.Instance.Choose(press.Key - Key.Digit1);
                break;
            case Key.Escape when UIManager.Instance.GoBack():
                _wentBackAt = _world.RealTime;
                break;
            case Key.Escape when BattleManager.Instance?.Panel is BattleUi.BattleUIBase panel:
                panel.PauseGame();
                break;
            // Players who close a popup or go back may press it once too often.
            case Key.Escape when Tree.Device!.IsFullScreen && !UIManager.Instance.IsSceneCovered && _world.RealTime >= _wentBackAt + GracePeriod:
                ToggleFullScreen(Tree.Device);
                break;
        }
    }

    private static void ToggleFullScreen(IDevice device)
    {
        var isFull = !device.IsFullScreen;
        device.IsFullScreen = isFull;
        Preferences.SaveSwitch(FullScreenKey, isFull);
    }

    public void TextTyped(string text) => Tree.InputMethod.Type(text);

    public void TextComposed(string text) => Tree.InputMethod.Compose(text);

    public void Pause() => GameManager.Instance?.GoToBackground();

    public void Resume() => GameManager.Instance?.ReturnFromBackground();

    public void FocusChanged(bool hasFocus)
    {
        // By the time the player returns, the input method has forgotten what it hadn't finished.
        if (!hasFocus)
            Tree.InputMethod.Accept();
        GameManager.LogFocus(hasFocus);
    }

    /// <summary>True once everything is saved, or if the player leaves anyway.</summary>
    public async Task<bool> Close()
    {
        if (GameManager.Instance is { } game && !await game.GoToBackground() && !_leavesUnsaved)
        {
            // Closing the window a second time also means yes.
            _leavesUnsaved = true;
            AskToLeave(game);
            return false;
        }
        await _backendOpening;
        return true;
    }

    /// <summary>Called after the last frame. Nothing uses the backend any more, so it can close.</summary>
    public void End()
    {
        Main.Instance.Find<NetworkManager>()?.Quit();
        Task.Run(async () => await _backend.DisposeAsync()).Wait(ShutdownTimeout);
        _languageSubscription?.Dispose();
        Tree.Dispose();
        _session.Dispose();
    }

    private void AskToLeave(GameManager game) => UIManager.Instance.Pop<PopupNotice>(popup => popup.SetData(
        Lang.K.main_notice, Lang.K.main_popup_settings_unsaved, () => Tree.Device?.Quit(), () =>
        {
            _leavesUnsaved = false;
            game.ReturnFromBackground();
        }, isDangerous: true));
}
