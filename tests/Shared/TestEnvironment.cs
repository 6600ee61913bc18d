using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quorvane.Tests;

internal static class TestEnvironment
{
    /// <summary>How long a test waits for a condition: enough for the busiest machine, since only failures wait that long.</summary>
    public static readonly TimeSpan TimeLimit = TimeSpan.FromMinutes(double.Parse(Environment.GetEnvironmentVariable("PATIENCE") ?? "3"));

    /// <summary>The source folder, in which tests are built and leave pictures.</summary>
    public static string Root { get; } = FindRoot();

    /// <summary>Tests read texts and numbers as an English player sees them, whatever the machine's locale.</summary>
    [ModuleInitializer]
    internal static void SpeakEnglish()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        Environment.SetEnvironmentVariable("LC_ALL", "C.UTF-8");
    }

    private static string FindRoot()
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Quorvane.slnx")))
            root = root.Parent ?? throw new DirectoryNotFoundException($"No folder above {AppContext.BaseDirectory} contains Quorvane.slnx.");
        return root.FullName;
    }
}
