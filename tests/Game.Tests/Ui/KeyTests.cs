using Quorvane.Tests.Events;
using Quorvane.Tests.Lobby;
using Quorvane.Tests.Progression;
using Quorvane.Tests.Quests;
using Quorvane.Tests.Shop;
using Quorvane.Tests.Startup;

namespace Quorvane.Tests.Ui;

/// <summary>Keyboard controls, and protection against clicks that hit something unintended.</summary>
public sealed class KeyTests : IDisposable
{
    private readonly GameStage _stage = new();

    private UIManager Screens => _stage.Screens;

    [Fact]
    public void Escape_says_no_or_continues_and_Return_presses_the_saffron_button()
    {
        var answers = new List<string>();
        void Ask(Action? cancel) => Screens.Pop<PopupNotice>(popup => popup.SetData("", "", () => answers.Add("yes"), cancel));

        Ask(() => answers.Add("no"));
        _stage.Step(0.5f);
        Assert.True(Screens.GoBack());
        Ask(null);
        _stage.Step(0.5f);
        Assert.True(Screens.GoBack());
        Ask(() => answers.Add("no"));
        _stage.Step(0.5f);
        Screens.Confirm();
        Assert.Equal(["no", "yes", "yes"], answers);

        Screens.PopGetReward(new CurrencyItem(CurrencyType.Gem, 5));
        _stage.Step(2);
        Assert.True(Screens.GoBack());
        Assert.False(Screens.GoBack());
    }

    [Theory]
    [InlineData(typeof(SevenDayQuests), "PopupGetReward")]
    [InlineData(typeof(RepeatQuests), "PopupGetReward")]
    [InlineData(typeof(ChallengeStars), "PopupGetReward")]
    [InlineData(typeof(RushSteps), "PopupGetReward")]
    [InlineData(typeof(SubscriptionsThatRun), "PopupGetReward")]
    [InlineData(typeof(WelcomePackageBought), "PopupGetReward")]
    [InlineData(typeof(WelcomePackages), null)]
    [InlineData(typeof(OffersForShortTime), null)]
    [InlineData(typeof(NewsList), null)]
    [InlineData(typeof(EquipmentResets), "PopupEquipmentReset")]
    public void Return_takes_gifts_one_by_one_and_never_pays_unasked(Type exhibit, string? opened)
    {
        _stage.EnterLobby();
        ((IScreenExhibit)Activator.CreateInstance(exhibit)!).Open(Screens);
        _stage.Step(1);
        Screens.Confirm();
        _stage.Step(0.1f);
        Assert.Equal(opened, Screens.GetTopPopup()?.Name);
    }

    [Fact]
    public void Pressing_Return_repeatedly_doesnt_confirm_what_has_just_opened()
    {
        var (cover, begun) = (new HoleCover(Palette.Ink) { Radius = 2000 }.Filling(), 0);
        void Begin() => begun++;
        Screens.Pop<PopupNotice>(popup => popup.SetData("", "", () =>
        {
            Screens.Root.Add(Button("btnBegin", Begin, static () => "").Primary());
            _stage.Show(cover);
        }));
        _stage.Step(0.5f);
        for (var press = 0; press < 4; press++)
        {
            Screens.Confirm();
            _stage.Step(0.4f);
        }
        cover.IsVisible = false;
        Screens.Confirm();
        Assert.Equal(0, begun);

        _stage.Step(1);
        Screens.LessonTarget = _stage.Tree.Root;
        Screens.Confirm();
        Screens.LessonTarget = null;
        for (var press = 0; press < 4; press++)
        {
            Assert.Equal(0, begun);
            _stage.Step(0.3f);
            Screens.Confirm();
        }
        Assert.Equal(1, begun);
    }

