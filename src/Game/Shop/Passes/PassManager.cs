namespace Quorvane.Shop;

/// <summary>Sells the passes, pays their rewards, and restarts the monthly one.</summary>
public sealed partial class PassManager(ItemManager items, MailManager mails)
    : IShopHandler, ISaveHandler, IQuestHandler, IMonthlyResetHandler, IContentLockBinder
{
    public const string PidMonthlyPass = "zv_pass_begin_tuskel_0";

    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly CompositeDisposable _badgeSubscriptions = [];
    private readonly Dictionary<PassType, ShopDataContainer> _products = [];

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

    /// <summary>Passes can't be paid for with ads.</summary>
    public bool FinalizePurchaseAd(string productId, int count, PurchaseSource source) => false;

    /// <summary>Grants every reached, unclaimed reward; returns what to show.</summary>
    public List<ItemBase> Claim(PassModel pass)
    {
        if (_isSettling)
            return [];
        var rewards = GetClaimable(pass);
        if (rewards.Count == 0)
            return [];
        var lastReached = pass.Rewards.TakeWhile((_, step) => pass.IsReached(step)).Count() - 1;
        var granted = Grant(rewards);
        pass.Record.GetFreeIndex = lastReached;
        if (pass.IsBought)
            pass.Record.GetPremiumIndex = lastReached;
        pass.CheckBadge();
        return granted;
    }

    /// <summary>The first pass with some of that currency to claim, or null.</summary>
    public PassModel? FindClaimable(CurrencyType currency) => Passes.FirstOrDefault(pass => pass.IsBadge.Value
        && GetClaimable(pass).Exists(reward => reward is CurrencyItem item && item.SubType == currency));

    /// <summary>Grants what the buyer has earned beyond the last step.</summary>
    public List<ItemBase> ClaimExtraRewards(PassModel pass)
    {
        var rewards = GetExtraRewards(pass).ToList();
        if (rewards.Count == 0 || _isSettling)
            return [];
        var granted = Grant(rewards);
        pass.Record.ExtraSave!.GetIndex = pass.GetExtraRewardStep() - 1;
        return granted;
    }

    /// <summary>What buying a pass would let the player claim at once.</summary>
    public List<ItemBase> GetRewardsOfPurchase(PassModel pass)
    {
        var rewards = RewardsUpTo(pass, pass.GetProgress() + pass.BuyExp);
        return Merge(pass.BuyExp > 0 ? rewards.Prepend(new ItemDisplay(ItemDisplayType.MonthlyPassExp, pass.BuyExp)) : rewards);
    }

    /// <summary>Everything that a buyer can still get from it.</summary>
    public List<ItemBase> GetAllRewards(PassModel pass) => Merge(RewardsUpTo(pass, pass.Rewards[^1].Goal));

    public void CheckBadge()
    {
        foreach (var pass in Passes)
            pass.CheckBadge();
        RefreshBadge();
    }

    public void SetContentLockManager(IContentLockManager contentLockManager)
    {
        // A pass is hidden until its content unlocks.
        foreach (var pass in Passes)
            pass.Lock = new LockContainer(ViewLocale.None, [new FinishedCondition(contentLockManager.GetLockContainer(pass.Content).IsLocked)], []);
    }

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var records = saveData.ItemData.ShopData.PassData ??= [];
        foreach (var pass in Passes)
        {
            if (!records.TryGetValue(pass.PassType, out var record))
                records[pass.PassType] = record = new PassSaveData { Remain = pass.BuyMax };
            if (pass.ExtraReward is not null)
                record.ExtraSave ??= new PassExtraSaveData();
            pass.SetSaveData(record);
            _products[pass.PassType] = new ShopDataContainer(pass, record);
            _badgeSubscriptions.Add(pass.IsBadge.Skip(1).Subscribe(_ => RefreshBadge()));
        }
    }

    public void Dispose() => _badgeSubscriptions.Dispose();

    private void RefreshBadge() => _isBadge.Value = Passes.Any(static pass => pass.IsBadge.Value);

    private List<ItemBase> Grant(List<ItemBase> rewards) =>
        items.Add(rewards.Select(static reward => reward.Clone()), ActionLogType.Reward, ActionLogDetailType.Acquire, ItemTrace.PassRewards, isMerge: true);

    private List<ItemBase> Merge(IEnumerable<ItemBase> rewards) => items.Merge(rewards.Select(static reward => reward.Clone()));

    private static IEnumerable<ItemBase> RewardsUpTo(PassModel pass, BigInteger progress) => pass.Rewards.Where(step => step.Goal <= progress)
        .SelectMany((step, index) => pass.IsFreeGet(index) ? step.PremiumRewards : step.FreeRewards.Concat(step.PremiumRewards));

    private static List<ItemBase> GetClaimable(PassModel pass)
    {
        var rewards = new List<ItemBase>();
        for (var step = 0; step < pass.Rewards.Count && pass.IsReached(step); step++)
            AddUnclaimed(rewards, pass, step);
        return rewards;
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
        return Enumerable.Repeat(extra.Rewards, Math.Max(0, unclaimed)).SelectMany(static reward => reward);
    }
}
