namespace Quorvane.Lobby;

/// <summary>Decides when content appears and when it unlocks. The server can switch off any of it.</summary>
public sealed class ContentLockManager : IContentLockManager, ISaveHandler
{
    /// <summary>Content that is hidden until a wave is cleared. Chapters are counted from 0.</summary>
    private static readonly (ViewLocale Content, int Chapter, int Wave)[] HiddenUntil =
    [
        (ViewLocale.MainPopupChapterReward, 1, 0),
        (ViewLocale.ShopSpecialPackage, 2, 0),
        (ViewLocale.ShopGem, 2, 0),
        (ViewLocale.ShopCommon, 2, 0),
        (ViewLocale.ShopSummon, 2, 0),
        (ViewLocale.ShopPackage, 2, 0),
        (ViewLocale.CharacterWorkshop, ContentLevels.ShardChapter, 0),
        (ViewLocale.MainPopupQuest, 3, 1),
        (ViewLocale.MainCodex, 3, 1),
        (ViewLocale.MainPopupMail, 3, 1),
        (ViewLocale.MainPopupSettingCoupon, 3, 1),
        (ViewLocale.MainPopupPass, 3, 1),
        (ViewLocale.MainPopupSubscribe, 3, 1),
        (ViewLocale.MainRanking, 3, 1),
        (ViewLocale.MainPopupFriends, 3, 1),
        (ViewLocale.MainEventRush, 3, 1),
        (ViewLocale.MainPopupChallenge, 10, 0),
    ];

    /// <summary>Content that is shown, but locked until a wave is cleared. Chapters are counted from 0.</summary>
    private static readonly (ViewLocale Content, int Chapter, int Wave)[] LockedUntil =
    [
        (ViewLocale.Upgrade, 0, 1),
        (ViewLocale.Shop, 2, 0),
        (ViewLocale.Dungeon, ContentLevels.GetContentsUnlockLevel(BattleContents.Catacomb), 1),
        (ViewLocale.MainPopupFastClear, 4, 1),
        (ViewLocale.CharacterRelic, 7, 0),
        .. Dungeon.All.Select(static dungeon => (dungeon.Locale, dungeon.UnlockChapter, dungeon.UnlockWave)),
        (ViewLocale.UpgradeStatue, ContentLevels.GetContentsUnlockLevel(BattleContents.Mine), 0),
        (ViewLocale.UpgradeArtifact, ContentLevels.GetContentsUnlockLevel(BattleContents.CoOp), 0),
        (ViewLocale.CharacterRune, ContentLevels.GetContentsUnlockLevel(BattleContents.Rune), 0),
    ];

    /// <summary>What the lobby can show as the next goal.</summary>
    private static readonly ViewLocale[] GoalContent =
    [
        ViewLocale.Upgrade, ViewLocale.ShopSummon, ViewLocale.CharacterWorkshop, ViewLocale.DungeonCatacomb, ViewLocale.MainPopupFastClear,
        ViewLocale.DungeonGoldTemple, ViewLocale.DungeonArsenal, ViewLocale.DungeonMine, ViewLocale.DungeonPVP, ViewLocale.UpgradeArtifact,
    ];

    /// <summary>Announced when they open, in this order.</summary>
    private static readonly ViewLocale[] AnnouncedContent =
    [
        ViewLocale.Upgrade, ViewLocale.MainPopupChapterReward, ViewLocale.Shop, ViewLocale.Character,
        .. SortByUnlock(
        [
            ViewLocale.CharacterWorkshop, ViewLocale.MainPopupFastClear, ViewLocale.MainPopupChallenge, ViewLocale.CharacterRune,
            .. Dungeon.All.Select(static dungeon => dungeon.Locale),
            ViewLocale.CharacterRelic, ViewLocale.UpgradeStatue, ViewLocale.UpgradeArtifact,
        ]),
    ];

    private readonly Dictionary<ViewLocale, LockContainer> _locks = [];
    private readonly StageManager _stages;
    private PlayDataExt? _playDataExt;

    public ContentLockManager(
        StageManager stages, EquipmentShopManager boxes, SpiritStoneManager stones, Quest7DaysEventManager quests, CheckIn7EventManager checkIn,
        FirstPurchasePackageManager firstPurchase, TimeLimitedPackageManager offers)
    {
        _stages = stages;
        foreach (var (content, chapter, wave) in HiddenUntil)
            Hide(content, After(chapter, wave));
        foreach (var (content, chapter, wave) in LockedUntil)
            Lock(content, After(chapter, wave));
        // Before the first box there is nothing to wear, and before the shop there is no box.
        Lock(ViewLocale.Character, _locks[ViewLocale.Shop].FindCondition<StageClearCondition>()!,
            new CountCondition(() => boxes.SummonSaveData.At, 1, static _ => Lang.K.lockType_AdvancedBoxOpen));
        Lock(ViewLocale.MainPopupWorkShopAutoCreatePopup,
            new CountCondition(() => stones.Workshop.Level, 2, static level => Lang.K.lockType_WorkshopLevel(level)));
        HideWhile(ViewLocale.MainEventQuest7Day, () => quests.GetEventRemainTime() < 1 || quests.IsAllGet());
        HideWhile(ViewLocale.MainEventCheckIn7Day, () => checkIn.GetRewardIndex() >= CheckIn7EventManager.Days);
        HideWhile(ViewLocale.MainShopFirstPurchase, firstPurchase.IsAllRewardClaimed);
        foreach (var row in MainEvent.All)
            HideWhile(row.Locale, () => IsClosed(row.Type));
        Hide(ViewLocale.MainPopupTimeLimitedPackage, new FinishedCondition(() => offers.Offers.Count == 0));
        // The game has no pets.
        Hide(ViewLocale.CharacterPet, new FinishedCondition(static () => true));
    }

    public bool IsLocked(ViewLocale content) => GetLockContainer(content).IsLocked();

    public LockContainer GetLockContainer(ViewLocale content)
    {
        if (!_locks.TryGetValue(content, out var contentLock))
            _locks[content] = contentLock = new LockContainer(content, [], []);
        return contentLock;
    }

    public ViewLocale GetNextLocked()
    {
        foreach (var content in GoalContent)
        {
            if (_locks[content] is { IsClosedByServer: false } contentLock && contentLock.IsLocked())
                return content;
        }
        return ViewLocale.None;
    }

    public ViewLocale GetNextUnannounced()
    {
        foreach (var content in AnnouncedContent)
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

    private void Hide(ViewLocale content, params ILockCondition[] conditions) => _locks[content] = new LockContainer(content, conditions, []);

    private void Lock(ViewLocale content, params ILockCondition[] conditions) => _locks[content] = new LockContainer(content, [], conditions);

    /// <summary>For content that comes early on and later goes away.</summary>
    private void HideWhile(ViewLocale content, Func<bool> isFinished) => Hide(content, After(3, 1), new FinishedCondition(isFinished));

    private StageClearCondition After(int chapter, int wave) => new(_stages, chapter, wave);

    private static IEnumerable<ViewLocale> SortByUnlock(ViewLocale[] contents) => contents.OrderBy(static content =>
        HiddenUntil.Concat(LockedUntil).Where(row => row.Content == content).Select(static row => (row.Chapter, row.Wave)).First());

    /// <summary>Events are created after the locks, which they query.</summary>
    private static bool IsClosed(MainEventType type) => Main.Instance.Get<EventManager>().GetEventData(type) is not { IsAnyPartOpen: true };
}
