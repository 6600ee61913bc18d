using System.Runtime.InteropServices;

namespace Quorvane.Backend;

/// <summary>What the game knows about its machine.</summary>
public static class Machine
{
    public static string Platform => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public static string System => RuntimeInformation.OSDescription;

    public static string Model => $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>False while offline.</summary>
    public static bool HasNetwork
    {
        get => State.HasNetwork;
        set => State.HasNetwork = value;
    }

    /// <summary>Opens links in the player's browser or mail program; set by the desktop program.</summary>
    public static Action<Uri>? LinkOpener
    {
        get => State.LinkOpener;
        set => State.LinkOpener = value;
    }

    private static Holder State => Session.State<Holder>();

    private sealed class Holder
    {
        public bool HasNetwork { get; set; } = true;
        public Action<Uri>? LinkOpener { get; set; }
    }
}
