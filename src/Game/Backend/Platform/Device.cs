using System.Runtime.InteropServices;

namespace Quorvane.Backend;

/// <summary>What the game knows about its machine.</summary>
public static class Device
{
    public static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public static string System => RuntimeInformation.OSDescription;

    public static string Model => $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>False while offline.</summary>
    public static bool HasNetwork
    {
        get => Own.HasNetwork;
        set => Own.HasNetwork = value;
    }

    /// <summary>Opens links in the player's browser or mail program; set by the desktop program.</summary>
    public static Action<Uri>? LinkOpener
    {
        get => Own.LinkOpener;
        set => Own.LinkOpener = value;
    }

    private static Holder Own => Session.State<Holder>();

    private sealed class Holder
    {
        public bool HasNetwork { get; set; } = true;
        public Action<Uri>? LinkOpener { get; set; }
    }
}
