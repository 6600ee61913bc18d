using Engine;

namespace Quorvane.Desktop;

/// <summary>
/// Some graphics drivers crash or freeze the game as soon as it draws, and would do so at every start. That leaves a file behind,
/// which makes the game draw without the graphics card for a week.
/// </summary>
internal sealed class GraphicsTrial : IDisposable
{
    /// <summary>Long enough to reach the lobby or a battle, which need most shaders.</summary>
    private static readonly TimeSpan Duration = TimeSpan.FromSeconds(5);

    private static readonly TimeSpan Pause = TimeSpan.FromDays(7);

    private readonly string _path;

    public GraphicsTrial(string folder)
    {
        _path = Path.Combine(folder, "graphics-trial");
        // A clock that was ahead may have dated the file in the future.
        HasFailed = (DateTime.UtcNow - File.GetLastWriteTimeUtc(_path)).Duration() < Pause;
        if (HasFailed)
            Log.Info("[Window] The graphics card may have crashed the game, so it isn't used for a week. Delete graphics-trial to try it again.");
        else
            _ = Run();
    }

    public bool HasFailed { get; }

    public void Dispose()
    {
        if (!HasFailed)
            Try(() => File.Delete(_path));
    }

    private async Task Run()
    {
        Try(() => File.WriteAllText(_path, ""));
        // Continues on the main loop, so never in a frozen game.
        await Task.Delay(Duration);
        Dispose();
    }

    private static void Try(Action change)
    {
        try
        {
            change();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Info("[Window] The graphics card's trial can't be recorded: " + exception.Message);
        }
    }
}
