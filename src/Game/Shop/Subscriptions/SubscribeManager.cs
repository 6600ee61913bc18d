using static Quorvane.Shop.Goods;

namespace Quorvane.Shop;

/// <summary>Sells the subscriptions and pays their rewards, day by day.</summary>
public sealed class SubscribeManager(ItemManager items) : IShopHandler, ISaveHandler, IDailyResetHandler
{
    public const string PidRemoveAd = nameof(PidType.zv_remove_ad);

    private static readonly SubscribeModel[] Models =
    [
        new(PidRemoveAd, SubscribeType.RemoveAd)
        {
            Price = 14000, Duration = SubscribeModel.Endless, BenefitValue = 70,
            ImmediateReward = [Some(CurrencyType.Gem, 750)],
            DailyReward = [Some(CurrencyType.Gem, 300), Some(CurrencyType.Energy, 30)],
        },
        new("zv_mothly_energy_0", SubscribeType.EnergyMonthly)
        {
            Price = 33000, Duration = 28, BenefitValue = 20,
            ImmediateReward = [Some(CurrencyType.Gem, 1500)],
            DailyReward =
            [
                Some(CurrencyType.Gem, 500), Some(CurrencyType.Energy, 100),
                Some(CurrencyType.CatacombTicket, 1), Some(CurrencyType.GoldTempleTicket, 1), Some(CurrencyType.ArsenalTicket, 1),
            ],
        },
    ];

    private readonly ReactiveProperty<bool> _isBadge = new();

    public ShopType ShopType => ShopType.Subscription;

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    public IReadOnlyList<ShopSubscribeDataContainer> Subscriptions { get; private set; } = [];

    public ShopDataContainer? GetShopData(string productId) => Subscriptions.FirstOrDefault(product => product.Pid == productId);

    public IReadOnlyList<ItemBase> GetGoods(string productId) => (GetShopData(productId) as ShopSubscribeDataContainer)?.Subscription.ImmediateReward ?? [];

    public bool FinalizePurchase(string productId, int count, PurchaseSource source)
    {
        if (source is PurchaseSource.Restored || count != 1 || GetShopData(productId) is not ShopSubscribeDataContainer { CanBuy: true } product)
            return false;
        product.SaveData!.Buy(productId, 1, isAd: false, isRestore: false);
        var granted = items.Add(product.Subscription.ImmediateReward.Select(static reward => reward.Clone()),
            ActionLogType.Purchase, ActionLogDetailType.Purchase, ItemTrace.SubscribePurchase, isMerge: true);
        Notices.Current?.ShowRewards(granted);
        CheckBadge();
        return true;
    }

    /// <summary>Subscriptions can't be paid for with ads.</summary>
    public bool FinalizePurchaseAd(string productId, int count, PurchaseSource source) => false;

    /// <summary>Grants today's reward of every active subscription, or only the given one; returns what to show.</summary>
    public List<ItemBase> ClaimDailyRewards(ShopSubscribeDataContainer? only = null)
    {
        var claimable = Subscriptions.Where(product => product.HasDailyReward && (only is null || only == product)).ToList();
        if (claimable.Count == 0)
            return [];
        claimable.ForEach(static product => product.MarkDailyReward());
        var granted = items.Add(claimable.SelectMany(static product => product.Subscription.DailyReward).Select(static reward => reward.Clone()),
            ActionLogType.Action, ActionLogDetailType.Reward, ItemTrace.SubscribePurchaseDailyReward, isMerge: true);
        CheckBadge();
        return granted;
    }

    public void CheckBadge() => _isBadge.Value = Subscriptions.Any(static product => product.HasDailyReward);

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        var records = saveData.ItemData.ShopData.SubscribeData ??= [];
        foreach (var model in Models)
            records.TryAdd(model.SubscribeType, new SubscribeSaveData());
        Subscriptions = [.. Models.Select(model => new ShopSubscribeDataContainer(model, records[model.SubscribeType]))];
    }

    public void DailyReset(long resetTime)
    {
        foreach (var product in Subscriptions)
            product.BeginDay(resetTime);
        CheckBadge();
    }

    public void Dispose() => _isBadge.Dispose();
}
