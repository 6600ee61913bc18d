namespace Quorvane.Startup;

/// <summary>
/// Makes a new player's account and first hero while he already fights. The save that he fights with belongs to nobody
/// until then, so the end of his first battle waits. Whatever fails, the save stays for the account that he gets later.
/// </summary>
public sealed class ServerConnectAsyncManager
{
    private readonly LandingSequence _sequence;
    private readonly SaveData _saveData = new() { IsTemp = true };
    private readonly Task<ExitType> _start;

    private ServerConnectAsyncManager(LandingSequence sequence)
    {
        _sequence = sequence;
        Main.Instance.SetSaveData(_saveData);
        _start = AwaitStart();
    }

    /// <summary>Ends when no account is being made any more. Whoever has left his first battle goes on only then, with what it brought.</summary>
    public static Task Working => Session.State<Holder<ServerConnectAsyncManager>>().Value?._start ?? Task.CompletedTask;

    private static bool IsLeft => GameSceneConfig.Instance.Destination == SceneType.LandingScene;

    public static void Begin(LandingSequence sequence) => Session.State<Holder<ServerConnectAsyncManager>>().Value = new ServerConnectAsyncManager(sequence);

    /// <summary>Goes on as soon as the battle belongs to an account. What keeps it from getting one is told by the landing scene.</summary>
    public static async void WaitingAsync(Action onComplete)
    {
        if (Session.State<Holder<ServerConnectAsyncManager>>().Value is not { _saveData.IsTemp: true } first)
            onComplete();
        else if (await UIManager.Instance.Load(() => first._start) is var failure and not ExitType.None)
            GameManager.Instance?.GoLandingScene(failure);
        else if (!IsLeft)
            onComplete();
    }

    /// <summary>What was played with before there was an account; none the second time.</summary>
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
            // Whoever has left his battle gets his save from the landing scene.
            if (IsLeft)
                return ExitType.None;
            _sequence.BeginPlay();
            _saveData.IsTemp = false;
            Session.State<Holder<ServerConnectAsyncManager>>().Value = null;
            // Services that were there before the account ask for what is his.
            if (Main.Instance.Find<MailManager>() is { } mails)
                await Task.WhenAll(mails.InitMailAsync(), Main.Instance.Get<HonorManager>().RefreshAsync());
            return ExitType.None;
        }
        catch (ObjectDisposedException) when (!_saveData.IsTemp)
        {
            // The player has left the scene whose services asked for what is his.
            return ExitType.None;
        }
        catch (Exception exception)
        {
            Log.Error($"[FirstPlay] {exception}");
            return _saveData.IsTemp ? ExitType.NetworkDisconnect : ExitType.None;
        }
    }
}
