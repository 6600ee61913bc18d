namespace Quorvane.Backend;

/// <summary>Stores the log of gained and spent items locally until the hourly backup includes it.</summary>
public static class LocalDataManager
{
    /// <summary>Null if the session stores no files.</summary>
    public static string? FolderPath => Session.Current.PathOf("AppData");

    public static string? SaveFilePath => FolderPath is { } folder ? Path.Combine(folder, "actionlog.json") : null;

    public static int ActionLogCount => Actions.Entries.Count;

    private static ActionLog Actions => Session.State<ActionLog>();

    /// <summary>Loads what an earlier run left. Later calls do nothing, because the file is outdated by then.</summary>
    public static void LoadActionLog()
    {
        if (Actions.IsLoaded)
            return;
        Actions.IsLoaded = true;
        if (!File.Exists(SaveFilePath))
        {
            Log.Info("[LocalData] Load ActionLog file not found");
            return;
        }
        try
        {
            var stored = DataConvertManager.JsonToObject<List<Dictionary<string, object?>>>(File.ReadAllText(SaveFilePath))
                ?? throw new InvalidDataException("The file is empty.");
            Actions.Entries.InsertRange(0, stored);
        }
        catch (Exception exception)
        {
            Log.Error("[LocalData] Load ActionLog error: " + exception.Message);
            AtomicFile.SetAside(SaveFilePath, exception.Message);
        }
    }

    public static void AddActionLog(Dictionary<string, object?> entry) => Actions.Entries.Add(entry);

    public static string GetActionLog() => DataConvertManager.ObjectToString(Actions.Entries);

    public static void ClearActionLog()
    {
        Actions.Entries.Clear();
        try
        {
            if (File.Exists(SaveFilePath))
                File.Delete(SaveFilePath);
            Log.Info("[LocalData] Clear ActionLog and SaveFile");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error("[LocalData] Clear ActionLog error: " + exception.Message);
        }
    }

    /// <summary>Removes the oldest entries, so that those added during an upload stay.</summary>
    public static void RemoveFirstActionLogs(int count)
    {
        Actions.Entries.RemoveRange(0, Math.Min(count, ActionLogCount));
        if (ActionLogCount == 0)
            ClearActionLog();
    }

    public static void SaveActionLog()
    {
        if (ActionLogCount == 0 || SaveFilePath is null)
        {
            Log.Info($"[LocalData] Save ActionLog Empty: {ActionLogCount}");
            return;
        }
        try
        {
            AtomicFile.Write(SaveFilePath, GetActionLog());
            Log.Info($"[LocalData] Save ActionLog in Local: {ActionLogCount}");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error("[LocalData] Save ActionLog error: " + exception.Message);
        }
    }

    private sealed class ActionLog
    {
        public List<Dictionary<string, object?>> Entries { get; } = [];
        public bool IsLoaded { get; set; }
    }
}
