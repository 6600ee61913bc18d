using Quorvane.Tests.Desktop;

namespace Quorvane.Tests.Road;

/// <summary>
/// Plays the real program as somebody who has just got it, and takes its power away at the worst moments. Each station
/// leaves a picture in artifacts/road.
/// </summary>
public sealed class RoadTests
{
    private const string Result = "Popup_StageResult/btnHome";

    /// <summary>What a player presses who takes whatever is offered.</summary>
    private static readonly string[] Answers = ["btnRevive", "btnSpin", "btnBook", "augment0", "card", "btnConfirm", "btnClose"];

    [Fact]
    public async Task A_new_player_comes_from_the_terms_to_the_next_day_and_loses_nothing()
    {
        // Other systems have no display that nobody sees.
        if (!OperatingSystem.IsLinux())
            return;
        using var display = await VirtualDisplay.Open(720, 1280);
        var folder = Directory.CreateTempSubdirectory("road").FullName;
        try
        {
            AgreeToTerms(display, folder);
            LearnToFight(display, folder);
            var purse = FindRewardOfBrokenBattle(display, folder);
            purse = WinGold(display, folder, purse);
            ComeBackTomorrow(display, folder, purse);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static void AgreeToTerms(VirtualDisplay display, string folder)
    {
        using var game = new RunningGame(display, folder);
        game.WaitFor("Popup_Policy");
        game.Keep("01-terms");
        Assert.False(game.TryClick("btnConfirm"));
        game.Click("togglePrivacyPolicy");
        game.Click("toggleTermsOfUse");
        game.Click("btnConfirm");
        game.WaitFor("loadProgress");
        game.Keep("02-loading");
        game.Kill();
    }

    /// <summary>The first battle begins by itself, and nobody asks for the terms again.</summary>
    private static void LearnToFight(VirtualDisplay display, string folder)
    {
        using var game = new RunningGame(display, folder);
        game.WaitFor("Popup_Dialogue");
        game.Keep("03-first-battle");
        Fight(game, "card");
        game.Keep("04-level-up");
        Fight(game, "augment0");
        game.Keep("05-augment");
        game.Click("augment0");
        game.Click("btnPause");
        game.WaitFor("btnResume");
        game.Keep("06-pause");
        game.Click("btnResume");
        game.WaitUntil(() => !game.Shows("btnResume"), "a battle that goes on");
        // The save knows of a running battle a few seconds after it has begun to count.
        Thread.Sleep(4000);
        game.Kill();
    }

    /// <summary>What was reached before the power failed is paid out, once.</summary>
    private static Purse FindRewardOfBrokenBattle(VirtualDisplay display, string folder)
    {
        Purse paid;
        using (var game = new RunningGame(display, folder))
        {
            game.WaitFor("btnGameStart");
            game.Keep("07-lobby-after-a-crash");
            paid = Purse.Of(game);
            Assert.True(paid.Gold > 0);
            Thread.Sleep(1000);
            game.Kill();
        }
        using var again = new RunningGame(display, folder);
        again.WaitFor("btnGameStart");
        Assert.Equal(paid, Purse.Of(again));
        again.Close();
        return paid;
    }

    private static Purse WinGold(VirtualDisplay display, string folder, Purse before)
    {
        Purse shown;
        using (var game = new RunningGame(display, folder))
        {
            game.WaitFor("btnGameStart");
            CloseAll(game);
            game.Click("btnGameStart");
            game.WaitFor("btnPause");
            Fight(game, Result);
            game.Keep("08-result");
            game.Click(Result);
            game.WaitFor("btnGameStart");
            game.Keep("09-lobby");
            shown = Purse.Of(game);
            Assert.True(shown.Gold > before.Gold);
            Assert.Equal(before.Energy - 5, shown.Energy);
            game.Kill();
        }
        using var again = new RunningGame(display, folder);
        again.WaitFor("btnGameStart");
        Assert.Equal(shown, Purse.Of(again));
        again.Close();
        return shown;
    }

    private static void ComeBackTomorrow(VirtualDisplay display, string folder, Purse before)
    {
        using var game = new RunningGame(display, folder, hoursAhead: 26);
        game.WaitFor("btnGameStart");
        game.Keep("10-tomorrow");
        var now = Purse.Of(game);
        Assert.Equal(30, now.Energy);
        Assert.Equal(before.Gold, now.Gold);
        game.Close();
    }

    /// <summary>Plays on until that control is shown.</summary>
    private static void Fight(RunningGame game, string goal)
    {
        game.Hurry(true);
        for (var end = DateTime.UtcNow.AddMinutes(3); !game.Shows(goal); Thread.Sleep(30))
        {
            Assert.True(DateTime.UtcNow < end, $"The battle never came to {goal}, but to {string.Join(' ', game.Controls)}.");
            if (!Answers.Any(game.TryClick))
                game.TryClick("btnUltimate");
        }
        game.Hurry(false);
    }

    private static void CloseAll(RunningGame game)
    {
        while (game.TryClick("btnClose"))
            Thread.Sleep(300);
    }

    private readonly record struct Purse(int Energy, int Gold)
    {
        public static Purse Of(RunningGame game) => new(int.Parse(game.Read("Energy/txtAmount").Split('/')[0]), int.Parse(game.Read("Gold/txtAmount")));
    }
}
