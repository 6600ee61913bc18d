namespace Quorvane.Tests.Startup;

public sealed class AccountTests : IDisposable
{
    private readonly string _folder = Path.Combine(Path.GetTempPath(), "quorvane-test-" + Guid.NewGuid().ToString("N"));

    private static BigInteger Gems => Main.Instance.Get<ItemManager>().Get(CurrencyType.Gem);

    private static NetworkManager Network => Main.Instance.Get<NetworkManager>();

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void A_guest_who_links_an_address_is_rewarded_once_and_can_sign_in_with_it()
    {
        using var game = StartedGame.Begin(_folder);
        var (uid, gems) = (Network.GetUserId(), Gems);
        Assert.Equal(BackendFailure.Invalid, game.Wait(LoginManager.Instance.LinkEmail("nobody", "secret")));
        UIManager.Instance.Pop(PopupType.Popup_LinkAccount);
        game.Until(() => game.Tree.Shows("PopupLinkAccount"));
        game.Tree.Find<TextField>("ID_inputField").Value = " ann@kingdom.example";
        var password = game.Tree.Find<TextField>("Password_inputField");
        password.Value = "secret";
        Assert.DoesNotContain("secret", password.Text);
        game.Click("btnLook");
        Assert.Equal("secret", password.Text);
        game.Click("btnLink");
        game.Until(() => Gems == gems + SettingManager.LinkReward);
        Main.Instance.Get<SettingManager>().GrantLinkReward();
        Assert.Equal(gems + SettingManager.LinkReward, Gems);
        Assert.Equal("ann@kingdom.example", SubscribeData.UserInfo.Value!.email);

        LoginManager.Instance.Logout();
        Assert.True(game.Wait(LoginManager.Instance.LoginGuest()));
        Assert.NotEqual(uid, game.Backend.Authentication.CurrentUser!.Uid);
        Assert.Equal(BackendFailure.Denied, game.Wait(LoginManager.Instance.LinkEmail("Ann@kingdom.example", "another")));
        LoginManager.Instance.Logout();
        EmailLoginManager.Instance.SetEmailPassword("ann@kingdom.example", "secret");
        Assert.True(game.Wait(LoginManager.Instance.LoginEmail()));
        Assert.Equal(uid, game.Backend.Authentication.CurrentUser!.Uid);
    }

    [Fact]
    public void A_signed_out_player_is_still_asked_after_a_restart_and_may_mistype_his_password()
    {
        string? uid;
        using (var before = StartedGame.Begin(_folder))
        {
            uid = Network.GetUserId();
            Assert.Null(before.Wait(LoginManager.Instance.LinkEmail("ann@kingdom.example", "secret")));
            LoginManager.Instance.Logout();
        }
        using var game = new StartedGame(_folder);
        game.Click("btnEmail");
        game.Until(() => game.Tree.FocusedField is not null);
        game.Tree.FocusedField!.Type("ann@");
        game.Click("PopupEmailLogin/btnClose");
        game.Click("btnEmail");
        game.Until(() => game.Tree.FocusedField is not null);
        // The full address replaces the partial one, and Return comes right after the paste.
        game.Tree.FocusedField!.Type("ann@kingdom.example ");
        UIManager.Instance.Confirm();
        game.Tree.FocusedField!.Type("sekret");
        UIManager.Instance.Confirm();
        game.Until(() => game.Tree.Shows("txtMessage"));
        // The next letter replaces the wrong password.
        game.Tree.Find<TextField>("Password_inputField").Type("secret");
        game.Click("btnConfirm");
        game.Until(() => game.Backend.Authentication.CurrentUser?.Uid == uid);
    }

    /// <summary>Device settings stay, and nobody is signed in automatically.</summary>
    [Fact]
    public void Only_the_account_is_deleted_and_the_window_may_be_closed_at_once()
    {
        using (var game = StartedGame.Begin(_folder))
        {
            SFXManager.Instance.SetBgm(false);
            SaveQuarantine.Add(Network.GetUserId()!, "u0", "unreadable", 7);
            Assert.True(game.Wait(GameManager.Instance!.GoToBackground()));
            Assert.NotEmpty(game.Wait(game.Backend.FindBackups()));
            UIManager.Instance.Pop(PopupType.Popup_Settings);
            game.Click("btnDeleteAccount");
            game.Until(() => game.Tree.Shows("PopupNotice"));
            Assert.EndsWith("\n" + Network.GetCurrentSubUserInfo()!.nickname, game.Tree.Find<Label>("PopupNotice/txtDescription").Text);
            game.Click("PopupNotice/btnOk");
            game.Until(() => !LoginManager.Instance.IsLogin());
            Assert.True(game.Wait(GameManager.Instance!.GoToBackground()));
            Assert.Empty(Directory.GetFiles(SaveQuarantine.Folder!));
            Assert.Empty(game.Wait(game.Backend.FindBackups()));
        }
        using var again = new StartedGame(_folder);
        again.Until(() => again.Tree.Shows("btnGuest"));
        Assert.False(SFXManager.Instance.BGMOn);
    }

