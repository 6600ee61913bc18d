using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Lobby;

/// <summary>When content unlocks, and navigation.</summary>
public sealed class LockTests : IDisposable
{
    private readonly GameStage _stage = new();

    public void Dispose() => _stage.Dispose();

    private static IContentLockManager Locks => Main.Instance.Get<IContentLockManager>();

    private static INavigationManager Navigation => Main.Instance.Get<INavigationManager>();

    [Theory]
    [InlineData(ViewLocale.Upgrade, 0, 0, false, true)]
    [InlineData(ViewLocale.Upgrade, 0, 1, false, false)]
    [InlineData(ViewLocale.MainPopupFastClear, 4, 0, false, true)]
    [InlineData(ViewLocale.MainPopupFastClear, 4, 1, false, false)]
    [InlineData(ViewLocale.UpgradeStatue, 9, 0, false, true)]
    [InlineData(ViewLocale.UpgradeStatue, 10, 0, false, false)]
    public void Stages_unlock_content(ViewLocale content, int chapter, int wave, bool isHidden, bool isShut)
    {
        SetProgress(chapter, wave);
        var locked = Locks.GetLockContainer(content);
        Assert.Equal((isHidden, isShut), (locked.IsVisibleLock(), locked.IsInteractableLock()));
        Assert.Equal(isHidden || isShut, locked.GetLockDescription().Length > 0);
    }

