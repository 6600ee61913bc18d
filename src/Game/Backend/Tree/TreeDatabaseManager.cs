using Newtonsoft.Json;

namespace Quorvane.Backend;

/// <summary>The game's client for the tree databases: listens to the clock and the servers' state, and manages boards, honors and logs.</summary>
public sealed partial class TreeDatabaseManager(NetworkManager networkManager)
{
    private const string LogServerMinute = "ServerMinute";
    private const string LogServerInfo = "ServerInfo";
    private const string LogServerPartInfo = "ServerPartInfo";
    private const string LogPvpStat = "PvpStat";
    private const string LogRankState = "RankState";
    private const string UidIndex = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    private const int ShardCount = 5;

    private static readonly DataPath ServerState = (DataPath)"state" / FunctionManager.Server;
    private static readonly DataPath RankState = (DataPath)"RankState" / FunctionManager.Server;
    internal static readonly DataPath PvpState = (DataPath)"State" / nameof(RankType.PvP);

    private readonly Dictionary<string, IDisposable> _listeners = [];
    private int _serverIndex;
    private string _serverKey = "";
    private string _userKey = "";
    private string _uid = "";
    private long _lastMinute;

    /// <summary>The shard selected by the key's first character.</summary>
    public static int GetDBIndex(string key) => Shard(key[0]);

    public static int GetDBIndexLast(string key) => Shard(key[^1]);

    public static ITreeDatabase GetPvpDB() => Tree(TreeStore.Arena);

    public static ITreeDatabase GetRotationDB() => Tree(TreeStore.RotationEvents);

    /// <summary>Sets the account; the clock listener moves with the next subscription.</summary>
    public void SetUser(string? uid)
    {
        if (!string.IsNullOrEmpty(uid))
            _uid = uid;
    }

    /// <summary>Sets the current character.</summary>
    public void SetSubUser(SubUserInfo subUserInfo)
    {
        _serverIndex = subUserInfo.serverIndex;
        _serverKey = ServerKey.Of(_serverIndex);
        _userKey = subUserInfo.GetUserKey();
    }

    public string GetServerKey() => _serverKey;

    /// <summary>Listens to clock, servers, arena and boards; replaces running listeners.</summary>
    public void StartSubscribe()
    {
        if (_uid.Length > 0)
            Listen(LogServerMinute, Tree(TreeStore.Clock, GetDBIndex(_uid)), (DataPath)"time" / "minute", OnMinute);
        Listen(LogServerInfo, Tree(TreeStore.ServerState), ServerState, OnServerInfo);
        Listen(LogServerPartInfo, Tree(TreeStore.ServerParts), PartPath(_serverIndex) / "off", OnPartServerOff);
        Listen(LogPvpStat, GetPvpDB(), PvpState, OnPvpLock, () => SubscribeData.PvpCanBattle.Value = null);
        Listen(LogRankState, Tree(TreeStore.ServerState), RankState, OnRankLocks, () => SubscribeData.RankingLocks.Value = null);
    }

    /// <summary>Asks for the current values again, as after a return from the background.</summary>
    public void ResetTimeAndVersion() => StartSubscribe();

    public void Quit()
    {
        Log.Info("[Tree] Realtime DB Quit");
        foreach (var listener in _listeners.Values)
            listener.Dispose();
        _listeners.Clear();
    }

    private static ITreeDatabase Tree(TreeStore store, int shard = 0) => BackendHost.Current.Tree(store, shard);

    private static int Shard(char letter) => Math.Max(0, UidIndex.IndexOf(letter)) % ShardCount;

    /// <summary>The server's time never goes back. On a full disk, though, a new listener first gets the last time that could be stored.</summary>
    private void OnMinute(object? value)
    {
        if (value is long time && time > _lastMinute)
            TimeUtils.UpdateServerTime(_lastMinute = time);
    }

    private static void OnServerInfo(object? value)
    {
        var info = value is null ? new ServerInfo() : DataConvertManager.DictionaryToObject<ServerInfo>(value);
        Log.Info($"[serverInfo] deploy {info?.Deploy}, iOS {info?.VeriOS}, Android {info?.VerAndroid}");
        SubscribeData.ServerInfo.Value = info;
    }

    private static void OnPartServerOff(object? value)
    {
        if (value is null)
            return;
        Log.Info($"[serverInfo] part off? {value}");
        if (value is true)
            SubscribeData.ServerOff.Value = true;
    }

    private static void OnPvpLock(object? value)
    {
        if (value is null)
            return;
        SubscribeData.PvpCanBattle.Value = !PvpDataManager.ParseLockValue(value);
        Log.Info($"[serverInfo] pvp open? {SubscribeData.PvpCanBattle.Value}");
    }

    private static void OnRankLocks(object? value)
    {
        if (value is null)
            return;
        try
        {
            SubscribeData.RankingLocks.Value = DataConvertManager.DictionaryToObject<Dictionary<string, bool>>(value);
        }
        catch (JsonException exception)
        {
            Log.Error($"[RankState] parse error {exception.Message}");
            SubscribeData.RankingLocks.Value = null;
        }
    }

    private void Listen(string tag, ITreeDatabase database, DataPath node, Action<object?> changed, Action? lost = null)
    {
        if (_listeners.Remove(tag, out var earlier))
            earlier.Dispose();
        _listeners[tag] = database.Listen(node, changed, exception =>
        {
            Log.Error($"[Tree] {tag}: {exception.Message}");
            lost?.Invoke();
        });
    }
}
