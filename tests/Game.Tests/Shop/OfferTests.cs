using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Shop;

public sealed class OfferTests : IDisposable
{
    private readonly GameStage _stage = new();

    private static ShopManager Shops => Main.Instance.Get<ShopManager>();

    private static TimeLimitedPackageManager Offers => Main.Instance.Get<TimeLimitedPackageManager>();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_welcome_package_unlocks_one_day_per_reset_and_pays_each_day_once()
    {
        var packages = Main.Instance.Get<FirstPurchasePackageManager>();
        var recipes = _stage.Items.Get(CurrencyType.EquipmentRecipe);
        Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt.FirstPurchase!.IsPoped = false;
        packages.CheckBadge();
        Assert.True(packages.OnIsBadge.CurrentValue);
        packages.MarkSeen();
        Assert.False(packages.OnIsBadge.CurrentValue, "A seen offer lights no badge.");
        Assert.True(Buy("zv_first_purchase_1"));
        Assert.True(packages.OnIsBadge.CurrentValue);
        Assert.False(Buy("zv_first_purchase_1"));
        Assert.Equal((recipes, 143000), (_stage.Items.Get(CurrencyType.EquipmentRecipe), (int)Shops.Credit));

        Assert.Empty(packages.ObtainReward(1, 2));
        Assert.Equal(3, packages.ObtainReward(1, 1).Count);
        Assert.Empty(packages.ObtainReward(1, 1));
        packages.Reset(ResetCycle.Daily, long.MaxValue - 9);
        packages.Reset(ResetCycle.Daily, long.MaxValue - 9);
        Assert.Equal(2, packages.GetUnlockedDay(1));
        packages.Reset(ResetCycle.Daily, long.MaxValue - 8);
        packages.Reset(ResetCycle.Daily, long.MaxValue - 7);
        Assert.Contains(packages.ObtainReward(1, 3), static reward => reward is EquipmentItem { Tier: Tier.A, IsSuperior: true });
        Assert.False(packages.IsAllRewardClaimed(1));
        Assert.Equal(recipes + 16, _stage.Items.Get(CurrencyType.EquipmentRecipe));
        packages.ObtainReward(1, 2);
        Assert.Equal((true, false), (packages.IsAllRewardClaimed(1), packages.OnIsBadge.CurrentValue));
        Assert.True(Buy("zv_first_purchase_2") && packages.OnIsBadge.CurrentValue);
    }

    /// <summary>The purchase window shows it on its ribbon.</summary>
    [Fact]
    public void A_ribbon_has_room_for_each_offers_name_in_each_language()
    {
        var (name, misfits) = ("", new List<string>());
        var title = _stage.Show(Widgets.Ribbon(() => name)).All().OfType<Label>().Single();
        foreach (var language in Enum.GetValues<LanguageCode>())
        {
            Lang.SetLanguage(language);
            foreach (var offer in Enum.GetNames<PidType>().Select(Shops.FindShopData).OfType<ShopDataContainer>().Where(static offer => offer.Model.IsForMoney))
            {
                name = offer.Model.GetName();
                _stage.Tree.Refresh();
                if (!title.Fits)
                    misfits.Add($"{language}: {name}");
            }
        }
        Assert.True(misfits.Count == 0, string.Join('\n', misfits));
    }

    [Fact]
    public void The_welcome_packages_close_when_nothing_more_can_be_claimed_today()
    {
        _stage.EnterLobby();
        Assert.True(Buy("zv_first_purchase_1"));
        Assert.True(Buy("zv_first_purchase_2"));
        var days = _stage.Screens.Pop(PopupType.Popup_FirstPurchasePackage)!.All().OfType<Button>().Where(static button => button.Name == "btnGet").ToList();
        _stage.Step(0.6f);
        days[2].Press();
        _stage.Step(0.1f);
        Assert.Equal(Lang.K.main_popup_7dayquest_lock_notice(2), _stage.Tree.Read("txtMessage"));
        foreach (var isLast in new[] { false, true })
        {
            _stage.Step(0.6f);
            Assert.True(days[0].Press());
            _stage.Step(0.6f);
            Assert.Equal(!isLast, _stage.Screens.IsPopupOpen(PopupType.Popup_FirstPurchasePackage));
        }
    }

