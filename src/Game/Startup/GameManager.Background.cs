namespace Quorvane.Startup;

// What happens when the player turns to something else, comes back, or closes the window.
public sealed partial class GameManager
{
    private const long BackgroundTimeout = TimeUtils.OneHourMillisecond;

    private long? _pauseStartTime;

    /// <summary>
    /// The window was minimised: everything is saved, and whoever comes back to a battle finds its pause. Nothing is left
    /// to save for whoever has just signed out or deleted his account.
    /// </summary>
    public Task<bool> GoToBackground()
    {
        LogAction("Pause True");
        _pauseStartTime = TimeUtils.GetLocalCurrentTime();
        _timerManager.PauseTimer(TimerManager.TimerType.TwoMinute);
        LocalDataManager.SaveActionLog();
        PauseBattle();
        return _saveManager.GetSaveData().IsTemp ? Task.FromResult(true) : _saveManager.SaveWithBackup();
    }

    /// <summary>After a long time the game begins anew, since much may have changed. Whoever couldn't be saved plays on.</summary>
    public void ReturnFromBackground()
    {
        LogAction("Pause False");
        _networkManager.ResetTimeAndVersion();
        var absence = TimeUtils.GetLocalCurrentTime() - _pauseStartTime;
        _pauseStartTime = null;
        if (absence >= BackgroundTimeout && _saveManager.IsKept)
        {
            GoLandingScene(ExitType.TimeOut);
            return;
        }
        // A battle may only have begun, or come to its next moment, since he left.
        PauseBattle();
        _timerManager.ResetTimer(TimerManager.TimerType.TwoMinute);
        _timerManager.ResumeTimer(TimerManager.TimerType.TwoMinute);
    }

    private static void PauseBattle() => (BattleManager.Instance?.Panel as BattleUIBase)?.PauseGame();

    public static void ChangeFocus(bool hasFocus) => LogAction($"Focus {hasFocus}");

    private static void LogAction(string text) => EventTracker.ActionLog(new ItemActionLog
    {
        Times = TimeUtils.GetCurrentKoreaDateString(),
        Type = ActionLogType.Focus,
        Source = ItemTrace.None,
        Text = text,
    });
}
