namespace Quorvane.Battle;

// What points the player to rewards and entries that wait.
public sealed partial class StageManager
{
    private static readonly (BattleContents Contents, ViewLocale Lock)[] BadgedDungeons =
    [
        (BattleContents.Catacomb, ViewLocale.DungeonCatacomb),
        (BattleContents.GoldTemple, ViewLocale.DungeonGoldTemple),
        (BattleContents.Arsenal, ViewLocale.DungeonArsenal),
        (BattleContents.TrainingIsland, ViewLocale.DungeonTrainingIsland),
        (BattleContents.CoOp, ViewLocale.DungeonCoOp),
    ];

    private readonly ReactiveProperty<bool> _isBadgeChapterReward = new();
    private readonly ReactiveProperty<bool> _isBadgeStageFastClear = new();
    private readonly Dictionary<BattleContents, ReactiveProperty<bool>> _dungeonBadges = new BattleContents[]
    {
        BattleContents.Catacomb, BattleContents.TrainingIsland, BattleContents.GoldTemple, BattleContents.Arsenal, BattleContents.Rune, BattleContents.CoOp,
    }.ToDictionary(contents => contents, _ => new ReactiveProperty<bool>());

    private IContentLockManager? _contentLockManager;
    private DisposableBag _badges;

    /// <summary>A chapter reward is due.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadgeChapterReward => _isBadgeChapterReward;

    /// <summary>The idle reward is full, or a fast clear can be paid.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadgeStageFastClear => _isBadgeStageFastClear;

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    /// <summary>Any dungeon can be entered.</summary>
    public bool HasDungeonBadge => Array.Exists(BadgedDungeons, dungeon => _dungeonBadges[dungeon.Contents].CurrentValue);

    public bool GetDungeonBadge(BattleContents contents) => GetDungeonBadgeProperty(contents)?.CurrentValue == true;

    public ReadOnlyReactiveProperty<bool>? GetDungeonBadgeProperty(BattleContents contents) => _dungeonBadges.GetValueOrDefault(contents);

    /// <summary>Whether the player has come far enough for a chapter reward.</summary>
    public bool CheckChapterReward(int rewardIndex) =>
        _saveData is { } record && Stages.GetChapterRewardData(rewardIndex) is { } reward
        && (reward.Chapter < record.Chapter || reward.Chapter == record.Chapter && reward.Wave <= record.Wave);

    /// <summary>Marks the next chapter reward as taken; the caller grants it.</summary>
    public void GetChapterReward()
    {
        if (_saveData is { } record)
            record.LatestChapterReward++;
    }

    public void CheckBadge()
    {
        _isBadgeChapterReward.Value = _saveData is { } record && CheckChapterReward(record.LatestChapterReward);
        CheckBadgeStageFastClear();
        foreach (var (contents, _) in BadgedDungeons)
            CheckDungeonBadge(contents);
    }

    public void CheckBadgeStageFastClear() => _isBadgeStageFastClear.Value =
        TimeUtils.GetCurrentTime() - GetLastGetIdleTime() >= GetMaxIdleTime()
        || GetStageFastClearCount() > 0 && itemManager.CheckAmount(CurrencyType.Energy, FastClearPrice);

    private void InitSubscribe()
    {
        _badges.Clear();
        foreach (var (contents, _) in BadgedDungeons)
        {
            if (itemManager.SubscribeCurrency(DailyTicketByDungeon[contents], _ => CheckDungeonBadge(contents)) is { } subscription)
                _badges.Add(subscription);
        }
    }

    private void CheckDungeonBadge(BattleContents contents)
    {
        var isLocked = _contentLockManager?.IsLocked(BadgedDungeons.First(dungeon => dungeon.Contents == contents).Lock) == true;
        _dungeonBadges[contents].Value = !isLocked && itemManager.Get(DailyTicketByDungeon[contents]) > 0;
    }
}