    [Fact]
    public void New_unlocks_are_announced_before_an_offer()
    {
        _stage.EnterLobby();
        var window = _stage.Screens.Pop(PopupType.Popup_Status)!;
        _stage.Step(0.5f);
        var play = Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt!;
        play.FirstPurchase!.IsPoped = false;
        play.UnlockGuide.Remove(ViewLocale.DungeonCatacomb);
        _stage.Screens.ClosePopup(window);
        _stage.Step(0.5f);
        Assert.IsType<PopupContentOpen>(_stage.Screens.GetTopPopup());
    }

    [Fact]
    public void Good_equipment_triggers_offers_that_expire()
    {
        AddEquipment(EquipmentKey.Amulet_Superior_0);
        Assert.Equal(["zv_time_equip_slot_amulet", "zv_time_superior_amulet1"], Offers.Offers.Select(static offer => offer.Pid));
        Assert.False(Offers.Activate("zv_time_equip_slot_amulet"));
        Assert.True(Offers.OnIsBadge.CurrentValue && HasBadgeAfterRestart());
        Offers.MarkSeen();
        Assert.False(Offers.OnIsBadge.CurrentValue || HasBadgeAfterRestart());

        AdvanceTime(TimeSpan.FromHours(2));
        Assert.Equal("zv_time_superior_amulet1", Assert.Single(Offers.Offers).Pid);
        AdvanceTime(TimeSpan.FromHours(23));
        Assert.Empty(Offers.Offers);

        Assert.False(Offers.Activate("zv_time_superior_amulet1"));
        Assert.True(Offers.Activate("zv_time_superior_amulet1", isForced: true));
        Assert.True(Offers.Activate("zv_time_equip_slot_amulet"));
        Assert.True(Buy("zv_time_equip_slot_amulet"));
        Assert.False(Offers.Activate("zv_time_equip_slot_amulet", isForced: true));
        Assert.Single(Offers.Offers);
    }

