namespace Quorvane.Registry;

/// <summary>Tells every service when the server has begun a new day, week or month.</summary>
public sealed class ResetManager : IManagerRegistry<IResetHandler>, ISaveHandler
{
    private readonly OrderedDictionary<Type, IResetHandler> _handlers = [];
    private IDisposable? _disposableTimeChange;
    private PlayDataExt? _playDataExt;
    private InfoData? _infoData;

    public void Register(IResetHandler manager) => _handlers.TryAdd(manager.GetType(), manager);

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        _infoData = saveData.PlayData.Info ??= new InfoData();
        _playDataExt = saveData.PlayDataExt;
    }

    /// <summary>Subscribes to the server's reset times; the latest are handled at once.</summary>
    public void SetSubscribeTimeChange()
    {
        _disposableTimeChange?.Dispose();
        _disposableTimeChange = TimeUtils.SubscribeTimeChange(SetTimeChange);
    }

    public void SetTimeChange(TimeChangeData time)
    {
        if (_playDataExt is null || time.IsEmpty)
            return;
        Reset(ResetCycle.Monthly, time.Month);
        Reset(ResetCycle.Weekly, time.Week);
        Reset(ResetCycle.Daily, time.Day);
        if (_playDataExt.Time.Day < time.Day)
            CountLogin();
        Reset(ResetCycle.WeekCount, time.WeekCount);
        _playDataExt.Time = time;
    }

    public void Reset(ResetCycle resetCycle, long resetTime)
    {
        foreach (var handler in _handlers.Values)
            handler.Reset(resetCycle, resetTime);
    }

    public void Dispose()
    {
        _disposableTimeChange?.Dispose();
        _disposableTimeChange = null;
        _handlers.Clear();
    }

    private void CountLogin()
    {
        var info = _infoData!;
        info.LoginCount++;
        EventTracker.LoginCount(info.LoginCount);
    }
}