    [Fact]
    public void Numbers_tick_the_terms_and_Return_agrees_to_them()
    {
        var isAgreed = false;
        Screens.Pop<PopupPolicy>(popup => popup.OnAgree = () => isAgreed = true);
        _stage.Step(0.5f);
        Screens.Choose(0);
        Screens.Confirm();
        Assert.True(_stage.Tree.Shows("ToastArea/txtMessage"));
        Assert.False(isAgreed);
        _stage.Step(0.6f);
        Screens.Choose(1);
        Screens.Confirm();
        Assert.True(isAgreed);
        Assert.False(AnnouncementManager.WantsNews);
    }

    [Fact]
    public void A_field_is_copied_or_cut_unless_it_hides_a_password()
    {
        var window = new TestWindow { Clipboard = "mine" };
        _stage.Tree.Device = window;
        var field = TextField("field", static _ => { }, static () => "");
        _stage.Show(field.At(0, 0, 600, 80));
        _stage.Tree.Focus(field);
        field.Type("secret");
        foreach (var (isHidden, key, copied, left) in new[]
                 { (true, Key.X, "mine", "secret"), (false, Key.C, "secret", "secret"), (false, Key.X, "secret", "") })
        {
            field.IsPassword = isHidden;
            _stage.Tree.HandleKey(new KeyPress(key, true, WithCommand: true));
            Assert.Equal((copied, left), (window.Clipboard, field.Value));
        }
    }

    /// <summary>Listeners must still find the canvas it was on.</summary>
    [Fact]
    public void A_one_time_popup_tells_its_listeners_before_it_is_removed()
    {
        var (popup, heard) = (new OneTime(), 0);
        popup.Body.Hidden += () => heard += popup.Body.Tree is null ? 0 : 1;
        Screens.Pop(popup);
        _stage.Step(0.5f);
        Screens.GoBack();
        _stage.Step(0.5f);
        Assert.Equal((1, false), (heard, _stage.Tree.Shows(nameof(OneTime))));
    }

    [Fact]
    public void Escape_leads_from_every_place_to_the_lobby()
    {
        _stage.EnterLobby();
        Screens.GoPanel(PanelType.Panel_Dungeon);
        foreach (var locale in new[] { ViewLocale.DungeonMine, ViewLocale.DungeonPVP, ViewLocale.DungeonRune })
        {
            Screens.GetUIPanel(PanelType.Panel_Dungeon)!.GoTo(locale);
            _stage.Step(0.5f);
            Assert.True(Screens.GoBack());
            _stage.Step(0.5f);
            Assert.Equal((PanelType.Panel_Dungeon, ViewLocale.Dungeon), (Screens.GetTopPanel(), Screens.GetUIPanel(PanelType.Panel_Dungeon)!.Locale));
        }
        Assert.True(Screens.GoBack());
        _stage.Step(0.5f);
        Assert.Equal(PanelType.Panel_Main, Screens.GetTopPanel());
    }

    [Fact]
    public void A_window_that_opens_by_itself_takes_no_click_before_it_is_seen()
    {
        void ShowNotice() => Screens.Pop<PopupNotice>(static popup => popup.SetData("", ""));
        ShowNotice();
        _stage.Step(0.1f);
        Click("btnOk");
        Assert.True(Screens.IsPopupOpen(PopupType.Popup_Notice));
        _stage.Step(0.6f);
        Click("btnOk");
        Assert.False(Screens.IsPopupOpen(PopupType.Popup_Notice));

        _stage.Show(Button("btnAsk", ShowNotice, static () => "Ask").At(0, 0, 300, 100));
        _stage.Step(1);
        Click("btnAsk");
        _stage.Step(0.1f);
        Click("btnOk");
        Assert.False(Screens.IsPopupOpen(PopupType.Popup_Notice));
    }

    public void Dispose() => _stage.Dispose();

    private sealed class OneTime : Popup
    {
        public Node Body { get; } = Group();

        protected override Node Build() => Frame(static () => "", Body);
    }

    private void Click(string button)
    {
        var bounds = _stage.Tree.Find<Node>(button).RectOnCanvas();
        _stage.Tree.Pointer.Press(new(bounds.MidX, bounds.MidY));
        _stage.Tree.Pointer.Release(new(bounds.MidX, bounds.MidY));
    }
}
