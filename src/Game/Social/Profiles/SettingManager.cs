namespace Quorvane.Social;

/// <summary>A character's settings, and the rewards for naming him and linking the account.</summary>
public sealed class SettingManager(ItemManager itemManager, SaveManager saves, NetworkManager? network) : ISaveHandler, IBadgeHandler
{
    /// <summary>The first name change earns this; later ones cost it.</summary>
    private const int NameChangeGems = 100;

    public const int LinkReward = 100;

    private readonly ReactiveProperty<bool> _isBadge = new();
    private SettingPopupSaveData _saveData = new();
    private IDisposable? _accountSubscription;

    /// <summary>The player still has his default name or a guest account. Changing either is rewarded.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public bool IsFirstChange => _saveData.NickChange == 0;

    public int NamePrice => IsFirstChange ? 0 : NameChangeGems;

    /// <summary>Whether the player has already chosen that name, so he needn't pay again.</summary>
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
        _accountSubscription?.Dispose();
        _accountSubscription = SubscribeData.UserInfo.Subscribe(_ => CheckBadge());
        if (_saveData.WantedName is { } wantedName)
            MainThread.Run(() => SettleName(wantedName));
    }

    public void SaveData(SaveData saveData, IStatData statData) =>
        _saveData.Name = IsFirstChange ? null : network?.GetCurrentSubUserInfo()?.nickname;

    /// <summary>
    /// Claims a name unless it is taken; null if nothing can be stored now. The name is saved first, so it is paid exactly once, even if the game quits midway.
    /// </summary>
    public async Task<bool?> ChangeNickname(string name)
    {
        if (network?.GetCurrentSubUserInfo() is not { } character)
            return null;
        _saveData.WantedName = name;
        bool? isClaimed = await saves.Save() ? await FunctionManager.SetUserName(character.userIndex, name) : null;
        _saveData.WantedName = null;
        if (isClaimed is true)
        {
            character.nickname = name;
            network.ClearLogFetcher.ClearCache();
            PayName();
        }
        _ = saves.Save();
        return isClaimed;
    }

    /// <summary>Pays for a name claimed just before the game quit, once all services are bound.</summary>
    private void SettleName(string wantedName)
    {
        _saveData.WantedName = null;
        if (network?.GetCurrentSubUserInfo()?.nickname == wantedName)
            PayName();
    }

    /// <summary>Rewards every hero of a linked account, including later ones, on reaching the lobby.</summary>
    public void RewardLinkedAccount()
    {
        if (SubscribeData.UserInfo.Value is { loginType: not LoginType.Guest })
            GrantLinkReward();
    }

    /// <summary>Rewards the first name change, and charges for later ones.</summary>
    private void PayName()
    {
        if (IsFirstChange)
        {
            GrantGems(NameChangeGems, ItemTrace.SettingsNickNameChange);
            EventTracker.ChangeNickname();
        }
        else
        {
            itemManager.Use(CurrencyType.Gem, NameChangeGems, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.ChangeName);
        }
        _saveData.NickChange++;
        CheckBadge();
    }

    /// <summary>Once, and directly: a new hero has no mail yet.</summary>
    public void GrantLinkReward()
    {
        if (_saveData.GetLinkReward)
            return;
        _saveData.GetLinkReward = true;
        GrantGems(LinkReward, ItemTrace.AccountLinked);
    }

    public void CheckBadge() => _isBadge.Value = IsFirstChange || SubscribeData.UserInfo.Value is { loginType: LoginType.Guest };

    public void Dispose()
    {
        _accountSubscription?.Dispose();
        _isBadge.Dispose();
    }

    private void GrantGems(int amount, ItemTrace trace)
    {
        var granted = itemManager.Add([new RewardData(CurrencyType.Gem, amount)], ActionLogType.Action, ActionLogDetailType.Reward, trace, true);
        Notices.Current?.ShowRewards(granted);
    }
}
