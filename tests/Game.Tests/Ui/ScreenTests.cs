namespace Quorvane.Tests.Ui;

/// <summary>How screens open, stack and close.</summary>
public sealed class ScreenTests
{
    [Fact]
    public void Popups_stack_and_close_from_the_top()
    {
        using var stage = new GameStage();
        var first = stage.Screens.Pop<PopupInfo>(static popup => popup.SetInfo(static () => "First", static () => ""));
        var second = stage.Screens.Pop<PopupNotice>(static popup => popup.SetData("Second", "", canDismiss: true));
        Assert.Equal("Second", stage.Tree.Read("txtTitle"));
        stage.Screens.Pop(PopupType.Popup_Info);
        Assert.Same(first, stage.Screens.GetTopPopup());
        Assert.Equal(2, stage.Screens.GetPopupCount());
        Assert.Equal("First", stage.Tree.Read("txtTitle"));

        Assert.True(stage.Tree.Press("btnClose"));
        Assert.False(first.IsOpen);
        Assert.Equal("Second", stage.Tree.Read("txtTitle"));
        stage.ClosePopup();
        Assert.False(second.IsOpen);
        stage.Step(0.2f);
        Assert.DoesNotContain(stage.Screens.Root.All(), static node => node is Popup { IsVisible: true });
    }

    [Fact]
    public void A_question_outlasts_the_warning_that_nothing_can_be_saved()
    {
        using var stage = new GameStage();
        var answers = new List<string>();
        var question = stage.Screens.Pop<PopupNotice>(popup => popup.SetData("Leave?", "", () => answers.Add("yes"), () => answers.Add("no")));
        Notices.Current!.ShowUnsaved();
        Notices.Current.ShowUnsaved();
        Assert.Equal(2, stage.Screens.GetPopupCount());
        stage.ClosePopup();
        Assert.Same(question, stage.Screens.GetTopPopup());
        stage.Step(0.5f);
        stage.Tree.Press("btnCancel");
        Assert.Equal(["no"], answers);
    }

    [Fact]
    public void Every_line_of_a_speech_can_be_read()
    {
        using var stage = new GameStage();
        var speech = stage.Screens.Pop<PopupDialogue>(static popup => popup.SetDialogue(
            [new DialogueData("Tuskel", static () => "", static () => "One"), new DialogueData("Tuskel", static () => "", static () => "Two")]));
        foreach (var (wait, heard) in new[] { (0.2f, "One"), (0.4f, "Two"), (0.2f, "Two") })
        {
            stage.Step(wait);
            stage.Tree.Press("PopupDialogue/btnClose");
            Assert.Equal(heard, stage.Tree.Read("txtDialogue"));
        }
        stage.Step(0.4f);
        stage.Tree.Press("PopupDialogue/btnClose");
        Assert.False(speech.IsOpen);
    }

    [Fact]
    public async Task A_failed_request_shows_a_message()
    {
        using var stage = new GameStage();
        Assert.Equal(0, await stage.Screens.Load(static () => Task.FromException<int>(new IOException())));
        Assert.Equal((Lang.K.main_landing_networkdis_title, false), (stage.Tree.Read("ToastArea/txtMessage"), stage.Screens.IsPanelCovered));
    }

    /// <summary>As from a held button.</summary>
    [Fact]
    public void The_power_banner_never_flickers_during_quick_changes()
    {
        using var stage = new Stage();
        stage.Screens.PopChangeBattlePower(0, 1);
        stage.Step(0.2f);
        stage.Screens.PopChangeBattlePower(1, 2);
        stage.Step(1f / 60);
        Assert.Equal(1, stage.Tree.Root.All().OfType<PopupBattlePower>().Single().Opacity);
    }

    [Fact]
    public void Only_the_last_four_toasts_stay()
    {
        using var stage = new GameStage();
        foreach (var word in new[] { "1", "2", "3", "4", "5", "6", "4" })
            stage.Screens.PopToastMessage(word);
        Assert.Equal(["3", "5", "6", "4"], stage.Tree.Find<Node>("ToastArea").All().OfType<Label>().Select(static toast => toast.Text));
    }

