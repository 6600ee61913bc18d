namespace Quorvane.Backend;

/// <summary>Keeps a backup for each hour: the plain save and the log of items got and used.</summary>
public static class StorageManager
{
    public static string GetPath(string node) =>
        $"UserData/{FunctionManager.Server}/{FunctionManager.GetUserId()}/{FunctionManager.GetUserKey()}/{node}.json";

    public static Task<bool> SaveBackup(string? node, string? data) =>
        string.IsNullOrEmpty(node) ? NothingToSave() : SaveData(GetPath(node), data);

    /// <summary>Sends the log's entries; those that arrived leave the local file, later ones stay for the next backup.</summary>
    public static async Task SaveActionLog(string? node)
    {
        if (string.IsNullOrEmpty(node))
        {
            await NothingToSave();
            return;
        }
        var log = LocalDataManager.GetActionLog();
        var count = LocalDataManager.ActionLogCount;
        if (await SaveData(GetPath(node), log))
            LocalDataManager.RemoveFirstActionLogs(count);
    }

    public static async Task<bool> SaveData(string? path, string? data)
    {
        if (string.IsNullOrEmpty(path) || string.IsNullOrEmpty(data))
            return await NothingToSave();
        try
        {
            await BackendHost.Current.Storage.Upload(path, data);
            Log.Info($"[Backup] Upload Success. Size: {data.Length}");
            return true;
        }
        catch (BackendException exception)
        {
            Log.Error($"[Backup] Error {exception.Message}");
            return false;
        }
    }

    private static Task<bool> NothingToSave()
    {
        Log.Info("[Backup] Some data is empty.");
        return Task.FromResult(false);
    }
}
