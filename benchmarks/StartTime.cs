namespace Quorvane.Bench;

/// <summary>Starts the real program as players do, with an account that has seen the first battle.</summary>
internal static class StartTime
{
    public const string StartButton = "btnGameStart";
    private static readonly TimeSpan TimeLimit = TimeSpan.FromMinutes(2);

    /// <summary>What a new player presses on his way through the first battle, up to its first choice of augments.</summary>
    private static readonly string[] Controls =
        ["togglePrivacyPolicy", "toggleTermsOfUse", "btnConfirm", "btnClose", "btnUltimate", "btnSpin", "btnBook", "btnRevive", "card", "augment0"];

    public static void Measure() => WithAccount(static folder =>
    {
        MeasureStart(folder);
        Figures.Print("start.lobby_seconds", MeasureStart(folder), "s");
    });

    /// <summary>Measures something with the data folder of such an account.</summary>
    public static void WithAccount(Action<string> measure)
    {
        var folder = Directory.CreateTempSubdirectory("start").FullName;
        try
        {
            PlayFirstBattle(folder);
            measure(folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static double MeasureStart(string folder)
    {
        using var game = new RunningGame(folder);
        game.WaitFor(StartButton);
        return game.Elapsed.TotalSeconds;
    }

    /// <summary>Quits in the middle of the first battle, so that the next start leads to the lobby.</summary>
    private static void PlayFirstBattle(string folder)
    {
        using var game = new RunningGame(folder);
        game.Ask("hurry 30");
        var toggled = new HashSet<string>();
        for (var pressed = ""; pressed != Controls[^1]; Thread.Sleep(100))
        {
            if (game.Elapsed > TimeLimit)
                throw new TimeoutException($"The first battle isn't over after {TimeLimit.TotalMinutes} minutes. Shown: " + game.Ask("controls"));
            // A toggle pressed twice is off again.
            pressed = Array.Find(Controls, name => !toggled.Contains(name) && game.Ask("click " + name) == bool.TrueString);
            if (pressed?.StartsWith("toggle", StringComparison.Ordinal) == true)
                toggled.Add(pressed);
        }
        game.Ask("hurry 0");
        Thread.Sleep(5000);
    }
}
