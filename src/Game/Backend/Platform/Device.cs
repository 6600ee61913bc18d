using System.Runtime.InteropServices;

namespace Quorvane.Backend;

/// <summary>What the game knows of the machine that it runs on.</summary>
public static class Device
{
    public static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public static string System => RuntimeInformation.OSDescription;

    public static string Model => $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>False while nothing can be sent anywhere.</summary>
    public static bool HasNetwork
    {
        get => Own.HasNetwork;
        set => Own.HasNetwork = value;
    }

    /// <summary>Opens pages and mails in the player's own programs; set by the program that has a window.</summary>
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