    /// <summary>Japanese says as much with half as many letters.</summary>
    [Fact]
    public void A_toast_stays_as_long_in_Japanese_as_in_English()
    {
        using var stage = new GameStage();
        stage.Screens.PopToastMessage("アカウントを削除できませんでした。少し待ってからもう一度お試しください。");
        stage.Step(4.5f);
        Assert.True(stage.Tree.Shows("ToastArea/txtMessage"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_click_or_double_click_moves_a_tooltip_to_the_next_stat(int clicks)
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        stage.Step(0.5f);
        stage.Tree.Press("btnCharacter");
        stage.Step(0.5f);
        stage.Tree.Press("btnAttack");
        stage.Step(0.5f);
        foreach (var (name, stat) in new[] { ("btnHp", StatType.Hp), ("btnAttack", StatType.Attack) })
        {
            var next = stage.Tree.Find<Node>(name).RectOnCanvas();
            for (var click = 0; click < clicks; click++)
            {
                stage.Tree.Pointer.Press(new(next.MidX, next.MidY));
                stage.Tree.Pointer.Release(new(next.MidX, next.MidY));
                stage.Step(0.1f);
            }
            stage.Step(0.2f);
            Assert.Equal(stat.GetStatName(), stage.Tree.Read("PopupTooltip/txtName"));
        }
    }

    [Theory]
    [InlineData("txtName")]
    [InlineData("txtDescript")]
    public void A_click_on_a_tooltip_only_closes_it(string part)
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        stage.Step(0.5f);
        stage.Screens.Pop(PopupType.Popup_Codex);
        stage.Step(0.5f);
        stage.Screens.Pop<PopupTooltip>(popup => popup.SetInfo(static () => "One", static () => "Two", stage.Tree.Find<Node>("tabMonster")));
        stage.Step(0.5f);
        var bounds = stage.Tree.Find<Node>("PopupTooltip/" + part).RectOnCanvas();
        stage.Tree.Pointer.Press(new(bounds.MidX, bounds.MidY));
        stage.Tree.Pointer.Release(new(bounds.MidX, bounds.MidY));
        Assert.IsType<PopupCodex>(stage.Screens.GetTopPopup());
    }

    [Fact]
    public void A_tooltip_passes_on_the_mouse_wheel_and_clicks_on_tabs()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        stage.Screens.Pop(PopupType.Popup_Codex);
        Explain();
        stage.Tree.Pointer.Move(new(540, 1200));
        stage.Tree.Pointer.Wheel(-1);
        Assert.False(stage.Screens.IsPopupOpen(PopupType.Popup_Tooltip));
        Assert.True(stage.Tree.Find<Scroll>("grid").Offset.Y > 0);

        Explain();
        var tab = stage.Tree.Find<Node>("tabMonster").RectOnCanvas();
        stage.Tree.Pointer.Press(new(tab.MidX, tab.MidY));
        stage.Tree.Pointer.Release(new(tab.MidX, tab.MidY));
        stage.Step(0.1f);
        Assert.True(stage.Tree.Shows("monsterContainer"));

        void Explain()
        {
            stage.Step(0.5f);
            stage.Screens.Pop<PopupTooltip>(popup => popup.SetInfo(static () => "", static () => "", stage.Tree.Find<Node>("btnMain")));
            stage.Step(0.5f);
        }
    }

