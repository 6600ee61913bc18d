namespace Quorvane.Tests.Ui;

/// <summary>The popups that sell, exchange, open and grant items.</summary>
public sealed class TradeTests
{
    [Theory]
    [InlineData(300, 1000, null, 3, 1)]
    [InlineData(300, 200, null, 0, 0)]
    [InlineData(300, 3000, 2, 2, 1)]
    [InlineData(300, 3000, 0, 0, 0)]
    [InlineData(0, 5, null, 5, 1)]
    public void The_amount_is_limited_to_what_the_player_can_pay(int need, int have, int? limit, int max, int first)
    {
        var amount = new AmountController();
        amount.SetData(need, have, limit);
        Assert.Equal((max, first), ((int)amount.Max, (int)amount.Current));
        amount.ChangeValue(-3);
        Assert.Equal(first, amount.Current);
        amount.ChangeValue(99);
        Assert.Equal(max, amount.Current);
    }

    [Fact]
    public void The_slider_stays_at_the_chosen_amount_while_it_is_dragged()
    {
        using var stage = new Stage();
        var amount = new AmountController();
        amount.SetData(1, 4);
        stage.Show(amount.Build());
        var slider = stage.Tree.Find<Slider>("slider");
        foreach (var (hand, thumb) in new[] { (0.7f, 0.75f), (0.8f, 0.75f), (0.3f, 0.25f), (0, 0.25f) })
        {
            slider.Value = hand;
            stage.Step(0.1f);
            Assert.Equal(thumb, slider.Value);
        }
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_whole_artifact_in_a_chance_list_has_no_amount(bool isFragment, bool hasAmount)
    {
        using var stage = new GameStage();
        var artifact = new ArtifactItem { SubType = ArtifactType.HunterBoots, IsFragment = isFragment, Amount = 1 };
        stage.Screens.Pop<PopupGetChanceInfo>(popup => popup.SetData(static () => "Chest", [KeyValuePair.Create<ItemBase, float>(artifact, 0.5f)]));
        stage.Step(0.1f);
        Assert.Equal(hasAmount, stage.Tree.Shows("txtAmount"));
    }

    [Fact]
    public void The_details_of_whetstones_show_how_many_are_in_the_bag()
    {
        using var stage = new GameStage();
        var equipment = Main.Instance.Get<EquipmentManager>();
        var owned = equipment.Promotions[0];
        stage.Screens.ShowItemDetailInfo(EquipmentManager.GeneratePromotion(owned.EquipmentKey, owned.Tier, 77));
        stage.Step(0.1f);
        Assert.Equal(Lang.K.main_popup_item_detail_info_txt_amount(owned.Amount.GetUnitString()), stage.Tree.Read("txtItemAmount"));
    }

    [Fact]
    public void Buying_grants_and_pays()
    {
        using var stage = new GameStage();
        var pickaxes = stage.Items.Get(CurrencyType.MinePickaxe);
        stage.Screens.PopBuy(new CurrencyItem(CurrencyType.MinePickaxe, 10), CurrencyType.Gem, 300);
        stage.Tree.Press("btnPlus");
        stage.Tree.Press("btnPlus");
        Assert.Equal("900", stage.Tree.Read("txtPrice"));
        Assert.True(stage.Tree.Press("btnBuy"));
        Assert.Equal(2360, stage.Items.Get(CurrencyType.Gem));
        Assert.Equal(pickaxes + 30, stage.Items.Get(CurrencyType.MinePickaxe));
        Assert.False(stage.Screens.IsPopupOpen(PopupType.Popup_Buy));
    }

    [Fact]
    public void An_unaffordable_price_leads_to_where_there_is_more()
    {
        using var stage = new GameStage();
        BigInteger? bought = null;
        stage.Screens.PopBuy(new CurrencyItem(CurrencyType.MinePickaxe, 1), CurrencyType.Gem, 5000, buy: quantity => bought = quantity);
        stage.Tree.Press("btnBuy");
        Assert.Null(bought);
        Assert.True(stage.Screens.IsPopupOpen(PopupType.Popup_LackCurrency));
        Assert.Equal(CurrencyType.Gem.GetName(), stage.Tree.Read("txtTitleItemName"));
    }

    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 0)]
    public void Tickets_are_spent_only_if_something_was_granted(bool canGrant, int spent)
    {
        using var stage = new GameStage();
        TicketPools.All.Insert(0, new SampleTickets { CanGrant = canGrant });
        var before = stage.Items.Get(CurrencyType.EquipSummonTicketA);
        stage.Screens.Pop<PopupUseItem>(static popup => popup.SetData(new CurrencyItem(CurrencyType.EquipSummonTicketA, 9)));
        stage.Tree.Press("btnPlus");
        stage.Tree.Press("btnPlus");
        stage.Tree.Press("btnUse");
        Assert.Equal(before - spent, stage.Items.Get(CurrencyType.EquipSummonTicketA));
        Assert.Equal(canGrant, stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));
        Assert.Equal(!canGrant, stage.Screens.IsPopupOpen(PopupType.Popup_UseItem));
    }

    [Fact]
    public void A_box_that_would_hold_nothing_yet_stays_closed_and_unsold()
    {
        using var stage = new GameStage();
        Main.Instance.Get<StageManager>().Record!.Chapter = ContentLevels.ShardChapter - 1;
        var boxes = stage.Items.Get(CurrencyType.EquipStone_2Hour);
        stage.Screens.Pop<PopupUseItem>(popup => popup.SetData(new CurrencyItem(CurrencyType.EquipStone_2Hour, boxes)));
        stage.Tree.Press("btnUse");

        Assert.Equal(boxes, stage.Items.Get(CurrencyType.EquipStone_2Hour));
        Assert.DoesNotContain(Main.Instance.Get<CommonShopManager>().Shelf, static product => product.Pid == "zv_common_shop_equipstone_0");
    }

    [Fact]
    public void Opening_boxes_from_the_bag_updates_the_bag()
    {
        using var stage = new GameStage();
        var currencies = Main.Instance.Get<CurrencyManager>();
        currencies.Add(CurrencyType.Gold_8Hour, 1);
        Assert.True(currencies.IsBadgeInventory.CurrentValue);
        var (boxes, gold) = (stage.Items.Get(CurrencyType.Gold_8Hour), stage.Items.Get(CurrencyType.Gold));
        var worth = currencies.GetUsableReward(CurrencyType.Gold_8Hour)[0].Amount;
        stage.Screens.Pop(PopupType.Popup_Inventory);
        stage.Step(0.1f);
        Assert.False(currencies.IsBadgeInventory.CurrentValue);
        var cell = stage.Screens.Root.All().OfType<UIButton>().Where(static button => button.Name == "btnSelect").ElementAt(3);
        Assert.Equal("x" + boxes, cell.Find("txtAmount") is Label amount ? amount.Text : null);
        cell.Press();
        stage.Tree.Press("btnMax");
        Assert.True(stage.Tree.Press("btnUse"));
        Assert.Equal(gold + worth * boxes, stage.Items.Get(CurrencyType.Gold));
        Assert.Equal(0, stage.Items.Get(CurrencyType.Gold_8Hour));
    }

    [Fact]
    public void Boxes_show_certain_rewards_for_all_and_random_ones_for_one()
    {
        using var stage = new GameStage();
        stage.Screens.Pop<PopupUseItem>(static popup => popup.SetData(new CurrencyItem(CurrencyType.RandomRewardBox, 2)));
        stage.Tree.Press("btnPlus");
        stage.Step(0.1f);
        var amounts = stage.Tree.Find<Scroll>("rewardScrollRect").All().OfType<Label>()
            .Where(static label => label.Name == "txtAmount").Select(static label => label.Text).ToList();
        // Gems are certain, energy isn't.
        Assert.Contains("x10~40", amounts);
        Assert.Contains("x1~5", amounts);
    }

    [Fact]
    public void A_ticket_becomes_what_is_picked()
    {
        using var stage = new GameStage();
        TicketPools.All.Insert(0, new SampleTickets());
        var (tickets, gems) = (stage.Items.Get(CurrencyType.WeaponSelectionTicketA), stage.Items.Get(CurrencyType.Gem));
        stage.Screens.Pop<PopupSelectItem>(static popup => popup.SetData(CurrencyType.WeaponSelectionTicketA));
        Assert.False(stage.Tree.Press("btnConfirm"));
        ((Button)stage.Tree.Find<Scroll>("selectScroll").All().Where(static node => node.Name == "btnSelect").ElementAt(1)).Press();
        stage.Tree.Press("btnConfirm");
        Assert.Equal((tickets - 1, gems + 1), (stage.Items.Get(CurrencyType.WeaponSelectionTicketA), stage.Items.Get(CurrencyType.Gem)));
    }

    [Fact]
    public void Rewards_appear_one_by_one_and_a_tap_shows_the_rest()
    {
        using var stage = new GameStage();
        stage.World.HoldTime();
        stage.Screens.PopGetReward([.. Enumerable.Range(1, 20).Select(static amount => new CurrencyItem(CurrencyType.Gold, amount)),
            new CurrencyItem(CurrencyType.InAppPoint, 5)]);
        stage.Step(0.1f);
        Assert.InRange(Revealed(), 2, 5);
        stage.Tree.Press("btnSkip");
        stage.Step(0.1f);
        Assert.Equal(20, Revealed());
        stage.Tree.Press("btnClose");
        Assert.True(stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));
        stage.Step(0.2f);
        stage.Tree.Press("btnClose");
        Assert.False(stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));

        // Rewards that arrive while others are shown join them; later ones don't.
        foreach (var (amount, together) in new[] { (1, 1), (2, 2) })
        {
            stage.Screens.PopGetReward(new CurrencyItem(CurrencyType.Gem, amount));
            stage.Step(0.5f);
            Assert.Equal(together, Revealed());
        }

        int Revealed() => stage.Screens.Root.All().Count(static node => node is { Name: "btnSelect", Opacity: > 0, IsShown: true });
    }

    [Fact]
    public void A_reel_stops_on_its_result()
    {
        using var stage = new Stage();
        var reel = stage.Show(new SlotMachineSlot { IsInfinityWait = true }.Sized(200, 300));
        reel.Initialize(["Sword", "Bow"], "Dagger", SlotStopStyle.EaseOut);
        reel.StartSlot(3, 30);
        stage.Step(5);
        Assert.True(reel.IsRunning);
        reel.IsInfinityWait = false;
        stage.Step(1);
        Assert.False(reel.IsRunning);
        Assert.NotEqual(Stopped("Dagger"), Stopped("Shield"));

        byte[] Stopped(string result)
        {
            reel.Initialize(["Sword", "Bow"], result, SlotStopStyle.Instant);
            reel.StartSlot(1, 30);
            stage.Step(1);
            using var picture = stage.Tree.TakePicture(270);
            return picture.PeekPixels().GetPixelSpan().ToArray();
        }
    }
}
