using System.Runtime.InteropServices;

namespace Quorvane.Desktop;

/// <summary>Libraries without which .NET would end the program before it can say why, or the game would wait forever.</summary>
internal static class SystemLibraries
{
    private static readonly (string Name, string[] Files)[] Required =
    [
        // Each version has its own file name.
        ("ICU", [.. Enumerable.Range(50, 50).Reverse().Select(static version => "libicuuc.so." + version)]),
        ("OpenSSL", ["libssl.so.3", "libssl.so.1.1", "libssl.so"]),
        ("fontconfig", ["libfontconfig.so.1"]),
    ];

    /// <summary>The game's own, by the names that .NET looks for.</summary>
    private static readonly string[] Shipped = ["SDL3", "libSkiaSharp", "e_sqlite3"];

    /// <summary>Finds out what Linux lacks.</summary>
    public static void Require()
    {
        // An installed .NET has what it needs, even if only .NET itself can find it, as on NixOS.
        if (!OperatingSystem.IsLinux() || RuntimeEnvironment.GetRuntimeDirectory() != AppContext.BaseDirectory)
            return;
        string[] missing = [.. Required
            .Where(static library => !Array.Exists(library.Files, static file => NativeLibrary.TryLoad(file, out _)))
            .Select(static library => library.Name)];
        if (missing.Length == 0)
            return;
        // If ICU is missing, only this lets the console be written to.
        AppContext.SetSwitch("System.Globalization.Invariant", true);
        throw new StartException($"The game needs system libraries that are missing: {string.Join(", ", missing)}. Please install them.");
    }

    /// <summary>Finds out what the system can't load. Windows and macOS may block libraries even if the player has allowed the program.</summary>
    public static void RequireShipped()
    {
        if (Array.Find(Shipped, static name => !NativeLibrary.TryLoad(name, typeof(SystemLibraries).Assembly, null, out _)) is not { } blocked)
            return;
        var remedy = OperatingSystem.IsWindows()
            ? "Please allow it in your antivirus program. Smart App Control allows no exceptions: where that is on, the game can't run."
            : OperatingSystem.IsMacOS() ? "README.txt says how to allow it." : "The game needs fontconfig, and glibc 2.34 or later.";
        throw new StartException($"The system can't load {blocked}, a part of the game. {remedy}");
    }
}
