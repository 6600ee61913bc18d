using Quorvane.Tests.Events;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Shop;

public sealed class EquipmentShopTests : IDisposable
{
    private readonly GameStage _stage = new();

    /// <summary>Starts as if no advanced box had been opened yet.</summary>
    public EquipmentShopTests() => Shop.SummonSaveData.At = 0;

    private static readonly CurrencyType[] Keys = [CurrencyType.EquipCommonKey, CurrencyType.EquipGoldenKey, CurrencyType.EquipLegendaryKey];

    private static EquipmentShopManager Shop => Main.Instance.Get<EquipmentShopManager>();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(CurrencyType.EquipCommonKey, 7, 7, CurrencyType.EquipCommonKey, 7)]
    [InlineData(CurrencyType.EquipCommonKey, 0, 1, CurrencyType.Gem, 80)]
    [InlineData(CurrencyType.EquipGoldenKey, 25, 10, CurrencyType.EquipGoldenKey, 10)]
    [InlineData(CurrencyType.EquipGoldenKey, 0, 1, CurrencyType.EquipGoldenKey, 1)]
    [InlineData(CurrencyType.EquipLegendaryKey, 10, 10, CurrencyType.EquipLegendaryKey, 10)]
    [InlineData(CurrencyType.EquipLegendaryKey, 9, 10, CurrencyType.Gem, 3000)]
    public void Boxes_cost_keys_or_gems_but_never_both(CurrencyType key, int keys, int boxes, CurrencyType currency, int price)
    {
        SetAmount(key, keys);
        var offer = OfferFor(key);

        Assert.Equal((boxes, currency, price), (offer.Count, offer.Currency, offer.Price));
    }

    [Fact]
    public void Opening_pays_once_and_grants_every_box()
    {
        SetAmount(CurrencyType.EquipLegendaryKey, 12);
        var owned = Main.Instance.Get<EquipmentManager>().Inventory.Count;

        Assert.Equal(10, Shop.Open(Shop.GetLegendaryOffer(10)).Count);
        Assert.Equal(2, _stage.Items.Get(CurrencyType.EquipLegendaryKey));
        Assert.Equal(owned + 10, Main.Instance.Get<EquipmentManager>().Inventory.Count);

        SetAmount(CurrencyType.Gem, 2999);
        Assert.Empty(Shop.Open(Shop.GetLegendaryOffer(10)));
        Assert.Equal((2999, 2, 10), ((int)_stage.Items.Get(CurrencyType.Gem), (int)_stage.Items.Get(CurrencyType.EquipLegendaryKey), Shop.SummonSaveData.Lt));
    }

    [Theory]
    [InlineData(CurrencyType.EquipCommonKey, 100)]
    [InlineData(CurrencyType.EquipGoldenKey, 300)]
    [InlineData(CurrencyType.EquipLegendaryKey, 500)]
    public void Boxes_count_for_the_rush_event_and_keys_light_the_badge(CurrencyType key, int points)
    {
        SampleEvents.Run();
        (Shop.SummonSaveData.AdvancedFree, Shop.SummonSaveData.AdvancedAd, Shop.SummonSaveData.HeroAd) = (0, 0, 0);
        foreach (var other in Keys)
            SetAmount(other, 0);
        Assert.False(Shop.OnIsBadge.CurrentValue);
        SetAmount(key, 10);
        Assert.True(Shop.OnIsBadge.CurrentValue);
        Shop.Open(OfferFor(key));
        Assert.Equal(points,
            Main.Instance.Get<RushEventManager>().GetEventData(MainEventType.RushSummonEquip)!.GetContent<EventStepQuestHandler>()!.TotalPoint);
    }

    [Theory]
    [InlineData(BoxType.Common)]
    [InlineData(BoxType.Hero)]
    [InlineData(BoxType.Legendary)]
    public void Possible_contents_of_a_box_are_listed_with_their_chances_best_first(BoxType box)
    {
        var chances = SummonChances.Of(box, Main.Instance.Get<EquipmentManager>());
        Assert.Equal(1, chances.SelectMany(static row => row.Entries).Sum(static entry => entry.Value), 0.0001f);
        Assert.Equal(chances.OrderByDescending(static row => row.Tier), chances);
    }

    [Fact]
    public void The_first_boxes_are_generous_and_later_ones_guarantee_good_pieces()
    {
        Assert.Equal((EquipmentKey.Sword_Normal_1, Tier.C),
            OpenBox(CurrencyType.EquipCommonKey) is EquipmentItem sword ? (sword.EquipmentKey, sword.Tier) : default);
        Assert.Equal(10, Shop.SummonSaveData.AdvancedRemain);
        Assert.Equal((EquipmentSlotType.Weapon, Tier.A),
            OpenBox(CurrencyType.EquipGoldenKey) is EquipmentItem weapon ? (weapon.SubSlotType, weapon.Tier) : default);

        AssertWithin(10, CurrencyType.EquipCommonKey, static item => item is EquipmentItem { Tier: Tier.C });
        AssertWithin(10, CurrencyType.EquipGoldenKey, static item => item is EquipmentItem { Tier: Tier.B });
        AssertWithin(10, CurrencyType.EquipLegendaryKey, static item => item is EquipmentItem { Tier: Tier.A });
        AssertWithin(60, CurrencyType.EquipLegendaryKey,
            static item => item is EquipmentItem { Tier: Tier.A, IsSuperior: true } && Shop.SummonSaveData.LegendRemain == 10);
    }

    [Fact]
    public void Free_and_ad_paid_boxes_return_once_a_day()
    {
        _stage.Screens.GoPanel(PanelType.Panel_Shop);
        _stage.Step(0.1f);
        Assert.False(_stage.Tree.Shows("btnAdvancedAd"));
        Assert.True(PressAndClose("btnAdvancedFree"));
        Assert.True(PressAndClose("btnAdvancedAd") && PressAndClose("btnAdvancedAd") && PressAndClose("btnAdvancedAd"));
        Assert.False(PressAndClose("btnAdvancedAd"));
        Assert.Equal(4, Shop.SummonSaveData.At);
        Assert.True(PressAndClose("btnHeroAd"));
        foreach (var key in Keys)
            SetAmount(key, 0);
        SetAmount(CurrencyType.Gem, 3000);
        _stage.Step(0.1f);
        Assert.False(Shop.OnIsBadge.CurrentValue || _stage.Tree.HasBadge("btnLegendaryTen"));

        Main.Instance.Reset(ResetCycle.Daily, Shop.SummonSaveData.Daily);
        Assert.Equal((0, 0, 0), (Shop.SummonSaveData.AdvancedFree, Shop.SummonSaveData.AdvancedAd, Shop.SummonSaveData.HeroAd));
        Main.Instance.Reset(ResetCycle.Daily, Shop.SummonSaveData.Daily + 1);
        Assert.Equal((1, 3, 1), (Shop.SummonSaveData.AdvancedFree, Shop.SummonSaveData.AdvancedAd, Shop.SummonSaveData.HeroAd));
        Assert.True(Shop.OnIsBadge.CurrentValue);
    }

    [Fact]
    public void The_result_is_shown_piece_by_piece_and_offers_the_same_again()
    {
        SetAmount(CurrencyType.EquipLegendaryKey, 20);
        _stage.Screens.GoPanel(PanelType.Panel_Shop);
        _stage.Step(0.1f);
        _stage.Tree.Press("btnLegendaryTen");
        _stage.Step(0.5f);
        Assert.False(_stage.Tree.Press("PopupSummonResultFixedGrid/btnSelect"));
        _stage.Step(0.5f);
        Assert.False(_stage.Tree.Shows("btnRetry"));
        _stage.Step(9);
        Assert.True(_stage.Tree.Press("btnRetry"));
        Assert.Equal(0, _stage.Items.Get(CurrencyType.EquipLegendaryKey));
        _stage.Step(0.5f);
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_SummonResult_Equipment));
        Assert.False(_stage.Tree.Press("PopupSummonResultFixedGrid/btnSelect"));
    }

    [Fact]
    public void One_legendary_box_is_opened_for_one_key_however_many_there_are()
    {
        SetAmount(CurrencyType.EquipLegendaryKey, 6);
        _stage.Screens.GoPanel(PanelType.Panel_Shop);
        _stage.Step(0.1f);
        Assert.True(PressAndClose("btnLegendaryOne"));
        Assert.Equal(5, _stage.Items.Get(CurrencyType.EquipLegendaryKey));
    }

    private bool PressAndClose(string button)
    {
        var isPressed = _stage.Tree.Press(button);
        _stage.Step(3);
        _stage.Screens.CloseAllPopup();
        _stage.Step(0.2f);
        return isPressed;
    }

    private static SummonOffer OfferFor(CurrencyType key, int boxes = 10) => key switch
    {
        CurrencyType.EquipCommonKey => Shop.GetAdvancedOffer(),
        CurrencyType.EquipGoldenKey => Shop.GetHeroOffer(),
        _ => Shop.GetLegendaryOffer(boxes),
    };

    private ItemBase OpenBox(CurrencyType key)
    {
        SetAmount(key, 1);
        return Assert.Single(Shop.Open(OfferFor(key, 1)));
    }

    /// <summary>Opens many boxes one by one; good items must come at least as often as promised.</summary>
    private void AssertWithin(int max, CurrencyType key, Func<ItemBase, bool> isGood)
    {
        var (longest, since) = (0, 0);
        for (var box = 0; box < 400; box++)
        {
            since++;
            if (!isGood(OpenBox(key)))
                continue;
            longest = Math.Max(longest, since);
            since = 0;
        }
        Assert.InRange(longest, 1, max);
    }

    private void SetAmount(CurrencyType currency, int amount)
    {
        _stage.Items.Use(currency, _stage.Items.Get(currency), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        _stage.Items.Add(currency, amount, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
    }
}
