namespace Quorvane.Registry;

/// <summary>
/// Holds the save and is the only class that sends it. Requests during a save share one more pass, and
/// small changes are debounced by <see cref="LateSaveDelay"/>, for at most <see cref="MaxSaveDelay"/>.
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
    private TaskCompletionSource<bool>? _runningSave;
    private bool _savePending;
    private bool _isSaveDue;
    private int _failureCount;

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

    /// <summary>Whether a save is running; closing the game waits for it.</summary>
    public bool IsSaving => _runningSave is not null;

    /// <summary>Whether the last save was stored. If not, newer progress exists only in memory.</summary>
    public bool IsLastSaveStored => _failureCount == 0;

    /// <summary>Whether this save's scene has ended. Late responses must not send anything more: the backend may attribute it to another hero.</summary>
    public bool IsClosed => _requestSaveStream.IsDisposed;

    /// <summary>Everything being sent. Await it before loading the next save, whichever hero's.</summary>
    public Task PendingUploads => Task.WhenAll(_runningSave?.Task ?? Task.CompletedTask, _backupTask);

    public void Register(ISaveHandler manager) => _managers.TryAdd(manager.GetType(), manager);

    /// <summary>Lets every service get its records from the save.</summary>
    public void InitSaveData()
    {
        foreach (var handler in _managers.Values)
            handler.InitSaveData(_saveData, _statManager.StatData);
        // The first write is slow: do it now, while the game loads, not in a battle.
        SaveText.SerializeToString(_saveData);
    }

    public SaveData GetSaveData() => _saveData;

    /// <summary>Saves soon; frequent requests are debounced.</summary>
    public void LateSaveData()
    {
        if (IsClosed)
            return;
        _isSaveDue = true;
        _requestSaveStream.OnNext(Unit.Default);
    }

    private void SaveInBackground()
    {
        if (_isSaveDue)
            _ = Save();
    }

    /// <summary>
    /// Saves now and returns whether everything up to this call is stored. Only for what a crash mustn't undo; otherwise use
    /// <see cref="LateSaveData"/>. Never throws; failures are logged and retried once a bit later.
    /// </summary>
    public Task<bool> Save()
    {
        if (!Machine.HasNetwork)
        {
            Log.Info("[Save]: Network is not available.");
            SubscribeData.ExitApp.OnNext(ExitType.NetworkDisconnect);
            return Task.FromResult(false);
        }
        Log.Info("[Save] 1. Req");
        if (_saveData.IsTemp || IsClosed)
            return Task.FromResult(false);
        LogAction($"req {CheckPointVersion}, saveFlag: {IsSaving}");
        if (_runningSave is not null)
        {
            _savePending = true;
            return _runningSave.Task;
        }
        var runningSave = _runningSave = new TaskCompletionSource<bool>();
        _ = RunPasses(runningSave);
        return runningSave.Task;
    }

    /// <summary>Minutes.</summary>
    public void AddPlayTime(long time) => _saveData.PlayData.Info?.PlayTime += time;

    public BigInteger GetPlayTime() => _saveData.PlayData.Info?.PlayTime ?? 0;

    public int GetLoginCount() => _saveData.PlayData.Info?.LoginCount ?? 0;

    public int GetPortraitCode() => _saveData.PlayData.Portrait?.GetPortraitCode() ?? 0;

    public void Dispose()
    {
        _disposables.Dispose();
        _requestSaveStream.Dispose();
        _managers.Clear();
    }

    private string CheckPointVersion => _saveData.PlayData.CheckPoint.version.ToString();

    /// <summary>Repeats until no request came in meanwhile; the last pass holds everything.</summary>
    private async Task RunPasses(TaskCompletionSource<bool> runningSave)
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
            LogAction($"error {CheckPointVersion}");
            Log.Error($"[Save] Error: {exception}");
        }
        _runningSave = null;
        // A retry can't help if a newer version wrote the save.
        RetryAfterFailure(isSaved: result is ResCode.Success or ResCode.Version);
        runningSave.SetResult(result == ResCode.Success);
    }

    private async Task<ResCode> RunPass()
    {
        Log.Info("[Save] 2. Start");
        _isSaveDue = false;
        foreach (var handler in _managers.Values)
            handler.SaveData(_saveData, _statManager.StatData);
        Log.Info("[Save] 3. Data Setting");
        var response = await FunctionManager.SetUserData(_saveData);
        if (response.IsSuccess)
        {
            Log.Info($"[Save] 4. Success {response.Msg}");
            // The hourly backup alone would miss a new player's first hour, and the last minutes before closing.
            await SaveBackupData(TimeUtils.TimeChange.CurrentValue.Hour);
            LogAction($"Save {CheckPointVersion}, saveFlag: {IsSaving}");
        }
        else
        {
            Log.Error($"[Save] 4. Refused: {response.Code}, {response.Msg}");
            LogAction($"error {CheckPointVersion}");
        }
        if (response.Code == ResCode.Version)
            SubscribeData.ExitApp.OnNext(ExitType.SaveVersionNewerThanApp);
        _ = SaveSimpleData();
        _ = SaveUserStatSourceData(_saveData);
        Log.Info("[Save] 5. End");
        return response.Code;
    }

    /// <summary>One failure may be a glitch. After the second, the player is told that nothing is saved.</summary>
    private void RetryAfterFailure(bool isSaved)
    {
        _failureCount = isSaved ? 0 : _failureCount + 1;
        if (_failureCount == 1)
            LateSaveData();
        else if (_failureCount == 2)
            Notices.Current?.ShowUnsaved();
    }

    private static void LogAction(string text) => EventTracker.ActionLog(ActionLogType.Save, text);
}
