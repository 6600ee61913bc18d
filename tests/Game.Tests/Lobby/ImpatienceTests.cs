using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Lobby;

/// <summary>A player who clicks twice, too early, or somewhere else meanwhile.</summary>
public sealed class ImpatienceTests : IDisposable
{
    private readonly GameStage _stage = new();

    public ImpatienceTests() => _stage.EnterLobby();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(1, 0.1f)]
    [InlineData(1, 0.4f)]
    [InlineData(3, 0.4f)]
    [InlineData(9, 0.4f)]
    public void A_double_click_closes_no_unseen_reward(int rewards, float pause)
    {
        _stage.Screens.PopGetReward([.. Enumerable.Range(1, rewards).Select(static amount => new CurrencyItem(CurrencyType.Gold, amount))]);
        _stage.Step(pause);
        Tap();
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));
        _stage.Step(0.4f);
        Tap();
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));

        void Tap() => _stage.Tree.Press(_stage.Tree.Shows("btnSkip") ? "btnSkip" : "PopupGetReward/btnClose");
    }

    /// <summary>Below them, between two of them, and on the ribbon.</summary>
    [Theory]
    [InlineData(540, 1800)]
    [InlineData(276, 900)]
    [InlineData(540, 390)]
    public void Two_quick_clicks_reveal_all_rewards_and_close_them(float x, float y)
    {
        _stage.Screens.PopGetReward([.. Enumerable.Range(1, 30).Select(static amount => new CurrencyItem(CurrencyType.Gold, amount))]);
        _stage.Step(1);
        for (var click = 0; click < 2; click++)
        {
            Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));
            _stage.Tree.Pointer.Press(new(x, y));
            _stage.Tree.Pointer.Release(new(x, y));
            _stage.Step(0.25f);
        }
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));
    }

    [Fact]
    public void An_announcement_can_not_be_closed_before_it_has_appeared()
    {
        _stage.Screens.Pop<PopupContentOpen>(static popup => popup.SetData(ViewLocale.DungeonMine));
        _stage.Step(0.3f);
        Assert.False(_stage.Tree.Shows("PopupContentOpen/btnClose"));
        _stage.Step(0.4f);
        Assert.True(_stage.Tree.Press("PopupContentOpen/btnClose"));
        _stage.Step(1.5f);
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_ContentOpen));
    }

    /// <summary>The first click lands before anyone can have seen the window. After a battle it opens behind the scene's cover.</summary>
    [Theory]
    [InlineData(PopupType.Popup_ContentOpen, 0.3f, false)]
    [InlineData(PopupType.Popup_Announcement, 0.2f, false)]
    [InlineData(PopupType.Popup_FailGuide, 0.2f, false)]
    [InlineData(PopupType.Popup_ContentOpen, 0.5f, true)]
    [InlineData(PopupType.Popup_FailGuide, 0.5f, true)]
    public void An_early_double_click_on_start_doesnt_close_the_window_that_opened(PopupType window, float moment, bool isBehindCover)
    {
        var start = _stage.Tree.Find<Node>("btnGameStart").RectOnCanvas();
        if (isBehindCover)
            GameSceneConfig.Instance.StartSceneTransition(0, () => _stage.Screens.Pop(window));
        else
            _stage.Screens.Pop(window);
        while (!_stage.Screens.IsPopupOpen(window))
            _stage.Step(0.01f);
        _stage.Step(moment);
        Tap();
        _stage.Step(0.17f);
        Tap();
        _stage.Step(1.5f);
        Assert.True(_stage.Screens.IsPopupOpen(window));
        Tap();
        _stage.Step(1.5f);
        Assert.False(_stage.Screens.IsPopupOpen(window));

        void Tap()
        {
            _stage.Tree.Pointer.Press(new Vector2(start.MidX, start.MidY));
            _stage.Step(0.08f);
            _stage.Tree.Pointer.Release(new Vector2(start.MidX, start.MidY));
        }
    }

    /// <summary>Like a player who picks a card on sight.</summary>
    [Fact]
    public void A_click_a_little_too_early_costs_only_one_more()
    {
        _stage.Screens.Pop(PopupType.Popup_Codex);
        _stage.Step(0.25f);
        foreach (var isOpen in new[] { true, false })
        {
            _stage.Tree.Pointer.Press(new(540, 1900));
            _stage.Tree.Pointer.Release(new(540, 1900));
            Assert.Equal(isOpen, _stage.Screens.IsPopupOpen(PopupType.Popup_Codex));
            _stage.Step(0.35f);
        }
    }

    [Fact]
    public void Extra_taps_after_a_speech_start_no_battle()
    {
        _stage.Screens.Pop<PopupDialogue>(static popup => popup.SetDialogue([new DialogueData("Tuskel", static () => "Tuskel", static () => "Off we go!")]));
        _stage.Step(1);
        var start = _stage.Tree.Find<Node>("btnGameStart").RectOnCanvas();
        Tap();
        Assert.Null(_stage.Screens.GetTopPopup());
        for (var more = 0; more < 2; more++)
        {
            _stage.Step(0.25f);
            Tap();
            Assert.True(_stage.Tree.Shows("btnGameStart"));
        }
        _stage.Step(1);
        Tap();
        Assert.False(_stage.Tree.Shows("btnGameStart"));

        void Tap()
        {
            _stage.Tree.Pointer.Press(new Vector2(start.MidX, start.MidY));
            _stage.Tree.Pointer.Release(new Vector2(start.MidX, start.MidY));
            _stage.Step(0.05f);
        }
    }

    [Fact]
    public void A_repeated_message_is_shown_once()
    {
        foreach (var word in new[] { "Nothing grows here yet.", "Something else", "Nothing grows here yet." })
            _stage.Screens.PopToastMessage(word);
        foreach (var box in new[] { "Wooden Box: it's yours.", "Silver Box: it's yours." })
            _stage.Screens.PopToastMessage(box, subject: "purchase");
        Assert.Equal(["Something else", "Nothing grows here yet.", "Silver Box: it's yours."],
            _stage.Tree.Find<Node>("ToastArea").All().OfType<Label>().Select(static toast => toast.Text));
    }

    [Fact]
    public void Windows_opened_by_closing_another_dont_outlive_the_scene()
    {
        Main.Instance.Get<StageManager>().SetStageFastClearTime(TimeUtils.GetCurrentTime() - 3 * TimeUtils.OneHourMillisecond);
        _stage.Tree.Press("btnMainPopupFastClear");
        _stage.Screens.Clear();
        Assert.DoesNotContain(_stage.Screens.Root.Children, static node => node is GameScreen);
    }

    [Fact]
    public void Energy_and_settings_open_over_any_panel()
    {
        _stage.Tree.Press("btnDungeon");
        _stage.Step(0.5f);
        _stage.Tree.Press("MainUI/btnSetting");
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_Settings));
        _stage.Screens.CloseAllPopup();
        _stage.Tree.Press("MainUI/Energy");
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_BuyEnergy));
        Assert.Equal(PanelType.Panel_Dungeon, _stage.Screens.GetTopPanel());
    }

    [Fact]
    public void The_top_bar_shows_the_currencies_of_the_page()
    {
        _stage.Tree.Press("btnUpgrade");
        _stage.Step(0.5f);
        Assert.True(_stage.Tree.Shows("MainUI/Gold"));
        _stage.Tree.Press("tabUpgradeCharacteristic");
        _stage.Step(0.5f);
        Assert.True(_stage.Tree.Shows("MainUI/MasteryPotion"));
        Assert.False(_stage.Tree.Shows("MainUI/Gold"));
    }

    /// <summary>Also the first time, while the popup is still being built.</summary>
    [Fact]
    public void Rankings_open_on_the_board_of_their_place()
    {
        PopupRanking.Show(RankType.Arsenal);
        _stage.Step(0.1f);
        Assert.Equal(3, Board());
        _stage.Screens.CloseAllPopup();
        Main.Instance.Get<INavigationManager>().NavigateTo(ViewLocale.MainRanking);
        _stage.Step(0.1f);
        Assert.Equal(0, Board());

        int Board() => _stage.Screens.FindPopup(PopupType.Popup_Ranking)!.All().OfType<TabButtonGroup>().Single().Selected.Value;
    }
}
