namespace Quorvane.Progression;

// Badges for waiting rewards and entries.
public sealed partial class StageManager
{
    private static readonly Dungeon[] BadgedDungeons = [.. Dungeon.All.Where(static dungeon => dungeon is { NeedsTicket: true, IsContest: false })];

    private readonly ReactiveProperty<bool> _isBadgeChapterReward = new();
    private readonly ReactiveProperty<bool> _isBadgeStageFastClear = new();
    private readonly Dictionary<BattleContents, ReactiveProperty<bool>> _dungeonBadges =
        BadgedDungeons.ToDictionary(static dungeon => dungeon.Contents, static _ => new ReactiveProperty<bool>());

    private IContentLockManager? _contentLockManager;
    private DisposableBag _ticketSubscriptions;

    /// <summary>A chapter reward is due.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadgeChapterReward => _isBadgeChapterReward;

    /// <summary>Idle rewards are full, or a fast battle is affordable.</summary>
    public ReadOnlyReactiveProperty<bool> OnIsBadgeStageFastClear => _isBadgeStageFastClear;

    public void SetContentLockManager(IContentLockManager contentLockManager) => _contentLockManager = contentLockManager;

    /// <summary>Whether any dungeon can be entered, counting free tickets not fetched yet.</summary>
    public bool HasDungeonBadge => Array.Exists(BadgedDungeons, dungeon => _dungeonBadges[dungeon.Contents].CurrentValue);

    public bool GetDungeonBadge(BattleContents contents) => _dungeonBadges.GetValueOrDefault(contents)?.CurrentValue == true;

    /// <summary>Whether the player has come far enough for a chapter reward.</summary>
    public bool CheckChapterReward(int rewardIndex) =>
        _saveData is { } record && Definitions.GetChapterRewardData(rewardIndex) is { } reward
        && (reward.Chapter < record.Chapter || reward.Chapter == record.Chapter && reward.Wave <= record.Wave);

    /// <summary>Marks the next chapter reward as taken; the caller grants it.</summary>
    public void GetChapterReward() => _saveData?.LatestChapterReward += 1;

    public void CheckBadge()
    {
        _isBadgeChapterReward.Value = _saveData is { } record && CheckChapterReward(record.LatestChapterReward);
        CheckBadgeStageFastClear();
        Array.ForEach(BadgedDungeons, CheckDungeonBadge);
    }

    public void CheckBadgeStageFastClear() => _isBadgeStageFastClear.Value =
        GetIdleTime() >= GetMaxIdleTime()
        || GetStageFastClearCount() > 0 && itemManager.CheckAmount(CurrencyType.Energy, FastClearPrice);

    private void InitSubscribe()
    {
        _ticketSubscriptions.Clear();
        foreach (var dungeon in BadgedDungeons)
            _ticketSubscriptions.Add(itemManager.SubscribeCurrency(dungeon.Ticket, _ => CheckDungeonBadge(dungeon)));
    }

    private void CheckDungeonBadge(Dungeon dungeon) => _dungeonBadges[dungeon.Contents].Value =
        _contentLockManager?.IsLocked(dungeon.Locale) is not true
        && (itemManager.Get(dungeon.Ticket) > 0 || GetRemainTicketAd(dungeon.Contents) > 0);
}
