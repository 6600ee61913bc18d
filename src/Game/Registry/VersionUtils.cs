using System.Globalization;

namespace Quorvane.Registry;

/// <summary>The program's version, and how versions compare.</summary>
public static class VersionUtils
{
    private static readonly Version Version = typeof(VersionUtils).Assembly.GetName().Version!;

    public static string GameVersion() => Version.ToString(3);

    /// <summary>The build number: the last part of the assembly version.</summary>
    public static long GetVersionCode() => Version.Revision;

    public static string GetDisplayVersion() => $"{GameVersion()}.{GetVersionCode()}";

    /// <summary>Converts "1.2.3" to 1,002,003 and "1.2" to 1,002,000; throws on other formats.</summary>
    public static int ConvertVersionToInteger(string version)
    {
        var parts = version.Split('.');
        if (parts.Length < 2)
            throw new FormatException($"\"{version}\" is not a version.");
        return Part(0) * 1_000_000 + Part(1) * 1_000 + (parts.Length > 2 ? Part(2) : 0);

        int Part(int index) => int.Parse(parts[index], NumberStyles.Integer, CultureInfo.InvariantCulture);
    }

    /// <summary>Whether the server requires a newer version.</summary>
    public static bool IsUpdateVersion(string local, string server) => ConvertVersionToInteger(local) < ConvertVersionToInteger(server);

    /// <summary>Whether this version is newer than the server's.</summary>
    public static bool IsShowVersion(string local, string server) => IsUpdateVersion(server, local);
}
