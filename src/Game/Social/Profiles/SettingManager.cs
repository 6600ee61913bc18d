namespace Quorvane.Social;

/// <summary>Keeps the settings that belong to a character, and what he has done for his account.</summary>
public sealed class SettingManager(ItemManager itemManager, SaveManager saves, NetworkManager? network) : ISaveHandler, IBadgeHandler
{
    /// <summary>The first name is free, and even earns as much as any later one costs.</summary>
    private const int PriceOfName = 100;

    public const int LinkReward = 100;

    private readonly ReactiveProperty<bool> _isBadge = new();
    private SettingPopupSaveData _saveData = new();
    private IDisposable? _account;

    /// <summary>The player still has the name that he was given, or plays as a guest. To change either is rewarded.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public bool IsFirstChange => _saveData.NickChange == 0;

    public int NamePrice => IsFirstChange ? 0 : PriceOfName;

    /// <summary>Whether the hero has been given that very name by his player, who needn't pay for it again.</summary>
    public bool HasName(string name) => !IsFirstChange && network?.GetCurrentSubUserInfo()?.nickname == name;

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
        _account?.Dispose();
        _account = SubscribeData.UserInfo.Subscribe(_ => CheckBadge());
        if (_saveData.WantedName is { } wanted)
            MainThread.Run(() => SettleName(wanted));
    }

    public void SaveData(SaveData saveData, IStatData statData) =>
        _saveData.Name = IsFirstChange ? null : network?.GetCurrentSubUserInfo()?.nickname;

    /// <summary>
    /// Takes a name unless somebody else has it; no answer when nothing can be stored now. It is noted first, so that it is
    /// paid once, whenever the game ends.
    /// </summary>
    public async Task<bool?> ChangeNickname(string name)
    {
        if (network?.GetCurrentSubUserInfo() is not { } character)
            return null;
        _saveData.WantedName = name;
        bool? isMine = await saves.Save() ? await FunctionManager.SetUserName(character.userIndex, name) : null;
        _saveData.WantedName = null;
        if (isMine is true)
        {
            character.nickname = name;
            network.ClearLogFetcher.ClearCache();
            PayName();
        }
        _ = saves.Save();
        return isMine;
    }

    /// <summary>Pays a name that was taken just before the game ended, once every service has its records.</summary>
    private void SettleName(string wanted)
    {
        _saveData.WantedName = null;
        if (network?.GetCurrentSubUserInfo()?.nickname == wanted)
            PayName();
    }

    /// <summary>Thanks each hero of a linked account, also those who came later, as soon as he is in the lobby.</summary>
    public void SettleLink()
    {
        if (SubscribeData.UserInfo.Value is { loginType: not LoginType.Guest })
            ThankForLink();
    }

    /// <summary>The first name is rewarded.</summary>
    private void PayName()
    {
        if (IsFirstChange)
        {
            PayGems(PriceOfName, ItemTrace.SettingsNickNameChange);
            EventTracker.ChangeNickname();
        }
        else
        {
            itemManager.Use(CurrencyType.Gem, PriceOfName, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.ChangeName);
        }
        _saveData.NickChange++;
        CheckBadge();
    }

    /// <summary>Once, and at once: a new hero has no mail yet.</summary>
    public void ThankForLink()
    {
        if (_saveData.GetLinkReward)
            return;
        _saveData.GetLinkReward = true;
        PayGems(LinkReward, ItemTrace.AccountLinked);
    }

    public void CheckBadge() => _isBadge.Value = IsFirstChange || SubscribeData.UserInfo.Value is { loginType: LoginType.Guest };

    public void Dispose()
    {
        _account?.Dispose();
        _isBadge.Dispose();
    }

    private void PayGems(int amount, ItemTrace trace)
    {
        var granted = itemManager.Add([new RewardData(CurrencyType.Gem, amount)], ActionLogType.Action, ActionLogDetailType.Reward, trace, true);
        Notices.Current?.Rewards(granted);
    }
}
