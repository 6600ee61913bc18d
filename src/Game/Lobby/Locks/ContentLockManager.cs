namespace Quorvane.Lobby;

/// <summary>Says for each content when it is shown and when it can be used. The server can switch off any of them.</summary>
public sealed class ContentLockManager(
    StageManager stages, EquipmentShopManager boxes, SpiritStoneManager stones, Quest7DaysEventManager quests, CheckIn7EventManager checkIn,
    FirstPurchasePackageManager welcome, TimeLimitedPackageManager offers)
    : IContentLockManager, ISaveHandler
{
    /// <summary>Contents that aren't there before a wave is cleared.</summary>
    private static readonly (ViewLocale Content, int Chapter, int Wave)[] HiddenUntil =
    [
        (ViewLocale.MainPopupChapterReward, 1, 0),
        (ViewLocale.ShopSpecialPackage, 2, 0),
        (ViewLocale.ShopGem, 2, 0),
        (ViewLocale.ShopCommon, 2, 0),
        (ViewLocale.ShopSummon, 2, 0),
        (ViewLocale.ShopPackage, 2, 0),
        (ViewLocale.CharacterWorkshop, BattleStageDataManager.EquipStoneUnlockLevel, 0),
        (ViewLocale.MainPopupQuest, 3, 1),
        (ViewLocale.MainCodex, 3, 1),
        (ViewLocale.MainPopupMail, 3, 1),
        (ViewLocale.MainPopupSettingCoupon, 3, 1),
        (ViewLocale.MainPopupPass, 3, 1),
        (ViewLocale.MainPopupSubscribe, 3, 1),
        (ViewLocale.MainRanking, 3, 1),
        (ViewLocale.MainPopupFriends, 3, 1),
        (ViewLocale.MainEventRush, 3, 1),
        (ViewLocale.MainPopupFastClear, 4, 1),
        (ViewLocale.MainPopupChallenge, 10, 0),
    ];

    /// <summary>Contents that are shown, but refuse.</summary>
    private static readonly (ViewLocale Content, int Chapter, int Wave)[] ShutUntil =
    [
        (ViewLocale.Upgrade, 0, 1),
        (ViewLocale.Shop, 2, 0),
        (ViewLocale.Dungeon, ContentLevels.GetContentsUnlockLevel(BattleContents.Catacomb), 1),
        (ViewLocale.CharacterRelic, 7, 0),
        .. Dungeon.All.Select(static dungeon => (dungeon.Place, dungeon.Opens, dungeon.OpensAtWave)),
        (ViewLocale.UpgradeStatue, ContentLevels.GetContentsUnlockLevel(BattleContents.Mine), 0),
        (ViewLocale.UpgradeArtifact, ContentLevels.GetContentsUnlockLevel(BattleContents.CoOp), 0),
        (ViewLocale.CharacterRune, ContentLevels.GetContentsUnlockLevel(BattleContents.Rune), 0),
    ];

    /// <summary>What the lobby names as the next thing to reach.</summary>
    private static readonly ViewLocale[] Milestones =
    [
        ViewLocale.Upgrade, ViewLocale.ShopSummon, ViewLocale.CharacterWorkshop, ViewLocale.DungeonCatacomb, ViewLocale.MainPopupFastClear,
        ViewLocale.DungeonGoldTemple, ViewLocale.DungeonArsenal, ViewLocale.DungeonMine, ViewLocale.DungeonPVP, ViewLocale.UpgradeArtifact,
    ];

    /// <summary>Big enough to be announced when they open, in this order.</summary>
    private static readonly ViewLocale[] News =
    [
        ViewLocale.Upgrade, ViewLocale.MainPopupChapterReward, ViewLocale.Shop, ViewLocale.Character, ViewLocale.CharacterWorkshop, ViewLocale.DungeonCatacomb,
        ViewLocale.MainPopupFastClear, ViewLocale.DungeonGoldTemple, ViewLocale.DungeonArsenal, ViewLocale.CharacterRelic, ViewLocale.MainPopupChallenge, ViewLocale.DungeonMine,
        ViewLocale.UpgradeStatue, ViewLocale.DungeonPVP, ViewLocale.DungeonCoOp, ViewLocale.UpgradeArtifact,
        ViewLocale.CharacterRune, ViewLocale.DungeonRune,
    ];

    private PlayDataExt? _playDataExt;

    private readonly Dictionary<ViewLocale, LockContainer> _locks = CreateLocks(stages, boxes, stones, quests, checkIn, welcome, offers);

    public bool IsLocked(ViewLocale content) => GetLockContainer(content).IsLocked();

    public LockContainer GetLockContainer(ViewLocale content)
    {
        if (!_locks.TryGetValue(content, out var found))
            _locks[content] = found = new LockContainer(content, [], []);
        return found;
    }

    public ViewLocale GetNextMilestone()
    {
        foreach (var milestone in Milestones)
        {
            if (_locks[milestone] is { IsClosedByServer: false } found && found.IsLocked())
                return milestone;
        }
        return ViewLocale.None;
    }

    public ViewLocale GetNextNews()
    {
        foreach (var content in News)
        {
            if (_playDataExt?.UnlockGuide.Contains(content) == false && !IsLocked(content))
                return content;
        }
        return ViewLocale.None;
    }

    public void FinishOpenGuide(ViewLocale content)
    {
        if (_playDataExt?.UnlockGuide.Contains(content) == false)
            _playDataExt.UnlockGuide.Add(content);
    }

    public void InitSaveData(SaveData saveData, IStatData statData) => _playDataExt = saveData.PlayDataExt;

    private static Dictionary<ViewLocale, LockContainer> CreateLocks(
        StageManager stages, EquipmentShopManager boxes, SpiritStoneManager stones, Quest7DaysEventManager quests, CheckIn7EventManager checkIn,
        FirstPurchasePackageManager welcome, TimeLimitedPackageManager offers)
    {
        var locks = new Dictionary<ViewLocale, LockContainer>();
        foreach (var (content, chapter, wave) in HiddenUntil)
            locks[content] = new LockContainer(content, [new StageClearCondition(stages, chapter, wave)], []);
        foreach (var (content, chapter, wave) in ShutUntil)
            locks[content] = new LockContainer(content, [], [new StageClearCondition(stages, chapter, wave)]);
        // Before the first box there is nothing to wear.
        AddCount(ViewLocale.Character, () => boxes.SummonSaveData.At, 1, static count => Lang.K.lockType_AdvancedBoxOpen(count));
        AddCount(ViewLocale.MainPopupWorkShopAutoCreatePopup, () => stones.Workshop.Level, 2, static level => Lang.K.lockType_WorkshopLevel(level));
        AddPassing(ViewLocale.MainEventQuest7Day, () => quests.GetEventRemainTime() < 1 || quests.IsAllGet());
        AddPassing(ViewLocale.MainEventCheckIn7Day, () => checkIn.GetRewardIndex() >= CheckIn7EventManager.Days);
        AddPassing(ViewLocale.MainShopFirstPurchase, welcome.IsAllRewardClaimed);
        locks[ViewLocale.MainPopupTimeLimitedPackage] =
            new LockContainer(ViewLocale.MainPopupTimeLimitedPackage, [new FinishedCondition(() => offers.Offers.Count == 0)], []);
        // There are no pets yet.
        locks[ViewLocale.CharacterPet] = new LockContainer(ViewLocale.CharacterPet, [new FinishedCondition(static () => true)], []);
        AddEvent(ViewLocale.MainEventDiceBlackjack, MainEventType.MinigameDiceBlackjack);
        AddEvent(ViewLocale.MainEventChuseok2026, MainEventType.Chuseok2026);
        return locks;

        void AddCount(ViewLocale content, Func<int> count, int goal, Func<object?, string> describe) =>
            locks[content] = new LockContainer(content, [], [new CountCondition(count, goal, describe)]);

        void AddEvent(ViewLocale content, MainEventType type) =>
            AddPassing(content, () => Main.Instance.Get<EventManager>().GetEventData(type) is not { IsAnyPartOpen: true });

        void AddPassing(ViewLocale content, Func<bool> isFinished) => locks[content] =
            new LockContainer(content, [new StageClearCondition(stages, 3, 1), new FinishedCondition(isFinished)], []);
    }
}
