namespace Quorvane.Shop;

// Month end: mails the unclaimed rewards and restarts the monthly pass.
public sealed partial class PassManager
{
    /// <summary>The month is being settled; nothing can be claimed until its mail is stored.</summary>
    private bool _isSettling;

    public void MonthlyReset(long resetTime)
    {
        foreach (var pass in Passes)
        {
            if (pass.ResetCycle == ResetCycle.Monthly && ((PassSaveData)pass.GetSaveData()).ResetTime < resetTime && !_isSettling)
                _ = Settle(pass, resetTime);
        }
    }

    /// <summary>
    /// Mails the unclaimed rewards, then restarts the pass. Nothing is cleared until the mail
    /// is stored, and the mail's id is unique to the month, so a retry sends no duplicate.
    /// </summary>
    private async Task Settle(PassModel pass, long resetTime)
    {
        _isSettling = true;
        try
        {
            var rewards = GetUnclaimedRewards(pass);
            if (rewards.Count > 0 && !await mails.SendPersonalMail(WriteMail(pass, resetTime, rewards), MailSource.UnclaimedPass))
            {
                Log.Error($"[Pass] Can't mail the unclaimed rewards of {pass.Pid}");
                return;
            }
            ((PassSaveData)pass.GetSaveData()).BeginSeason(resetTime, pass.BuyMax);
        }
        catch (Exception exception)
        {
            Log.Error($"[Pass] Can't restart {pass.Pid}: {exception.Message}");
        }
        finally
        {
            _isSettling = false;
            pass.CheckBadge();
        }
    }

    /// <summary>Buyers get every reward, reached or not.</summary>
    private List<ItemBase> GetUnclaimedRewards(PassModel pass)
    {
        var rewards = new List<ItemBase>();
        var record = (PassSaveData)pass.GetSaveData();
        if (record is { Progress.IsZero: true, BuyLevel: 0, GetFreeIndex: -1 })
            return rewards;
        var progress = pass.GetProgress();
        for (var step = 0; step < pass.Rewards.Count && (pass.IsBought || pass.Rewards[step].Goal <= progress); step++)
            AddUnclaimed(rewards, pass, step);
        rewards.AddRange(GetExtraRewards(pass));
        return Merge(rewards);
    }

    private static MailData WriteMail(PassModel pass, long resetTime, IEnumerable<ItemBase> rewards) => MailData.Builder()
        .WithMailId($"{pass.Pid}_unclaimedPass_{resetTime}")
        .WithSender("UnclaimedPass")
        .WithTitle(LocalizedText.Of(nameof(Lang.K.main_pass_unclaimed_reward_title), LocalizedText.Of(pass.NameKey)))
        .WithText(LocalizedText.Of(nameof(Lang.K.main_pass_unclaimed_reward_desc), LocalizedText.Of(pass.NameKey)))
        .WithRewards([.. rewards.Select(static reward => new MailReward(reward))])
        .Build();
}
