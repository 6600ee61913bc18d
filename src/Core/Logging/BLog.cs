namespace Quorvane.Core;

/// <summary>
/// The game's log, which a player can send when something fails. Silent until the backend client has opened it.
/// Callers put the tag of their area in front: "[Save] …".
/// </summary>
public static class BLog
{
    public static bool IsAvailable
    {
        get => Session.IsRunning && Session.State<Gate>().IsOpen;
        set => Session.State<Gate>().IsOpen = value;
    }

    public static void Log(object? message, bool upload = true)
    {
        if (upload && IsAvailable)
            Engine.Log.Info(message?.ToString() ?? "");
    }

    public static void LogWarning(object? message, bool upload = true) => LogError(message, upload);

    public static void LogError(object? message, bool upload = true)
    {
        if (upload && IsAvailable)
            Engine.Log.Error(message?.ToString() ?? "");
    }

    private sealed class Gate
    {
        public bool IsOpen { get; set; }
    }
}
