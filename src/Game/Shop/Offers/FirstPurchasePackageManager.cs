using static Quorvane.Shop.Goods;

namespace Quorvane.Shop;

/// <summary>Three packages for first-time buyers. Each pays out over three days, starting on the day of purchase.</summary>
public sealed class FirstPurchasePackageManager(ItemManager items, StageManager stages, EquipmentManager equipment)
    : BaseShopHandler(items, stages, ItemTrace.FirstPurchasePackageReward)
{
    public const int DayCount = 3;

    private const int PackageCount = 3;

    private FirstPurchaseSaveData _packageRecord = new();

    public override ShopType ShopType => ShopType.FirstPurchase;

    /// <summary>Whether the player has never seen the offer.</summary>
    public bool IsNew => !_packageRecord.IsPoped;

    protected override ViewLocale Locale => ViewLocale.MainShopFirstPurchase;

    protected override IReadOnlyList<ShopModel> Catalogue { get; } =
    [
        new("zv_first_purchase_0") { Price = 1500, BuyMax = 1, BenefitValue = 11 },
        new("zv_first_purchase_1") { Price = 7000, BuyMax = 1, BenefitValue = 11 },
        new("zv_first_purchase_2") { Price = 22000, BuyMax = 1, BenefitValue = 11 },
    ];

    protected override bool HasBadge => IsNew || Enumerable.Range(0, PackageCount).Any(HasReward);

    /// <summary>By package and day.</summary>
    private IReadOnlyList<ItemBase>[][] Rewards { get; } =
    [
        [
            [Some(CurrencyType.WeaponSelectionTicketA, 1), Some(CurrencyType.EquipmentRecipe, 5), Some(CurrencyType.UpgradeStone, 100)],
            [Some(CurrencyType.Energy, 100), Some(CurrencyType.Gold_2Hour, 3), Some(CurrencyType.EquipStone_2Hour, 3)],
            [Some(CurrencyType.EquipLegendaryKey, 3), Some(CurrencyType.Gold_8Hour, 3), Some(CurrencyType.EquipStone_8Hour, 3)],
        ],
        [
            [Some(CurrencyType.Energy, 100), Some(CurrencyType.EquipmentRecipe, 8), Some(CurrencyType.EquipLegendaryKey, 5)],
            [Some(CurrencyType.MinePickaxe, 40), Some(CurrencyType.Gold_8Hour, 3), Some(CurrencyType.EquipStone_8Hour, 3)],
            [equipment.GenerateEquipment(EquipmentKey.Armor_Superior_0, Tier.A, 0)!,
                Some(CurrencyType.EquipmentRecipe, 8), Some(CurrencyType.EquipLegendaryKey, 5)],
        ],
        [
            [Some(CurrencyType.Energy, 200), Some(CurrencyType.EquipmentRecipe, 15), Some(CurrencyType.EquipLegendaryKey, 10)],
            [Some(CurrencyType.ArtifactUpgradeStone, 300), Some(CurrencyType.Gold_24Hour, 3), Some(CurrencyType.EquipStone_24Hour, 3)],
            [equipment.GenerateEquipment(EquipmentKey.Amulet_Superior_0, Tier.A, 0)!,
                Some(CurrencyType.EquipmentRecipe, 15), Some(CurrencyType.EquipLegendaryKey, 10)],
        ],
    ];

    public bool IsPurchased(int package) => _packageRecord.IsPurchasedItems![package];

    public int GetUnlockedDay(int package) => _packageRecord.UnlockedDayItems![package];

    /// <param name="day">1-based.</param>
    public bool IsDayClaimed(int package, int day) => (_packageRecord.ClaimedDayMaskItems![package] & 1 << day - 1) != 0;

    public bool CanClaim(int package, int day) => day <= GetUnlockedDay(package) && !IsDayClaimed(package, day);

    public bool HasReward(int package) => Enumerable.Range(1, DayCount).Any(day => CanClaim(package, day));

    public bool IsAllRewardClaimed(int package) => Enumerable.Range(1, DayCount).All(day => IsDayClaimed(package, day));

    public bool IsAllRewardClaimed() => Enumerable.Range(0, PackageCount).All(IsAllRewardClaimed);

    public IReadOnlyList<ItemBase> GetRewards(int package, int day) => Rewards[package][day - 1];

    /// <summary>The package to show first: one with a reward waiting, else an unfinished one.</summary>
    public int GetNextPackage()
    {
        var packages = Enumerable.Range(0, PackageCount).ToList();
        return packages.FindIndex(HasReward) is var claimable and >= 0 ? claimable : Math.Max(0, packages.FindIndex(package => !IsAllRewardClaimed(package)));
    }

    /// <summary>Grants a day's rewards once it is unlocked; returns what to show.</summary>
    public List<ItemBase> ObtainReward(int package, int day)
    {
        if (!CanClaim(package, day))
            return [];
        var granted = Items.Add(GetRewards(package, day).Select(static reward => reward.Clone()),
            ActionLogType.Action, ActionLogDetailType.Reward, ItemTrace.FirstPurchasePackageReward, isMerge: true);
        _packageRecord.ClaimedDayMaskItems![package] |= 1 << day - 1;
        CheckBadge();
        return granted;
    }

    public void MarkSeen()
    {
        _packageRecord.IsPoped = true;
        CheckBadge();
    }

    public override void InitSaveData(SaveData saveData, IStatData statData)
    {
        _packageRecord = saveData.PlayDataExt.FirstPurchase ??= new FirstPurchaseSaveData();
        if (_packageRecord.IsPurchasedItems is null)
        {
            // Older saves have one package.
            _packageRecord.IsPurchasedItems = [_packageRecord.IsPurchased, false, false];
            _packageRecord.UnlockedDayItems = [_packageRecord.UnlockedDay, 0, 0];
            _packageRecord.ClaimedDayMaskItems = [_packageRecord.ClaimedDayMask, 0, 0];
        }
        base.InitSaveData(saveData, statData);
    }

    /// <summary>The purchase itself grants nothing; its days do.</summary>
    protected override IEnumerable<ItemBase> GetShopRewards(ShopDataContainer product) => [];

    protected override void OnBought(string productId, int count)
    {
        var package = Catalogue.ToList().FindIndex(model => model.Pid == productId);
        (_packageRecord.IsPurchasedItems![package], _packageRecord.UnlockedDayItems![package]) = (true, 1);
    }

    /// <summary>Each reset unlocks one day, however long the absence.</summary>
    protected override void OnReset(ResetCycle cycle)
    {
        if (cycle != ResetCycle.Daily)
            return;
        for (var package = 0; package < PackageCount; package++)
        {
            if (IsPurchased(package))
                _packageRecord.UnlockedDayItems![package] = Math.Min(DayCount, GetUnlockedDay(package) + 1);
        }
    }
}
