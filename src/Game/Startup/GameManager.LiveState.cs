namespace Quorvane.Startup;

// Reacts to backend updates and to timers while the game runs.
public sealed partial class GameManager
{
    private const int TickMinutes = 2;

    private readonly CompositeDisposable _subscriptions = [];
    private HashSet<string>? _closedContents;

    private static bool IsWhitelisted => SubscribeData.UserInfo.Value is { userState: UserStateType.White };

    private void SubscribeToUpdates()
    {
        SubscribeData.ServerInfo.Subscribe(CheckServerInfo).AddTo(_subscriptions);
        SubscribeData.ServerOff.Where(static isOff => isOff && !IsWhitelisted).Subscribe(_ => GoLandingScene(ExitType.ServerOff)).AddTo(_subscriptions);
        SubscribeData.UserInfo.Subscribe(CheckUserInfo).AddTo(_subscriptions);
        // The account may arrive long after the player entered the lobby.
        SubscribeData.UserInfo.Subscribe(_ => SendDailyGift()).AddTo(_subscriptions);
        SubscribeData.ContentsLocks.Subscribe(LeaveClosedContent).AddTo(_subscriptions);
        SubscribeData.ExitApp.Where(static type => type is ExitType.SaveVersionNewerThanApp or ExitType.NetworkDisconnect)
            .Subscribe(GoLandingScene).AddTo(_subscriptions);
        _timerManager.StartRepeatingTimer(TimerManager.TimerType.TwoMinute, TickMinutes * TimeUtils.OneMinuteSecond, TickTwoMinutes);
    }

    private void CheckServerInfo(ServerInfo? server)
    {
        if (server is null || IsWhitelisted)
            return;
        if (!server.OnAndroid)
            GoLandingScene(ExitType.ServerOff);
        else if (VersionUtils.IsUpdateVersion(VersionUtils.GameVersion(), server.VerAndroid ?? "0.0.0"))
            GoLandingScene(ExitType.VersionUpdate);
    }

    private void CheckUserInfo(UserInfo? account)
    {
        if (account is null)
            return;
        if (account.userState == UserStateType.Checking)
            GoLandingScene(ExitType.Checking);
        else if (account.userState == UserStateType.Ban)
            GoLandingScene(ExitType.Ban);
        else if (account.deviceId != DeviceIdentity.Id)
            GoLandingScene(ExitType.DuplicatedDevice);
    }

    /// <summary>Returns to the lobby when content has just been switched off.</summary>
    private void LeaveClosedContent(Dictionary<string, bool>? contents)
    {
        if (contents is null)
            return;
        var closed = contents.Where(static content => !content.Value).Select(static content => content.Key).ToHashSet();
        var hasNewlyClosed = _closedContents is { } previous && !closed.IsSubsetOf(previous);
        _closedContents = closed;
        if (!hasNewlyClosed || NowPhase == GamePhase.Battle)
            return;
        UIManager.Instance.CloseAllPopup();
        UIManager.Instance.GoPanel(PanelType.Panel_Main);
    }

    private void TickTwoMinutes()
    {
        if (TimeUtils.IsValidServerTime())
            CountPlayTime();
        else
            ReportingTime();
        if (NowPhase == GamePhase.Main)
            _saveManager.LateSaveData();
        SendDailyGift();
    }

    /// <summary>Quests read the stored play time; they only need to know that it grew.</summary>
    private void CountPlayTime()
    {
        _saveManager.AddPlayTime(TickMinutes);
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.PlayTime, TickMinutes);
    }

    /// <summary>During the first battle there is no account yet, and so no mailbox.</summary>
    private void SendDailyGift()
    {
        if (SubscribeData.UserInfo.Value is { uid: not null })
            _ = DailyPushManager.SendPush(_mails, _saveManager, TimeUtils.GetCurrentTime());
    }

    private void ReportingTime()
    {
        if (SubscribeData.UserInfo.Value is not { uid: { } uid })
            return;
        var log = new Dictionary<string, object?>(TimeUtils.GetTimeLog()!) { ["uid"] = uid, ["ver"] = VersionUtils.GameVersion() };
        _ = _networkManager.DbManager.UploadLog("Time", log);
    }
}
