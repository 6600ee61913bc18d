using System.Runtime;

namespace Quorvane.Startup;

/// <summary>What earlier scenes left in memory goes behind the cover before a battle, not in the fight, where it would show.</summary>
public static class MemoryCare
{
    public static void SetFight(bool isOn)
    {
        UIManager.Instance.Root.Tree?.Sprites.Forget();
        GCSettings.LatencyMode = isOn ? GCLatencyMode.LowLatency : GCLatencyMode.Interactive;
        if (isOn)
            GC.Collect();
    }
}
