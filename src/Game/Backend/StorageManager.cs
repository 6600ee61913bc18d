namespace Quorvane.Backend;

/// <summary>Hourly backups: the unencrypted save and the log of items gained and used.</summary>
public static class StorageManager
{
    public static string GetPath(string node) =>
        $"UserData/{FunctionManager.Server}/{FunctionManager.GetUserId()}/{FunctionManager.GetUserKey()}/{node}.json";

    public static Task<bool> SaveBackup(string? node, string? data) =>
        string.IsNullOrEmpty(node) ? NothingToSave() : SaveData(GetPath(node), data);

    /// <summary>Uploads the log. Uploaded entries leave the local file; later ones wait for the next backup.</summary>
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
        var isStored = await BackendCall.Write("[Backup] Upload failed", () => BackendHost.Current.Storage.Upload(path, data));
        if (isStored)
            Log.Info($"[Backup] Upload Success. Size: {data.Length}");
        return isStored;
    }

    private static Task<bool> NothingToSave()
    {
        Log.Info("[Backup] Nothing to back up.");
        return Task.FromResult(false);
    }
}
