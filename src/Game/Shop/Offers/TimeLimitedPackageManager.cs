namespace Quorvane.Shop;

/// <summary>
/// Offers triggered by finding or merging a good piece of equipment, or by lacking recipes for one. They disappear after some hours, or once bought.
/// </summary>
public sealed partial class TimeLimitedPackageManager(ItemManager items, StageManager stages, EquipmentManager equipment, SaveManager saves)
    : BaseShopHandler(items, stages, ItemTrace.TimeLimitedPackageReward)
{
    private readonly List<ShopDataContainer> _offers = [];
    private TimeLimitedPackageSaveData _packageRecord = new();
    private IDisposable? _equipmentSubscription;

    public override ShopType ShopType => ShopType.TimeLimit;

    /// <summary>The current offers, newest last.</summary>
    public IReadOnlyList<ShopDataContainer> Offers => _offers;

    /// <summary>Whether there is an offer the player hasn't seen yet.</summary>
    public bool HasNewOffer => _packageRecord.ActiveSlots.Values.Any(static slot => !slot.IsSeen);

    protected override ViewLocale Locale => ViewLocale.MainPopupTimeLimitedPackage;

    protected override IReadOnlyList<ShopModel> Catalogue { get; } = CreateCatalogue(equipment);

    protected override bool HasBadge => HasNewOffer;

    public long GetRemainingSeconds(string pid) => _packageRecord.ActiveSlots.TryGetValue(pid, out var slot)
        ? Math.Max(0, slot.ExpireAtServerTime - TimeUtils.GetCurrentTime()) / TimeUtils.OneSecondMillisecond
        : 0;

    /// <summary>Activates an offer, unless it is active or bought, or appears only once and already has. Forcing it ignores the last condition.</summary>
    public bool Activate(string pid, bool isForced = false)
    {
        if (!TimeUtils.IsValidServerTime() || GetShopData(pid) is not { CanBuy: true } product || _offers.Contains(product))
            return false;
        var terms = TermsOf(pid);
        if (!_packageRecord.HistoryById.TryGetValue(pid, out var history))
            _packageRecord.HistoryById[pid] = history = new TimeLimitedPackageHistoryData { Pid = pid };
        if (!isForced && terms.IsOnce && history.ActivatedCount > 0)
            return false;
        var now = TimeUtils.GetCurrentTime();
        history.ActivatedCount++;
        var expiry = now + (long)terms.Duration.TotalMilliseconds;
        _packageRecord.ActiveSlots[pid] = new TimeLimitedPackageSlotData { Pid = pid, ActivatedAtServerTime = now, ExpireAtServerTime = expiry };
        _offers.Add(product);
        CheckBadge();
        saves.LateSaveData();
        return true;
    }

    /// <summary>Offers more of a superior piece just merged.</summary>
    private void OfferAfterMerge(EquipmentItem merged)
    {
        if (merged is { IsSuperior: true, Tier: Tier.A, Grade: > 1 })
            Activate(GetSuperiorPid(merged), isForced: true);
    }

    /// <summary>Offers recipes if more than a few are missing for an ascension.</summary>
    public void OfferRecipes(BigInteger lacking)
    {
        if (lacking > 10)
            Activate(lacking > 35 ? "zv_equipmentup_2" : lacking > 15 ? "zv_equipmentup_1" : "zv_equipmentup_0");
    }

    public void MarkSeen()
    {
        if (!HasNewOffer)
            return;
        foreach (var slot in _packageRecord.ActiveSlots.Values)
            slot.IsSeen = true;
        CheckBadge();
        saves.LateSaveData();
    }

    public override void InitSaveData(SaveData saveData, IStatData statData)
    {
        base.InitSaveData(saveData, statData);
        _packageRecord = saveData.ItemData.ShopData.TimeLimitedPackage ??= new TimeLimitedPackageSaveData();
        _offers.AddRange(_packageRecord.ActiveSlots.OrderBy(static slot => slot.Value.ActivatedAtServerTime)
            .Select(slot => GetShopData(slot.Key)).OfType<ShopDataContainer>());
        CheckExpirations();
        _equipmentSubscription = Disposable.Combine(
            equipment.OnRareFound.Subscribe(OfferAfterFind),
            equipment.OnMerged.Subscribe(merge => OfferAfterMerge(merge.After)),
            equipment.OnAscensionPending.Subscribe(piece => OfferRecipes(piece.AscensionPrice - new Purse(CurrencyType.EquipmentRecipe).Amount)));
    }

    public override void Dispose()
    {
        _equipmentSubscription?.Dispose();
        base.Dispose();
    }

    protected override void OnBought(string productId, int count)
    {
        RemoveOffer(productId);
        if (_packageRecord.HistoryById.TryGetValue(productId, out var history))
            history.PurchasedCount += count;
    }

    /// <summary>Offers more of the same for a new tier A piece.</summary>
    private void OfferAfterFind(EquipmentItem piece)
    {
        if (piece.Tier != Tier.A)
            return;
        Activate("zv_time_equip_slot_" + piece.SubSlotType.ToString().ToLowerInvariant());
        if (piece.IsSuperior)
            Activate(GetSuperiorPid(piece));
    }

    /// <summary>With two pieces, half a package is enough.</summary>
    private string GetSuperiorPid(EquipmentItem piece) =>
        PidOf(piece.EquipmentKey, isHalf: equipment.Inventory.Count(owned => owned.EquipmentKey == piece.EquipmentKey && owned.Tier == piece.Tier) == 2);

    /// <summary>Removes expired offers. Called every second.</summary>
    public void CheckExpirations()
    {
        if (_offers.Count == 0 || !TimeUtils.IsValidServerTime())
            return;
        for (var i = _offers.Count - 1; i >= 0; i--)
        {
            var slot = _packageRecord.ActiveSlots[_offers[i].Pid];
            if (slot.ExpireAtServerTime > TimeUtils.GetCurrentTime())
                continue;
            if (_packageRecord.HistoryById.TryGetValue(slot.Pid!, out var history))
                history.LastExpiredAtServerTime = slot.ExpireAtServerTime;
            RemoveOffer(slot.Pid!);
            CheckBadge();
        }
    }

    private void RemoveOffer(string pid)
    {
        _packageRecord.ActiveSlots.Remove(pid);
        _offers.RemoveAll(offer => offer.Pid == pid);
    }
}
