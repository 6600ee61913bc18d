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
            if (pass.ResetCycle == ResetCycle.Monthly && pass.Record.ResetTime < resetTime && !_isSettling)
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
            var (name, rewards) = (LocalizedText.Of(pass.NameKey), GetUnclaimedRewards(pass));
            if (rewards.Count > 0 && !await mails.SendRewards($"{pass.Pid}_unclaimedPass_{resetTime}", "UnclaimedPass", MailSource.UnclaimedPass,
                LocalizedText.Of(nameof(Lang.K.main_pass_unclaimed_reward_title), name),
                LocalizedText.Of(nameof(Lang.K.main_pass_unclaimed_reward_desc), name), rewards))
                return;
            pass.Record.BeginSeason(resetTime, pass.BuyMax);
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
    private static List<ItemBase> GetUnclaimedRewards(PassModel pass)
    {
        var rewards = new List<ItemBase>();
        if (pass.Record is { Progress.IsZero: true, BuyLevel: 0, GetFreeIndex: -1 })
            return rewards;
        var progress = pass.GetProgress();
        for (var step = 0; step < pass.Rewards.Count && (pass.IsBought || pass.Rewards[step].Goal <= progress); step++)
            AddUnclaimed(rewards, pass, step);
        rewards.AddRange(GetExtraRewards(pass));
        return rewards;
    }
}
