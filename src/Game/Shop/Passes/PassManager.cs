namespace Quorvane.Shop;

/// <summary>Sells the passes, pays their rewards, and begins the monthly one anew.</summary>
public sealed partial class PassManager(ItemManager items, MailManager mails)
    : IShopHandler, ISaveHandler, IQuestHandler, IMonthlyResetHandler, IContentLockBinder
{
    public const string PidMonthlyPass = "zv_pass_begin_tuskel_0";

    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly CompositeDisposable _badges = [];
    private readonly Dictionary<PassType, ShopDataContainer> _products = [];

    /// <summary>A month that is being settled: until its mail is stored nothing of it can be claimed.</summary>
    private bool _isSettling;

    public ShopType ShopType => ShopType.Pass;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>All passes, in the order of their tabs.</summary>
    public IReadOnlyList<PassModel> Passes { get; } = CreatePasses();

    public ShopDataContainer? GetShopData(string productId) => _products.Values.FirstOrDefault(product => product.Pid == productId);

    public ShopDataContainer GetShopData(PassType type) => _products[type];

    public IEnumerable<IQuestData> GetQuests() => Passes;

    public bool FinalizePurchase(string productId, int count, PurchaseSource source)
    {
        if (source is PurchaseSource.Restored || count != 1
            || GetShopData(productId) is not { CanBuy: true, Model: PassModel pass } product || pass.IsLocked() || _isSettling)
            return false;
        product.SaveData!.Buy(productId, 1, isAd: false, isRestore: false);
        if (pass.BuyExp > 0)
            ((IQuestData)pass).SetProgress(pass.Type, pass.SubType, pass.BuyExp);
        pass.CheckBadge();
        return true;
    }

    /// <summary>No pass is sold for advertisements.</summary>
    public bool FinalizePurchaseAd(string productId, int count, PurchaseSource source) => false;

    /// <summary>Grants every reward that the player has reached and not taken yet; answers what to show.</summary>
    public List<ItemBase> Claim(PassModel pass)
    {
        if (_isSettling)
            return [];
        var (record, reached) = ((PassSaveData)pass.GetSaveData(), pass.GetProgress());
        var rewards = new List<ItemBase>();
        var step = 0;
        for (; step < pass.Rewards.Count && pass.Rewards[step].Goal <= reached; step++)
            AddUnclaimed(rewards, pass, step);
        if (rewards.Count == 0)
            return [];
        var granted = Grant(rewards);
        record.GetFreeIndex = step - 1;
        if (pass.IsBought)
            record.GetPremiumIndex = step - 1;
        pass.CheckBadge();
        return granted;
    }

    /// <summary>Grants what the buyer has earned beyond the last step.</summary>
    public List<ItemBase> ClaimExtraRewards(PassModel pass)
    {
        var rewards = GetExtraRewards(pass).ToList();
        if (rewards.Count == 0 || _isSettling)
            return [];
        var granted = Grant(rewards);
        ((PassSaveData)pass.GetSaveData()).ExtraSave!.GetIndex = pass.GetExtraRewardStep() - 1;
        return granted;
    }

    /// <summary>What the purchase of a pass would let the player claim at once.</summary>
    public List<ItemBase> GetRewardsOfPurchase(PassModel pass)
    {
        var progress = pass.GetProgress() + pass.BuyExp;
        var rewards = pass.Rewards.Where(step => step.Goal <= progress)
            .SelectMany((step, index) => pass.IsFreeGet(index) ? step.PremiumRewards : step.FreeRewards.Concat(step.PremiumRewards));
        return Merge(pass.BuyExp > 0 ? rewards.Prepend(new ItemDisplay(ItemDisplayType.MonthlyPassExp, pass.BuyExp)) : rewards);
    }

    public List<ItemBase> GetAllRewards(PassModel pass) => Merge(pass.Rewards.SelectMany(static step => step.FreeRewards.Concat(step.PremiumRewards)));

    public void CheckBadge()
    {
        foreach (var pass in Passes)
            pass.CheckBadge();
        ShowBadge();
    }

    public void SetContentLockManager(IContentLockManager contentLockManager)
    {
        // A pass isn't even there before its content opens.
        foreach (var pass in Passes)
            pass.Lock = new LockContainer(ViewLocale.None, [new FinishedCondition(contentLockManager.GetLockContainer(pass.Content).IsLocked)], []);
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var records = (saveData.ItemData ??= new ItemData()).ShopData.PassData ??= [];
        foreach (var pass in Passes)
        {
            if (!records.TryGetValue(pass.PassType, out var record))
                records[pass.PassType] = record = new PassSaveData { Remain = pass.BuyMax };
            if (pass.ExtraReward is not null)
                record.ExtraSave ??= new PassExtraSaveData();
            pass.SetSaveData(record);
            _products[pass.PassType] = new ShopDataContainer(pass, record);
            _badges.Add(pass.IsBadge.Skip(1).Subscribe(_ => ShowBadge()));
        }
    }

    public void MonthlyReset(long resetTime)
    {
        foreach (var pass in Passes)
        {
            if (pass.ResetCycle == ResetCycle.Monthly && ((PassSaveData)pass.GetSaveData()).ResetTime < resetTime && !_isSettling)
                _ = Settle(pass, resetTime);
        }
    }

    public void Dispose() => _badges.Dispose();

    private void ShowBadge() => _isBadge.Value = Passes.Any(static pass => pass.IsBadge.Value);

    private List<ItemBase> Grant(List<ItemBase> rewards) =>
        items.Add(rewards.Select(static reward => reward.Clone()), ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.PassRewards, isMerge: true);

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

    private List<ItemBase> Merge(IEnumerable<ItemBase> rewards)
    {
        var merged = new List<ItemBase>();
        items.MakeTotalItemBase(merged, rewards.Select(static reward => reward.Clone()), isMerge: true);
        return merged;
    }

    private static void AddUnclaimed(List<ItemBase> rewards, PassModel pass, int step)
    {
        if (!pass.IsFreeGet(step))
            rewards.AddRange(pass.Rewards[step].FreeRewards);
        if (pass.IsBought && !pass.IsPremiumGet(step))
            rewards.AddRange(pass.Rewards[step].PremiumRewards);
    }

    private static IEnumerable<ItemBase> GetExtraRewards(PassModel pass)
    {
        if (!pass.IsBought || pass.ExtraReward is not { } extra)
            return [];
        var unclaimed = pass.GetExtraRewardStep() - pass.ClaimedExtraRewards;
        return Enumerable.Repeat(extra.Reward, Math.Max(0, unclaimed)).SelectMany(static reward => reward);
    }

    private static MailData WriteMail(PassModel pass, long resetTime, IEnumerable<ItemBase> rewards) => MailData.Builder()
        .WithMailId($"{pass.Pid}_unclaimedPass_{resetTime}")
        .WithSender("UnclaimedPass")
        .WithTitle(KeptText.Of(nameof(Lang.K.main_pass_unclaimed_reward_title), KeptText.Of(pass.NameKey)))
        .WithText(KeptText.Of(nameof(Lang.K.main_pass_unclaimed_reward_desc), KeptText.Of(pass.NameKey)))
        .WithRewards([.. rewards.Select(static reward => new MailReward(reward))])
        .Build();
}
