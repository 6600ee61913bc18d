namespace Quorvane.Startup;

/// <summary>Keeps the settings that belong to a character, and counts how often he was renamed.</summary>
public sealed class SettingManager(ItemManager itemManager) : ISaveHandler, IBadgeHandler
{
    /// <summary>The first name is free, and even earns as much as any later one costs.</summary>
    private const int PriceOfName = 100;

    private readonly ReactiveProperty<bool> _isBadge = new();
    private SettingPopupSaveData _saveData = new();

    /// <summary>Whether the player still has the name that he was given.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public bool IsFirstChange => _saveData.NickChange == 0;

    public int NamePrice => IsFirstChange ? 0 : PriceOfName;

    public bool LowQuality
    {
        get => _saveData.LowQuality;
        set => _saveData.LowQuality = value;
    }

    public bool HideText
    {
        get => _saveData.HideText;
        set => _saveData.HideText = value;
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var settings = saveData.PlayDataExt.Setting ??= new SettingSaveData();
        _saveData = settings.settings ??= new SettingPopupSaveData();
        CheckBadge();
    }

    public void SaveData(SaveData saveData, IStatData statData)
    {
    }

    /// <summary>The backend has accepted a new name: it is paid, or rewarded if it is the first.</summary>
    public void ChangeNickName()
    {
        if (IsFirstChange)
        {
            Notices.Current?.Rewards(itemManager.Add([new RewardData(CurrencyType.Gem, PriceOfName)],
                ActionLogType.Action, ActionLogDetailType.Reward, ItemTrace.SettingsNickNameChange, true));
            EventTracker.ChangeNickname();
        }
        else
        {
            itemManager.Use(CurrencyType.Gem, PriceOfName, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.SettingsNickNameChange);
        }
        _saveData.NickChange++;
        CheckBadge();
        _ = Main.Instance.Get<SaveManager>()?.Save();
    }

    public void CheckBadge() => _isBadge.Value = IsFirstChange;

    public void Dispose() => _isBadge.Dispose();
}
