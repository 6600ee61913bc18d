namespace Quorvane.Shop;

/// <summary>Sells equipment boxes for keys, gems and ads; one a day is free.</summary>
public sealed partial class EquipmentShopManager(ItemManager items, QuestManager quests, EquipmentManager equipment)
    : ISaveHandler, IDailyResetHandler, IContentLockBinder, IBadgeHandler
{
    public const int MaxAdvancedFree = 1;
    public const int MaxAdvancedAd = 3;
    public const int MaxHeroAd = 1;
    public const int AdvancedSummonPrice = 80;
    public const int LegendarySummonPrice = 300;

    private const int MaxBatchSize = 10;

    private static readonly CurrencyType[] Keys = [CurrencyType.EquipCommonKey, CurrencyType.EquipGoldenKey, CurrencyType.EquipLegendaryKey];

    private readonly ReactiveProperty<bool> _isBadge = new();
    private readonly CompositeDisposable _subscriptions = [];
    private IContentLockManager? _locks;

    /// <summary>Today's free and ad-paid boxes left, and the boxes until a guaranteed good piece.</summary>
    public EquipSummonSaveData SummonSaveData { get; private set; } = CreateRecord();

    public ReadOnlyReactiveProperty<bool> OnIsBadge => _isBadge;

    /// <summary>Keys and gems are never mixed: with too few keys, all boxes cost gems.</summary>
    public SummonOffer GetLegendaryOffer(int count)
    {
        var trace = count < MaxBatchSize ? ItemTrace.SummonEquipLegendaryBoxOne : ItemTrace.SummonEquipLegendaryBoxTen;
        return items.Get(CurrencyType.EquipLegendaryKey) >= count
            ? new(BoxType.Legendary, count, CurrencyType.EquipLegendaryKey, count, trace)
            : new(BoxType.Legendary, count, CurrencyType.Gem, count * LegendarySummonPrice, trace);
    }

    /// <summary>As many boxes as there are keys, else a single one for gems.</summary>
    public SummonOffer GetAdvancedOffer() => CountAffordable(CurrencyType.EquipCommonKey) is var count and > 0
        ? new(BoxType.Common, count, CurrencyType.EquipCommonKey, count, ItemTrace.SummonEquipAdvancedBox)
        : new(BoxType.Common, 1, CurrencyType.Gem, AdvancedSummonPrice, ItemTrace.SummonEquipAdvancedBox);

    public SummonOffer GetHeroOffer()
    {
        var count = Math.Max(1, CountAffordable(CurrencyType.EquipGoldenKey));
        return new(BoxType.Hero, count, CurrencyType.EquipGoldenKey, count, ItemTrace.SummonEquipHeroBox);
    }

    /// <summary>Pays for the boxes and returns their contents; empty, after a notice, if unaffordable.</summary>
    public List<ItemBase> Open(SummonOffer offer)
    {
        if (!items.CheckAmount(offer.Currency, offer.Price, showNotice: true))
            return [];
        var granted = Open(offer.Box, offer.Count, offer.Trace);
        items.Use(offer.Currency, offer.Price, ActionLogType.Action, ActionLogDetailType.Use, offer.Trace);
        if (offer.Trace == ItemTrace.SummonEquipLegendaryBoxTen)
            EventTracker.SummonLegendBox10();
        else if (offer.Trace == ItemTrace.SummonEquipLegendaryBoxOne)
            EventTracker.SummonLegendBox1();
        return granted;
    }

    /// <summary>Opens today's free box, if still available.</summary>
    public List<ItemBase> OpenFree()
    {
        if (SummonSaveData.AdvancedFree < 1)
            return [];
        SummonSaveData.AdvancedFree--;
        return Open(BoxType.Common, 1, ItemTrace.SummonEquipAdvancedBoxFree);
    }

    public List<ItemBase> OpenAdvancedForAd()
    {
        if (SummonSaveData.AdvancedAd < 1)
            return [];
        SummonSaveData.AdvancedAd--;
        return Open(BoxType.Common, 1, ItemTrace.SummonEquipAdvancedBoxAd);
    }

    public List<ItemBase> OpenHeroForAd()
    {
        if (SummonSaveData.HeroAd < 1)
            return [];
        SummonSaveData.HeroAd--;
        return Open(BoxType.Hero, 1, ItemTrace.SummonEquipHeroBoxAd);
    }

    public void CheckBadge() => _isBadge.Value = _locks?.IsLocked(ViewLocale.Shop) is not true
        && (SummonSaveData is { AdvancedFree: > 0 } or { AdvancedAd: > 0 } or { HeroAd: > 0 } || Array.Exists(Keys, key => items.Get(key) > 0));

    public void SetContentLockManager(IContentLockManager contentLockManager) => _locks = contentLockManager;

    public void InitSaveData(SaveData saveData, IStatData statData)
    {
        SummonSaveData = saveData.ItemData.ShopData.EquipSummon ??= CreateRecord();
        foreach (var key in Keys)
            _subscriptions.Add(items.SubscribeCurrency(key, _ => CheckBadge()));
    }

    public void DailyReset(long resetTime)
    {
        if (SummonSaveData.Daily >= resetTime)
            return;
        SummonSaveData.Daily = resetTime;
        (SummonSaveData.AdvancedFree, SummonSaveData.AdvancedAd, SummonSaveData.HeroAd) = (MaxAdvancedFree, MaxAdvancedAd, MaxHeroAd);
        CheckBadge();
    }

    public void Dispose() => _subscriptions.Dispose();

    private static EquipSummonSaveData CreateRecord() => new()
    {
        AdvancedFree = MaxAdvancedFree,
        AdvancedAd = MaxAdvancedAd,
        HeroAd = MaxHeroAd,
        AdvancedRemain = MaxAdvancedGuaranteed,
        HeroRemain = MaxHeroGuaranteed,
        LegendRemain = MaxLegendaryGuaranteed,
        LegendSRemain = MaxLegendarySGuaranteed,
    };

    private int CountAffordable(CurrencyType key) => (int)BigInteger.Min(items.Get(key), MaxBatchSize);

    private List<ItemBase> Open(BoxType box, int count, ItemTrace trace)
    {
        var drawn = Enumerable.Range(0, count).Select(_ => DrawFrom(box)).ToList();
        var granted = items.Add(drawn, ActionLogType.Action, ActionLogDetailType.Acquire, trace);
        quests.UpdateProgress(QuestType.SummonEquip, (int)box, count);
        quests.UpdateProgress(QuestType.RushSummonEquip, count * RushPoints.Of(box));
        CheckBadge();
        return granted;
    }
}
