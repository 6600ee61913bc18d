namespace Quorvane.Startup;

/// <summary>
/// Runs the game scene: its timers, one battle after another, and the return to the landing scene when the server, the account or the connection requires it.
/// </summary>
public sealed partial class GameManager : Component, IBattleEntrance
{
    private const float ContentCheckInterval = 1;

    private readonly NetworkManager _networkManager = Main.Instance.Get<NetworkManager>();
    private readonly TimerManager _timerManager = Main.Instance.Get<TimerManager>();
    private readonly StageManager _stageManager = Main.Instance.Get<StageManager>();
    private readonly SaveManager _saveManager = Main.Instance.Get<SaveManager>();
    private readonly MailManager _mails = Main.Instance.Get<MailManager>();
    private MainSceneManager _mainScene = null!;

    /// <summary>Null outside the game scene.</summary>
    public static GameManager? Instance => BattleEntrance.Current as GameManager;

    /// <summary>Whether the player is in a battle or in the lobby.</summary>
    public GamePhase NowPhase => BattleManager.Instance is { BattleContents: not BattleContents.IdleStage } ? GamePhase.Battle : GamePhase.Main;

    public bool IsChanging => GameSceneConfig.Instance.IsChanging;

    public bool Enter(BattleContents contents, int level) => GameSceneConfig.Instance.StartBattle(() => SetGame(contents, level));

    /// <summary>Starts a battle in place of the running one.</summary>
    public void SetGame(BattleContents content, int level)
    {
        UIManager.Instance.CloseAllPopup();
        var isFight = content is not BattleContents.IdleStage;
        SFXManager.Instance.PlayBGM(GameBattleScene.MusicOf(content, level), isFight);
        BattleContentsManager.StartBattle(_mainScene.Player, content, level);
        GarbageCollection.PrepareForBattle(isFight);
    }

    /// <summary>Halves the frame rate if the player wants to save power.</summary>
    public void SetGameQuality() =>
        UIManager.Instance.Root.Tree?.Device?.FrameRate = Main.Instance.Get<SettingManager>().LowQuality ? 30 : 60;

    /// <summary>Leaves the game scene; the landing scene says why.</summary>
    public void GoLandingScene(ExitType reason)
    {
        SubscribeData.ServerOff.Value = false;
        _networkManager.Quit();
        GameSceneConfig.ExitData.Reason = reason;
        GameSceneConfig.Instance.ChangeScene(SceneType.LandingScene, 1);
    }

    protected override void Wake()
    {
        BattleEntrance.Current = this;
        _mainScene = Object.Add<MainSceneManager>();
        _mainScene.SetMainScene();
        _timerManager.StartRepeatingTimer(TimerManager.TimerType.BadgeCheckPerMinute, ContentCheckInterval, CheckTimedContent);
        SetGameQuality();
        SubscribeToUpdates();
    }

    private void CheckTimedContent()
    {
        Main.Instance.Get<EventManager>().CheckActive();
        Main.Instance.Get<RushEventManager>().CheckActive();
        _stageManager.CheckBadge();
        Main.Instance.Get<TimeLimitedPackageManager>().CheckExpirations();
        Main.Instance.Get<HiddenBoxManager>().CheckAndCreateBox();
    }

    protected override void FrameStep() => _timerManager.UpdateTimers();

    protected override void Destroyed()
    {
        BattleEntrance.Current = null;
        _subscriptions.Dispose();
    }
}

public enum GamePhase
{
    Main = 0,
    Battle = 1,
}