    [Fact]
    public void The_lobby_says_when_idle_rewards_begin()
    {
        _stage.EnterLobby();
        SetProgress(4, 0);
        _stage.Tree.Press("btnMainPopupFastClear");
        _stage.Tree.Refresh();
        Assert.Equal("Clear stage 5-1 first.", _stage.Tree.Read("txtMessage"));
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_ClearBattle));
    }

    [Fact]
    public void Locked_content_is_not_in_the_lobby()
    {
        _stage.EnterLobby();
        foreach (var (wave, isThere) in new[] { (0, false), (1, true) })
        {
            SetProgress(3, wave);
            _stage.Step(0.1f);
            Assert.Equal(isThere, _stage.Tree.Shows("btnMainPopupFriends"));
        }
    }

    [Fact]
    public void Content_has_its_badge_as_soon_as_it_unlocks()
    {
        var mine = Main.Instance.Get<MineManager>();
        SetProgress(9, 0);
        mine.CheckBadge();
        Assert.False(mine.OnIsBadge.CurrentValue);

        Main.Instance.Get<StageManager>().SetHighestStage(BattleContents.MainStage, 10, 0);
        Assert.True(mine.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void Locked_content_has_no_badge()
    {
        IBadgeHandler[] growth =
        [
            Main.Instance.Get<UpgradeManager>(), Main.Instance.Get<StatueManager>(), Main.Instance.Get<ArtifactManager>(),
            Main.Instance.Get<ArtifactBoxManager>(), Main.Instance.Get<RelicManager>(),
            Main.Instance.Get<RuneManager>(), Main.Instance.Get<RuneExcavationManager>(),
            Main.Instance.Get<SpiritStoneManager>(), Main.Instance.Get<CodexManager>(),
        ];
        _stage.Items.Add(CurrencyType.StatueStone, 10_000, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        SetProgress(40, 0);
        Assert.Equal(growth, FindBadged());
        SetProgress(0, 0);
        Assert.Empty(FindBadged());

        IEnumerable<IBadgeHandler> FindBadged()
        {
            Array.ForEach(growth, static service => service.CheckBadge());
            return growth.Where(static service => service.OnIsBadge.CurrentValue);
        }
    }

    [Fact]
    public void Newly_unlocked_content_is_announced_once()
    {
        Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt.UnlockGuide.Clear();
        SetProgress(0, 0);
        Assert.Equal(ViewLocale.None, Locks.GetNextUnannounced());
        SetProgress(0, 1);
        Assert.Equal(ViewLocale.Upgrade, Locks.GetNextUnannounced());
        Locks.FinishOpenGuide(ViewLocale.Upgrade);
        Assert.Equal(ViewLocale.None, Locks.GetNextUnannounced());
    }

    [Fact]
    public void The_check_in_event_leaves_the_lobby_after_its_last_reward()
    {
        var record = Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt.CheckIn!;
        record.GetIndex = 6;
        Assert.False(Locks.IsLocked(ViewLocale.MainEventCheckIn7Day));
        record.GetIndex = 7;
        Assert.True(Locks.IsLocked(ViewLocale.MainEventCheckIn7Day));
    }

    [Fact]
    public void The_first_box_opens_the_heros_panel()
    {
        var record = Main.Instance.Get<EquipmentShopManager>().SummonSaveData;
        record.At = 0;
        Assert.True(Locks.GetLockContainer(ViewLocale.Character).IsInteractableLock());
        Assert.Equal(Lang.K.lockType_AdvancedBoxOpen, Locks.GetLockContainer(ViewLocale.Character).GetLockDescription());
        record.At = 1;
        Assert.False(Locks.IsLocked(ViewLocale.Character));

        SetProgress(1, 0);
        record.At = 0;
        Assert.Equal(Locks.GetLockContainer(ViewLocale.Shop).GetLockDescription(), Locks.GetLockContainer(ViewLocale.Character).GetLockDescription());
    }

    [Fact]
    public void Content_closed_by_the_server_is_neither_promised_nor_offered()
    {
        SetProgress(0, 0);
        Assert.Equal(ViewLocale.Upgrade, Locks.GetNextLocked());
        SubscribeData.ContentsLocks.Value!["Upgrade"] = false;
        Assert.NotEqual(ViewLocale.Upgrade, Locks.GetNextLocked());
        Assert.False(Navigation.CanOffer(ViewLocale.Upgrade));
        Assert.Equal(Lang.K.lockType_ServerLock, Locks.GetLockContainer(ViewLocale.Upgrade).GetLockDescription());
        SubscribeData.ContentsLocks.Value = null;
        Assert.True(Navigation.CanOffer(ViewLocale.Upgrade));
    }

    [Fact]
    public void Refused_navigation_changes_nothing()
    {
        _stage.EnterLobby();
        SetProgress(0, 0);
        _stage.Screens.Pop(PopupType.Popup_Inventory);
        Assert.False(Navigation.NavigateTo(ViewLocale.Upgrade));
        _stage.Tree.Refresh();
        Assert.Equal("Clear stage 1-1 first.", _stage.Tree.Read("txtMessage"));
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_Inventory));
    }

    [Fact]
    public void After_the_last_main_battle_navigation_leads_to_fast_ones()
    {
        _stage.EnterLobby();
        Main.Instance.Get<StageManager>().Record!.ClearAllChapter = true;
        Assert.False(Navigation.CanOffer(ViewLocale.MainBattle));
        Navigation.NavigateTo(ViewLocale.MainBattle);
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_ClearBattle));
    }

    [Fact]
    public void Navigation_to_the_rune_dig_opens_it_whatever_tab_was_last()
    {
        _stage.EnterLobby();
        SetProgress(40, 0);
        foreach (var leave in new[] { "tabOwned", "tabCraft" })
        {
            Navigation.NavigateTo(ViewLocale.CharacterRune);
            _stage.Step(0.5f);
            Assert.True(_stage.Tree.Shows("btnRuneShop"), leave);
            _stage.Tree.Press(leave);
            Navigation.NavigateTo(ViewLocale.Main);
            _stage.Step(0.5f);
        }
    }

    [Fact]
    public void Rewards_of_a_window_closed_by_navigation_cover_the_next_one()
    {
        _stage.EnterLobby();
        Main.Instance.Get<StageManager>().SetStageFastClearTime(TimeUtils.GetCurrentTime() - 3 * TimeUtils.OneHourMillisecond);
        Navigation.NavigateTo(ViewLocale.MainPopupFastClear);
        Navigation.NavigateTo(ViewLocale.DungeonGoldTemple);
        Assert.IsType<PopupGetReward>(_stage.Screens.GetTopPopup());
        _stage.ClosePopup();
        Assert.IsType<PopupDungeonInfo>(_stage.Screens.GetTopPopup());
    }

    /// <summary>A place without a screen must be locked, or a button would lead nowhere.</summary>
    [Fact]
    public void Every_open_place_has_its_screen()
    {
        _stage.EnterLobby();
        foreach (var locale in Enum.GetValues<ViewLocale>().Where(static locale => locale != ViewLocale.None && !Locks.IsLocked(locale)))
        {
            Assert.True(Navigation.NavigateTo(locale), $"{locale} leads nowhere.");
            _stage.Step(0.1f);
            Assert.True(_stage.Screens.GetUIPanel(_stage.Screens.GetTopPanel())?.IsOpen, $"{locale} leads to an empty screen.");
        }
    }

    private static void SetProgress(int chapter, int wave) =>
        (Main.Instance.Get<StageManager>().Record!.Chapter, Main.Instance.Get<StageManager>().Record!.Wave) = (chapter, wave);
}
