using System.Globalization;
using Quorvane.Registry;

namespace Quorvane.Desktop;

/// <summary>What the command line may ask for; players need none of it.</summary>
internal sealed record Options
{
    private const double MaxShift = 1_000_000;

    private const string Known = """
        --data=FOLDER   plays from another folder
        --gl, --no-gl   draws with OpenGL or without, whatever is there
        --ahead=HOURS   lets the game's clock run ahead
        --steered       obeys orders on the standard input
        --version       tells the version
        """;

    public string DataFolder { get; private init; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Quorvane");

    /// <summary>Whether to draw with OpenGL, whatever drives it; null lets the game look for a graphics card.</summary>
    public bool? UsesGl { get; private init; }

    /// <summary>How far ahead of the system's clock the game's runs.</summary>
    public TimeSpan ClockShift { get; private init; }

    /// <summary>Whether the program is played by lines on its standard input.</summary>
    public bool IsSteered { get; private init; }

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
                "--ahead" => options with { ClockShift = Hours(value) },
                "--steered" => options with { IsSteered = true },
                "--help" => throw new Answer(0, Known),
                "--version" => throw new Answer(0, "Quorvane " + VersionUtils.GameVersion()),
                _ => throw new Answer(1, $"There is no option {argument}. Known are:\n{Known}"),
            };
        }
        return options;
    }

    private static TimeSpan Hours(string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out var hours) && Math.Abs(hours) < MaxShift
            ? TimeSpan.FromHours(hours)
            : throw new Answer(1, $"--ahead wants hours, such as --ahead=1.5, and not \"{text}\".");
}
