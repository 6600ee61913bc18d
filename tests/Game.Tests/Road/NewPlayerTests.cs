using System.Diagnostics;
using Quorvane.Tests.Desktop;

namespace Quorvane.Tests.Road;

/// <summary>Plays the real program as a new player, and saves pictures on the way to artifacts/road.</summary>
public sealed class NewPlayerTests
{
    private const string HomeButton = "PopupStageResult/btnHome";

    /// <summary>The buttons of a player who accepts every offer.</summary>
    private static readonly string[] Answers = ["btnRevive", "btnAD", "btnSpin", "btnBook", "augment0", "card", "btnConfirm", "btnClose"];

    /// <summary>A player agrees, wins, buys something and quits.</summary>
    [Fact]
    public Task Progress_of_a_first_session_is_there_the_next_day() => RunOnDisplay(static (display, folder) =>
    {
        var before = PlayFirstSession(display, folder);
        var after = PlayInLobby(display, folder, static game => game.SavePicture("09-lobby"));
        Assert.Equal(before, after with { Energy = before.Energy });
        var tomorrow = PlayInLobby(display, folder, static game => game.SavePicture("10-tomorrow"), hoursAhead: 26);
        Assert.Equal(after with { Energy = 30 }, tomorrow);
    });

    /// <summary>The power fails at the worst moments.</summary>
    [Fact]
    public Task A_new_player_whose_power_fails_loses_nothing() => RunOnDisplay(static (display, folder) =>
    {
        FailAtOnce(display, folder);
        FailInFirstBattle(display, folder);
        FindRewardOfBrokenBattle(display, folder);
        WinGold(display, folder);
        GrowStronger(display, folder);
        ReachNextChapter(display, folder);
    });

