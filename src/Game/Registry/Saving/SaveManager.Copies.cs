namespace Quorvane.Registry;

// What is sent besides the save: the summary and stats that other players see, and the backup.
public sealed partial class SaveManager
{
    private const long BackupInterval = 5 * TimeUtils.OneMinuteMillisecond;

    private Task _backupTask = Task.CompletedTask;

    /// <summary>The last session ended with a backup, so none is needed right after the start.</summary>
    private long _nextBackupTime = TimeUtils.GetCurrentTime() + BackupInterval;

    /// <summary>What other players see of the character; null before one is selected.</summary>
    public UserSimpleData? GetUserSimpleData()
    {
        if (_networkManager?.GetCurrentSubUserInfo() is not { } character)
            return null;
        try
        {
            var summary = new UserSimpleData
            {
                name = character.nickname,
                numberId = character.numberId,
                uid = FunctionManager.GetUserId(),
                power = PowerScore.Of(StatCalculator.BattlePower.Value),
                statData = _statManager.StatData.GetUserSimpleStatData(),
                time = TimeUtils.GetCurrentTime(),
                portrait = GetPortraitCode(),
                serverIndex = character.serverIndex,
            };
            if (_saveData.PlayData.Stage is { } stage)
                summary.SetChapter(stage.Chapter, stage.Wave);
            return summary;
        }
        catch (Exception exception)
        {
            Log.Error($"[Save] The summary can't be created: {exception}");
            return null;
        }
    }

    public async Task SaveSimpleData()
    {
        if (GetUserSimpleData() is not { } summary || _networkManager?.DocumentManager is not { } documents)
            return;
        var isStored = await documents.SetUserSimpleData(summary);
        Log.Info($"[Save] SimpleData Success? {isStored}");
    }

    public async Task SaveUserStatSourceData(SaveData data)
    {
        if (_networkManager?.PvpDataManager is not { } pvpData)
            return;
        var isStored = await pvpData.SetUserPvPData(UserStatSourceDataFactory.From(data));
        Log.Info($"[Save] UserStatSourceData Success? {isStored}");
    }

    /// <summary>
    /// Backs up the unencrypted save under that hour, and again every few minutes, so that losing everything else costs
    /// only minutes of progress. The item log follows once an hour. Does nothing before the first save or before the server has sent the hour.
    /// </summary>
    public Task SaveBackupData(long hour) => _backupTask = SaveBackupData(hour, _backupTask);

    /// <summary>One at a time, because leaving the game waits for the last backup.</summary>
    private async Task SaveBackupData(long hour, Task previousBackup)
    {
        await previousBackup;
        try
        {
            await BackUp(hour);
        }
        catch (Exception exception)
        {
            // The save itself is stored even if the backup fails.
            Log.Error($"[Backup] Failed: {exception}");
        }
    }

    private async Task BackUp(long hour)
    {
        if (hour == 0 || _saveData.IsTemp || _saveData.PlayData.Version is not { } version || version.uid is null)
            return;
        var (now, isNewHour) = (TimeUtils.GetCurrentTime(), version.LastBackupTime < hour);
        if (!isNewHour && now < _nextBackupTime)
            return;
        // Set before writing: a save during the write may ask for another backup.
        _nextBackupTime = now + BackupInterval;
        var node = TimeUtils.DayHourNode(hour);
        if (!await StorageManager.SaveBackup(node, SaveText.SerializeToString(_saveData)))
            _nextBackupTime = 0;
        // An account being deleted leaves no log after its last backup.
        else if (isNewHour && !_saveData.IsTemp)
            await CompleteHourlyBackup(version, hour, node);
    }

    private async Task CompleteHourlyBackup(VersionData version, long hour, string node)
    {
        _ = _networkManager?.DbManager?.SetBackupMeta(node);
        await StorageManager.SaveActionLog(node + "_Log");
        version.LastBackupTime = hour;
    }

    /// <summary>Saves and backs up for a player who leaves, and may never come back to this save.</summary>
    public Task<bool> SaveWithBackup()
    {
        _nextBackupTime = 0;
        return Save();
    }
}
