using System.Runtime;

namespace Quorvane.Startup;

/// <summary>
/// Collects garbage behind the cover before a battle, instead of in the fight, where it would stutter. Only the program
/// itself enables this: with several games in one process, some battle would always hold up collection for all.
/// </summary>
public static class MemoryCare
{
    /// <summary>Twice what a start needs.</summary>
    private const long StartupMemory = 128 << 20;

    private static readonly Lock LatencyLock = new();
    private static bool _isWanted;

    /// <summary>Hardly anything can be freed during start-up, and collections would take a tenth of its time.</summary>
    public static void BeginStartup()
    {
        _isWanted = true;
        GC.TryStartNoGCRegion(StartupMemory);
    }

    public static void SetFight(bool isFight)
    {
        UIManager.Instance.Root.Tree?.Sprites.Forget();
        if (!_isWanted)
            return;
        // The rehearsal runs this, too.
        lock (LatencyLock)
        {
            if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion)
                GC.EndNoGCRegion();
            GCSettings.LatencyMode = isFight ? GCLatencyMode.LowLatency : GCLatencyMode.Interactive;
        }
        if (isFight)
            GC.Collect();
    }
}
