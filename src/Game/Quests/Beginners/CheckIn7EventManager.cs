namespace Quorvane.Quests;

/// <summary>Gifts for the first seven days on which the game is opened, consecutive or not.</summary>
public sealed class CheckIn7EventManager(ItemManager itemManager) : ISaveHandler, IDailyResetHandler, IBadgeHandler
{
    private static readonly RewardData[][] Rewards =
    [
        [new(CurrencyType.Gem, 300)],
        [new(CurrencyType.UpgradeStone, 300)],
        [new(CurrencyType.Gem, 400)],
        [new(CurrencyType.EquipGoldenKey, 5)],
        [new(CurrencyType.Gem, 500)],
        [new(CurrencyType.EquipGoldenKey, 5)],
        [new(CurrencyType.Gem, 1000), new(CurrencyType.EquipLegendaryKey, 10)],
    ];

    private readonly ReactiveProperty<bool> _isBadge = new();
    private CheckInSaveData _saveData = new();

    public static int Days => Rewards.Length;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public int GetLoginDays() => _saveData.CheckIn;

    /// <summary>Days already rewarded.</summary>
    public int GetRewardIndex() => _saveData.GetIndex;

    /// <param name="day">From 1 to 7.</param>
    public static IReadOnlyList<RewardData>? GetRewards(int day) => day >= 1 && day <= Days ? Rewards[day - 1] : null;

    /// <summary>Claims all unclaimed days so far, whichever is pressed; returns what to show.</summary>
    public List<ItemBase> ObtainRewards(int day)
    {
        if (day > _saveData.CheckIn || _saveData.GetIndex >= _saveData.CheckIn)
            return [];
        var granted = itemManager.Add(Rewards[_saveData.GetIndex.._saveData.CheckIn].SelectMany(rewards => rewards),
            ActionLogType.Action, ActionLogDetailType.Reward, ItemTrace.CheckIn7DaysReward, isMerge: true);
        _saveData.GetIndex = _saveData.CheckIn;
        CheckBadge();
        return granted;
    }

    public void CheckBadge() => _isBadge.Value = _saveData.GetIndex < _saveData.CheckIn;

    public void DailyReset(long resetTime)
    {
        if (_saveData.Time >= resetTime || _saveData.CheckIn >= Days)
            return;
        _saveData.Time = resetTime;
        _saveData.CheckIn++;
        _saveData.Total++;
        CheckBadge();
    }

    public void InitSaveData(SaveData saveData, IStatData statData) =>
        _saveData = saveData.PlayDataExt.CheckIn ??= new CheckInSaveData();

    public void Dispose()
    {
        _isBadge.Dispose();
    }
}
