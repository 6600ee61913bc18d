namespace Quorvane.Startup;

// Start-up steps whose outcome depends on the player or his account.
public sealed partial class LandingManager
{
    /// <summary>New players fight at once, while their account is created. If anything fails first, the usual start-up takes over.</summary>
    private async Task<bool> FirstOpenStart()
    {
        await AgreeToTerms();
        try
        {
            if (await _sequence.InitNetwork() is { Succeeded: false }
                || LoginManager.Instance.IsLogin()
                || await _sequence.CheckServerState() is { Succeeded: false })
                return false;
        }
        catch (BackendException exception)
        {
            Log.Error($"[FirstPlay] {exception}");
            return false;
        }
        // Must come first: if the account is ready before that, the player seems to have left the battle.
        GameSceneConfig.Instance.ChangeScene(SceneType.GameScene, TransitionSeconds);
        ServerConnectAsyncManager.Begin(_sequence);
        return true;
    }

    private async Task AgreeToTerms()
    {
        if (PopupPolicy.HasAgreed)
            return;
        var agreed = new TaskCompletionSource();
        UIManager.Instance.Pop<PopupPolicy>(popup => popup.OnAgree = agreed.SetResult);
        await agreed.Task;
    }

    private async Task Explain(LandingNotice notice)
    {
        await Ask(notice.Title(), notice.Text(), yes: notice.ButtonLabel?.Invoke());
        if (notice.ButtonLabel is null)
            await AwaitChoice(LandingButtons.Play);
    }

    /// <summary>Guests are signed in automatically, unless they signed out.</summary>
    private async Task SignIn()
    {
        var login = LoginManager.Instance;
        if (!login.HasSignedOut() && !login.IsLogin() && login.GetLoginType() == LoginType.Guest)
            await login.LoginGuest();
        while (!login.IsLogin())
        {
            if (await AwaitChoice(LandingButtons.SignIn) == LoginType.Email)
                await LoginByEmail();
            else if (!await login.LoginGuest())
                UIManager.Instance.PopToastMessage(Lang.K.main_landing_login_failed);
        }
    }

    private static async Task LoginByEmail()
    {
        var finished = new TaskCompletionSource();
        UIManager.Instance.Pop<PopupEmailLogin>(popup => popup.OnFinish = finished.SetResult);
        await finished.Task;
    }

    /// <summary>The account, created if new; null if unavailable.</summary>
    private async Task<UserInfo?> GetOrCreateAccount()
    {
        var account = await _network.DocumentManager.GetUserInfo() ?? await _sequence.CreateAccount();
        if (account?.userState != UserStateType.DeleteAccount)
            return account;
        var day = TimeUtils.TimestampToLocalDay(account.deleteTime);
        if (!await Ask(Lang.K.main_landing_notice_deleteaccount_title,
            ContactEmail.AppendInvitation(Lang.K.main_landing_notice_deleteaccount_desc(day), Lang.K.main_landing_notice_deleteaccount_contact),
            ContactEmail.Address.Length > 0 ? Lang.K.main_popup_settings_txt_contact : null))
            ContactEmail.Contact();
        LoginManager.Instance.Logout();
        GuestLoginManager.Instance.ForgetAccount(account.uid ?? "");
        await SignIn();
        _sequence.BindAuth();
        return await GetOrCreateAccount();
    }

    /// <summary>If another device is still playing, gives it time to save.</summary>
    private async Task TakeOver(UserInfo account)
    {
        if (account.deviceId == DeviceIdentity.Id)
            return;
        Log.Info($"[Landing] Other Device {account.deviceId} != {DeviceIdentity.Id}");
        await _network.DocumentManager.UpdateUserDevice(DeviceIdentity.Id);
        for (var second = 0; second < TakeoverSeconds; second++)
        {
            SetProgress(Progress, $"{Lang.K.main_landing_waiting} {second}/{TakeoverSeconds}");
            await Pause(1);
        }
    }

    private static async Task<LandingResult> LoadSave()
    {
        var download = await FunctionManager.DownloadSave();
        if (download.State == SaveDownloadState.Unreadable
            && await Ask(Lang.K.main_notice, Lang.K.main_landing_previous_text, Lang.K.main_cancel))
            download = await FunctionManager.DownloadSave(SaveCopy.Previous);
        if (download.State is SaveDownloadState.New or SaveDownloadState.Unreadable)
            download = await Recover(download);
        switch (download.State)
        {
            case SaveDownloadState.Loaded or SaveDownloadState.New:
                var firstBattleSave = ServerConnectAsyncManager.TakeSave();
                Main.Instance.SetSaveData(download.State == SaveDownloadState.New && firstBattleSave is not null ? firstBattleSave : download.Save!);
                return LandingResult.Ok;
            case SaveDownloadState.NewerVersion:
                return LandingResult.Fail(ExitType.NewVersionAccessed);
            case SaveDownloadState.NotReached:
                return LandingResult.Fail(ExitType.NetworkDisconnect);
            default:
                return LandingResult.Fail(ExitType.DataLoadError);
        }
    }

    private Task<LoginType> AwaitChoice(LandingButtons buttons)
    {
        Buttons = buttons;
        _choice = new TaskCompletionSource<LoginType>();
        return _choice.Task;
    }

    /// <summary>Shows a notice until it is answered; true for <paramref name="yes"/>, false for <paramref name="no"/>.</summary>
    private static Task<bool> Ask(string title, string text, string? no = null, string? yes = null)
    {
        var answer = new TaskCompletionSource<bool>();
        UIManager.Instance.Pop<PopupNotice>(popup =>
            popup.SetData(title, text, () => answer.SetResult(true), no is null ? null : () => answer.SetResult(false), yes, no));
        return answer.Task;
    }
}
