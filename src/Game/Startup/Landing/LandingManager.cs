namespace Quorvane.Startup;

/// <summary>
/// Takes the player into the game, from the program's start or after the game had to
/// end. Failures are explained and retried, and never cost him his account or sign-in.
/// </summary>
public sealed partial class LandingManager : Component
{
    private const int TakeoverSeconds = 10;

    /// <summary>Shorter than other transitions: the player is waiting to play.</summary>
    private const float TransitionSeconds = 0.35f;

    private readonly NetworkManager _network = Main.Instance.Get<NetworkManager>();
    private readonly LandingSequence _sequence;
    private readonly PanelLanding _panel;
    private TaskCompletionSource<LoginType>? _choice;

    public LandingManager()
    {
        _sequence = new LandingSequence(_network);
        _panel = new PanelLanding(this);
    }

    /// <summary>The current step.</summary>
    public string Status { get; private set; } = "";

    /// <summary>From 0 to 1.</summary>
    public float Progress { get; private set; }

    public LandingButtons Buttons { get; private set; }

    /// <summary>The player presses one of the offered buttons.</summary>
    public void Choose(LoginType type)
    {
        Buttons = LandingButtons.None;
        _choice?.TrySetResult(type);
    }

    protected override void Wake()
    {
        SubscribeData.Reset();
        UIManager.Instance.Root.Add(_panel);
        SFXManager.Instance.PlayBGM(BGMType.Tuskel_Opening);
        _ = AwaitStart();
    }

    protected override void Destroyed() => UIManager.Instance.Root.Remove(_panel);

    /// <summary>Retries until the game begins.</summary>
    private async Task AwaitStart()
    {
        var exit = GameSceneConfig.ExitData;
        if (exit.Reason == ExitType.None && LoginManager.Instance.GetOnlyFirstOpen() && await FirstOpenStart())
            return;
        while (true)
        {
            SetProgress(0, "");
            if (exit.Reason != ExitType.None)
                Report(exit.Reason);
            if (LandingNotice.Of(exit.Reason, _network.Status) is { } notice)
                await Explain(notice);
            var result = await TryStart();
            exit.Reason = result.Exit;
            // If the scene has changed meanwhile, another start-up may be running.
            if (result.Succeeded || !this.Exists())
                return;
        }
    }

    /// <summary>Logs why the game had to end or couldn't start.</summary>
    private static void Report(ExitType reason)
    {
        Log.Info($"[Landing] {reason}");
        if (reason is ExitType.TimeOut)
            EventTracker.NetworkTimeOut(GameSceneConfig.PlayedTime);
        else if (reason is ExitType.NetworkDisconnect or ExitType.SaveVersionNewerThanApp)
            EventTracker.NetworkDisconnect(GameSceneConfig.PlayedTime);
        else if (reason is ExitType.DataLoadError)
            EventTracker.DataLoadingFail();
    }

    private async Task<LandingResult> TryStart()
    {
        try
        {
            var result = await Start();
            if (result.Succeeded && this.Exists())
                EnterGame();
            return result;
        }
        catch (Exception exception)
        {
            Log.Error($"[Landing] {exception}");
            return LandingResult.Fail(exception is BackendException ? ExitType.NetworkDisconnect : ExitType.DataLoadError);
        }
    }

    private async Task<LandingResult> Start()
    {
        await AgreeToTerms();
        SetProgress(0.1f, Lang.K.main_landing_servercheck);
        await Task.WhenAll(GameSceneConfig.Instance.PendingUploads, ServerConnectAsyncManager.Completion);
        if (await ConnectToBackend() is { Succeeded: false } unreached)
            return unreached;
        await SignIn();
        GuestLoginManager.Instance.EnsureToken();
        if (_sequence.BindAuth() is { Succeeded: false } unbound)
            return unbound;
        if (await _sequence.CheckServerState() is { Succeeded: false } closed)
            return closed;
        SetProgress(0.25f, Lang.K.main_landing_usercheck);
        if (await GetOrCreateAccount() is not { } account)
            return LandingResult.Fail(ExitType.NetworkDisconnect);
        if (ExitFor(account) is var exit and not ExitType.None)
            return LandingResult.Fail(exit);
        SetProgress(0.5f, Lang.K.main_landing_connectserver);
        if (await _sequence.FinalizeSubUser(account) is { Succeeded: false } refused)
            return refused;
        await TakeOver(account);
        SetProgress(0.75f, Lang.K.main_landing_dataload);
        return await LoadSave();
    }

    private void EnterGame()
    {
        SetProgress(1, Lang.K.main_landing_gamestart);
        SFXManager.Instance.PlaySound(SFXType.button_click);
        _sequence.BeginPlay();
        GameSceneConfig.Instance.ChangeScene(SceneType.GameScene, TransitionSeconds);
    }

    private static ExitType ExitFor(UserInfo account) => account.userState switch
    {
        UserStateType.Checking => ExitType.Checking,
        UserStateType.Ban => ExitType.Ban,
        UserStateType.LoadFail => ExitType.NetworkDisconnect,
        _ => ExitType.None,
    };

    private void SetProgress(float progress, string status) => (Progress, Status) = (progress, status);

    private Task Pause(float seconds) => Task.Delay(TimeSpan.FromSeconds(seconds), World.Clock);
}

/// <summary>Which buttons the landing screen shows.</summary>
public enum LandingButtons
{
    None,

    /// <summary>Continues with the signed-in account.</summary>
    Play,
    SignIn,
}
