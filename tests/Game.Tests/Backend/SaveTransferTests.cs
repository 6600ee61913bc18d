using Quorvane.Tests.Registry;

namespace Quorvane.Tests.Backend;

public class SaveTransferTests
{
    [Fact]
    public void A_save_comes_back_and_so_does_the_one_before_it()
    {
        using var game = new OnlineGame();
        Assert.Equal(SaveDownloadState.New, game.Wait(FunctionManager.DownloadSave()).State);
        var saves = game.Enter(new SaveData());

        game.Wait(saves.Save());
        saves.AddPlayTime(6);
        game.Wait(saves.Save());

        var latest = game.Wait(FunctionManager.DownloadSave());
        var previous = game.Wait(FunctionManager.DownloadSave(SaveCopy.Previous));
        Assert.Equal((SaveDownloadState.Loaded, 6, 2), (latest.State, latest.Save!.PlayData.Info!.PlayTime, latest.Save.PlayData.CheckPoint.version));
        Assert.Equal((0, 1), (previous.Save!.PlayData.Info!.PlayTime, previous.Save.PlayData.CheckPoint.version));
    }

    [Fact]
    public void A_save_of_a_newer_version_is_kept()
    {
        using var game = new OnlineGame();
        var newer = new SaveData();
        newer.PlayData.Version!.AppVersion = "99.0.0";
        game.Wait(FunctionManager.FunctionCall(FunctionType.SetUser, new()
        {
            ["uid"] = FunctionManager.GetUserId(),
            ["userKey"] = FunctionManager.GetUserKey(),
            ["data"] = game.Backend.Cipher.Encrypt(SaveText.SerializeToString(newer), game.Now),
            ["time"] = game.Now,
        }));
        ExitType? exit = null;
        using var exits = SubscribeData.ExitApp.Subscribe(reason => exit = reason);

        game.Wait(game.Enter(new SaveData()).Save());

        Assert.Equal(ExitType.SaveVersionNewerThanApp, exit);
        Assert.Equal(SaveDownloadState.NewerVersion, game.Wait(FunctionManager.DownloadSave()).State);
    }

    [Fact]
    public void An_unreadable_save_is_set_aside_as_it_came()
    {
        using var game = new OnlineGame();
        BackendHost.Current = new StubBackend { Stored = "no cipher text" };

        var download = game.Wait(FunctionManager.DownloadSave());

        Assert.Equal((SaveDownloadState.Unreadable, null), (download.State, download.Save));
        Assert.NotEmpty(download.Message!);
        Assert.Equal("no cipher text", File.ReadAllText(Directory.GetFiles(SaveQuarantine.Folder!).Single()));
    }

    [Fact]
    public void Others_see_the_character_after_a_save()
    {
        using var game = new OnlineGame();
        var character = game.Network.GetCurrentSubUserInfo()!;
        game.Wait(game.Enter(new SaveData()).Save());

        UserSimpleData? seen = null;
        game.Until(() => (seen = game.Wait(game.Documents.GetUserSimpleData(character.nickname))) is not null);

        Assert.Equal((character.numberId, 1), (seen!.numberId, seen.serverIndex));
        game.Until(() => game.Wait(game.Network.PvpDataManager.GetUserPvPData(character.numberId)) is not null);
    }

    [Fact]
    public void The_hour_is_backed_up_once_with_its_log()
    {
        using var game = new OnlineGame();
        var save = new SaveData();
        var saves = game.Enter(save);
        EventTracker.ActionLog(new ItemActionLog { Text = "a bow" });
        var hour = game.Now;

        TimeUtils.PublishTimeData(new TimeChangeData(1, hour, 1, 1, 1));
        // Before the first save there is nothing worth keeping.
        Assert.Equal(0, save.PlayData.Version!.LastBackupTime);
        game.Wait(saves.Save());
        game.Until(() => save.PlayData.Version!.LastBackupTime == hour);

        Assert.DoesNotContain("a bow", LocalDataManager.GetActionLog());
        var node = TimeUtils.DayHourNode(hour);
        Assert.EndsWith($"/u0/{node}.json", StorageManager.GetPath(node));
    }

    /// <summary>Renewed every few minutes, and whenever the player leaves.</summary>
    [Fact]
    public void A_backup_is_never_much_older_than_the_save()
    {
        using var game = new OnlineGame();
        var save = new SaveData();
        var saves = game.Enter(save);
        TimeUtils.PublishTimeData(new TimeChangeData(1, game.Now, 1, 1, 1));

        // The hourly backup is uploading when he leaves.
        _ = saves.Save();
        Assert.Equal(1, KeptAfter(1, saves.SaveWithBackup));
        Assert.Equal(1, KeptAfter(2, saves.Save));
        Assert.Equal(2, KeptAfter(2, saves.SaveWithBackup));
        game.AdvanceTime(TimeSpan.FromMinutes(6));
        Assert.Equal(3, KeptAfter(3, saves.Save));

        BigInteger KeptAfter(int playTime, Func<Task<bool>> leave)
        {
            save.PlayData.Info!.PlayTime = playTime;
            Assert.True(game.Wait(leave()));
            var backup = Assert.Single(game.Wait(game.Backend.FindBackups()));
            return DataConvertManager.JsonToObject<SaveData>(backup.Save)!.PlayData.Info!.PlayTime;
        }
    }
}
