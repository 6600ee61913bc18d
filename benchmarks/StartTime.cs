using System.Diagnostics;
using Quorvane.Desktop;

namespace Quorvane.Bench;

/// <summary>Starts the real program as players do, with an account that has seen the first battle.</summary>
internal static class StartTime
{
    private const string StartButton = "btnGameStart";
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    /// <summary>What a new player presses on his way into the first battle, the last one being its first great choice.</summary>
    private static readonly string[] Way = ["togglePrivacyPolicy", "toggleTermsOfUse", "btnConfirm", "btnClose", "btnUltimate", "btnSpin", "btnBook", "btnRevive", "card", "augment0"];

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
        using var player = new Player(data);
        while (!player.Sees(StartButton))
            Thread.Sleep(10);
        return player.Elapsed.TotalSeconds;
    }

    /// <summary>Whoever leaves in the middle of his first battle finds himself in the lobby the next time.</summary>
    private static void PlayFirstBattle(string data)
    {
        using var player = new Player(data);
        player.Order("hurry 30");
        var toggled = new HashSet<string>();
        for (var pressed = ""; pressed != Way[^1]; Thread.Sleep(100))
        {
            if (player.Elapsed > Patience)
                throw new TimeoutException("A new player doesn't get through his first battle; he sees " + player.Order("controls"));
            // A toggle pressed twice is off again.
            pressed = Array.Find(Way, name => !toggled.Contains(name) && player.Order("click " + name) == bool.TrueString);
            if (pressed?.StartsWith("toggle", StringComparison.Ordinal) == true)
                toggled.Add(pressed);
        }
        player.Order("hurry 0");
        Thread.Sleep(5000);
    }

    /// <summary>A running program and somebody who plays it.</summary>
    private sealed class Player : IDisposable
    {
        private readonly Stopwatch _watch = Stopwatch.StartNew();
        private readonly Process _program;

        public Player(string data) =>
            _program = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [typeof(Window).Assembly.Location, "--steered", "--data=" + data])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;

        public TimeSpan Elapsed => _watch.Elapsed;

        public bool Sees(string control) => Order("shows " + control) == bool.TrueString;

        public string Order(string order)
        {
            _program.StandardInput.WriteLine(order);
            while (_program.StandardOutput.ReadLine() is { } line)
            {
                if (line.StartsWith("= ", StringComparison.Ordinal))
                    return line[2..];
            }
            throw new InvalidOperationException("The program has ended: " + _program.StandardError.ReadToEnd());
        }

        public void Dispose()
        {
            Process.Start("kill", [_program.Id.ToString()]).WaitForExit();
            _program.WaitForExit();
            _program.Dispose();
        }
    }
}