    [Fact]
    public void Missing_recipes_for_an_ascension_trigger_an_offer()
    {
        var equipment = Main.Instance.Get<EquipmentManager>();
        var piece = (EquipmentItem)equipment.Add(equipment.GenerateEquipment(EquipmentKey.Sword_Superior_0, Tier.SS, 0)!)[0];
        piece.SaveData.Level = piece.MaxLevel;
        _stage.Items.Use(CurrencyType.EquipmentRecipe, _stage.Items.Get(CurrencyType.EquipmentRecipe),
            ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        while (piece.AscensionPrice <= 10)
        {
            piece.AscensionUp();
            piece.SaveData.Level = piece.MaxLevel;
        }

        equipment.FinishInspection(piece);

        Assert.StartsWith("zv_equipmentup_", Assert.Single(Offers.Offers).Pid);
    }

    [Theory]
    [InlineData(10, null)]
    [InlineData(15, "zv_equipmentup_0")]
    [InlineData(16, "zv_equipmentup_1")]
    [InlineData(35, "zv_equipmentup_1")]
    [InlineData(36, "zv_equipmentup_2")]
    public void The_more_recipes_are_lacking_the_larger_the_offer(int lacking, string? offer)
    {
        Offers.OfferRecipes(lacking);
        Assert.Equal(offer, Offers.Offers.SingleOrDefault()?.Pid);
    }

    [Fact]
    public void Merging_a_superior_piece_beyond_its_first_grade_triggers_an_offer()
    {
        var equipment = Main.Instance.Get<EquipmentManager>();
        var pieces = new Stack<EquipmentItem>(Enumerable.Range(0, 12).Select(_ =>
            (EquipmentItem)equipment.Add(equipment.GenerateEquipment(EquipmentKey.Sword_Superior_0, Tier.A, 0)!)[0]));
        AdvanceTime(TimeSpan.FromDays(2));
        var piece = pieces.Pop();
        foreach (var offers in new[] { 0, 1 })
        {
            piece = equipment.Merge(piece, [.. Enumerable.Range(0, piece.TierUpIngredientCount).Select(_ => pieces.Pop())])!.Value.Merged;
            Assert.Equal(offers, Offers.Offers.Count);
        }
    }

    [Fact]
    public void The_lobby_shows_a_new_offer_once_and_the_offer_closes_when_it_is_bought()
    {
        _stage.EnterLobby();
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_TimelimitPackage));
        Offers.OfferRecipes(20);
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Press("PopupTimelimitPackage/btnBuy"));
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Press("PopupNotice/btnOk"));
        _stage.Step(0.2f);
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_TimelimitPackage));
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));
    }

    [Fact]
    public void The_window_switches_to_a_new_offer_and_scrolls_to_its_tab()
    {
        _stage.EnterLobby();
        AddEquipment(EquipmentKey.Amulet_Superior_0);
        AddEquipment(EquipmentKey.Sword_Superior_0);
        AddEquipment(EquipmentKey.Helmet_Superior_0);
        _stage.Step(0.5f);
        var bought = Offers.Offers[^1];
        Assert.True(IsTabInView(bought));

        Assert.True(Buy(bought.Pid));
        Offers.OfferRecipes(20);
        _stage.Step(0.5f);

        Assert.Equal(Offers.Offers[^1].Model.GetName(), _stage.Tree.Read("txtPackageName"));
        Assert.True(IsTabInView(Offers.Offers[^1]));
        Assert.False(Offers.HasNewOffer);

        bool IsTabInView(ShopDataContainer offer) =>
            _stage.Tree.Find<Scroll>("packageTabList") is var tabs
                && _stage.Tree.Find<Button>("tab" + offer.Pid).RectOn(tabs) is { Left: >= 0 } bounds
                && bounds.Right <= tabs.Width;
    }

    [Fact]
    public void A_subscription_pays_once_a_day_until_it_ends()
    {
        var subscriptions = Main.Instance.Get<SubscribeManager>();
        var month = subscriptions.Subscriptions[1];
        Assert.Empty(subscriptions.ClaimDailyRewards());
        // The hour of the purchase doesn't matter.
        AdvanceTime(TimeUtils.GetCurrentDateTime().Date.AddHours(39) - TimeUtils.GetCurrentDateTime());
        var gems = _stage.Items.Get(CurrencyType.Gem);
        Assert.True(Buy(month.Pid));
        Assert.False(Buy(month.Pid));
        Assert.Equal(1500, _stage.Items.Get(CurrencyType.Gem) - gems);
        Assert.Equal((27, true), (month.RemainDay, subscriptions.OnIsBadge.CurrentValue));
        Assert.Equal(5, subscriptions.ClaimDailyRewards().Count);
        Assert.Empty(subscriptions.ClaimDailyRewards());

        Assert.False(subscriptions.OnIsBadge.CurrentValue);
        AdvanceTime(TimeSpan.FromDays(27));
        subscriptions.DailyReset(TimeUtils.GetCurrentTime());
        Assert.True(subscriptions.OnIsBadge.CurrentValue);
        Assert.Equal((0, 5), (month.RemainDay, subscriptions.ClaimDailyRewards().Count));
        AdvanceTime(TimeUtils.GetCurrentDateTime().Date.AddDays(1) - TimeUtils.GetCurrentDateTime());
        subscriptions.DailyReset(TimeUtils.GetCurrentTime());
        Assert.Empty(subscriptions.ClaimDailyRewards());
        Assert.True(month.CanBuy);
    }

    [Fact]
    public void One_subscription_can_be_claimed_without_the_other()
    {
        var subscriptions = Main.Instance.Get<SubscribeManager>();
        Assert.All(subscriptions.Subscriptions, static subscription => Assert.True(Buy(subscription.Pid)));
        Assert.Equal(2, subscriptions.ClaimDailyRewards(subscriptions.Subscriptions[0]).Count);
        Assert.Equal([false, true], subscriptions.Subscriptions.Select(static subscription => subscription.HasDailyReward));
        _stage.Screens.Pop(PopupType.Popup_Subscription);
        _stage.Step(0.1f);
        Assert.Equal(Lang.K.main_popup_subscription_remainday(28), _stage.Tree.Read("packageEnergyMonthly/txtRemainDay"));
    }

    private static bool Buy(string pid) => Shops.FinalizePurchase(pid, 1, PurchaseSource.Purchase, isAd: false);

    private void AddEquipment(EquipmentKey key) => _stage.Items.Add(new RewardData(ItemType.Equipments, key.ToString(), 1, Tier.A, 0),
        ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);

    private static void AdvanceTime(TimeSpan time)
    {
        TimeUtils.UpdateServerTime(TimeUtils.GetCurrentTime() + (long)time.TotalMilliseconds);
        Offers.CheckExpirations();
    }

    private static bool HasBadgeAfterRestart()
    {
        var saves = Main.Instance.Get<SaveManager>();
        using var offers = new TimeLimitedPackageManager(Main.Instance.Get<ItemManager>(),
            Main.Instance.Get<StageManager>(), Main.Instance.Get<EquipmentManager>(), saves);
        offers.InitSaveData(saves.GetSaveData(), Main.Instance.Get<StatManager>().StatData);
        return offers.HasNewOffer;
    }
}
