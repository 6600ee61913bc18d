using Quorvane.Tests.Desktop;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Road;

/// <summary>Opens the real program for somebody who has played for weeks.</summary>
public sealed class VeteranTests
{
    [Fact]
    public async Task What_the_hero_earned_overnight_is_paid_once()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var folder = Directory.CreateTempSubdirectory("veteran").FullName;
        try
        {
            PlayForWeeks(folder);
            using var display = await VirtualDisplay.Open(720, 1280);
            var gold = Collect(display, folder);
            using var game = Open(display, folder);
            Assert.Equal(gold, game.Read("Gold/txtAmount"));
            LookAround(game);
            UseRealInput(game, display);
            BuyPass(game);
            FightInArena(game);
            MeetOthers(game);
            game.Close();
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Creates an account without gold that has seen nearly everything.</summary>
    private static void PlayForWeeks(string folder)
    {
        using var game = StartedGame.Begin(folder);
        game.EndsUnsaved = true;
        var save = SampleAccount.Create();
        save.CurrencyData.Currency![nameof(CurrencyType.Gold)] = new CurrencyItem(CurrencyType.Gold, 0);
        save.PlayData.Stage!.StageFastClear = new StageFastClearSaveData { LastGetIdleTime = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() };
        Main.Instance.SetSaveData(save);
        Assert.True(game.Wait(FunctionManager.SetUserData(save)).IsSuccess);
    }

    private static string Collect(VirtualDisplay display, string folder)
    {
        using var game = Open(display, folder);
        Assert.Equal("0", game.Read("Gold/txtAmount"));
        game.Click("btnMainPopupFastClear");
        game.WaitFor("txtIdleTime");
        Assert.StartsWith("5h", game.Read("txtIdleTime"));
        game.SavePicture("21-idle-reward");
        game.Click("btnGet");
        Thread.Sleep(4000);
        var gold = game.Read("Gold/txtAmount");
        Assert.NotEqual("0", gold);
        game.Kill();
        return gold;
    }

    private static void LookAround(RunningGame game)
    {
        foreach (var button in new[] { "btnShop", "btnCharacter", "btnUpgrade", "btnDungeon", "btnMain" })
        {
            game.Click(button);
            game.SavePicture("22-" + button[3..].ToLowerInvariant());
        }
    }

    /// <summary>Buys it with store credit.</summary>
    private static void BuyPass(RunningGame game)
    {
        game.Click("btnMainPopupPass");
        game.SavePicture("23-passes");
        game.Click("PopupPass/btnBuy");
        game.Click("PopupPassBuyInfo/btnBuy");
        game.SavePicture("24-store-credit");
        game.Click("PopupNotice/btnOk");
        game.WaitUntil(() => !game.Shows("PopupPass/btnBuy"), "the pass to be bought");
        game.SavePicture("25-pass");
        game.Click("PopupPass/btnClose");
        game.Click("btnShop");
        game.WaitFor("btnCredit");
        game.SavePicture("26-credit-left");
        // A month that begins during the test brings new credit.
        Assert.Matches("^(128|278)\u00a0000$", game.Read("btnCredit/txtAmount"));
    }

    /// <summary>Against a knight, to the end; the hero only stands there.</summary>
    private static void FightInArena(RunningGame game)
    {
        game.Click("btnDungeon");
        game.Click("tabPvp");
        game.WaitFor("txtRankerScore");
        game.SavePicture("27-arena");
        game.Click("btnStart");
        game.WaitFor("txtPvpRate");
        game.SavePicture("28-opponents");
        game.Click("PopupPvpSelect/btnStart");
        game.WaitFor("PanelBattlePvp");
        game.SavePicture("29-match");
        game.Hurry(true);
        game.WaitFor("txtMyResultPoint");
        game.Hurry(false);
        game.SavePicture("30-result");
        game.Click("btnGoHome");
        game.WaitFor("txtRankerScore");
        game.SavePicture("31-after-match");
    }

    /// <summary>Uses real mouse and keyboard input, unlike all other tests.</summary>
    private static void UseRealInput(RunningGame game, VirtualDisplay display)
    {
        display.UseMouse(game.ClickPointOf("btnShop"), "click", "1");
        var startPoint = game.ClickPointOf("btnHero");
        display.UseMouse(startPoint, "click", "5");
        game.WaitUntil(() => game.ClickPointOf("btnHero") != startPoint, "the mouse wheel to scroll the shop");
        game.Click("btnMain");
        game.Click("btnMainPopupFriends");
        game.Click("tabAdd");
        display.UseMouse(game.ClickPointOf("txtSearchText"), "click", "1");
        // Letters typed in the same frame as the click are lost, and asking takes some frames.
        game.ClickPointOf("txtSearchText");
        display.Run("xdotool", "type", "boar");
        game.WaitUntil(() => game.Read("txtSearchText") == "boar", "the typed letters");
        display.Run("xdotool", "key", "Escape");
        game.WaitUntil(() => !game.Shows("PopupFriends"), "Escape to close the window");
    }

    private static RunningGame Open(VirtualDisplay display, string folder)
    {
        var game = new RunningGame(display, folder, hoursAhead: 5.2);
        game.WaitFor("btnGameStart");
        game.WaitUntil(() => !game.Shows("PanelSceneLoad"), "the loading screen to close");
        return game;
    }

    /// <summary>Wins a friend among the knights and enters the Hall of Honor.</summary>
    private static void MeetOthers(RunningGame game)
    {
        game.Click("btnMain");
        game.Click("btnMainPopupFriends");
        game.Click("tabAdd");
        game.Click("btnAddFriend");
        game.Click("tabList");
        game.Hurry(true);
        game.Click("PopupFriends/btnReceive");
        game.Hurry(false);
        game.SavePicture("32-friends");
        game.Click("PopupFriends/btnClose");
        game.Click("btnMainRanking");
        game.Click("btnHonor");
        game.SavePicture("33-honor");
        game.Click("btnClaim");
        game.WaitFor("PopupGetReward");
    }
}
