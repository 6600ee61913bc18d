namespace Quorvane.Tests.Startup;

/// <summary>Answers of the backend that come late, or not at all.</summary>
public sealed class LateAnswerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("late").FullName;

    private static NetworkManager Network => Main.Instance.Get<NetworkManager>();

    private static MailManager Mails => Main.Instance.Get<MailManager>();

    private static BigInteger Gold => Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold);

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData((int)AccountArrival.BeforeBattle)]
    [InlineData((int)AccountArrival.InBattle)]
    [InlineData((int)AccountArrival.AfterBattle)]
    public void A_first_session_is_kept_whenever_its_account_comes(int arrival)
    {
        BigInteger gold;
        using (var game = new StartedGame(_folder))
        {
            game.WinFirstBattle((AccountArrival)arrival);
            game.Until(static () => Mails.GetUnreadMailList().Count > 0);
            gold = Gold;
        }
        using var again = new StartedGame(_folder);
        again.Until(() => again.Tree.Shows("btnGameStart"));
        Assert.Equal((1, gold), (Main.Instance.Get<StageManager>().Record!.Chapter, Gold));
    }

    /// <summary>The account may arrive while the cover closes over the battle, or long after, and the battle may wait for it.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void A_first_battle_that_is_left_before_there_is_an_account_keeps_what_it_brought(bool comesAtOnce, bool isWon)
    {
        using var game = new StartedGame(_folder);
        game.Faults.Delays = static call => call == "Call live_user-getNumberID";
        game.AgreeToTerms();
        game.Until(static () => BattleManager.Instance is StageBattleManager);
        Earn();
        if (isWon)
            BattleManager.Instance!.EndGame(true, false, 0);
        game.Settle();
        GameManager.Instance!.GoLandingScene(ExitType.TimeOut);
        if (comesAtOnce)
            game.Faults.Delays = static _ => false;
        game.Click("PopupNotice/btnOk");
        game.Settle();

        game.Faults.Delays = static _ => false;
        game.Enter();
        Assert.Equal(777, Gold);
    }

    [Fact]
    public void Answers_for_one_hero_dont_change_the_next()
    {
        using var game = StartedGame.Begin(_folder);
        ReceivePresent(game);
        game.Faults.Delays = static call => call.EndsWith("Mail/Read/present");
        Mails.ReceiveAllMail();
        Main.Instance.Get<ItemManager>().Add(CurrencyType.Gold, 777_777, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        game.Settle();
        var next = game.Wait(Network.DocumentManager.MakeSubUserInfo(SubscribeData.UserInfo.Value!, 1))!;
        Assert.True(game.Wait(Network.DocumentManager.AddCurrentSubUser(next)));

        game.Faults.Delays = static call => call.EndsWith("Mail/Read/present") || call == "Call live_user-set";
        var saves = Main.Instance.Get<SaveManager>();
        _ = saves.Save();
        var lastSave = saves.Save();
        var before = GameManager.Instance!;
        before.GoLandingScene(ExitType.ServerChange);
        game.Settle();
        game.Faults.Delays = static call => call.EndsWith("Mail/Read/present");
        game.Wait(lastSave);
        game.Until(() => GameManager.Instance is { } driver && driver != before);
        Assert.DoesNotContain("777777", SaveText.SerializeToString(game.Wait(FunctionManager.GetUserData())!));

        ReceivePresent(game);
        game.Faults.Delays = static _ => false;
        game.Settle();
        Assert.Contains(game.Wait(Network.DocumentManager.GetPrivateMailList())!, static mail => mail.MailId == "present");
    }

    [Fact]
    public void Nothing_else_begins_while_a_match_is_being_paid()
    {
        using var game = StartedGame.Begin(_folder);
        Main.Instance.Get<StageManager>().Record!.Chapter = 20;
        UIManager.Instance.Pop(PopupType.Popup_Pvp_Select);
        game.Until(() => game.Tree.Shows("btnStart"));
        game.Faults.Delays = static call => call == "Call live_user-set";
        game.Click("btnStart");
        game.Settle();
        UIManager.Instance.GoBack();
        Assert.True(UIManager.Instance.IsPopupOpen(PopupType.Popup_Pvp_Select));

        game.Faults.Delays = static _ => false;
        game.Until(static () => BattleManager.Instance is { BattleContents: BattleContents.PVP });
    }

    /// <summary>After hours away the game reloads, and only saved progress survives that.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_game_never_reloads_after_a_failed_save(bool isSaved)
    {
        using var game = StartedGame.Begin(_folder);
        var before = GameManager.Instance!;
        game.Faults.Fails = call => !isSaved && call == "Call live_user-set";
        Assert.Equal(isSaved, game.Wait(before.GoToBackground()));
        Session.Current.World.Clock.Advance(TimeSpan.FromHours(2));
        before.ReturnFromBackground();
        Assert.Equal(isSaved ? ExitType.TimeOut : ExitType.None, GameSceneConfig.ExitData.Reason);
    }

    /// <summary>Its save would remain.</summary>
    [Fact]
    public void No_account_is_deleted_while_its_save_is_on_its_way()
    {
        using var game = StartedGame.Begin(_folder);
        UIManager.Instance.Pop(PopupType.Popup_Settings);
        game.Click("btnDeleteAccount");
        game.Settle();
        var isDeleted = false;
        game.Faults.Fails = call => (isDeleted |= call == "Call a_auth-deleteUserData") && false;
        game.Faults.Delays = static call => call == "Call live_user-set";
        _ = Main.Instance.Get<SaveManager>().Save();
        game.Click("PopupNotice/btnOk");
        game.Settle();
        Assert.False(isDeleted);

        game.Faults.Delays = static _ => false;
        game.Until(static () => !LoginManager.Instance.IsLogin());
    }

    /// <summary>It must not claim that the name is taken or unknown.</summary>
    [Fact]
    public void An_unreachable_backend_is_reported_as_such()
    {
        using var game = StartedGame.Begin(_folder);
        game.Faults.Fails = static call => call != "Call live_user-set";
        UIManager.Instance.Pop(PopupType.Popup_Nickname);
        game.Step();
        game.Tree.Find<TextField>("inputField").Value = "Bristle";
        game.Click("btnChange");
        Expect(Lang.K.main_landing_networkdis_title);

        UIManager.Instance.CloseAllPopup();
        UIManager.Instance.Pop(PopupType.Popup_Friends);
        game.Click("tabAdd");
        Expect(Lang.K.main_popup_friend_toast_error);
        game.Tree.Find<TextField>("txtSearchText").Value = "Nobody";
        game.Click("btnSearch");
        Expect(Lang.K.main_popup_friend_toast_error);

        UIManager.Instance.CloseAllPopup();
        PopupRanking.Show(RankType.Stage);
        Expect(Lang.K.main_landing_networkdis_title);

        void Expect(string words)
        {
            game.Until(() => game.Tree.Root.All().OfType<Label>().Any(label => label.IsShown && label.Text == words));
            // Toasts disappear by themselves.
            game.Settle();
        }
    }

    [Fact]
    public void A_mailbox_that_cant_be_read_at_first_fills_later()
    {
        using (var before = StartedGame.Begin(_folder))
            ReceivePresent(before);
        using var game = new StartedGame(_folder);
        game.Faults.Fails = static call => call.EndsWith("/Mailbox");
        game.Enter();
        game.Until(static () => Mails.FindMail("present") is not null);
    }

    [Fact]
    public void A_gift_sent_at_midnight_is_that_of_the_old_day()
    {
        using var game = StartedGame.Begin(_folder);
        var friends = Main.Instance.Get<FriendManager>();
        game.Wait(friends.LoadRecommendAsync());
        var friend = friends.GetNextRecommendPage()[0].Id!;
        game.Wait(friends.RequestAsync(friend));
        Session.Current.World.Clock.Advance(TimeSpan.FromHours(5));
        game.Until(() => friends.IsFriend(friend));

        game.Faults.Delays = static call => call == "Call live_friend-api";
        var (sending, day) = (friends.SendGiftsAsync([friend]), friends.CurrentDay);
        Session.Current.World.Clock.Advance(TimeSpan.FromDays(1));
        game.Until(() => friends.CurrentDay > day);
        game.Faults.Delays = static _ => false;
        Assert.True(game.Wait(sending)!.IsSuccess);
        Assert.Equal((true, false), (friends.HasSentToday(friend, day), friends.HasSentToday(friend, friends.CurrentDay)));
        Assert.True(game.Wait(friends.SendGiftsAsync([friend]))!.IsSuccess);
        Assert.Equal(FriendError.NoFriendToSend, game.Wait(friends.SendGiftsAsync([friend]))!.Error);
    }

    private static void Earn() =>
        Main.Instance.Get<ItemManager>().Add(CurrencyType.Gold, 777, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);

    private static void ReceivePresent(StartedGame game)
    {
        Assert.True(game.Wait(Mails.SendPersonalMail(MailData.Builder().WithMailId("present").Build(), MailSource.Local)));
        game.Until(static () => Mails.FindMail("present") is not null);
    }
}
