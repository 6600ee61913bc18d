namespace Quorvane.Economy;

/// <summary>All ad rewards go through here. The desktop game has no ads, so the reward is granted at once; the caller that grants it also shows it.</summary>
public sealed class AdManager
{
    public static AdManager Instance => Session.State<AdManager>();

    /// <param name="onRewarded">Gets the reward type.</param>
    /// <param name="rewardType">Says what the reward is for.</param>
    /// <param name="onFinished">Called at the end, with or without a reward.</param>
    public void ShowReward(Action<string> onRewarded, string rewardType, Action? onFinished = null)
    {
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.ShowAd, 1);
        onRewarded(rewardType);
        onFinished?.Invoke();
    }

    /// <summary>Whether the player has bought ad removal.</summary>
    public bool HasRemoveAd() => Main.Instance.Get<ShopManager>().HasBought(nameof(PidType.zv_remove_ad));
}
