using System.Runtime;

namespace Quorvane.Startup;

/// <summary>
/// What earlier scenes left in memory goes behind the cover before a battle, not in the fight, where it would show. Only the
/// program itself asks for it: where several games run at once, some battle would always keep the garbage of all.
/// </summary>
public static class MemoryCare
{
    /// <summary>Twice what a start needs.</summary>
    private const long Start = 128 << 20;

    private static readonly Lock Turn = new();
    private static bool _isWanted;

    /// <summary>While the game starts, next to nothing can go; to look for it again and again would take a tenth of the time.</summary>
    public static void BeginStartup()
    {
        _isWanted = true;
        GC.TryStartNoGCRegion(Start);
    }

    public static void SetFight(bool isFight)
    {
        UIManager.Instance.Root.Tree?.Sprites.Forget();
        if (!_isWanted)
            return;
        // The rehearsal gets here, too.
        lock (Turn)
        {
            if (GCSettings.LatencyMode == GCLatencyMode.NoGCRegion)
                GC.EndNoGCRegion();
            GCSettings.LatencyMode = isFight ? GCLatencyMode.LowLatency : GCLatencyMode.Interactive;
        }
        if (isFight)
            GC.Collect();
    }
}
