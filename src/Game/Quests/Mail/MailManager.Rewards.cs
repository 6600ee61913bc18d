namespace Quorvane.Quests;

// Rewards mailed to the player because their event, season or week is over.
public sealed partial class MailManager
{
    /// <summary>Mails the summed-up rewards. False if the mail couldn't be stored. The same id never arrives twice.</summary>
    public async Task<bool> SendRewards(string id, string sender, MailSource source, LocalizedText title, LocalizedText text, IEnumerable<ItemBase> rewards)
    {
        var sums = itemManager.Merge(rewards.Select(static reward => reward.Clone()));
        var isStored = await SendPersonalMail(MailData.Builder().WithMailId(id).WithSender(sender).WithTitle(title).WithText(text)
            .WithRewards([.. sums.Select(static reward => new MailReward(reward))]).Build(), source);
        if (!isStored)
            Log.Error("[Mail] Can't store this mail, will retry: " + id);
        return isStored;
    }
}
