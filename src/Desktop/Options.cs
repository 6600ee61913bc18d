using System.Globalization;
using Quorvane.Registry;

namespace Quorvane.Desktop;

/// <summary>Command line options; players need none of them.</summary>
internal sealed record Options
{
    private const double MaxHours = 1_000_000;

    private const string Usage = """
        --data=FOLDER      keep the player's data in this folder
        --gl, --no-gl      force OpenGL on or off
        --ahead=HOURS      run the game's clock HOURS ahead of the system's
        --remote-control   read commands from standard input
        --help             show this help
        --version          show the version
        """;

    public string DataFolder { get; private init; } = FindDataFolder();

    /// <summary>Whether to draw with OpenGL, on any driver; null lets the game look for a graphics card.</summary>
    public bool? UsesGl { get; private init; }

    /// <summary>How far the game's clock runs ahead of the system's.</summary>
    public TimeSpan ClockShift { get; private init; }

    /// <summary>Whether commands on standard input play the game.</summary>
    public bool IsRemoteControlled { get; private init; }

    public static Options Read(IEnumerable<string> arguments)
    {
        var options = new Options();
        foreach (var argument in arguments)
        {
            var (name, value) = argument.Split('=', 2) is [var key, var text] ? (key, text) : (argument, "");
            options = name switch
            {
                "--data" when value.Length > 0 => options with { DataFolder = Path.GetFullPath(value) },
                "--gl" => options with { UsesGl = true },
                "--no-gl" => options with { UsesGl = false },
                "--ahead" => options with { ClockShift = ParseHours(value) },
                "--remote-control" => options with { IsRemoteControlled = true },
                "--help" => throw new CommandLineReply(0, Usage),
                "--version" => throw new CommandLineReply(0, "Quorvane " + VersionUtils.GameVersion()),
                _ => throw new CommandLineReply(1, $"Invalid option {argument}. Options:\n{Usage}"),
            };
        }
        return options;
    }

    /// <summary>
    /// Programs installed as a snap, such as VS Code, pass their own data folder on to whatever is started in them. Progress there would
    /// be missing when the game is started elsewhere, and would be deleted with that program. Only progress that is already there stays.
    /// </summary>
    private static string FindDataFolder()
    {
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        var folder = Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Quorvane");
        return folder.StartsWith(home + "/snap/", StringComparison.Ordinal) && !Directory.Exists(folder)
            ? Path.Combine(home, ".local/share/Quorvane")
            : folder;
    }

    private static TimeSpan ParseHours(string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out var hours) && Math.Abs(hours) < MaxHours
            ? TimeSpan.FromHours(hours)
            : throw new CommandLineReply(1, $"--ahead needs a number of hours, such as --ahead=1.5, not \"{text}\".");
}
