namespace Quorvane.Events;

/// <summary>
/// A reward track that an event's points advance, and a product that unlocks a second row. After the event, buyers get all unclaimed rewards by mail.
/// </summary>
public sealed class EventPassContent(EventServices services, EventCurrencyType pointCurrency, ItemTrace rewardTrace, ShopModel premiumProduct,
    IReadOnlyList<PassRewardData> steps) : EventShop(services, rewardTrace, [premiumProduct]), IPassTrack
{
    private EventPassSaveData _pass = new();

    public IReadOnlyList<PassRewardData> Rewards => steps;

    public ShopDataContainer PremiumProduct => Containers[premiumProduct.Pid];

    public EventCurrencyType Points => pointCurrency;

    public BigInteger CurrentPoint => Items.Get(pointCurrency);

    public bool IsBought => _pass.IsPremium;

    /// <summary>The next step to reach; the last one once all are reached.</summary>
    public int NextStep => Math.Min(ReachedSteps, steps.Count - 1);

    public int GetCurrentStep() => Claimable is { IsEmpty: false } claimable ? BitOperations.TrailingZeroCount(claimable.Free | claimable.Premium) : NextStep;

    public int ReachedSteps => steps.Count(step => step.Goal <= CurrentPoint);

    /// <summary>The steps whose rewards can be claimed now, one bit each.</summary>
    private PassSteps Claimable => IsActive() ? PassSteps.UnclaimedIn(_pass, steps).Below(ReachedSteps) : default;

    public bool IsReached(int step) => steps[step].Goal <= CurrentPoint;

    public bool IsFreeGet(int step) => PassSteps.Has(_pass.FreeClaimedMask, step);

    public bool IsPremiumGet(int step) => PassSteps.Has(_pass.PremiumClaimedMask, step);

    /// <summary>Grants every claimable reward; returns what to show.</summary>
    public List<ItemBase> ClaimAll()
    {
        var claimed = Claimable;
        if (claimed.IsEmpty)
            return [];
        var granted = Items.Add(claimed.RewardsFrom(steps), ActionLogType.Reward, ActionLogDetailType.Reward, Trace, isMerge: true);
        claimed.MarkClaimedIn(_pass);
        CheckBadge();
        return granted;
    }

    public override void CreateSaveData(EventSaveData record)
    {
        _pass = record.Pass ??= new EventPassSaveData();
        base.CreateSaveData(record);
        WatchBalance(Items, pointCurrency);
    }

    public override void ResetSaveData(EventSaveData record, int newVersion)
    {
        if (record.Pass is { IsPremium: true } pass && !PassSteps.UnclaimedIn(pass, steps).IsEmpty)
            (record.PendingPasses ??= [])[record.Version] = pass;
        (record.Pass, record.PassProduct) = (null, null);
    }

    public override async Task MailPendingRewards(EventSaveData record)
    {
        foreach (var (version, pass) in record.PendingPasses?.ToList() ?? [])
        {
            if (await Mail(version, pass))
                record.PendingPasses!.Remove(version);
        }
        if (_pass.IsPremium && !Period.IsOpen && !Period.IsWaitingToOpen)
            await Mail(record.Version, _pass);
    }

    protected override List<ShopSaveData> RecordsIn(EventSaveData record) => record.PassProduct ??= [];

    protected override void Grant(ShopModel model, int count) => _pass.IsPremium = true;

    protected override bool HasBadge() => !Claimable.IsEmpty;

    /// <summary>Mails the unclaimed rewards. They count as claimed once the mail is stored.</summary>
    private async Task<bool> Mail(int version, EventPassSaveData pass)
    {
        var unclaimed = PassSteps.UnclaimedIn(pass, steps);
        if (unclaimed.IsEmpty)
            return true;
        var title = LocalizedText.Of("shop_" + premiumProduct.Pid);
        if (!await Services.Mails.SendRewards(
            $"eventPass_{Parent.Type}_{version}_{unclaimed.Free:X}_{unclaimed.Premium:X}", "UnclaimedPass", MailSource.UnclaimedPass,
            LocalizedText.Of(nameof(Lang.K.main_pass_unclaimed_reward_title), title), LocalizedText.Of(nameof(Lang.K.main_pass_unclaimed_reward_desc), title),
            unclaimed.RewardsFrom(steps)))
            return false;
        unclaimed.MarkClaimedIn(pass);
        return true;
    }
}
