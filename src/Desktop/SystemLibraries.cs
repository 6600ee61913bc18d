using System.Runtime.InteropServices;

namespace Quorvane.Desktop;

/// <summary>Libraries that Linux may lack. Without some, .NET ends the program before it can say why.</summary>
internal static class SystemLibraries
{
    private static readonly (string Name, string[] Files)[] Required =
    [
        // Each version has its own file name.
        ("ICU", [.. Enumerable.Range(50, 50).Reverse().Select(static version => "libicuuc.so." + version)]),
        ("OpenSSL", ["libssl.so.3", "libssl.so.1.1", "libssl.so"]),
        ("fontconfig", ["libfontconfig.so.1"]),
    ];

    public static void Require()
    {
        if (!OperatingSystem.IsLinux())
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
}
