namespace Quorvane.Backend;

public sealed partial class TreeDatabaseManager
{
    private const int MaxMergeChain = 8;
    private const int ServersPerGroup = 100;

    /// <summary>The newest server, where new characters start; 0 if unknown.</summary>
    public async Task<int> GetCurrentServerIndex()
    {
        var stored = await Read("serverIndex", "GetCurrentServerIndex");
        return stored is long index ? (int)index : 0;
    }

    /// <summary>Whether the servers are open, and for whom. Throws if that can't be read.</summary>
    public async Task<ServerInfo?> GetServerInfo() =>
        DataConvertManager.DictionaryToObject<ServerInfo>(await Tree(TreeStore.ServerState).Get(ServerState));

    /// <summary>The server now hosting that server's characters; cached for the current one.</summary>
    public Task<PartServerInfo> GetServerPartInfo(int serverIndex) =>
        networkManager.PartServerInfo is { } currentServer && serverIndex == _serverIndex
            ? Task.FromResult(currentServer)
            : GetServerPartInfoForce(serverIndex);

    /// <summary>Follows server merges to the current host.</summary>
    public async Task<PartServerInfo> GetServerPartInfoForce(int serverIndex)
    {
        var server = await FetchServerPartInfo(serverIndex);
        for (var reads = 1; server.Index != serverIndex && reads < MaxMergeChain; reads++)
        {
            serverIndex = server.Index;
            server = await FetchServerPartInfo(serverIndex);
        }
        return server;
    }

    /// <summary>Counts one more character on that server.</summary>
    public Task AddServerCount(int serverIndex) => BackendCall.Write("[Tree] AddServerCount failed", () =>
        Tree(TreeStore.ServerParts).Transact(PartPath(serverIndex) / "count", Increment));

    /// <summary>Records the path of that hour's backup.</summary>
    public async Task SetBackupMeta(string node)
    {
        var uid = networkManager.GetUserId();
        if (string.IsNullOrEmpty(uid) || string.IsNullOrEmpty(node))
            return;
        await BackendCall.Write("[Backup] SetBackupMeta failed", () => Tree(TreeStore.BackupRecords).Set(
            (DataPath)"BackupMeta" / FunctionManager.Server / uid / _userKey / node, new Dictionary<string, object?>
            {
                ["time"] = FieldValue.ServerTime,
                ["url"] = StorageManager.GetPath(node),
            }));
    }

    private static object? Increment(object? stored) =>
        int.TryParse(stored?.ToString(), out var count) ? count + 1L : 1L;

    private static DataPath PartPath(int serverIndex) =>
        (DataPath)"state" / $"s{serverIndex / ServersPerGroup:D4}" / $"s{serverIndex % ServersPerGroup:D2}";

    private static async Task<PartServerInfo> FetchServerPartInfo(int serverIndex)
    {
        var stored = await Read(PartPath(serverIndex), "GetServerPartInfo");
        var server = DataConvertManager.DictionaryToObject<PartServerInfo>(stored);
        server ??= new PartServerInfo();
        if (server.Index < 0)
            server.Index = serverIndex;
        return server;
    }

    /// <summary>The stored value; null if missing or unreadable.</summary>
    private static Task<object?> Read(DataPath node, string operation) =>
        BackendCall.Read($"[Tree] {operation} failed", () => Tree(TreeStore.ServerParts).Get(node));
}
