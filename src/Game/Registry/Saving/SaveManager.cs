namespace Quorvane.Registry;

/// <summary>
/// Holds the save and is the only one who sends it. A request that comes while a save is under way is answered by one
/// more pass, and many small changes by one save after <see cref="LateSaveDelay"/>, at the latest after
/// <see cref="MaxSaveDelay"/>.
/// </summary>
public sealed partial class SaveManager : IManager, IManagerRegistry<ISaveHandler>
{
    public static readonly TimeSpan LateSaveDelay = TimeSpan.FromSeconds(3);

    public static readonly TimeSpan MaxSaveDelay = TimeSpan.FromSeconds(10);

    private readonly NetworkManager? _networkManager;
    private readonly StatManager _statManager;
    private readonly SaveData _saveData;
    private readonly OrderedDictionary<Type, ISaveHandler> _managers = [];
    private readonly Subject<Unit> _requestSaveStream = new();
    private readonly IDisposable _disposables;
    private TaskCompletionSource<bool>? _running;
    private bool _savePending;
    private bool _isDue;
    private int _failures;

    public SaveManager(NetworkManager? networkManager, StatManager statManager, SaveData saveData)
    {
        _networkManager = networkManager;
        _statManager = statManager;
        _saveData = saveData;
        _disposables = Disposable.Combine(
            _requestSaveStream.Debounce(LateSaveDelay, Session.Current.World.Clock).Subscribe(_ => SaveInBackground()),
            _requestSaveStream.ThrottleLast(MaxSaveDelay, Session.Current.World.Clock).Subscribe(_ => SaveInBackground()),
            TimeUtils.SubscribeTimeChange(time => _ = SaveBackupData(time.Hour)));
    }

    /// <summary>Whether a save is under way; who closes the game waits for its end.</summary>
    public bool IsSaving => _running is not null;

    /// <summary>Whether the last save has arrived. Otherwise what was played since the one before is only here.</summary>
    public bool IsKept => _failures == 0;

    /// <summary>
    /// The scene of this save has ended. What is answered only now must ask for nothing more: the backend may take it for
    /// another hero's.
    /// </summary>
    public bool IsOver => _requestSaveStream.IsDisposed;

    /// <summary>Everything that is being sent. The next save is fetched afterwards, by whichever hero.</summary>
    public Task Sending => Task.WhenAll(_running?.Task ?? Task.CompletedTask, _backup);

    public void Register(ISaveHandler manager) => _managers.TryAdd(manager.GetType(), manager);

    /// <summary>Lets every service take its records out of the save.</summary>
    public void InitSaveData()
    {
        foreach (var handler in _managers.Values)
            handler.InitSaveData(_saveData, _statManager.StatData);
        // The first writing is slow; it had better happen now, while the game loads, than in a battle.
        SaveText.Write(_saveData);
    }

    public SaveData GetSaveData() => _saveData;

    /// <summary>Saves soon, once nobody has asked for it for a while.</summary>
    public void LateSaveData()
    {
        if (IsOver)
            return;
        _isDue = true;
        _requestSaveStream.OnNext(Unit.Default);
    }

    private void SaveInBackground()
    {
        if (_isDue)
            _ = Save();
    }

    /// <summary>
    /// Saves now, and answers whether everything up to this call is kept. Never fails; what went wrong is logged, and
    /// tried once more a little later.
    /// </summary>
    public Task<bool> Save()
    {
        if (!Device.HasNetwork)
        {
            Log.Info("[Save]: Network is not available.");
            SubscribeData.ExitApp.OnNext(ExitType.NetworkDisconnect);
            return Task.FromResult(false);
        }
        Log.Info("[Save] 1. Req");
        if (_saveData.IsTemp || IsOver)
            return Task.FromResult(false);
        LogAction($"req {Version}, saveFlag: {IsSaving}");
        if (_running is not null)
        {
            _savePending = true;
            return _running.Task;
        }
        var running = _running = new TaskCompletionSource<bool>();
        _ = RunPasses(running);
        return running.Task;
    }

    /// <summary>Minutes.</summary>
    public void AddPlayTime(long time)
    {
        if (_saveData.PlayData.Info is { } info)
            info.PlayTime += time;
    }

    public BigInteger GetPlayTime() => _saveData.PlayData.Info?.PlayTime ?? 0;

    public int GetLoginCount() => _saveData.PlayData.Info?.LoginCount ?? 0;

    public void Dispose()
    {
        _disposables.Dispose();
        _requestSaveStream.Dispose();
        _managers.Clear();
    }

    private string Version => _saveData.PlayData.CheckPoint.version.ToString();

    /// <summary>Saves until nobody has asked again meanwhile; the last pass holds everything.</summary>
    private async Task RunPasses(TaskCompletionSource<bool> running)
    {
        var result = ResCode.Error;
        try
        {
            do
            {
                _savePending = false;
                result = await RunPass();
            }
            while (_savePending);
        }
        catch (Exception exception)
        {
            result = ResCode.Error;
            LogAction($"error {Version}");
            Log.Error($"[Save] Error: {exception}");
        }
        _running = null;
        // Asking again can't help against a save of a newer version.
        RetryAfterFailure(isSaved: result is ResCode.Success or ResCode.Version);
        running.SetResult(result == ResCode.Success);
    }

    private async Task<ResCode> RunPass()
    {
        Log.Info("[Save] 2. Start");
        _isDue = false;
        foreach (var handler in _managers.Values)
            handler.SaveData(_saveData, _statManager.StatData);
        Log.Info("[Save] 3. Data Setting");
        var answer = await FunctionManager.SetUserData(_saveData);
        if (answer.IsSuccess)
        {
            Log.Info($"[Save] 4. Success {answer.Msg}");
            // Also for a game that is about to close, and for a player's very first hour.
            await SaveBackupData(TimeUtils.TimeChange.CurrentValue.Hour);
            LogAction($"Save {Version}, saveFlag: {IsSaving}");
        }
        else
        {
            Log.Error($"[Save] 4. Refused: {answer.Code}, {answer.Msg}");
            LogAction($"error {Version}");
        }
        if (answer.Code == ResCode.Version)
            SubscribeData.ExitApp.OnNext(ExitType.SaveVersionNewerThanApp);
        _ = SaveSimpleData();
        _ = SaveUserStatSourceData(_saveData);
        Log.Info("[Save] 5. End");
        return answer.Code;
    }

    /// <summary>One failure may be an accident. After the second the player learns that he plays in vain.</summary>
    private void RetryAfterFailure(bool isSaved)
    {
        _failures = isSaved ? 0 : _failures + 1;
        if (_failures == 1)
            LateSaveData();
        else if (_failures == 2)
            Notices.Current?.Unsaved();
    }

    private static void LogAction(string text) => EventTracker.ActionLog(new ItemActionLog
    {
        Times = TimeUtils.GetCurrentKoreaDateString(),
        Type = ActionLogType.Save,
        Source = ItemTrace.None,
        Text = text,
    });
}