    /// <summary>A virus scanner may lock one, or the disk may be full.</summary>
    [Fact]
    public void An_account_stays_playable_if_its_backups_cant_be_deleted()
    {
        string? uid;
        var copy = Path.Combine(_folder, "backups", "accounts.json");
        using (var game = StartedGame.Begin(_folder))
        {
            uid = Network.GetUserId();
            File.Delete(copy);
            Directory.CreateDirectory(copy);
            UIManager.Instance.Pop(PopupType.Popup_Settings);
            game.Click("btnDeleteAccount");
            game.Click("PopupNotice/btnOk");
            game.Until(() => game.Tree.Find<Node>("ToastArea").All().OfType<Label>().Any(static toast => toast.Text == Lang.K.main_popup_settings_undeleted));
            Directory.Delete(copy);
        }
        using var again = new StartedGame(_folder);
        again.Enter();
        Assert.Equal(uid, Network.GetUserId());
        Assert.NotEmpty(again.Wait(again.Backend.FindBackups()));
    }

    [Fact]
    public void The_first_name_earns_what_a_later_one_costs_and_the_same_again_is_free()
    {
        using var game = StartedGame.Begin(_folder);
        var settings = Main.Instance.Get<SettingManager>();
        Assert.True(settings.OnIsBadge.CurrentValue);
        var gems = Gems + 100;
        Assert.True(game.Wait(settings.ChangeNickname("Bristle")));
        Assert.Equal((false, gems), (settings.IsFirstChange, Gems));
        UIManager.Instance.Pop(PopupType.Popup_Nickname);
        game.Until(() => game.Tree.Shows("PopupNickname"));
        // As a Japanese input method may type it.
        game.Tree.Find<TextField>("inputField").Value = "Ｂｒｉｓｔｌｅ　";
        game.Click("btnChange");
        game.Until(() => !game.Tree.Shows("PopupNickname"));
        Assert.Equal(gems, Gems);
        Assert.True(game.Wait(settings.ChangeNickname("Thistle")));
        Assert.Equal(gems - 100, Gems);

        // The last game ended during a rename; the next one charges him only if it succeeded.
        Main.Instance.Get<ItemManager>().Add(CurrencyType.Gem, 100, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var save = Main.Instance.Get<SaveManager>().GetSaveData();
        foreach (var (wanted, left) in new[] { ("Nettle", gems), ("Thistle", gems - 100) })
        {
            save.PlayDataExt.Setting!.settings!.WantedName = wanted;
            settings.InitSaveData(save, new StatData());
            game.Step();
            Assert.Equal(left, Gems);
        }

        Assert.True(settings.OnIsBadge.CurrentValue, "A guest is still paid for linking his account.");
        Assert.True(game.Wait(Network.DocumentManager.UpdateUserLoginType(LoginType.Email)));
        game.Until(() => !settings.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void Heroes_take_turns_and_keep_what_is_theirs()
    {
        using var game = StartedGame.Begin(_folder);
        // Opened before the account has loaded, the list fills as soon as it has.
        var account = SubscribeData.UserInfo.Value;
        SubscribeData.UserInfo.Value = null;
        UIManager.Instance.Pop(PopupType.Popup_ServerSelect);
        game.Step();
        SubscribeData.UserInfo.Value = account;
        game.Until(() => game.Tree.Shows("txtLastLogin"));
        var first = Network.GetUserNumberId();
        var items = Main.Instance.Get<ItemManager>();
        items.Add(CurrencyType.Gem, 777, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var gems = items.Get(CurrencyType.Gem);

        StatCalculator.BattlePower.Value = 4320.6f;
        UIManager.Instance.Pop(PopupType.Popup_ServerSelect);
        game.Until(() => game.Tree.Shows("txtPower"));
        Assert.Equal("4321", game.Tree.Find<Label>("txtPower").Text);

        // Without a server he would be alone on every board, for good.
        game.Faults.Fails = static call => call == "Get serverIndex";
        AskForHero(game, "btnNewCharacter", "btnOk");
        game.Until(() => game.Tree.Find<Node>("ToastArea").All().OfType<Label>().Any(static toast => toast.Text == Lang.K.main_landing_networkdis_title));
        game.Faults.Fails = static _ => false;

        ChangeHero(game, "btnNewCharacter", "btnOk");
        Assert.NotEqual(first, Network.GetUserNumberId());
        Assert.True(Main.Instance.Get<ItemManager>().Get(CurrencyType.Gem) < 777);

        // The account names the next hero while the last one's scene is closing and may still save.
        var second = Network.GetUserNumberId();
        Assert.True(game.Wait(Network.DocumentManager.UpdateCurrentUserIndex(0)));
        game.Until(static () => SubscribeData.UserInfo.Value!.currentUserIndex == 0);
        Assert.Equal(second, Main.Instance.Get<SaveManager>().GetUserSimpleData()!.numberId);

        var lastLogin = SubscribeData.UserInfo.Value!.subUsers[0].loginTime;
        ChangeHero(game, "btnJoin");
        Assert.Equal(first, Network.GetUserNumberId());
        Assert.True(Main.Instance.Get<ItemManager>().Get(CurrencyType.Gem) == gems);
        game.Until(() => SubscribeData.UserInfo.Value?.subUsers[0].loginTime > lastLogin);
    }

    /// <summary>Nothing may cover his first battle, which comes before that.</summary>
    [Fact]
    public void A_new_hero_of_a_linked_account_is_thanked_in_the_lobby()
    {
        using var game = StartedGame.Begin(_folder);
        Assert.True(game.Wait(Network.DocumentManager.UpdateUserLoginType(LoginType.Email)));
        ChangeHero(game, "btnNewCharacter", "btnOk");
        var (gems, end) = (Gems, Session.Current.World.RealTime + 3);
        game.Until(() => Session.Current.World.RealTime > end);
        Assert.Equal((gems, false), (Gems, UIManager.Instance.IsPopupOpen(PopupType.Popup_GetReward)));
        BattleManager.Instance!.GoHome();
        game.Until(() => UIManager.Instance.IsPopupOpen(PopupType.Popup_GetReward));
        Assert.Equal(gems + SettingManager.LinkReward, Gems);
    }

    /// <summary>Server time comes in whole minutes.</summary>
    [Fact]
    public void Time_does_not_go_back_for_a_returning_player()
    {
        using var game = StartedGame.Begin(_folder);
        game.Until(static () => TimeUtils.GetCurrentTime() % TimeUtils.OneMinuteMillisecond > 50_000);
        var (left, end) = (TimeUtils.GetCurrentTime(), Session.Current.World.RealTime + 1);
        GameManager.Instance!.ReturnFromBackground();
        game.Until(() => Session.Current.World.RealTime > end);
        Assert.InRange(TimeUtils.GetCurrentTime() - left, 0, 5_000);
    }

    [Fact]
    public void Leaving_twice_restarts_once()
    {
        using var game = StartedGame.Begin(_folder);
        var before = GameManager.Instance!;
        before.GoLandingScene(ExitType.ServerChange);
        before.GoLandingScene(ExitType.ServerChange);
        game.Until(() => GameManager.Instance is { } driver && driver != before);
        var (started, end) = (GameManager.Instance, Session.Current.World.RealTime + 5);
        game.Until(() => Session.Current.World.RealTime > end);
        Assert.Same(started, GameManager.Instance);
    }

    [Fact]
    public void News_brings_a_coupon_that_works_once()
    {
        using var game = StartedGame.Begin(_folder);
        var news = Main.Instance.Get<AnnouncementManager>();
        game.Until(() => news.HasUnreadNotice);
        // Push notifications are off.
        Assert.False(news.IsNoticeDue);
        Preferences.SetInt("Push", 1);
        Assert.True(news.IsNoticeDue);
        foreach (var notice in news.AnnouncementList)
            news.MarkRead(notice.NoticeId);
        game.Wait(news.LoadNotices());
        Assert.False(news.HasUnreadNotice);

        var coupons = Main.Instance.Get<CouponManager>();
        Lang.SetLanguage(LanguageCode.De);
        Assert.Equal(CouponState.Valid, game.Wait(coupons.UseCoupon("hellohero")));
        var mails = Main.Instance.Get<MailManager>();
        foreach (var (language, code) in new[] { (LanguageCode.De, "de"), (LanguageCode.Ja, "ja") })
        {
            Lang.SetLanguage(language);
            game.Until(() => mails.GetUnreadMailList().Any(mail => news.AnnouncementList.Any(notice => notice.Title![code] == mail.GetTitle())));
        }
        UIManager.Instance.Pop(PopupType.Popup_Coupon);
        game.Step();
        game.Tree.Find<TextField>("inputField").Value = "HELLOHERO";
        game.Click("btnSubmit");
        game.Settle();
        Assert.Equal("HELLOHERO", game.Tree.Find<TextField>("inputField").Value);
        Assert.Equal(CouponState.Used, game.Wait(coupons.UseCoupon("HELLOHERO")));

        // Mail read in one language stays read in another.
        mails.ReceiveAllMail();
        Lang.SetLanguage(LanguageCode.De);
        game.Until(() => game.Wait(Network.DocumentManager.GetReadMailList())!
            .Exists(mail => news.AnnouncementList.Any(notice => notice.Title!["de"] == mail.GetTitle())));
    }

    private static void ChangeHero(StartedGame game, params string[] buttons)
    {
        var before = GameManager.Instance;
        AskForHero(game, buttons);
        game.Until(() => GameManager.Instance is { } driver && driver != before);
    }

    private static void AskForHero(StartedGame game, params string[] buttons)
    {
        // The scene closes popups while it starts, and sometimes later, depending on the backend.
        var start = Session.Current.World.RealTime;
        game.Until(() => Session.Current.World.RealTime > start + 3);
        game.Until(() =>
        {
            if (!UIManager.Instance.IsPopupOpen(PopupType.Popup_ServerSelect))
                UIManager.Instance.Pop(PopupType.Popup_ServerSelect);
            return game.Tree.Shows(buttons[0]) && game.Tree.Press(buttons[0]);
        });
        foreach (var button in buttons[1..])
            game.Click(button);
    }
}
