namespace Quorvane.Economy;

/// <summary>
/// The one way to pay for watching an advertisement. A desktop has nobody who shows any, so the player is lucky and gets
/// the reward at once.
/// </summary>
public sealed class AdManager
{
    public static AdManager Instance => Session.State<AdManager>();

    /// <param name="rewarded">Gets the reward type.</param>
    /// <param name="rewardType">Says what the reward is for.</param>
    /// <param name="finished">Called at the end, with or without a reward.</param>
    public void ShowReward(Action<string> rewarded, string rewardType, Action? finished = null)
    {
        if (!HasRemoveAd())
            Notices.Current?.Toast(Lang.K.main_ad_lucky);
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.ShowAd, 1);
        rewarded(rewardType);
        finished?.Invoke();
    }

    /// <summary>Whether the player has bought freedom from advertisements.</summary>
    public bool HasRemoveAd() => Main.Instance.Get<ShopManager>().HasBought(nameof(PidType.zv_remove_ad));
}
