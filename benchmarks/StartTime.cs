namespace Quorvane.Bench;

/// <summary>Starts the real program as players do, with an account that has seen the first battle.</summary>
internal static class StartTime
{
    public const string StartButton = "btnGameStart";
    private static readonly TimeSpan TimeLimit = TimeSpan.FromMinutes(2);

    /// <summary>What a new player presses on his way through the first battle, up to its first choice of augments.</summary>
    private static readonly string[] Presses =
        ["togglePrivacyPolicy", "toggleTermsOfUse", "btnConfirm", "btnClose", "btnUltimate", "btnSpin", "btnBook", "btnRevive", "card", "augment0"];

    public static void Measure()
    {
        var data = Directory.CreateTempSubdirectory("start").FullName;
        try
        {
            PlayFirstBattle(data);
            SecondsToLobby(data);
            Figures.Print("start.lobby_seconds", SecondsToLobby(data), "s");
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    private static double SecondsToLobby(string data)
    {
        using var game = new RunningGame(data);
        game.WaitFor(StartButton);
        return game.Elapsed.TotalSeconds;
    }

    /// <summary>Quits in the middle of the first battle, so that the next start leads to the lobby.</summary>
    public static void PlayFirstBattle(string data)
    {
        using var game = new RunningGame(data);
        game.Order("hurry 30");
        var toggled = new HashSet<string>();
        for (var pressed = ""; pressed != Presses[^1]; Thread.Sleep(100))
        {
            if (game.Elapsed > TimeLimit)
                throw new TimeoutException($"The first battle isn't over after {TimeLimit.TotalMinutes} minutes. Shown: " + game.Order("controls"));
            // A toggle pressed twice is off again.
            pressed = Array.Find(Presses, name => !toggled.Contains(name) && game.Order("click " + name) == bool.TrueString);
            if (pressed?.StartsWith("toggle", StringComparison.Ordinal) == true)
                toggled.Add(pressed);
        }
        game.Order("hurry 0");
        Thread.Sleep(5000);
    }
}
