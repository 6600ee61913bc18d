namespace Quorvane.Tests.Registry;

/// <summary>A game with a fresh save and the role registries, and nothing else.</summary>
internal sealed class RegistrySession : IDisposable
{
    private readonly Session _session = new(new World());

    public RegistrySession(SaveData? save = null)
    {
        Main.Instance.SetSaveData(save ?? new SaveData());
        Main.Instance.Init(new NoStats());
        Log.SendTo(Errors.Add);
    }

    public List<string> Errors { get; } = [];

    public World World => _session.World;

    public SaveManager Saves => Main.Instance.Get<SaveManager>();

    public SaveData Save => Saves.GetSaveData();

    public void Dispose()
    {
        Log.SendTo(null);
        _session.Dispose();
    }
}

/// <summary>A service of several roles that notes how it is called.</summary>
internal sealed class CallRecorder : ISaveHandler, IDailyResetHandler, IWeeklyResetHandler, IMonthlyResetHandler, IWeeklyCountResetHandler
{
    public List<string> Calls { get; } = [];

    public Action? OnSave { get; set; }

    public void InitSaveData(SaveData saveData, IStatData statData) => Calls.Add("InitSaveData");

    public void SaveData(SaveData saveData, IStatData statData)
    {
        Calls.Add("SaveData");
        OnSave?.Invoke();
    }

    public void DailyReset(long resetTime) => Calls.Add($"Daily {resetTime}");

    public void WeeklyReset(long resetTime) => Calls.Add($"Weekly {resetTime}");

    public void MonthlyReset(long resetTime) => Calls.Add($"Monthly {resetTime}");

    public void WeeklyCountReset(int count) => Calls.Add($"WeekCount {count}");

    public void Dispose() => Calls.Add("Dispose");
}
