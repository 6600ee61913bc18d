namespace Quorvane.Startup;

// Handles the window being minimized and closing.
public sealed partial class GameManager
{
    private const long BackgroundTimeout = TimeUtils.OneHourMillisecond;

    private long? _pauseStartTime;

    /// <summary>
    /// Called when the window is minimized or closed: saves everything and pauses a
    /// battle. After signing out or deleting the account there is nothing left to save.
    /// </summary>
    public Task<bool> GoToBackground()
    {
        EventTracker.ActionLog(ActionLogType.Focus, "Pause True");
        _pauseStartTime = TimeUtils.GetLocalCurrentTime();
        _timerManager.PauseTimer(TimerManager.TimerType.TwoMinute);
        LocalDataManager.SaveActionLog();
        PauseBattle();
        return _saveManager.GetSaveData().IsTemp ? Task.FromResult(true) : _saveManager.SaveWithBackup();
    }

    /// <summary>After a long absence the game restarts, since much may have changed, unless progress couldn't be saved.</summary>
    public void ReturnFromBackground()
    {
        EventTracker.ActionLog(ActionLogType.Focus, "Pause False");
        _networkManager.ResetTimeAndVersion();
        var absence = TimeUtils.GetLocalCurrentTime() - _pauseStartTime;
        _pauseStartTime = null;
        if (absence >= BackgroundTimeout && _saveManager.IsLastSaveStored)
        {
            GoLandingScene(ExitType.TimeOut);
            return;
        }
        // A battle may have begun or moved on since the player left.
        PauseBattle();
        _timerManager.ResetTimer(TimerManager.TimerType.TwoMinute);
        _timerManager.ResumeTimer(TimerManager.TimerType.TwoMinute);
    }

    public static void PauseBattle() => (BattleManager.Instance?.Panel as BattleUIBase)?.PauseGame();

    public static void LogFocus(bool hasFocus) => EventTracker.ActionLog(ActionLogType.Focus, $"Focus {hasFocus}");
}
