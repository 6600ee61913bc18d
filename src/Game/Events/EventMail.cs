namespace Quorvane.Events;

/// <summary>Rewards that reach the player by mail because their event, or its season, is over.</summary>
internal static class EventMail
{
    /// <summary>Sends the rewards added up. False when the mail couldn't be stored. The same id never arrives twice.</summary>
    public static async Task<bool> Send(string id, string sender, MailSource source, string title, string text, IEnumerable<ItemBase> rewards)
    {
        var sums = new List<ItemBase>();
        Main.Instance.Get<ItemManager>().MakeTotalItemBase(sums, rewards.Select(static reward => reward.Clone()), isMerge: true);
        var isStored = await Main.Instance.Get<MailManager>().SendPersonalMail(MailData.Builder().WithMailId(id).WithSender(sender).WithTitle(title).WithText(text)
            .WithRewards([.. sums.Select(static reward => new MailReward(reward))]).Build(), source);
        if (!isStored)
            BLog.LogError("[Event] This mail isn't stored and will be tried again: " + id);
        return isStored;
    }
}
