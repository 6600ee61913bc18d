namespace Quorvane.Progression;

/// <summary>How long an automatic workshop batch takes. Two purchases shorten it.</summary>
public static class WorkshopSpeed
{
    private const float BatchSeconds = 1;
    private const float BatchSecondsWithoutAds = 0.2f;

    /// <summary>Share of time each level saves with the pass, down to a fifth.</summary>
    private const float GainPerLevel = 0.05f;

    private const float MinTimeFactor = 0.2f;

    public static bool HasPass => Main.Instance.Get<ShopManager>().HasBought(nameof(PidType.zv_pass_workshop_0));

    public static float GetBatchSeconds(int workshopLevel) =>
        (AdManager.Instance.HasRemoveAd() ? BatchSecondsWithoutAds : BatchSeconds) * (HasPass ? Math.Max(MinTimeFactor, 1 - GainPerLevel * workshopLevel) : 1);
}
