using Quorvane.Backend.Coop;

namespace Quorvane.Backend;

/// <summary>Access to the backend: its clients, the current character and that character's server.</summary>
public sealed class NetworkManager : IGlobalManager
{
    private SubUserInfo? _subUserInfo;
    private bool _initialized;
    private Task<bool>? _initTask;

    public TreeDatabaseManager DbManager { get; private set; } = null!;
    public DocumentDatabaseManager DocumentManager { get; private set; } = null!;
    public PvpDataManager PvpDataManager { get; private set; } = null!;
    public FriendDataManager FriendDataManager { get; private set; } = null!;
    public CoopDataManager CoopDataManager { get; private set; } = null!;
    public ClearLogFetcher ClearLogFetcher { get; private set; } = null!;

    /// <summary>The server that hosts the current character.</summary>
    public PartServerInfo? PartServerInfo { get; private set; }

    /// <summary>Why the backend is unavailable, if it is.</summary>
    public BackendStatus Status { get; private set; }

    /// <summary>Starts the clients. Concurrent callers share one start; after a failure, the next call retries.</summary>
    public Task<bool> Init()
    {
        if (_initTask is null || _initTask.IsCompleted && !_initialized)
            _initTask = Start();
        return _initTask;
    }

    /// <summary>Sets the signed-in account.</summary>
    public void SetAuth(string uid)
    {
        Log.Info("[Network] SetAuth " + uid);
        DbManager.SetUser(uid);
    }

    /// <summary>Selects the character to play. If servers were merged, it moves to its current host.</summary>
    public async Task SetSubUser(SubUserInfo subUserInfo)
    {
        Log.Info("[Network] SetSubUser " + subUserInfo.GetUserKey());
        var server = await DbManager.GetServerPartInfo(subUserInfo.serverIndex);
        Log.Info($"[Network] PartServer count: {server.Count}, index: {server.Index}, off: {server.Off}");
        PartServerInfo = server;
        _subUserInfo = subUserInfo;
        subUserInfo.serverIndex = server.Index;
        FunctionManager.SetSubUser(subUserInfo);
        DocumentManager.SetSubUser(subUserInfo);
        DbManager.SetSubUser(subUserInfo);
    }

    public void StartSubscribe()
    {
        DbManager.StartSubscribe();
        DocumentManager.StartSubscribe();
    }

    /// <summary>
    /// The current character as in the account document, or as selected. When switching characters,
    /// the old one stays current until the scene ends, while the account already names the next one.
    /// </summary>
    public SubUserInfo? GetCurrentSubUserInfo() => _subUserInfo is { } selected
        ? SubscribeData.UserInfo.Value?.subUsers.GetValueOrDefault(selected.userIndex) ?? selected
        : SubscribeData.UserInfo.Value?.FindCurrent();

    public string? GetUserId() => BackendHost.Find()?.Authentication.CurrentUser?.Uid;

    public long GetUserNumberId() => _subUserInfo?.numberId ?? 0;

    /// <summary>The key of the character's board entries; empty if none is selected.</summary>
    public string GetUserNumberIdString() => _subUserInfo is null ? "" : $"P{_subUserInfo.numberId}";

    /// <summary>Removes all listeners.</summary>
    public void Quit()
    {
        DbManager?.Quit();
        DocumentManager?.Quit();
    }

    /// <summary>Asks for fresh values, as after a return from the background.</summary>
    public void ResetTimeAndVersion()
    {
        DbManager?.ResetTimeAndVersion();
        DocumentManager?.ResetTimeAndVersion();
    }

    /// <summary>The version in which guests may sign in by e-mail; empty when it can't be read.</summary>
    public async Task<string> GetGuestVersion() => await BackendCall.Read("[Network] GetGuestVersion Error",
        () => BackendHost.Current.Tree(TreeStore.ServerState).Get((DataPath)"state" / "live" / "verGuestA")) as string ?? "";

    /// <summary>The notices to show, or null.</summary>
    public async Task<List<NoticeData>?> GetNotices()
    {
        if (BackendHost.Find() is not { } backend)
            return null;
        var stored = await BackendCall.Read("[Network] GetNotices Error", () => backend.Tree(TreeStore.Notices).Get((DataPath)"notice" / "list"));
        if (stored is null || DataConvertManager.DictionaryToObject<Dictionary<string, NoticeData>>(stored) is not { Count: > 0 } notices)
            return null;
        foreach (var (id, notice) in notices)
            notice.NoticeId = id;
        Log.Info($"[Network] Notice: {notices.Count}");
        return [.. notices.Values];
    }

    private async Task<bool> Start()
    {
        Status = await BackendHost.Current.Open();
        if (Status != BackendStatus.Available)
        {
            Log.Error($"[Network] The backend isn't available: {Status}");
            return false;
        }
        CreateClients();
        _initialized = true;
        Log.Info("[Network] Init NetworkManager Complete");
        return true;
    }

    private void CreateClients()
    {
        DbManager ??= new TreeDatabaseManager(this);
        DocumentManager ??= new DocumentDatabaseManager(this);
        DocumentManager.Init();
        PvpDataManager ??= new PvpDataManager(this);
        FriendDataManager ??= new FriendDataManager(this);
        CoopDataManager ??= new CoopDataManager(this);
        ClearLogFetcher = new ClearLogFetcher();
    }
}
