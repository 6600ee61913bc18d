namespace Quorvane.Registry;

// What goes out beside the save: the summary and the stats that other players see, and the backup.
public sealed partial class SaveManager
{
    private const long BackupInterval = 5 * TimeUtils.OneMinuteMillisecond;

    private Task _backup = Task.CompletedTask;

    /// <summary>The last game has left one as it ended, so that a start needn't wait for another.</summary>
    private long _backupLastsUntil = TimeUtils.GetCurrentTime() + BackupInterval;

    /// <summary>What other players see of the character, or none before one is selected.</summary>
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
                portrait = _saveData.PlayData.Portrait?.GetPortraitCode() ?? 0,
                serverIndex = character.serverIndex,
            };
            if (_saveData.PlayData.Stage is { } stage)
                summary.SetChapter(stage.Chapter, stage.Wave);
            return summary;
        }
        catch (Exception exception)
        {
            Log.Error($"[Save] The summary can't be made: {exception}");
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
        if (_networkManager?.PvpDataManager is not { } arena)
            return;
        var isStored = await arena.SetUserPvPData(UserStatSourceDataFactory.From(data));
        Log.Info($"[Save] UserStatSourceData Success? {isStored}");
    }

    /// <summary>
    /// Keeps a copy of the plain save for that hour and renews it every few minutes, so that whoever loses everything else
    /// loses no more than that. The item log goes along once an hour. Before the first save there is nothing to keep, and
    /// before the server has told the hour no place for it.
    /// </summary>
    public Task SaveBackupData(long hour) => _backup = SaveBackupData(hour, _backup);

    /// <summary>One after another, since whoever leaves the game waits for the copy of his last save.</summary>
    private async Task SaveBackupData(long hour, Task before)
    {
        await before;
        try
        {
            await BackUp(hour);
        }
        catch (Exception exception)
        {
            // The save itself is kept, whatever becomes of its copy.
            Log.Error($"[Backup] Error: {exception}");
        }
    }

    private async Task BackUp(long hour)
    {
        if (hour == 0 || _saveData.IsTemp || _saveData.PlayData.Version is not { } version || version.uid is null)
            return;
        var (now, isNewHour) = (TimeUtils.GetCurrentTime(), version.LastBackupTime < hour);
        if (!isNewHour && now < _backupLastsUntil)
            return;
        // Known before it is written: what is saved meanwhile may ask for another.
        _backupLastsUntil = now + BackupInterval;
        var node = TimeUtils.DayHourNode(hour);
        if (!await StorageManager.SaveBackup(node, SaveText.Write(_saveData)))
            _backupLastsUntil = 0;
        // An account that is being deleted leaves no log behind its last copy.
        else if (isNewHour && !_saveData.IsTemp)
            await EndHour(version, hour, node);
    }

    private async Task EndHour(VersionData version, long hour, string node)
    {
        _ = _networkManager?.DbManager?.SetBackupMeta(node);
        await StorageManager.SaveActionLog(node + "_Log");
        version.LastBackupTime = hour;
    }

    /// <summary>Saves for a player who leaves, and may never come back to this save; so its copy has to hold as much.</summary>
    public Task<bool> SaveWithBackup()
    {
        _backupLastsUntil = 0;
        return Save();
    }
}
