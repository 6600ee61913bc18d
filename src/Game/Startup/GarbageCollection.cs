using System.Runtime;

namespace Quorvane.Startup;

/// <summary>
/// Collects garbage behind the cover before and after a fight, instead of during it, where it would stutter. Only the program
/// itself enables this: with several games in one process, some battle would always hold up collection for all.
/// </summary>
public static class GarbageCollection
{
    /// <summary>Twice what a start needs.</summary>
    private const long StartupMemory = 128 << 20;

    private static readonly Lock StartupLock = new();

    /// <summary>Only on the player's thread: a late warm-up would end the low latency of the first fight.</summary>
    [ThreadStatic] private static bool _isEnabled;

    /// <summary>Hardly anything can be freed during start-up, and collections would take a tenth of its time.</summary>
    public static void BeginStartup()
    {
        _isEnabled = true;
        GC.TryStartNoGCRegion(StartupMemory);
    }

    public static void PrepareForBattle(bool isFight)
    {
        UIManager.Instance.Root.Tree?.Sprites.ReleasePixels();
        // Usually, the warm-up gets here first. Waiting for the player would cost 20 MB.
        lock (StartupLock)
        {
            if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion)
                GC.EndNoGCRegion();
        }
        if (!_isEnabled)
            return;
        var wasFight = GCSettings.LatencyMode == GCLatencyMode.LowLatency;
        GCSettings.LatencyMode = isFight ? GCLatencyMode.LowLatency : GCLatencyMode.Interactive;
        // What a fight leaves behind would otherwise stay in memory until the next one.
        if (isFight || wasFight)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }
}
