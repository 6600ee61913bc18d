using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Shop;

/// <summary>The confirmation lists what the offer contains.</summary>
public sealed class OfferToAgreeTo : IScreenExhibit
{
    public void Open(UIManager screens) =>
        Main.Instance.Get<ShopManager>().BuyItemToInApp(Main.Instance.Get<PackageShopManager>().GetShopData("zv_daily_dungeon")!);
}

public sealed class OneBoxADay : IScreenExhibit
{
    public void Open(UIManager screens) =>
        Main.Instance.Get<ShopManager>().BuyItemToInGame(Main.Instance.Get<CommonShopManager>().GetShopData("zv_common_shop_loot_3")!);
}

public sealed class EquipmentBoxes : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Press("btnShop");
}

public abstract class ShopExhibit(ViewLocale tab) : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Press("btnShop", "tab" + tab);
}

public sealed class DailyShop() : ShopExhibit(ViewLocale.ShopCommon);

public sealed class SpecialOffers() : ShopExhibit(ViewLocale.ShopSpecialPackage);

public sealed class Packages() : ShopExhibit(ViewLocale.ShopPackage);

public sealed class GemShop() : ShopExhibit(ViewLocale.ShopGem);

/// <summary>Sold out where possible, with no gems for the rest.</summary>
public sealed class PlunderedShop : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var (common, shops, items) = (Main.Instance.Get<CommonShopManager>(), Main.Instance.Get<ShopManager>(), Main.Instance.Get<ItemManager>());
        foreach (var product in common.Shelf.Where(static product => product.Remain < 3))
            shops.FinalizePurchase(product.Pid, 1, PurchaseSource.Purchase, isAd: product.HasAdRemain);
        items.Use(CurrencyType.Gem, items.Get(CurrencyType.Gem), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        screens.CloseAllPopup();
        new DailyShop().Open(screens);
    }
}

public sealed class ChancesOfLegendaryBox : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupSummonChanceInfo>(static popup => popup.SetData(BoxType.Legendary));
}

/// <summary>On its way out of the box.</summary>
public sealed class SummonedEquipment : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Press("btnShop", "btnLegendaryTen");
}

public sealed class SummonedAtOnce : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Preferences.SetInt("summon_skip_Equip_key", 1);
        new SummonedEquipment().Open(screens);
    }
}

public sealed class MonthlyPass : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.DailyQuestClear, 640);
        screens.Pop<PopupPass>();
    }
}

/// <summary>Bought, with every reached reward claimed.</summary>
public sealed class GrowthPassBought : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var (passes, shops) = (Main.Instance.Get<PassManager>(), Main.Instance.Get<ShopManager>());
        Main.Instance.Get<SaveManager>().GetSaveData().PlayData!.Upgrade!.Levels = [260, 258, 252, 251];
        shops.FinalizePurchase(passes.Passes[3].Pid, 1, PurchaseSource.Purchase, isAd: false);
        passes.Claim(passes.Passes[3]);
        screens.CloseAllPopup();
        screens.Pop<PopupPass>(static popup => popup.GoTo(ViewLocale.Upgrade));
    }
}

public sealed class WhatPassBrings : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop<PopupPassBuyInfo>(static popup => popup.SetData(Main.Instance.Get<PassManager>().Passes[0]));
}

public sealed class Subscriptions : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_Subscription);
}

public sealed class SubscriptionsThatRun : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var subscriptions = Main.Instance.Get<SubscribeManager>();
        foreach (var product in subscriptions.Subscriptions)
            Main.Instance.Get<ShopManager>().FinalizePurchase(product.Pid, 1, PurchaseSource.Purchase, isAd: false);
        subscriptions.ClaimDailyRewards(subscriptions.Subscriptions[0]);
        screens.CloseAllPopup();
        screens.Pop(PopupType.Popup_Subscription);
    }
}

public sealed class OfferWithoutAdverts : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_BattleBuySubscribe);
}

public sealed class WelcomePackages : IScreenExhibit
{
    public void Open(UIManager screens) => screens.Pop(PopupType.Popup_FirstPurchasePackage);
}

/// <summary>On its second day, with the first one claimed.</summary>
public sealed class WelcomePackageBought : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var packages = Main.Instance.Get<FirstPurchasePackageManager>();
        Main.Instance.Get<ShopManager>().FinalizePurchase("zv_first_purchase_2", 1, PurchaseSource.Purchase, isAd: false);
        packages.ObtainReward(2, 1);
        packages.Reset(ResetCycle.Daily, long.MaxValue);
        screens.Pop(PopupType.Popup_FirstPurchasePackage);
    }
}

public sealed class OffersForShortTime : IScreenExhibit
{
    public void Open(UIManager screens)
    {
        var offers = Main.Instance.Get<TimeLimitedPackageManager>();
        offers.OfferRecipes(20);
        offers.Activate("zv_time_equip_slot_ring");
        offers.Activate("zv_time_superior_bow1");
        screens.Pop(PopupType.Popup_TimelimitPackage);
    }
}
