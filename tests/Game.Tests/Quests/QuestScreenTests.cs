using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Quests;

/// <summary>Mailbox and quests, used the way a player would.</summary>
public sealed class QuestScreenTests : IDisposable
{
    private readonly GameStage _stage = new();

    public QuestScreenTests() => _stage.EnterLobby();

    public void Dispose() => _stage.Dispose();

    /// <summary>Dungeons have ten levels fewer than the road has chapters.</summary>
    public static TheoryData<QuestType, int> LastRounds => new()
    {
        { QuestType.ClearChapter, ChapterArea.ChapterCount },
        { QuestType.UpgradeLevel, 20 },
        { QuestType.WorkshopLevel, 14 },
        { QuestType.StatueLevel, 40 },
        { QuestType.CatacombLevel, ChapterArea.ChapterCount - 10 },
        { QuestType.MineLevel, (ChapterArea.ChapterCount - 10) / 5 },
    };

    private BigInteger Gems => _stage.Items.Get(CurrencyType.Gem);

    [Fact]
    public void A_mail_pays_once_and_moves_to_the_read_ones()
    {
        var gems = Gems;
        Press("btnMainPopupMail");
        Assert.Equal(["Lunch break!", "Harvest feast in the Willow Glade", "Thank you for linking"], Titles());
        Press("Lunch break!", "btnMail");
        Press("PopupMailDetail/btnAction");
        _stage.ClosePopup();
        Assert.Equal(["Harvest feast in the Willow Glade", "Lunch break!", "Thank you for linking"], Titles());

        Press("Lunch break!", "btnMail");
        Press("PopupMailDetail/btnAction");
        Assert.Equal(gems + 30, Gems);

        Press("btnGetAll");
        _stage.ClosePopup();
        Assert.Equal(gems + 530, Gems);
        Assert.False(_stage.Tree.Press("btnGetAll"));
        Press("btnRemoveAll");
        Assert.True(_stage.Tree.Shows("emptyGroup"));
        Assert.Empty(_stage.Mails.Read);
    }

    [Fact]
    public void A_mail_that_expires_while_open_says_so()
    {
        Press("btnMainPopupMail");
        Press("Harvest feast in the Willow Glade", "btnMail");
        Main.Instance.Get<MailManager>().FindMail("feast")!.RemainTime = 1;
        Main.Instance.Get<MailManager>().ReceiveMail("feast");
        _stage.Step(0.2f);
        Assert.False(_stage.Tree.Shows("PopupMailDetail"));
        Assert.Equal(Lang.K.main_mail_expired, _stage.Tree.Read("txtMessage"));
    }

    [Theory]
    [InlineData(true, 27, "1h 0m ago")]
    [InlineData(false, 27, "Expires in 1d 3h")]
    [InlineData(false, null, "")]
    public void A_mail_shows_when_it_expires_and_once_read_its_age(bool isRead, int? hours, string shown)
    {
        var now = TimeUtils.GetCurrentTime();
        var end = hours is { } left ? now + left * TimeUtils.OneHourMillisecond : TimeUtils.MaxTime;
        Assert.Equal(shown, new ItemMail(new MailData { Time = now - TimeUtils.OneHourMillisecond, RemainTime = end }, isRead).GetTimeText());
    }

    [Fact]
    public void Daily_quests_pay_points_and_points_pay_rewards()
    {
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.UseFastBattle, 2);
        SubscribeData.ContentsLocks.Value = new() { [nameof(ViewLocale.Shop)] = false };
        var track = Main.Instance.Get<DailyQuestManager>().DailyTrack;
        Press("btnMainPopupQuest");
        var keys = _stage.Items.Get(CurrencyType.EquipCommonKey);
        Press("dailyProgress/btnGet0");
        _stage.ClosePopup();
        Assert.Equal(keys, _stage.Items.Get(CurrencyType.EquipCommonKey));

        Assert.Equal(["Log in", "Win 2 fast battles in Idle Rewards"], Titles()[..2]);
        Assert.DoesNotContain("Open 1 equipment box", Titles());
        Press("Log in", "btnGet");
        Assert.Equal(20, track.Points);
        Assert.DoesNotContain("Log in", Titles()[..2]);

