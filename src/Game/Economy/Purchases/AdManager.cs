namespace Quorvane.Economy;

/// <summary>
/// The one way to pay for watching an advertisement. A desktop has nobody who shows any, so the player gets the reward at
/// once, as a gift; who grants it shows what came.
/// </summary>
public sealed class AdManager
{
    public static AdManager Instance => Session.State<AdManager>();

    /// <param name="rewarded">Gets the reward type.</param>
    /// <param name="rewardType">Says what the reward is for.</param>
    /// <param name="finished">Called at the end, with or without a reward.</param>
    public void ShowReward(Action<string> rewarded, string rewardType, Action? finished = null)
    {
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.ShowAd, 1);
        rewarded(rewardType);
        finished?.Invoke();
    }

    /// <summary>Whether the player has bought freedom from advertisements.</summary>
    public bool HasRemoveAd() => Main.Instance.Get<ShopManager>().HasBought(nameof(PidType.zv_remove_ad));
}
