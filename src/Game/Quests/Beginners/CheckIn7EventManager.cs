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
    private CheckInSaveData _record = new();

    public static int Days => Rewards.Length;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public int GetLoginDays() => _record.CheckIn;

    /// <summary>Days already rewarded.</summary>
    public int GetRewardIndex() => _record.GetIndex;

    /// <param name="day">From 1 to 7.</param>
    public static IReadOnlyList<RewardData>? GetRewards(int day) => day >= 1 && day <= Days ? Rewards[day - 1] : null;

    /// <summary>Claims all unclaimed days so far, whichever is pressed; returns what to show.</summary>
    public List<ItemBase> ObtainRewards(int day)
    {
        if (day > _record.CheckIn || _record.GetIndex >= _record.CheckIn)
            return [];
        var granted = itemManager.Add(Rewards[_record.GetIndex.._record.CheckIn].SelectMany(rewards => rewards),
            ActionLogType.Action, ActionLogDetailType.Reward, ItemTrace.CheckIn7DaysReward, isMerge: true);
        _record.GetIndex = _record.CheckIn;
        CheckBadge();
        return granted;
    }

    public void CheckBadge() => _isBadge.Value = _record.GetIndex < _record.CheckIn;

    public void DailyReset(long resetTime)
    {
        if (_record.Time >= resetTime || _record.CheckIn >= Days)
            return;
        _record.Time = resetTime;
        _record.CheckIn++;
        _record.Total++;
        CheckBadge();
    }

    public void InitSaveData(SaveData saveData, IStatData statData) =>
        _record = saveData.PlayDataExt.CheckIn ??= new CheckInSaveData();

    public void Dispose()
    {
        _isBadge.Dispose();
    }
}
