using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Startup;

/// <summary>What is left when a file is gone, damaged or locked.</summary>
public sealed partial class StartupTests
{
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

    [Fact]
    public void A_player_without_any_readable_save_can_start_over()
    {
        var uid = PlayOnce(gold: 22);
        PlayOnce(gold: 33);
        Directory.Delete(Path.Combine(_folder, "backups"), recursive: true);
        ChangeDatabase("""UPDATE node SET value = replace(value, '"data":"', '"data":"AAAA') WHERE path LIKE 'Saves/%'""");
        using (var game = new StartedGame(_folder))
        {
            game.Click("btnOk");
            game.Click("btnAgain");
            game.Click("btnAnew");
            game.Enter();
        }
        Assert.Equal(uid, PlayOnce());
        Assert.Equal(2, Directory.GetFiles(Path.Combine(_folder, "unreadable")).Length);
    }

    /// <summary>In the guest's token, and a value that is no text.</summary>
    [Theory]
    [InlineData("data", "date")]
    [InlineData("\"20.*\"", "null")]
    public void Damaged_settings_dont_stop_the_start(string pattern, string damage)
    {
        var uid = PlayOnce(gold: 22);
        var file = Path.Combine(_folder, "preferences.json");
        File.WriteAllText(file, Regex.Replace(File.ReadAllText(file), pattern, damage));
        Assert.Equal(uid, PlayOnce());
    }