    private static async Task RunOnDisplay(Action<VirtualDisplay, string> play)
    {
        // Other systems have no virtual display.
        if (!OperatingSystem.IsLinux())
            return;
        using var display = await VirtualDisplay.Open(720, 1280);
        var folder = Directory.CreateTempSubdirectory("road").FullName;
        try
        {
            play(display, folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static Progress PlayFirstSession(VirtualDisplay display, string folder)
    {
        using var game = new RunningGame(display, folder);
        game.WaitFor("PopupPolicy");
        game.SavePicture("01-terms");
        Assert.False(game.TryClick("btnConfirm"));
        AgreeToTerms(game);
        game.WaitFor("btnPause");
        game.SavePicture("02-first-start");
        LearnToFight(game);
        Fight(game, HomeButton);
        game.SavePicture("07-first-victory");
        game.Click(HomeButton);
        game.WaitFor("btnGameStart");
        game.Click("btnUpgrade");
        game.Click("btnUpgradeAttack");
        game.SavePicture("08-upgrade");
        game.Click("btnMain");
        game.WaitFor("btnGameStart");
        game.WaitUntil(() => !game.CloseNews(), "a lobby without announcements");
        var progress = Progress.Of(game);
        Assert.Equal("Chapter 2", progress.Chapter);
        game.Close();
        return progress;
    }

    private static void AgreeToTerms(RunningGame game)
    {
        game.Click("togglePrivacyPolicy");
        game.Click("toggleTermsOfUse");
        game.Click("btnConfirm");
    }

    private static void LearnToFight(RunningGame game)
    {
        game.WaitFor("PopupDialogue");
        game.SavePicture("03-first-battle");
        Fight(game, "card");
        game.SavePicture("04-level-up");
        Fight(game, "augment0");
        game.SavePicture("05-augment");
        game.WaitUntil(() =>
        {
            // A dialogue about them may open first.
            game.TryClick("PopupDialogue/btnClose");
            return game.TryClick("augment0");
        }, "a choice of augments");
        game.WaitUntil(() =>
        {
            // The next level-up may bring its own choice at once.
            _ = game.Shows("btnResume") || Answers.Any(game.TryClick) || game.TryClick("btnPause");
            return game.Shows("btnResume");
        }, "the battle to pause");
        game.SavePicture("06-pause");
        game.Click("btnResume");
        game.WaitUntil(() => !game.Shows("btnResume"), "the battle to go on");
    }

    /// <summary>He fights at once, while his account is being made.</summary>
    private static void FailAtOnce(VirtualDisplay display, string folder)
    {
        using var game = new RunningGame(display, folder);
        game.WaitFor("PopupPolicy");
        AgreeToTerms(game);
        game.WaitFor("btnPause");
        game.Kill();
    }

    /// <summary>The battle begins by itself, and the terms aren't shown again.</summary>
    private static void FailInFirstBattle(VirtualDisplay display, string folder)
    {
        using var game = new RunningGame(display, folder);
        Fight(game, "augment0");
        // The save records a running battle a few seconds after it starts to count.
        Thread.Sleep(4000);
        game.Kill();
    }

    /// <summary>What was reached before the power failed is paid out, once.</summary>
    private static void FindRewardOfBrokenBattle(VirtualDisplay display, string folder)
    {
        var paid = PlayInLobby(display, folder, static game =>
        {
            game.SavePicture("11-lobby-after-a-crash");
            Thread.Sleep(1000);
            game.Kill();
        });
        Assert.True(paid.Gold > 0);
        Assert.Equal(paid, PlayInLobby(display, folder));
    }

    /// <summary>The result is saved as soon as it is shown.</summary>
    private static void WinGold(VirtualDisplay display, string folder)
    {
        var before = PlayInLobby(display, folder, static game =>
        {
            FightFromLobby(game);
            game.SavePicture("12-result");
            game.Kill();
        });
        var after = PlayInLobby(display, folder, static game => game.SavePicture("13-lobby"));
        Assert.True(after.Gold > before.Gold);
        // Some may have regenerated, as a hurried battle takes long on a busy machine.
        Assert.InRange(after.Energy, before.Energy - 5, before.Energy - 1);
    }

    private static void GrowStronger(VirtualDisplay display, string folder)
    {
        var before = PlayInLobby(display, folder, static game =>
        {
            game.Click("btnUpgrade");
            game.Click("btnUpgradeAttack");
            game.SavePicture("14-upgrade");
            // Many small purchases are saved together.
            Thread.Sleep(4000);
            game.Kill();
        });
        var after = PlayInLobby(display, folder);
        Assert.Equal(before.Gold - 100, after.Gold);
        Assert.True(after.Power > before.Power);
    }

    private static void ReachNextChapter(VirtualDisplay display, string folder) => PlayInLobby(display, folder, static game =>
    {
        for (var energy = Progress.Of(game).Energy; energy >= 5 && game.Read("txtChapter") != "Chapter 2"; energy -= 5)
        {
            game.Click("btnUpgrade");
            while (game.TryClick("btnUpgradeAttack") || game.TryClick("btnUpgradeHp"))
                Thread.Sleep(50);
            game.Click("btnMain");
            FightFromLobby(game);
            game.Click(HomeButton);
            game.WaitFor("btnGameStart");
        }
        Assert.Equal("Chapter 2", game.Read("txtChapter"));
        game.SavePicture("15-next-chapter");
    });

    /// <summary>Opens the game, reads the player's progress, acts, and closes it.</summary>
    private static Progress PlayInLobby(VirtualDisplay display, string folder, Action<RunningGame>? act = null, double hoursAhead = 0)
    {
        using var game = new RunningGame(display, folder, hoursAhead);
        game.WaitFor("btnGameStart");
        game.WaitUntil(() => !game.CloseNews(), "a lobby without announcements");
        var progress = Progress.Of(game);
        act?.Invoke(game);
        if (game.IsRunning)
            game.Close();
        return progress;
    }

    private static void FightFromLobby(RunningGame game)
    {
        game.WaitUntil(() =>
        {
            // Rewards and hints may cover the lobby.
            game.TryClick("btnClose");
            game.TryClick("btnGameStart");
            return game.Shows("btnPause");
        }, "a battle");
        Fight(game, HomeButton);
    }

    /// <summary>Plays on until that control is shown.</summary>
    private static void Fight(RunningGame game, string goal)
    {
        game.Hurry(true);
        for (var waited = Stopwatch.StartNew(); !game.Shows(goal); Thread.Sleep(30))
        {
            Assert.True(waited.Elapsed < TestEnvironment.TimeLimit,
                $"Timed out waiting for {goal} in battle. Shown: {string.Join(' ', game.Controls)}");
            // Only what the hand points at can be clicked now.
            if (game.Shows("handIndicator") && (game.TryClick("btnGetAllSkills") || game.TryClick("btnGameSpeed")))
                continue;
            if (!Answers.Any(answer => answer != goal && game.TryClick(answer)))
                game.TryClick("btnUltimate");
        }
        game.Hurry(false);
    }

    private readonly record struct Progress(string Chapter, int Energy, int Gold, double Power)
    {
        public static Progress Of(RunningGame game) => new(game.Read("txtChapter"),
            int.Parse(game.Read("Energy/txtAmount").Split('/')[0]),
            int.Parse(game.Read("Gold/txtAmount").Replace("\u00a0", "")), double.Parse(game.Read("txt_BattlePower")));
    }
}
