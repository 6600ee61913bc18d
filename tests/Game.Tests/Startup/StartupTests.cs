using Microsoft.Data.Sqlite;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Startup;

public sealed class StartupTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("startup").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Nothing_is_stored_or_signed_in_before_the_player_agrees()
    {
        using var game = new StartedGame(_folder);
        game.Until(() => game.Tree.Shows("PopupPolicy"));
        Assert.True(game.Tree.Press("btnWait"));
        Assert.True(game.Tree.Shows("PopupPolicy"));
        Assert.Null(game.Backend.Authentication.CurrentUser);
        Assert.False(File.Exists(Path.Combine(_folder, "backend.db")));

        game.AgreeToTerms();
        game.Enter();
        Assert.True(game.Backend.Authentication.CurrentUser!.IsAnonymous);
    }

    [Fact]
    public void A_first_battle_without_an_account_is_explained_at_its_end_and_keeps_what_was_won()
    {
        using (var before = new StartedGame(_folder))
        {
            before.AgreeToTerms();
            before.Enter();
            LoginManager.Instance.Logout();
            Open(before, 0);
        }
        // Whoever has signed out and lost his settings is new here.
        File.Delete(Path.Combine(_folder, "preferences.json"));
        using var game = new StartedGame(_folder);
        game.AgreeToTerms();
        game.Until(static () => GameManager.Instance is not null && BattleManager.Instance is StageBattleManager);
        var items = Main.Instance.Get<ItemManager>();
        items.Add([new RewardData(CurrencyType.Gold, 77)], ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.None, true);
        var gold = items.Get(CurrencyType.Gold);
        BattleManager.Instance!.EndGame(false, true, 0);
        game.Until(() => game.Tree.Shows("PopupNotice"));

        Open(game, 1);
        game.Click("btnOk");
        game.Enter();
        Assert.True(Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold) >= gold);
        Assert.True(game.Wait(Main.Instance.Get<SaveManager>().Save()));

        static void Open(StartedGame game, long newestServer) =>
            game.Wait(game.Backend.OperatorTree(TreeStore.ServerParts).Set("serverIndex", newestServer));
    }

    [Fact]
    public void A_coupon_that_nobody_answered_need_not_be_typed_again()
    {
        using var stage = new Stage();
        stage.Screens.Pop(new PopupCoupon(new CouponManager(null!)));
        stage.Tree.Find<TextField>("inputField").Value = "hellohero";
        stage.Step(0.5f);
        Assert.True(stage.Tree.Press("btnSubmit"));
        stage.Step(0.5f);
        Assert.Equal("hellohero", stage.Tree.Find<TextField>("inputField").Value);
        Assert.True(stage.Tree.Shows("PopupCoupon"));
    }

    [Fact]
    public void A_closed_server_is_explained_and_tried_again_with_the_same_account()
    {
        var uid = PlayOnce();
        using (var game = new StartedGame(_folder))
        {
            game.Enter();
            Switch(game, false);
        }
        using var again = new StartedGame(_folder);
        again.Until(() => again.Tree.Shows("PopupNotice"));
        Switch(again, true);
        again.Click("btnOk");
        again.Click("btnPlay");
        again.Enter();
        Assert.Equal(uid, FunctionManager.GetUserId());

        static void Switch(StartedGame game, bool isOpen) =>
            game.Wait(game.Backend.OperatorTree(TreeStore.ServerState).Set((DataPath)"state" / "live" / "deploy", isOpen));
    }

    [Fact]
    public void The_log_tells_why_the_game_had_to_end()
    {
        PlayOnce();
        using var game = new StartedGame(_folder);
        game.Enter();
        var lines = new List<string>();
        Log.SendTo(lines.Add);
        GameManager.Instance!.GoLandingScene(ExitType.TimeOut);
        game.Until(() => game.Tree.Shows("PopupNotice"));
        Log.SendTo(null);
        Assert.Single(lines, static line => line.Contains("networktimeout", StringComparison.Ordinal));
    }

    [Fact]
    public void A_save_that_cant_be_read_is_set_aside_for_the_one_before()
    {
        PlayOnce(gold: 22);
        PlayOnce(gold: 33);
        ChangeDatabase("""UPDATE node SET value = replace(value, '"data":"', '"data":"AAAA') WHERE path LIKE 'Saves/%/u0'""");
        using var again = new StartedGame(_folder);
        again.Click("btnOk");
        again.Enter();
        Assert.Equal(22, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold));
        Assert.Single(Directory.GetFiles(SaveQuarantine.Folder!));
    }

    /// <summary>The backup is older, and nobody has to ask for it.</summary>
    [Fact]
    public void A_guest_whose_account_was_damaged_keeps_his_newest_progress()
    {
        var uid = PlayOnce(gold: 22);
        PlayOnce(gold: 33);
        ChangeDatabase("DELETE FROM node WHERE path LIKE 'Accounts/%' OR path = 'Settings/SignedIn'");

        using var again = new StartedGame(_folder);
        again.Enter();

        Assert.Equal((uid, 33), (FunctionManager.GetUserId(), Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold)));
    }

    [Fact]
    public void A_missing_database_is_asked_for_and_made_good_by_the_backup()
    {
        var uid = PlayOnce(gold: 22);
        LoseDatabase();
        PlayOnce(before: game => game.Click("btnGoOn"), gold: 33);

        using var again = new StartedGame(_folder);
        again.Enter();
        Assert.Equal((uid, 33), (FunctionManager.GetUserId(), Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold)));
        LoginManager.Instance.Logout();
        Assert.True(again.Wait(LoginManager.Instance.LoginGuest()));
        Assert.Equal(uid, FunctionManager.GetUserId());
    }

    [Fact]
    public void All_heroes_of_an_account_outlive_the_database()
    {
        PlayOnce(gold: 22);
        using (var game = new StartedGame(_folder))
        {
            game.Enter();
            var documents = Main.Instance.Get<NetworkManager>().DocumentManager;
            var second = game.Wait(documents.MakeSubUserInfo(SubscribeData.UserInfo.Value!, 1))!;
            Assert.True(game.Wait(documents.AddCurrentSubUser(second)));
        }
        PlayOnce(gold: 33);
        LoseDatabase();
        using (var game = new StartedGame(_folder))
        {
            game.Click("btnGoOn");
            game.Enter();
            Assert.Equal(33, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold));
            Assert.Equal([0, 1], SubscribeData.UserInfo.Value!.subUsers.Keys.Order());
            Assert.True(game.Wait(Main.Instance.Get<NetworkManager>().DocumentManager.UpdateCurrentUserIndex(0)));
        }
        using var again = new StartedGame(_folder);
        again.Enter();
        Assert.Equal(22, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold));
    }

    [Fact]
    public void A_guest_finds_back_after_somebody_else_has_taken_his_backup()
    {
        PlayOnce();
        using (var game = new StartedGame(_folder))
        {
            game.Enter();
            Assert.Null(game.Wait(LoginManager.Instance.LinkEmail("ann@kingdom.example", "secret")));
            LoginManager.Instance.Logout();
        }
        var guest = PlayOnce(gold: 22, before: static game => game.Click("btnGuest"));
        using (var game = new StartedGame(_folder))
        {
            game.Enter();
            LoginManager.Instance.Logout();
        }
        using (var game = new StartedGame(_folder))
        {
            SignInAsAnn(game);
            game.Enter();
            var saves = Main.Instance.Get<SaveManager>();
            Assert.True(game.Wait(saves.Save()));
            game.Wait(saves.SaveBackupData(TimeUtils.GetCurrentTime()));
        }
        LoseDatabase();
        using (var game = new StartedGame(_folder))
        {
            game.Click("btnGoOn");
            game.Enter();
            Assert.False(game.Backend.Authentication.CurrentUser!.IsAnonymous);
            LoginManager.Instance.Logout();
        }
        using var again = new StartedGame(_folder);
        again.Click("btnGuest");
        again.Enter();
        Assert.Equal((guest, 22), (FunctionManager.GetUserId(), Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold)));
    }

    [Fact]
    public void A_guest_who_begins_anew_isnt_led_back()
    {
        var uid = PlayOnce();
        LoseDatabase();
        Assert.NotEqual(uid, PlayOnce(before: static game => game.Click("btnAnew")));
    }

    /// <summary>Whether he goes on at once, or begins anew and only then remembers his address.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_linked_account_outlives_the_database(bool beginsAnew)
    {
        var uid = PlayOnce(gold: 22);
        using (var game = new StartedGame(_folder))
        {
            game.Enter();
            Assert.Null(game.Wait(LoginManager.Instance.LinkEmail("ann@kingdom.example", "secret")));
        }
        LoseDatabase();

        using var again = new StartedGame(_folder);
        if (beginsAnew)
        {
            again.Click("btnAnew");
            SignInAsAnn(again);
        }
        again.Click("btnGoOn");
        again.Enter();
        Assert.Equal(22, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold));
        Assert.Equal(new AuthUser(uid, "ann@kingdom.example", false), again.Backend.Authentication.CurrentUser);
        Assert.Equal("ann@kingdom.example", SubscribeData.UserInfo.Value!.email);
    }

    [Fact]
    public void Who_plays_on_a_locked_disk_is_told_and_loses_nothing_once_it_is_free()
    {
        PlayOnce();
        using (var game = new StartedGame(_folder))
        {
            game.Enter();
            using (var other = new SqliteConnection($"Data Source={Path.Combine(_folder, "backend.db")};Pooling=False"))
            {
                other.Open();
                using var hold = other.BeginTransaction();
                Main.Instance.Get<ItemManager>().Add([new RewardData(CurrencyType.Gold, 44)], ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.None, true);
                Assert.False(game.Wait(Main.Instance.Get<SaveManager>().Save()));
                Assert.False(game.Tree.Shows("PopupNotice"));
                Assert.False(game.Wait(Main.Instance.Get<SaveManager>().Save()));
                Assert.True(game.Tree.Shows("PopupNotice"));
            }
            game.Click("btnOk");
        }
        using var again = new StartedGame(_folder);
        again.Enter();
        Assert.Equal(44, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold));
    }

    [Fact]
    public void A_guest_finds_back_to_his_account_and_never_loses_the_way()
    {
        var uid = PlayOnce();
        using var game = new StartedGame(_folder);
        game.Enter();
        var token = Preferences.GetString("GuestAuthToken");
        LoginManager.Instance.Logout();

        Preferences.SetString("GuestAuthToken", "{}");
        Assert.False(game.Wait(LoginManager.Instance.LoginGuest()));
        Assert.Equal(uid, Preferences.GetString("GuestUID"));

        Preferences.SetString("GuestAuthToken", token);
        Assert.True(game.Wait(LoginManager.Instance.LoginGuest()));
        Assert.Equal(uid, FunctionManager.GetUserId());
    }

    [Fact]
    public void What_is_new_is_announced_after_a_start_too()
    {
        using (var before = new StartedGame(_folder) { EndsUnsaved = true })
        {
            before.AgreeToTerms();
            before.Enter();
            var save = SampleAccount.Create();
            save.PlayData.Stage = new StageSaveData { Chapter = 3, LatestChapterReward = 1 };
            save.PlayDataExt!.Tutorial = new TutorialSaveData { Progress = 5 };
            save.PlayDataExt.UnlockGuide.Remove(ViewLocale.CharacterWorkshop);
            Main.Instance.SetSaveData(save);
            Assert.True(before.Wait(FunctionManager.SetUserData(save)).IsSuccess);
        }
        using var game = new StartedGame(_folder);
        game.Until(() => game.Tree.Shows("PanelMain") && UIManager.Instance.GetPopupCount() > 0);
        Assert.IsType<PopupContentOpen>(UIManager.Instance.GetTopPopup());
    }

    [Fact]
    public void After_more_than_an_hour_away_the_game_begins_anew()
    {
        PlayOnce();
        using var game = new StartedGame(_folder);
        foreach (var (minutes, scene) in new[] { (59, SceneType.GameScene), (60, SceneType.LandingScene) })
        {
            game.Enter();
            game.Wait(GameManager.Instance!.GoToBackground());
            Session.Current.World.Clock.Advance(TimeSpan.FromMinutes(minutes));
            GameManager.Instance.ReturnFromBackground();
            var end = Session.Current.World.RealTime + 2;
            game.Until(() => Session.Current.World.RealTime > end);
            Assert.Equal(scene, GameSceneConfig.Instance.SceneType);
        }
    }

    private void ChangeDatabase(string sql)
    {
        using var file = new SqliteConnection($"Data Source={Path.Combine(_folder, "backend.db")};Pooling=False");
        file.Open();
        using var command = file.CreateCommand();
        command.CommandText = sql;
        Assert.NotEqual(0, command.ExecuteNonQuery());
    }

    private void LoseDatabase()
    {
        foreach (var file in Directory.GetFiles(_folder, "backend.db*"))
            File.Delete(file);
    }

    private static void SignInAsAnn(StartedGame game)
    {
        game.Click("btnEmail");
        game.Until(() => game.Tree.Shows("PopupEmailLogin"));
        game.Tree.Find<TextField>("ID_inputField").Value = "ann@kingdom.example";
        game.Tree.Find<TextField>("Password_inputField").Value = "secret";
        game.Click("btnConfirm");
    }

    /// <summary>Plays as far as into the game scene; answers who played.</summary>
    private string PlayOnce(int gold = 0, Action<StartedGame>? before = null)
    {
        using var game = new StartedGame(_folder);
        before?.Invoke(game);
        if (Preferences.GetString("AgreeTerms").Length == 0)
            game.AgreeToTerms();
        game.Enter();
        var items = Main.Instance.Get<ItemManager>();
        items.Add([new RewardData(CurrencyType.Gold, gold - items.Get(CurrencyType.Gold))], ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.None, true);
        return FunctionManager.GetUserId();
    }
}
