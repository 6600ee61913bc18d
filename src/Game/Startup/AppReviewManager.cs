namespace Quorvane.Startup;

/// <summary>Asks the player once for each character to rate the game. A desktop has no store that would show the question.</summary>
public sealed class AppReviewManager : ISaveHandler
{
    private ReViewSaveData _saveData = new();

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var settings = saveData.PlayDataExt.Setting ??= new SettingSaveData();
        _saveData = settings.review ??= new ReViewSaveData();
    }

    public void SaveData(SaveData saveData, IStatData statData)
    {
    }

    public void RequestReview()
    {
        if (_saveData.IsShow)
            return;
        BLog.Log("[Review] Requested");
        EventTracker.ShowReview();
        _saveData.IsShow = true;
    }

    public void Dispose()
    {
    }
}
