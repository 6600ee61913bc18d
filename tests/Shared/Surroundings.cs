using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quorvane.Tests;

internal static class Surroundings
{
    /// <summary>How long a test waits for what must happen: long enough for the busiest machine, since only failures take it.</summary>
    public static readonly TimeSpan TimeLimit = TimeSpan.FromMinutes(double.Parse(Environment.GetEnvironmentVariable("PATIENCE") ?? "3"));

    /// <summary>The folder of the sources, in which tests are built and leave their pictures.</summary>
    public static string Root { get; } = FindRoot();

    /// <summary>Tests read texts and numbers as an English player sees them, whatever this machine speaks.</summary>
    [ModuleInitializer]
    internal static void SpeakEnglish()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Environment.SetEnvironmentVariable("LC_ALL", "C.UTF-8");
    }

    private static string FindRoot()
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Quorvane.slnx")))
            root = root.Parent ?? throw new DirectoryNotFoundException("The tests run outside of the sources.");
        return root.FullName;
    }
}
