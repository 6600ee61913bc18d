namespace Quorvane.Shop;

// The end of a month, which sends what was left behind and begins its pass anew.
public sealed partial class PassManager
{
    /// <summary>A month that is being settled: until its mail is stored nothing of it can be claimed.</summary>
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
    /// Sends what was left behind by mail, then begins the pass anew. Nothing is wiped before the mail is stored, and as its
    /// id is that of the month, a second try brings no second one.
    /// </summary>
    private async Task Settle(PassModel pass, long resetTime)
    {
        _isSettling = true;
        try
        {
            var rewards = GetRewardsLeftBehind(pass);
            if (rewards.Count > 0 && !await mails.SendPersonalMail(WriteMail(pass, resetTime, rewards), MailSource.UnclaimedPass))
            {
                Log.Error($"[Pass] The rewards left behind could not be sent: {pass.Pid}");
                return;
            }
            ((PassSaveData)pass.GetSaveData()).Begin(resetTime, pass.BuyMax);
        }
        catch (Exception exception)
        {
            Log.Error($"[Pass] The month could not be ended: {exception.Message}");
        }
        finally
        {
            _isSettling = false;
            pass.CheckBadge();
        }
    }

    /// <summary>Who has bought the pass gets all of it, reached or not.</summary>
    private List<ItemBase> GetRewardsLeftBehind(PassModel pass)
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
        .WithTitle(KeptText.Of(nameof(Lang.K.main_pass_unclaimed_reward_title), KeptText.Of(pass.NameKey)))
        .WithText(KeptText.Of(nameof(Lang.K.main_pass_unclaimed_reward_desc), KeptText.Of(pass.NameKey)))
        .WithRewards([.. rewards.Select(static reward => new MailReward(reward))])
        .Build();
}