    [Fact]
    public void The_chosen_language_applies_at_once_and_is_marked_in_the_list()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        stage.Screens.Press("MainUI/btnSetting", "btnLanguage", "btnDe");
        Assert.Equal("Einstellungen", stage.Tree.Read("PopupSettings/txtTitle"));
        stage.Screens.Press("btnLanguage");
        var marked = stage.Screens.FindPopup(PopupType.Popup_SelectLanguage)!.All().OfType<UIButton>()
            .Where(static button => button.Kind == ButtonKind.Secondary);
        Assert.Equal(["btnDe"], marked.Select(static button => button.Name));
    }

    [Fact]
    public void Closing_all_popups_keeps_one_that_opens_in_response()
    {
        using var stage = new GameStage();
        stage.Screens.Pop(PopupType.Popup_Inventory);
        stage.Screens.Pop<PopupNotice>(static popup => popup.SetData("", ""));
        // Like idle rewards, which are shown when their popup closes.
        stage.Screens.FindPopup(PopupType.Popup_Inventory)!.Hidden += () => stage.Screens.PopGetReward(new CurrencyItem(CurrencyType.Gold, 1));
        stage.Screens.CloseAllPopup();
        stage.Step(0.2f);
        Assert.True(stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));
        Assert.Equal(1, stage.Screens.GetPopupCount());
    }

    [Fact]
    public void The_fight_behind_never_shows_between_two_panels()
    {
        using var stage = new GameStage();
        stage.Screens.GoPanel(PanelType.Panel_Shop);
        stage.Step(1);
        stage.Screens.GoPanel(PanelType.Panel_Character);
        Assert.Equal(1, stage.Screens.GetUIPanel(PanelType.Panel_Character)!.Opacity);
    }

    /// <summary>Such as the next box after "open again".</summary>
    [Fact]
    public void A_popup_that_follows_itself_keeps_the_background_dark()
    {
        using var stage = new GameStage();
        var popup = stage.Screens.Pop<PopupInfo>();
        stage.Step(1);
        popup.CloseQuietly();
        stage.Screens.Pop<PopupInfo>();
        Assert.Equal(1, stage.Tree.Find<Node>("btnBackground").Parent!.Opacity);
    }

    /// <summary>As between two choices in a battle, the second of which opens a frame later.</summary>
    [Fact]
    public void The_background_stays_dark_between_two_popups()
    {
        using var stage = new GameStage();
        var popup = stage.Screens.Pop<PopupInfo>();
        stage.Step(1);
        popup.CloseQuietly();
        stage.Step(1 / 60f);
        stage.Screens.Pop<PopupNotice>(static notice => notice.SetData("", ""));
        for (var frame = 0; frame < 10; frame++, stage.Step(1 / 60f))
            Assert.InRange(ShareOfLight(stage), 0, 0.3f);
    }

    [Fact]
    public void A_request_blocks_clicks_at_once_but_darkens_the_screen_only_if_it_is_slow()
    {
        using var stage = new GameStage();
        stage.Screens.PopLoading();
        Assert.True(stage.Tree.IsReachable(stage.Tree.Find<Node>("PopupLoading"), new(100, 100)));
        stage.Step(0.15f);
        Assert.Equal(1, ShareOfLight(stage));
        stage.Step(0.3f);
        Assert.InRange(ShareOfLight(stage), 0, 0.3f);

        // The next request doesn't leave the dark screen without its text.
        stage.Screens.CloseLoading();
        stage.Screens.PopLoading();
        stage.Step(0.15f);
        Assert.Equal(1, stage.Tree.Find<Node>("txtLoading").Parent!.Opacity);
    }

    /// <summary>How much of what lies behind the popups is seen.</summary>
    private static float ShareOfLight(GameStage stage) => stage.Tree.Root.All()
        .Where(static node => node is { Name: "btnBackground", IsShown: true })
        .Select(static button => button.Parent!)
        .Aggregate(1f, static (light, scrim) => light * (1 - Palette.Scrim.Alpha / 255f * scrim.Opacity * scrim.Parent!.Opacity));

    [Fact]
    public void A_lobby_panel_replaces_the_last_one_and_a_battle_stacks()
    {
        using var stage = new GameStage();
        var battle = new SamplePanel();
        stage.Screens.GoPanel(PanelType.Panel_Shop, new SamplePanel());
        stage.Screens.GoPanel(PanelType.Panel_Character, new SamplePanel());
        foreach (var panel in new[] { new SamplePanel(), battle })
            stage.Screens.GoPanel(PanelType.Panel_Battle, panel);
        Assert.Same(battle, Assert.Single(stage.Screens.Root.Children.OfType<SamplePanel>(), static panel => panel.IsOpen));
        Assert.Equal(PanelType.Panel_Battle, stage.Screens.GetTopPanel());
        stage.Screens.Back();
        Assert.False(battle.IsOpen);
        Assert.True(stage.Screens.GetUIPanel(PanelType.Panel_Character)!.IsOpen);
        stage.Screens.Clear();
        Assert.Equal(PanelType.Panel_Main, stage.Screens.GetTopPanel());
        Assert.DoesNotContain(stage.Screens.Root.Children, static node => node is GameScreen);
    }

    [Fact]
    public void A_shortage_leads_to_where_there_is_more()
    {
        using var stage = new GameStage();
        var notices = (INotices)stage.Screens;
        notices.ShowShortage(CurrencyType.InAppPoint, long.MaxValue);
        Assert.Equal(0, stage.Screens.GetPopupCount());
        notices.ShowShortage(CurrencyType.Gem, long.MaxValue);
        Assert.IsType<PopupLackCurrency>(stage.Screens.GetTopPopup());
    }

    [Fact]
    public void One_click_outside_closes_a_dropdown_and_the_next_its_popup()
    {
        using var stage = new GameStage();
        stage.Screens.Pop(Injector.Create<PopupAutoStone>());
        stage.Step(0.5f);
        stage.Tree.Press("dropdownTier");
        foreach (var windows in new[] { 1, 0 })
        {
            stage.Step(0.4f);
            stage.Tree.Pointer.Press(new(540, 1800));
            stage.Tree.Pointer.Release(new(540, 1800));
            Assert.Equal(windows, stage.Screens.GetPopupCount());
        }
    }

    [Fact]
    public void A_notice_can_open_another_one()
    {
        using var stage = new GameStage();
        stage.Screens.Pop<PopupNotice>(popup => popup.SetData("Delete?", "", ok: () =>
            stage.Screens.Pop<PopupNotice>(static next => next.SetData("Really?", ""))));
        Assert.False(stage.Tree.Shows("btnCancel"));
        stage.Tree.Press("btnBackground");
        Assert.True(stage.Screens.IsPopupOpen(PopupType.Popup_Notice));
        stage.Tree.Press("btnOk");
        Assert.Equal("Really?", stage.Tree.Read("txtTitle"));
    }

    [Theory]
    [InlineData(PopupType.Popup_Pass, "btnBuy", "tabChapterPass1")]
    [InlineData(PopupType.Popup_EquipmentUpgrade, "btnMergeAll", "grid/btnSelect")]
    public void A_click_where_a_button_just_was_hits_the_window(PopupType window, string button, string pressed)
    {
        using var stage = new GameStage();
        stage.Screens.Pop(window);
        stage.Step(0.5f);
        var bounds = stage.Tree.Find<UIButton>(button).RectOnCanvas();
        stage.Tree.Press(pressed);
        stage.Step(0.1f);
        Assert.False(stage.Tree.IsReachable(stage.Tree.Find<UIButton>("btnBackground"), new Vector2(bounds.MidX, bounds.Bottom)));
    }

    [Fact]
    public void The_loading_screen_stays_until_the_last_request_ends()
    {
        using var stage = new Stage();
        stage.Screens.CloseLoading();
        stage.Screens.PopLoading();
        stage.Screens.PopLoading();
        stage.Screens.CloseLoading();
        Assert.True(stage.Tree.Shows("txtLoading"));
        stage.Screens.CloseLoading();
        Assert.False(stage.Tree.Shows("txtLoading"));
        stage.Screens.PopLoading();
        Assert.True(stage.Tree.Shows("txtLoading"));
    }

    [Fact]
    public void Locked_buttons_say_why()
    {
        var (pressed, locked) = (0, new SampleLock());
        using var stage = new Stage();
        stage.Show(Button("btnGo", () => pressed++, static () => "Go").LockedBy(locked));
        Assert.False(stage.Tree.Press("btnGo"));
        Assert.Equal("Not yet", stage.Tree.Read("txtMessage"));
        locked.IsOpen = true;
        Assert.True(stage.Tree.Press("btnGo"));
        locked.IsHidden = true;
        Assert.False(stage.Tree.Shows("btnGo"));
        Assert.Equal(1, pressed);
    }

    private sealed class SamplePanel : Panel
    {
        protected override Node Build() => Group();
    }

    private sealed class SampleLock : IButtonLock
    {
        public bool IsOpen { get; set; }
        public bool IsHidden { get; set; }

        public bool IsVisibleLock() => IsHidden;

        public bool IsInteractableLock() => !IsOpen;

        public string GetLockDescription() => "Not yet";
    }
}
