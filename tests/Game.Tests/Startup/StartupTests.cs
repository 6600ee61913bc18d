using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Startup;

public sealed partial class StartupTests : IDisposable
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
        using var game = new StartedGame(_folder);
        game.Faults.Fails = static call => call == "Call live_user-getNumberID";
        game.AgreeToTerms();
        game.Until(static () => GameManager.Instance is not null && BattleManager.Instance is StageBattleManager);
        var items = Main.Instance.Get<ItemManager>();
        items.Add([new RewardData(CurrencyType.Gold, 77)], ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.None, true);
        var gold = items.Get(CurrencyType.Gold);
        BattleManager.Instance!.EndGame(false, true, 0);
        game.Until(() => game.Tree.Shows("PopupNotice"));

        game.Faults.Fails = static _ => false;
        game.Click("btnOk");
        game.Enter();
        Assert.True(Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold) >= gold);
        Assert.True(game.Wait(Main.Instance.Get<SaveManager>().Save()));
    }

    /// <summary>Only new players keep what a first battle brings.</summary>
    [Fact]
    public void An_account_recovered_after_a_first_battle_is_unchanged()
    {
        PlayOnce(gold: 22);
        using (var before = new StartedGame(_folder))
        {
            before.Enter();
            Assert.Null(before.Wait(LoginManager.Instance.LinkEmail("ann@kingdom.example", "secret")));
            LoginManager.Instance.Logout();
        }
        File.Delete(Path.Combine(_folder, "preferences.json"));
        using var game = new StartedGame(_folder);
        game.Faults.Fails = static call => call == "SignIn";
        game.AgreeToTerms();
        game.Until(static () => GameManager.Instance is not null && BattleManager.Instance is StageBattleManager);
        BattleManager.Instance!.EndGame(false, true, 0);
        game.Click("btnOk");
        game.Until(() => game.Tree.Shows("btnEmail"));
        game.Faults.Fails = static _ => false;
        SignInAsAnn(game);
        game.Enter();
        Assert.Equal(22, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold));
    }

    [Fact]
    public void A_pouch_grows_with_the_chapter_in_the_first_session_too()
    {
        using var game = new StartedGame(_folder);
        game.WinFirstBattle(AccountArrival.BeforeBattle);
        var (stages, items) = (Main.Instance.Get<StageManager>(), Main.Instance.Get<ItemManager>());
        stages.SetHighestStage(BattleContents.MainStage, 4, 0);
        items.Add(CurrencyType.EquipStone_8Hour, 1, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var before = items.Get(CurrencyType.EquipStone);
        UIManager.Instance.Pop<PopupUseItem>(static popup => popup.SetData(new CurrencyItem(CurrencyType.EquipStone_8Hour)));
        game.Click("btnUse");
        var found = stages.Definitions.GetIdleRewardEquipStonePerHour(4, 8, isClearBattle: false);
        Assert.True(found > 0);
        Assert.Equal(before + found, items.Get(CurrencyType.EquipStone));
    }

    [Fact]
    public void A_closed_server_is_explained_and_tried_again_with_the_same_account()
    {
        using var game = StartedGame.Begin();
        var uid = FunctionManager.GetUserId();
        Switch(false);
        game.Click("btnOk");
        game.Click("btnPlay");
        game.Until(() => game.Tree.Shows("PopupNotice"));
        Switch(true);
        game.Click("btnOk");
        game.Click("btnPlay");
        game.Enter();
        Assert.Equal(uid, FunctionManager.GetUserId());

        void Switch(bool isOpen) =>
            game.Wait(game.Backend.OperatorTree(TreeStore.ServerState).Set((DataPath)"state" / "live" / "onAndroid", isOpen));
    }

    /// <summary>Otherwise each start would wait for another device to save, and there is none.</summary>
    [Fact]
    public void The_device_id_is_the_same_at_each_start()
    {
        Assert.Equal(Id(), Id());

        string Id()
        {
            using var session = new Session(new World()) { DataFolder = _folder };
            return DeviceIdentity.Id;
        }
    }

    /// <summary>Otherwise the player would be kicked for playing in two places.</summary>
    [Fact]
    public void An_account_moved_to_another_machine_continues_there()
    {
        var uid = PlayOnce(gold: 22);
        File.Delete(Path.Combine(_folder, "device.id"));
        using var again = new StartedGame(_folder);
        again.Enter();

        Assert.Equal(DeviceIdentity.Id, SubscribeData.UserInfo.Value!.deviceId);
        Assert.Equal((uid, 22), (FunctionManager.GetUserId(), Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold)));
    }

    [Fact]
    public void A_missing_hero_that_cant_be_made_is_explained_and_tried_again()
    {
        var uid = PlayOnce();
        ChangeDatabase(
            """UPDATE node SET value = json_set(value, '$.subUsers', json('{}')) WHERE path GLOB 'Live/Users/*' AND NOT path GLOB 'Live/Users/*/*'""");
        using var again = new StartedGame(_folder);
        again.Faults.Fails = static call => call == "Call live_user-getNumberID";
        again.Until(() => again.Tree.Shows("PopupNotice"));
        Assert.Equal(Lang.K.main_landing_nohero_text, again.Tree.Read("PopupNotice/txtDescription"));

        again.Faults.Fails = static _ => false;
        again.Click("btnOk");
        again.Enter();
        Assert.Equal(uid, FunctionManager.GetUserId());
    }

    [Fact]
    public void A_missing_write_permission_names_the_folder()
    {
        Directory.CreateDirectory(Path.Combine(_folder, "lock"));
        using var game = new StartedGame(_folder);
        game.AgreeToTerms();
        game.Until(() => game.Tree.Shows("PopupNotice"));
        Assert.EndsWith(_folder, game.Tree.Read("PopupNotice/txtDescription"));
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
    public void A_guest_returns_to_his_account_and_never_loses_his_token()
    {
        var uid = PlayOnce();
        using var game = new StartedGame(_folder);
        game.Enter();
        var token = Preferences.GetString("GuestAuthToken");
        LoginManager.Instance.Logout();

        Preferences.SetString("GuestAuthToken", "{}");
        Assert.False(game.Wait(LoginManager.Instance.LoginGuest()));
        GuestLoginManager.Instance.ForgetAccount("another player's");
        Assert.Equal(uid, Preferences.GetString("GuestUID"));

        Preferences.SetString("GuestAuthToken", token);
        Assert.True(game.Wait(LoginManager.Instance.LoginGuest()));
        Assert.Equal(uid, FunctionManager.GetUserId());
    }

    [Fact]
    public void Unlocked_contents_are_announced_after_a_start_too()
    {
        using (var before = StartedGame.Begin(_folder))
        {
            before.EndsUnsaved = true;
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
    public void A_battle_cut_off_by_a_power_failure_is_paid_and_explained_at_the_next_start()
    {
        using (var cut = StartedGame.Begin(_folder))
        {
            cut.EndsUnsaved = true;
            GameManager.Instance!.SetGame(BattleContents.IdleStage, 0);
            SaveWhatIsDue(cut);
            new BattleSettlement(BattleServices.Gather(), BattleContents.MainStage, 3, 5, false)
                .MarkRunning(new() { [CurrencyType.EquipStone] = 7 }, [QuestType.FireMaster],
                    new Dictionary<string, int> { [nameof(SkillName.Meteor)] = 1 }.Keys);
            SaveWhatIsDue(cut);
        }
        using var game = new StartedGame(_folder);
        game.Until(() => game.Tree.Shows("PopupGetReward/txtOccasion"));
        Assert.Equal(Lang.K.main_popup_rewardlist_unfinished, game.Tree.Read("PopupGetReward/txtOccasion"));
        Assert.Equal(7, Main.Instance.Get<ItemManager>().Get(CurrencyType.EquipStone));
        Assert.Contains(Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt!.Codex!.Progress.Values,
            static collection => collection.Points.GetValueOrDefault($"{nameof(SkillName.Meteor)}:{(int)Tier.None}") == 1);
        Assert.Equal(1, Main.Instance.Get<RepeatQuestManager>().QuestDataTable.Single(static quest => quest.Type == QuestType.FireMaster).GetProgress());

        static void SaveWhatIsDue(StartedGame game)
        {
            var end = Session.Current.World.RealTime + SaveManager.MaxSaveDelay.TotalSeconds + 1;
            game.Until(() => Session.Current.World.RealTime > end && !Main.Instance.Get<SaveManager>().IsSaving);
        }
    }

    /// <summary>It is charged only at the next start, but would have partly regenerated if he had given the battle up.</summary>
    [Fact]
    public void Energy_for_a_battle_that_was_closed_regenerates_from_then_on()
    {
        DateTimeOffset end;
        using (StartedGame.Begin(_folder))
        {
            GameManager.Instance!.SetGame(BattleContents.IdleStage, 0);
            new BattleSettlement(BattleServices.Gather(), BattleContents.MainStage, 3, 5, false).MarkRunning([], [], []);
            end = Session.Current.World.Clock.GetUtcNow();
        }
        using var game = new StartedGame(_folder, now: end.AddMinutes(70));
        game.Until(() => game.Tree.Shows("PopupGetReward/txtOccasion"));
        game.Settle();
        // On a busy machine, the start takes minutes of the game's time.
        var regained = (int)((Session.Current.World.Clock.GetUtcNow() - end).TotalSeconds / EnergyManager.BaseEnergyRecoveryTime);
        Assert.Equal(EnergyManager.MaxEnergy - 5 + regained, Main.Instance.Get<ItemManager>().Get(CurrencyType.Energy));
    }

    [Fact]
    public void After_an_hour_away_the_game_restarts()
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
        game.Click("btnOk");
        game.Enter();
    }

    /// <summary>Plays up to the game scene; returns the user id.</summary>
    private string PlayOnce(int gold = 0, Action<StartedGame>? before = null)
    {
        using var game = new StartedGame(_folder);
        before?.Invoke(game);
        if (!PopupPolicy.HasAgreed)
            game.AgreeToTerms();
        game.Enter();
        var items = Main.Instance.Get<ItemManager>();
        items.Add([new RewardData(CurrencyType.Gold, gold - items.Get(CurrencyType.Gold))],
            ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.None, true);
        return FunctionManager.GetUserId();
    }
}
