namespace Quorvane.Startup;

/// <summary>
/// Creates a new player's account and first hero while he already fights. Until then his save belongs to no
/// account, so the end of his first battle waits. On failure, the save is kept for the account he gets later.
/// </summary>
public sealed class ServerConnectAsyncManager
{
    private readonly LandingSequence _sequence;
    private readonly SaveData _saveData = new() { IsTemp = true };
    private readonly Task<ExitType> _startTask;

    private ServerConnectAsyncManager(LandingSequence sequence)
    {
        _sequence = sequence;
        Main.Instance.SetSaveData(_saveData);
        _startTask = AwaitStart();
    }

    /// <summary>Completes when account creation ends. A player who left his first battle continues only then, with its rewards.</summary>
    public static Task Completion => Session.State<Holder<ServerConnectAsyncManager>>().Value?._startTask ?? Task.CompletedTask;

    private static bool HasPlayerLeft => GameSceneConfig.Instance.Destination == SceneType.LandingScene;

    public static void Begin(LandingSequence sequence) => Session.State<Holder<ServerConnectAsyncManager>>().Value = new ServerConnectAsyncManager(sequence);

    /// <summary>Continues once the battle belongs to an account. If that fails, the landing scene explains why.</summary>
    public static async void WaitingAsync(Action onComplete)
    {
        if (Session.State<Holder<ServerConnectAsyncManager>>().Value is not { _saveData.IsTemp: true } connection)
            onComplete();
        else if (await UIManager.Instance.Load(() => connection._startTask) is var failure and not ExitType.None)
            GameManager.Instance?.GoLandingScene(failure);
        else if (!HasPlayerLeft)
            onComplete();
    }

    /// <summary>The save from before there was an account; null the second time.</summary>
    public static SaveData? TakeSave()
    {
        var save = Session.State<Holder<ServerConnectAsyncManager>>().Value?._saveData;
        Session.State<Holder<ServerConnectAsyncManager>>().Value = null;
        if (save is not { IsTemp: true })
            return null;
        save.IsTemp = false;
        return save;
    }

    private async Task<ExitType> AwaitStart()
    {
        try
        {
            if (!await LoginManager.Instance.LoginGuest())
                return ExitType.LoginFail;
            if (_sequence.BindAuth() is { Succeeded: false } unbound)
                return unbound.Exit;
            if (await _sequence.CreateAccount() is not { } account)
                return ExitType.NetworkDisconnect;
            if (await _sequence.FinalizeSubUser(account) is { Succeeded: false } refused)
                return refused.Exit;
            // If the player left the battle, the landing scene takes the save.
            if (HasPlayerLeft)
                return ExitType.None;
            _sequence.BeginPlay();
            _saveData.IsTemp = false;
            Session.State<Holder<ServerConnectAsyncManager>>().Value = null;
            // Services created before the account now fetch its data.
            if (Main.Instance.Find<MailManager>() is { } mails)
                await Task.WhenAll(mails.InitMailAsync(), Main.Instance.Get<HonorManager>().RefreshAsync());
            return ExitType.None;
        }
        catch (ObjectDisposedException) when (!_saveData.IsTemp)
        {
            // The player left the scene whose services were fetching his data.
            return ExitType.None;
        }
        catch (Exception exception)
        {
            Log.Error($"[FirstPlay] {exception}");
            return _saveData.IsTemp ? ExitType.NetworkDisconnect : ExitType.None;
        }
    }
}