    [Theory]
    [InlineData("CurrencyData")]
    [InlineData("PlayData")]
    [InlineData("PlayDataExt")]
    [InlineData("ItemData")]
    public void A_save_that_has_lost_a_part_is_played_on_with_the_others(string part)
    {
        using (var before = StartedGame.Begin(_folder))
        {
            before.EndsUnsaved = true;
            var save = JObject.Parse(SaveText.SerializeToString(SampleAccount.Create()));
            save[part] = null;
            before.Wait(before.Backend.Restore(
                new Backup(FunctionManager.GetUserId(), FunctionManager.GetUserKey()!, TimeUtils.GetCurrentTime(), save.ToString())));
        }
        using var game = new StartedGame(_folder);
        game.Enter();
        var loaded = Main.Instance.Get<SaveManager>().GetSaveData();
        Assert.Equal(part != "CurrencyData", Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold) > 0);
        Assert.Equal(part != "PlayData", loaded.PlayData.Stage!.Chapter > 0);
        Assert.Equal(part != "PlayDataExt", loaded.PlayDataExt.Codex!.Progress.ContainsKey("SwordChronicle"));
        Assert.Equal(part != "ItemData", loaded.ItemData.Equip!.Equipments.Count > 1);
        Assert.True(game.Wait(Main.Instance.Get<SaveManager>().Save()));
    }

    /// <summary>The older backup isn't needed.</summary>
    [Theory]
    [InlineData("DELETE FROM node WHERE path LIKE 'Accounts/%' OR path = 'Settings/SignedIn'")]
    [InlineData("DELETE FROM node WHERE path GLOB 'Live/Users/*' AND NOT path GLOB 'Live/Users/*/*'")]
    [InlineData("""UPDATE node SET value = replace(value, '"Play"', '"Qlay"') WHERE path LIKE 'Live/Users/%' AND value LIKE '%"Play"%'""")]
    [InlineData("""UPDATE node SET value = replace(value, '"Guest"', '"Guert"') WHERE path LIKE 'Live/Users/%' AND value LIKE '%"Guest"%'""")]
    public void A_guest_whose_account_was_damaged_keeps_his_name_his_mail_and_his_newest_progress(string damage)
    {
        var uid = PlayOnce(gold: 22);
        using (var game = new StartedGame(_folder))
        {
            game.Enter();
            Assert.True(game.Wait(Main.Instance.Get<SettingManager>().ChangeNickname("Wanderer")));
            Assert.True(game.Wait(Main.Instance.Get<MailManager>().SendPersonalMail(MailData.Builder().WithMailId("prize").Build(), MailSource.Local)));
        }
        PlayOnce(gold: 33);
        ChangeDatabase(damage);

        using var again = new StartedGame(_folder, now: new DateTimeOffset(2026, 1, 2, 0, 0, 0, TimeSpan.Zero));
        again.Enter();
        again.Settle();

        Assert.Equal((uid, 33, "Wanderer"), (FunctionManager.GetUserId(), Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold),
            Main.Instance.Get<NetworkManager>().GetCurrentSubUserInfo()!.nickname));
        Assert.NotNull(Main.Instance.Get<MailManager>().FindMail("prize"));
    }

    [Fact]
    public void A_missing_database_is_reported_and_restored_from_the_backup()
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
            Assert.True(game.Wait(Main.Instance.Get<SettingManager>().ChangeNickname("Wanderer")));
            var documents = Main.Instance.Get<NetworkManager>().DocumentManager;
            var second = game.Wait(documents.MakeSubUserInfo(SubscribeData.UserInfo.Value!, 1))!;
            Assert.True(game.Wait(documents.AddCurrentSubUser(second)));
        }
        PlayOnce(gold: 33);
        LoseDatabase();
        using (var game = new StartedGame(_folder))
        {
            game.Until(() => game.Tree.Shows("btnGoOn"));
            // Seeing only the hero he just tried, he would start over and lose the other.
            Assert.Equal(2, game.Tree.Root.All().Count(static node => node is { Name: "txtChapterName", IsShown: true }));
            game.Click("btnGoOn");
            game.Enter();
            Assert.Equal(33, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold));
            Assert.Equal([0, 1], SubscribeData.UserInfo.Value!.subUsers.Keys.Order());
            Assert.Equal("Wanderer", SubscribeData.UserInfo.Value.subUsers[0].nickname);
            Assert.True(game.Wait(Main.Instance.Get<NetworkManager>().DocumentManager.UpdateCurrentUserIndex(0)));
        }
        using var again = new StartedGame(_folder);
        again.Enter();
        Assert.Equal(22, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold));
    }

    [Fact]
    public void A_guest_gets_his_account_back_after_another_player_was_restored_first()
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
    public void A_guest_who_starts_over_doesnt_get_the_old_account_back()
    {
        var uid = PlayOnce();
        LoseDatabase();
        Assert.NotEqual(uid, PlayOnce(before: static game => game.Click("btnAnew")));
    }

    /// <summary>Whether he continues at once or starts over before he remembers his address.</summary>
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
        Assert.Equal(new AuthUser(uid, "ann@kingdom.example"), again.Backend.Authentication.CurrentUser);
        Assert.Equal("ann@kingdom.example", SubscribeData.UserInfo.Value!.email);
    }

    [Fact]
    public void A_locked_disk_is_reported_and_costs_nothing_once_it_is_free()
    {
        PlayOnce();
        using (var game = new StartedGame(_folder))
        {
            game.Enter();
            using (var connection = new SqliteConnection($"Data Source={Path.Combine(_folder, "backend.db")};Pooling=False"))
            {
                connection.Open();
                using var transaction = connection.BeginTransaction();
                Main.Instance.Get<ItemManager>().Add([new RewardData(CurrencyType.Gold, 44)],
                    ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.None, true);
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
    public void A_start_on_a_locked_disk_can_be_tried_again()
    {
        PlayOnce(gold: 22);
        using var connection = new SqliteConnection($"Data Source={Path.Combine(_folder, "backend.db")};Pooling=False");
        connection.Open();
        using var transaction = connection.BeginTransaction();
        using var game = new StartedGame(_folder);
        game.Until(() => game.Tree.Shows("PopupNotice"));
        Assert.Equal(Lang.K.main_landing_noaccess_text, game.Tree.Read("PopupNotice/txtDescription"));
        Assert.False(game.Tree.Shows("loadProgress"));

        transaction.Rollback();
        game.Click("btnOk");
        game.Enter();
        Assert.Equal(22, Main.Instance.Get<ItemManager>().Get(CurrencyType.Gold));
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
}
