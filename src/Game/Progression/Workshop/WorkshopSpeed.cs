namespace Quorvane.Progression;

/// <summary>How long the workshop takes for a batch of its own. Two things that players can buy shorten it.</summary>
public static class WorkshopSpeed
{
    private const float Seconds = 1;
    private const float SecondsWithoutAds = 0.2f;

    /// <summary>The workshop pass makes every level count, down to a fifth of the time.</summary>
    private const float GainPerLevel = 0.05f;

    private const float MinTimeFactor = 0.2f;

    public static bool HasPass => Main.Instance.Get<ShopManager>().HasBought(nameof(PidType.zv_pass_workshop_0));

    public static float GetBatchSeconds(int workshopLevel) =>
        (AdManager.Instance.HasRemoveAd() ? SecondsWithoutAds : Seconds) * (HasPass ? Math.Max(MinTimeFactor, 1 - GainPerLevel * workshopLevel) : 1);
}