        // A quest with progress is shown even if its place is locked.
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.SummonEquip, 1);
        Press("dailyProgress/btnGet0");
        _stage.ClosePopup();
        Press("dailyProgress/btnGet0");
        Assert.Equal(keys + 2, _stage.Items.Get(CurrencyType.EquipCommonKey));
        Assert.Contains("Open 1 equipment box", Titles());
    }

    [Fact]
    public void Claiming_quests_in_a_row_doesnt_lead_away()
    {
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.UseFastBattle, 2);
        Press("btnMainPopupQuest");
        var clickPoints = Titles()[..2].Select(title => _stage.Tree.ClickPointOf(RowOf(title).Find("btnGet")!)!.Value).ToArray();
        Tap(clickPoints[0], 0.6f);
        Tap(clickPoints[1], 1.2f);
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_Quest));
        Tap(clickPoints[1], 0.1f);
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_Quest));
    }

    [Fact]
    public void Flying_stars_leave_with_their_window()
    {
        Press("btnMainPopupQuest");
        Press("btnGet");
        var flight = _stage.Screens.Root.Children.OfType<CurrencyFlight>().First();
        Assert.Equal(1, flight.Opacity);
        _stage.ClosePopup();
        _stage.Step(0.2f);
        Assert.Equal((true, 0), (flight.IsShown, flight.Opacity));
    }

    [Fact]
    public void A_go_button_that_was_there_before_works_at_once()
    {
        Tap(_stage.Tree.ClickPointOf(_stage.Tree.Find<Node>("btnMainPopupQuest"))!.Value, 0.4f);
        _stage.Screens.ShowGetCurrencyAnimation("ui_star", default, _stage.Tree.Find<Node>("btnClose"), 1);
        Tap(_stage.Tree.ClickPointOf(_stage.Tree.Find<Node>("btnGoto"))!.Value, 0.1f);
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_Quest));
    }

    /// <summary>Before the switch, the claimed rows showed a tick there instead of a button.</summary>
    [Fact]
    public void The_go_buttons_of_another_day_work_at_once()
    {
        SampleQuests.PlayUntilDay(3);
        foreach (var quest in Main.Instance.Get<Quest7DaysEventManager>().GetQuestData(1))
            Main.Instance.Get<QuestManager>().UpdateProgress(quest.Type, 1000);
        Press("btnMainEventQuest7Day");
        Press("Fight 3 chapter battles", "btnGet");
        _stage.ClosePopup();
        Tap(_stage.Tree.ClickPointOf(_stage.Tree.Find<Node>("btnDay3"))!.Value, 0.1f);
        var goButtons = _stage.Tree.Find<Node>("grid").All().Where(static button => button is { Name: "btnGoto", IsShown: true }).ToList();
        Assert.NotEmpty(goButtons);
        Assert.DoesNotContain(goButtons, static button => button.IsInert);
    }

    [Fact]
    public void Repeat_quests_raise_their_goal_each_round()
    {
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.UseEnergy, 250);
        Press("btnMainPopupQuest");
        Press("tabRepeat");
        var gems = Gems;
        Press("Spend energy", "btnGet");
        Assert.True(Gems >= gems + 60);
        Assert.False(Main.Instance.Get<RepeatQuestManager>().OnIsBadge.CurrentValue);
        _stage.ClosePopup();
        _stage.Step(0.2f);
        Assert.Equal("250/300", ((Label)RowOf("Spend energy").Find("txtProgress")!).Text);

        _stage.Screens.Pop<PopupQuest>();
        Assert.True(_stage.Tree.Shows("dailyProgress"));
    }

    [Fact]
    public void A_repeat_quest_that_keeps_its_row_updates_its_rounds()
    {
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.SwordMaster, 10);
        Press("btnMainPopupQuest");
        Press("tabRepeat");
        Assert.Contains("Learn Honed Edge (0/20)", Titles());
        ((QuestSaveData)Main.Instance.Get<RepeatQuestManager>().QuestDataTable
            .Single(static quest => quest.Type == QuestType.SwordMaster).GetSaveData()!).TotalGet++;
        Assert.Contains("Learn Honed Edge (1/20)", Titles());
    }

    [Theory]
    [MemberData(nameof(LastRounds))]
    public void A_repeat_quest_disappears_after_its_last_possible_round(QuestType type, int rounds)
    {
        var quests = Main.Instance.Get<RepeatQuestManager>().QuestDataTable;
        var quest = quests.Single(quest => quest.Type == type);
        // The list only builds visible rows.
        foreach (var other in quests)
            ((QuestSaveData)other.GetSaveData()!).IsGet = other != quest;
        foreach (var claimed in new[] { rounds - 1, rounds })
        {
            ((QuestSaveData)quest.GetSaveData()!).TotalGet = claimed;
            Press("btnMainPopupQuest");
            Press("tabRepeat");
            Assert.Equal(claimed < rounds, Titles().Contains(quest.GetTitle()));
            _stage.ClosePopup();
        }
    }

    [Fact]
    public void A_day_of_the_check_in_pays_all_days_before_it_once()
    {
        SampleQuests.PlayUntilDay(3);
        var gems = Gems;
        Press("btnMainEventCheckIn7Day");
        Assert.False(_stage.Tree.Press("btnDay4"));
        Assert.Equal(gems, Gems);
        Press("btnDay2");
        _stage.ClosePopup();
        Assert.False(_stage.Tree.Press("btnDay3"));
        Assert.Equal(gems + 700, Gems);
        Assert.True(_stage.Tree.Shows("btnDay3/completeGroup"));
    }

    [Fact]
    public void Quests_of_a_day_unlock_with_it_and_are_claimed_together()
    {
        SampleQuests.PlayUntilDay(2);
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.PlayMainGame, 3);
        Press("btnMainEventQuest7Day");
        Press("btnDay4");
        Assert.Equal("Not yet! Days to go: 2", _stage.Tree.Read("txtMessage"));

        var (gems, points) = (Gems, Main.Instance.Get<Quest7DaysEventManager>().TotalTrack.Points);
        Press("Fight 3 chapter battles", "btnGet");
        _stage.ClosePopup();
        Assert.Equal(gems + 50, Gems);
        Assert.True(Main.Instance.Get<Quest7DaysEventManager>().TotalTrack.Points >= points + 40);
        Assert.False(RowOf("Fight 3 chapter battles").Find("btnGet")!.IsShown);

        Press("btnDay2");
        Assert.Contains("Log in on day 2", Titles());
        // A quest that waits for another day leads nowhere.
        Main.Instance.Get<Quest7DaysEventManager>().GetQuestData(2).First(static quest => quest.Type == QuestType.Login).GetSaveData()!.Init();
        _stage.Step(0.1f);
        Assert.False(RowOf("Log in on day 2").Find("btnGoto")!.IsShown);
        _stage.Screens.CloseAllPopup();
        _stage.Screens.Pop<Popup7DayQuest>();
        Assert.Contains("Log in on day 1", Titles());

        // When its time is over, there is nothing left to take.
        TimeUtils.UpdateServerTime(TimeUtils.GetCurrentTime() + 31 * TimeUtils.OneDayMillisecond);
        _stage.Step(0.5f);
        Assert.Equal(0, _stage.Screens.GetPopupCount());
    }

    [Fact]
    public void Done_quests_of_a_content_pay_and_the_others_lead_back_to_it()
    {
        var content = new SampleContent();
        _stage.Screens.Pop<PopupContentQuest>(popup => popup.InitQuest(ViewLocale.DungeonRune, content));
        _stage.Step(0.2f);
        Press("Reach stage 3", "btnGet");
        Assert.IsType<PopupGetReward>(_stage.Screens.GetTopPopup());
        _stage.ClosePopup();
        Assert.Equal(["Reach stage 10", "Reach stage 3"], Titles());
        Press("Reach stage 10", "btnGoto");
        Assert.Equal(0, _stage.Screens.GetPopupCount());
    }

    private void Tap(Vector2 point, float rest)
    {
        _stage.Tree.Pointer.Press(point);
        _stage.Tree.Pointer.Release(point);
        _stage.Step(rest);
    }

    private void Press(string button)
    {
        Assert.True(_stage.Tree.Press(button), button);
        _stage.Step(0.6f);
    }

    private void Press(string row, string button)
    {
        Assert.True(RowOf(row).All().OfType<Button>().First(found => found.IsShown && found.Name == button).Press(), row);
        _stage.Step(0.6f);
    }

    /// <summary>The titles in the open list, from top to bottom.</summary>
    private string[] Titles() => [.. Rows().Select(static title => title.Text)];

    private Node RowOf(string title)
    {
        Node row = Rows().First(label => label.Text == title);
        while (row.Parent is not RecycledGrid)
            row = row.Parent!;
        return row;
    }

    private IEnumerable<Label> Rows()
    {
        _stage.Tree.Refresh();
        return _stage.Tree.Root.All().OfType<RecycledGrid>().Where(static grid => grid.IsShown).Last()
            .All().OfType<Label>().Where(static label => label is { IsShown: true, Name: "txtTitle" }).OrderBy(static label => label.RectOnCanvas().Top);
    }
}
