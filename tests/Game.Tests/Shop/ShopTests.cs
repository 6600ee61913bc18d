using Quorvane.Tests.Economy;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Shop;

public sealed class ShopTests : IDisposable
{
    private readonly GameStage _stage = new();

    private static ShopManager Shops => Main.Instance.Get<ShopManager>();

    private static CommonShopManager Common => Main.Instance.Get<CommonShopManager>();

    private readonly BigInteger _points;

    public ShopTests() => _points = _stage.Items.Get(CurrencyType.InAppPoint);

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_purchase_pays_and_grants_once_and_lowers_the_days_limit()
    {
        SetGems(1000);
        var stones = _stage.Items.Get(CurrencyType.UpgradeStone_2Hour);
        Shops.BuyItemToInGame(Common.GetShopData("zv_common_shop_upgradestone_0")!);
        _stage.Step(0.1f);
        _stage.Tree.Press("btnPlus");
        var quests = new QuestRecorder();
        Main.Instance.Get<QuestManager>().Register(quests);
        Assert.True(_stage.Tree.Press("PopupBuy/btnBuy"));
        Assert.Contains((QuestType.BuyCommonShop, -1, 2), quests.Counted);
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_Buy));

        Assert.Equal((400, stones + 2), ((int)_stage.Items.Get(CurrencyType.Gem), _stage.Items.Get(CurrencyType.UpgradeStone_2Hour)));
        Assert.Equal(3, Common.GetShopData("zv_common_shop_upgradestone_0")!.Remain);
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));

        SetGems(9999);
        Shops.BuyItemToInGame(Common.GetShopData("zv_common_shop_upgradestone_0")!);
        _stage.Step(0.1f);
        _stage.Tree.Press("PopupBuy/btnMax");
        _stage.Step(0.1f);
        Assert.Equal("3", _stage.Tree.Read("PopupBuy/txtAmount"));
    }

    [Theory]
    [InlineData("zv_common_shop_loot_3", 1, 799)]
    [InlineData("zv_common_shop_upgradestone_0", 2, 599)]
    [InlineData("zv_common_shop_upgradestone_0", 6, 9999)]
    [InlineData("zv_common_shop_upgradestone_0", 0, 9999)]
    [InlineData("zv_common_shop_upgradestone_0", -1, 9999)]
    [InlineData("zv_common_shop_gold_0", int.MaxValue, 9999)]
    [InlineData("zv_gem_6", 2, 9999)]
    [InlineData("zv_gem_1", -1, 9999)]
    [InlineData("nothing", 1, 9999)]
    public void An_unaffordable_or_sold_out_purchase_changes_nothing(string product, int count, int gems)
    {
        SetGems(gems);

        Assert.False(Shops.FinalizePurchase(product, count, PurchaseSource.Purchase, isAd: false));
        Assert.Equal(gems, _stage.Items.Get(CurrencyType.Gem));
        Assert.Empty(Main.Instance.Get<SaveManager>().GetSaveData().ItemData!.ShopData.BuyData);
    }

    [Fact]
    public void Free_and_ad_paid_products_return_each_day_and_light_the_badge()
    {
        string[] gifts = ["zv_common_shop_gold_ad", "zv_common_shop_equipmentrecipe"];
        var gems = Main.Instance.Get<GemShopManager>();
        SetGems(0);
        foreach (var gift in gifts.Concat(gifts))
            Shops.BuyItemToInGame(Common.GetShopData(gift)!);
        Shops.BuyItemToInGame(gems.GetShopData("zv_gem_0")!);
        Shops.BuyItemToInGame(gems.GetShopData("zv_gem_0")!);
        Assert.Equal(50, _stage.Items.Get(CurrencyType.Gem));
        Assert.Equal((false, false), (Common.OnIsBadge.CurrentValue, gems.OnIsBadge.CurrentValue));

        var today = Main.Instance.Get<SaveManager>().GetSaveData().ItemData!.ShopData.SaveData![ShopType.Common].Daily;
        Main.Instance.Reset(ResetCycle.Daily, today);
        Main.Instance.Reset(ResetCycle.Weekly, today + 1);
        Assert.False(Common.GetShopData(gifts[0])!.HasAdRemain);
        Main.Instance.Reset(ResetCycle.Daily, today + 1);
        Assert.True(Common.GetShopData(gifts[0])!.HasAdRemain);
        Assert.Equal((true, true), (Common.OnIsBadge.CurrentValue, gems.OnIsBadge.CurrentValue));
    }

    [Theory]
    [InlineData(ViewLocale.DungeonMine, "zv_common_shop_minepickaxe")]
    [InlineData(ViewLocale.UpgradeArtifact, "zv_common_shop_loot_1")]
    [InlineData(ViewLocale.UpgradeArtifact, "zv_monthly_loot")]
    [InlineData(ViewLocale.UpgradeArtifact, "zv_loot_package_0")]
    [InlineData(ViewLocale.CharacterWorkshop, "zv_daily_equipstone")]
    public void Products_for_locked_places_are_hidden(ViewLocale locale, string product)
    {
        BaseShopHandler[] shops = [Common, Main.Instance.Get<PackageShopManager>(), Main.Instance.Get<SpecialPackageManager>()];
        Assert.Contains(shops.SelectMany(static shop => shop.Shelf), offer => offer.Pid == product);
        SubscribeData.ContentsLocks.Value = new Dictionary<string, bool> { [locale.ToString()] = false };
        Assert.DoesNotContain(shops.SelectMany(static shop => shop.Shelf), offer => offer.Pid == product);
    }

    [Fact]
    public void Offers_priced_in_money_are_paid_with_store_credit()
    {
        SetGems(0);
        var gems = Main.Instance.Get<GemShopManager>().GetShopData("zv_gem_3")!;
        Assert.Equal(4500, Buy(gems, "btnOk"));
        Assert.Equal(4500, Buy(gems, "btnCancel"));
        Assert.Equal(6750, Buy(gems, "btnOk"));
        Assert.Equal((ShopManager.MonthlyCredit - 22000, (BigInteger)220), (Shops.Credit, _stage.Items.Get(CurrencyType.InAppPoint) - _points));

        Buy(Main.Instance.Get<GemShopManager>().GetShopData("zv_gem_6")!, "btnOk");
        Assert.Equal((ShopManager.MonthlyCredit - 22000, 6750), (Shops.Credit, (int)_stage.Items.Get(CurrencyType.Gem)));
        var record = Main.Instance.Get<SaveManager>().GetSaveData().ItemData.ShopData;
        Assert.Equal(2, record.buyCount);

        // Months spent away bring their credit, too.
        var now = TimeUtils.GetCurrentDateTime();
        foreach (var months in new[] { 1, 1, 4 })
            Shops.MonthlyReset(TimeUtils.DateTimeToTimestamp(now.AddMonths(months)));
        Assert.Equal(5 * ShopManager.MonthlyCredit - 22000, Shops.Credit);

        record.Credit!.Left = gems.Model.Price;
        Assert.Equal((9000, 0), (Buy(gems, "btnOk"), Shops.Credit));
    }

    /// <summary>The tests of prices and names find the products there.</summary>
    [Fact]
    public void Every_product_is_a_member_of_PidType() => Assert.Empty(
        Main.Instance.Get<SaveManager>().GetSaveData().ItemData.ShopData.SaveData!.Values.SelectMany(static shop => shop.ShopData ?? [])
            .Select(static record => record.Pid).Except(Enum.GetNames<PidType>()));

    /// <summary>Some offers last a single day, so a month's credit must cover them.</summary>
    [Fact]
    public void A_months_credit_covers_every_offer() => Assert.All(
        Enum.GetNames<PidType>().Select(Shops.FindShopData).OfType<ShopDataContainer>().Where(static product => product.Model.IsForMoney),
        static product => Assert.InRange(product.Model.Price, 1, ShopManager.MonthlyCredit));

    [Fact]
    public void Every_reward_on_sale_has_a_name_and_a_description() => Assert.All(
        Enum.GetNames<PidType>().Select(Shops.FindShopData).OfType<ShopDataContainer>()
            .Select(static product => product.Model).OfType<ShopModel>().SelectMany(static model => model.Rewards),
        static reward => Assert.DoesNotMatch(@"###|\{\d", reward.GetName() + reward.GetDescription()));

    [Fact]
    public void The_daily_shop_has_everything_it_sells_on_its_shelf()
    {
        Main.Instance.Get<INavigationManager>().NavigateTo(ViewLocale.ShopCommon);
        _stage.Step(1);
        Assert.All(Common.Shelf, product => Assert.NotNull(_stage.Screens.Root.Find("slot" + product.Pid)));
    }

    [Fact]
    public void Bundles_disappear_when_bought_and_return_with_their_cycle()
    {
        var (packages, specials) = (Main.Instance.Get<PackageShopManager>(), Main.Instance.Get<SpecialPackageManager>());
        Assert.True(packages.OnIsBadge.CurrentValue);
        foreach (var pid in new[] { "zv_daily_freegem", "zv_weekly_freegem", "zv_monthly_freegem", "zv_daily_energy" })
            Assert.True(Shops.FinalizePurchase(pid, 1, PurchaseSource.Purchase, isAd: false));
        Assert.True(Shops.FinalizePurchase("zv_beginner_product_1", 1, PurchaseSource.Purchase, isAd: false));
        Assert.False(packages.OnIsBadge.CurrentValue);
        _stage.Screens.GoPanel(PanelType.Panel_Shop);
        foreach (var left in new[] { "(3/3)", "(2/3)" })
        {
            _stage.Step(0.1f);
            Assert.EndsWith(left, _stage.Tree.Read("packagezv_daily_equipstone/txtName"));
            Shops.FinalizePurchase("zv_daily_equipstone", 1, PurchaseSource.Purchase, isAd: false);
        }

        Main.Instance.Reset(ResetCycle.Weekly, long.MaxValue);
        Assert.Equal((false, true), (packages.GetShopData("zv_daily_energy")!.CanBuy, packages.GetShopData("zv_weekly_freegem")!.CanBuy));
        Main.Instance.Reset(ResetCycle.Daily, long.MaxValue);
        Assert.Equal((true, false), (packages.GetShopData("zv_daily_energy")!.CanBuy, specials.GetShopData("zv_beginner_product_1")!.CanBuy));
    }

    [Fact]
    public void The_arena_shop_has_a_badge_while_something_is_affordable_and_restocks_each_month()
    {
        var shop = Main.Instance.Get<PvpShop>();
        _stage.Items.Add(CurrencyType.PvpCoin, 9999, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        Assert.True(shop.OnIsBadge.CurrentValue);
        foreach (var offer in shop.Shelf)
            offer.SaveData!.Remain = 0;
        Main.Instance.Reset(ResetCycle.Weekly, long.MaxValue);
        shop.CheckBadge();
        Assert.False(shop.OnIsBadge.CurrentValue);
        Main.Instance.Reset(ResetCycle.Monthly, TimeUtils.GetCurrentTime() + 31 * TimeUtils.OneDayMillisecond);
        Assert.True(shop.OnIsBadge.CurrentValue);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_shortage_leads_to_bundles_and_places_that_are_open(bool isOpen)
    {
        SubscribeData.ContentsLocks.Value =
            new Dictionary<string, bool> { [nameof(ViewLocale.ShopPackage)] = isOpen, [nameof(ViewLocale.DungeonGoldTemple)] = isOpen };
        Shops.FinalizePurchase("zv_beginner_product_1", 1, PurchaseSource.Purchase, isAd: false);
        ((INotices)_stage.Screens).ShowShortage(CurrencyType.Energy, long.MaxValue);
        _stage.Step(0.1f);
        Assert.Equal(isOpen ? ["packagezv_daily_energy"] : [],
            _stage.Tree.Root.All().Where(static node => node.IsShown && node.Name.StartsWith("packagezv_")).Select(static node => node.Name));
        Assert.Equal(isOpen, _stage.Tree.Shows("btnGotoDungeonGoldTemple"));
        _stage.Step(0.5f);
        _stage.Screens.Confirm();
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_LackCurrency));
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(99, true)]
    public void A_shortage_stays_open_and_says_when_there_is_enough(int lacking, bool isShort)
    {
        ((INotices)_stage.Screens).ShowShortage(CurrencyType.GoldTempleTicket, _stage.Items.Get(CurrencyType.GoldTempleTicket) + lacking);
        _stage.Step(0.1f);
        Shops.FinalizePurchase("zv_daily_dungeon", 1, PurchaseSource.Purchase, isAd: false);
        _stage.Step(0.5f);
        Assert.True(_stage.Tree.Shows("packagezv_daily_dungeon"));
        Assert.Equal(isShort ? "Not enough" : CurrencyType.GoldTempleTicket.GetName(), _stage.Tree.Read("PopupLackCurrency/txtTitle"));
    }

    [Theory]
    [InlineData(9, true)]
    [InlineData(2, false)]
    public void A_shortage_leads_to_what_waits_in_a_pass_once_there_are_passes(int chapter, bool leads)
    {
        Main.Instance.Get<StageManager>().Record!.Chapter = chapter;
        ((INotices)_stage.Screens).ShowShortage(CurrencyType.Gem, long.MaxValue);
        _stage.Step(0.1f);
        Assert.Equal(leads, _stage.Tree.Shows("btnGotoMainPopupPass"));
    }

    [Theory]
    [InlineData(CurrencyType.Gold, "btnGotoMainBattle")]
    [InlineData(CurrencyType.MasteryPotion, "btnGotoUpgrade")]
    public void A_shortage_leads_nowhere_where_nothing_is_left_to_win(CurrencyType currency, string button)
    {
        var record = Main.Instance.Get<SaveManager>().GetSaveData().PlayData;
        Assert.True(Leads());
        record.Stage!.ClearAllChapter = true;
        record.Upgrade!.TierInfo = new UpgradeTierInfo(UpgradeTierType.GrandMaster, UpgradeManager.UpgradeTierLimits[UpgradeTierType.GrandMaster]);
        Assert.False(Leads());

        bool Leads()
        {
            ((INotices)_stage.Screens).ShowShortage(currency, long.MaxValue);
            _stage.Step(0.1f);
            return _stage.Tree.Shows(button);
        }
    }

    [Fact]
    public void A_shortage_says_which_shelf_is_empty()
    {
        Assert.Equal((true, true, true), FindLeft());
        Shops.BuyItemToInGame(Common.GetShopData("zv_common_shop_equipmentrecipe")!);
        foreach (var tickets in new[] { "zv_daily_dungeon", "zv_weekly_dungeon", "zv_monthly_dungeon" })
            Shops.FinalizePurchase(tickets, 1, PurchaseSource.Purchase, isAd: false);
        Assert.Equal((false, true, false), FindLeft());

        (bool, bool, bool) FindLeft() => (HasLeft(CurrencyType.EquipmentRecipe, "btnGotoShopCommon"),
            HasLeft(CurrencyType.EquipStone, "btnGotoShopCommon"), HasLeft(CurrencyType.ArsenalTicket, "btnGotoShopPackage"));

        bool HasLeft(CurrencyType currency, string button)
        {
            ((INotices)_stage.Screens).ShowShortage(currency, long.MaxValue);
            _stage.Step(0.1f);
            Assert.True(_stage.Tree.Shows(button));
            var isLeft = !_stage.Tree.Shows(button + "/txtSoldOut");
            _stage.Screens.CloseAllPopup();
            _stage.Step(0.5f);
            return isLeft;
        }
    }

    [Fact]
    public void Tabs_lead_to_their_shop_and_follow_the_scrolling()
    {
        var navigation = Main.Instance.Get<INavigationManager>();
        Assert.True(navigation.NavigateTo(ViewLocale.ShopGem));
        _stage.Step(1);
        var scroll = _stage.Tree.Find<Scroll>("scroll");
        Assert.Equal(4, ChosenTab());
        scroll.Offset = new Vector2(0, 1400);
        Assert.Equal(1, ChosenTab());
        _stage.Tree.Press("tabShop");
        _stage.Step(1);
        Assert.Equal((0, 0), (scroll.Progress, ChosenTab()));
        scroll.Offset = new Vector2(0, 300);
        Assert.Equal(0, ChosenTab());
        _stage.Tree.Press("tabShop");
        _stage.Step(1);
        Assert.Equal(0, scroll.Progress, 0.01f);
    }

    /// <summary>Its tab is lit while an offer is left, then the next shop's tab.</summary>
    [Theory]
    [InlineData(ViewLocale.ShopSpecialPackage, 2)]
    [InlineData(ViewLocale.ShopPackage, 3)]
    public void The_tab_of_the_shop_in_view_is_lit_however_little_it_sells(ViewLocale locale, int tab)
    {
        _stage.EnterLobby();
        var offers = (locale is ViewLocale.ShopPackage
            ? Main.Instance.Get<PackageShopManager>().Shelf
            : Main.Instance.Get<SpecialPackageManager>().Shelf.Concat(Main.Instance.Get<ChapterPackageManager>().Shelf))
            .Where(static offer => offer.CanBuy).ToList();
        foreach (var offer in offers.Skip(1))
            offer.SaveData!.Remain = 0;
        _stage.Screens.GoPanel(PanelType.Panel_Shop);
        _stage.Step(1);
        _stage.Tree.Press("tab" + locale);
        _stage.Step(1);
        Assert.Equal(tab, ChosenTab());
        offers[0].SaveData!.Remain = 0;
        _stage.Step(0.1f);
        Assert.Equal(tab + 1, ChosenTab());
    }

    [Fact]
    public void The_special_offers_tab_disappears_with_the_last_offer_and_returns_with_the_next_chapters()
    {
        _stage.EnterLobby();
        var (specials, record) = (Main.Instance.Get<SpecialPackageManager>(), Main.Instance.Get<StageManager>().Record!);
        (record.Chapter, record.Wave) = (2, 0);
        Assert.True(IsThere());
        foreach (var offer in specials.Shelf.Concat(Main.Instance.Get<ChapterPackageManager>().Shelf))
            offer.SaveData!.Remain = 0;
        Assert.False(IsThere());
        record.Chapter = 3;
        Assert.False(IsThere());
        record.Chapter = 4;
        Assert.True(IsThere());
        Assert.True(_stage.Tree.Shows("packagezv_new_chapter_package_1"));

        bool IsThere()
        {
            _stage.Screens.GoPanel(PanelType.Panel_Main);
            _stage.Step(1);
            _stage.Screens.GoPanel(PanelType.Panel_Shop);
            _stage.Step(1);
            return _stage.Tree.Shows("tabShopSpecialPackage");
        }
    }

    [Fact]
    public void Navigation_to_a_sold_out_shop_starts_at_the_top()
    {
        _stage.EnterLobby();
        foreach (var offer in Main.Instance.Get<PackageShopManager>().Shelf)
            offer.SaveData!.Remain = 0;
        Main.Instance.Get<INavigationManager>().NavigateTo(ViewLocale.ShopPackage);
        _stage.Step(1);
        Assert.Equal((ViewLocale.Shop, 0), (_stage.Screens.GetUIPanel(PanelType.Panel_Shop)!.Locale, _stage.Tree.Find<Scroll>("scroll").Offset.Y));
    }

    [Fact]
    public void A_shelf_shows_the_store_credit_once_it_sells_for_money()
    {
        SubscribeData.ContentsLocks.Value = Enum.GetNames<ViewLocale>().ToDictionary(static locale => locale, static _ => false);
        var shelf =
            _stage.Show(new ShopShelf(Main.Instance.Get<PackageShopManager>(), static () => "This week", 1, ShopWidgets.ProductCard, ResetCycle.Weekly));
        Assert.False(_stage.Tree.Shows("btnCredit"));
        Assert.Equal(TimeUtils.GetStringUntilNextWeek(), _stage.Tree.Read("txtTimer"));
        SubscribeData.ContentsLocks.Value = null;
        shelf.Fill();
        _stage.Step(0.1f);
        Assert.Equal(Shops.Credit.GetFullString(), _stage.Tree.Read("btnCredit/txtAmount"));
        Shops.FinalizePurchase("zv_daily_energy", 1, PurchaseSource.Purchase, isAd: false);
        _stage.Step(0.1f);
        Assert.Equal(Shops.Credit.GetFullString(), _stage.Tree.Read("btnCredit/txtAmount"));
    }

    private int ChosenTab() => _stage.Screens.Root.All().OfType<TabButtonGroup>().First(static tabs => tabs.IsShown).Selected.Value;

    private int Buy(ShopDataContainer product, string answer)
    {
        Shops.BuyItemToInApp(product);
        _stage.Step(0.1f);
        _stage.Tree.Press("PopupNotice/" + answer);
        _stage.Step(0.1f);
        _stage.Screens.CloseAllPopup();
        _stage.Step(0.2f);
        return (int)_stage.Items.Get(CurrencyType.Gem);
    }

    private void SetGems(int gems)
    {
        _stage.Items.Use(CurrencyType.Gem, _stage.Items.Get(CurrencyType.Gem), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        _stage.Items.Add(CurrencyType.Gem, gems, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
    }
}
