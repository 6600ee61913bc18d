using System.Runtime.InteropServices;

namespace Quorvane.Desktop;

/// <summary>What a Linux may lack. Without some of it .NET ends a program before anybody could say why.</summary>
internal static class SystemLibraries
{
    private static readonly (string Name, string[] Files)[] Needed =
    [
        // Each version has a name of its own.
        ("ICU", [.. Enumerable.Range(50, 50).Reverse().Select(static version => "libicuuc.so." + version)]),
        ("OpenSSL", ["libssl.so.3", "libssl.so.1.1", "libssl.so"]),
        ("fontconfig", ["libfontconfig.so.1"]),
    ];

    public static void Demand()
    {
        if (!OperatingSystem.IsLinux())
            return;
        string[] missing = [.. Needed.Where(static library => !Array.Exists(library.Files, static file => NativeLibrary.TryLoad(file, out _))).Select(static library => library.Name)];
        if (missing.Length == 0)
            return;
        // Without ICU not even the console can be written to otherwise.
        AppContext.SetSwitch("System.Globalization.Invariant", true);
        throw new StartException($"This system lacks what the game needs: {string.Join(", ", missing)}. Please install it.");
    }
}
