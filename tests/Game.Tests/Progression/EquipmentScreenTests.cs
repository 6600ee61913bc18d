using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public class EquipmentScreenTests
{
    [Fact]
    public void A_piece_is_worn_upgraded_and_merged_from_its_popup()
    {
        using var stage = new GameStage();
        var equipment = Main.Instance.Get<EquipmentManager>();
        var bow = (EquipmentItem)equipment.Add(equipment.GenerateEquipment(EquipmentKey.Bow_Superior_0, Tier.SS, 0)!)[0];
        stage.Screens.Pop<PopupEquipmentInfo>(popup => popup.SetData(bow));
        stage.Step(0.5f);

        Assert.True(stage.Tree.Press("btnUpgradeAll"));
        Assert.Equal($"{bow.MaxLevel}/{bow.MaxLevel}", stage.Tree.Read("txtEquipLevel"));
        Assert.True(stage.Tree.Press("btnLock"));
        Assert.True(bow.IsLocked);
        Assert.True(stage.Tree.Press("btnEquip"));
        stage.Step(0.5f);
        Assert.True(stage.Tree.Press("btnOk"));
        stage.Step(0.5f);

        Assert.Same(bow, equipment.GetSlotEquipment(EquipmentSlotType.Weapon));
        Assert.False(stage.Screens.IsPopupOpen(PopupType.Popup_EquipmentInfo));
    }

    [Fact]
    public void After_a_reset_the_window_shows_the_returned_piece()
    {
        using var stage = new GameStage();
        var equipment = Main.Instance.Get<EquipmentManager>();
        var bow = (EquipmentItem)equipment.Add(equipment.GenerateEquipment(EquipmentKey.Bow_Superior_0, Tier.A, 2)!)[0];
        bow.SetLevel(7);
        stage.Screens.Pop<PopupEquipmentInfo>(popup => popup.SetData(bow));
        foreach (var button in new[] { "btnDowngrade", "tabDownGrade", "btnAction" })
        {
            stage.Step(0.5f);
            Assert.True(stage.Tree.Press(button), button);
        }
        stage.Step(0.5f);
        stage.ClosePopup();
        stage.Step(0.5f);

        Assert.Equal("1/10", stage.Tree.Read("txtEquipLevel"));
        Assert.DoesNotContain("(", stage.Tree.Read("txtDefaultStat1"));
        Assert.True(stage.Tree.Press("btnUpgrade"));
        Assert.Equal(2, equipment.Inventory[^1].Level);
    }

    [Fact]
    public void A_window_still_shows_its_piece_after_a_reset_preview()
    {
        using var stage = new GameStage();
        var equipment = Main.Instance.Get<EquipmentManager>();
        var bow = (EquipmentItem)equipment.Add(equipment.GenerateEquipment(EquipmentKey.Bow_Superior_0, Tier.S, 0)!)[0];
        bow.SetLevel(7);
        stage.Screens.Pop<PopupEquipmentInfo>(popup => popup.SetData(bow));
        stage.Step(0.5f);
        stage.Tree.Press("btnDowngrade");
        stage.Step(0.5f);
        stage.Tree.Press("tabReset");
        stage.Step(0.5f);

        stage.Tree.Find<Node>("PopupEquipmentReset/grid").All().OfType<Button>().First().Press();
        stage.Step(0.5f);
        Assert.Equal("1/10", stage.Tree.Read("txtEquipLevel"));
        stage.ClosePopup();
        stage.Step(0.5f);
        stage.ClosePopup();
        stage.Step(0.5f);

        Assert.Equal("7/10", stage.Tree.Read("txtEquipLevel"));
        Assert.True(stage.Tree.Shows("btnUpgrade"));
    }

    [Fact]
    public void The_reset_window_opens_with_something_to_undo()
    {
        using var stage = new GameStage();
        var equipment = Main.Instance.Get<EquipmentManager>();
        var bow = (EquipmentItem)equipment.Add(equipment.GenerateEquipment(EquipmentKey.Bow_Superior_0, Tier.A, 2)!)[0];
        Assert.Equal("Reset grade", Offered());
        bow.SetLevel(5);
        Assert.Equal("Reset level", Offered());

        string Offered()
        {
            stage.Screens.Pop<PopupEquipmentReset>(popup => popup.SetData(bow, static _ => { }));
            stage.Step(0.5f);
            return stage.Tree.Find<Node>("PopupEquipmentReset/btnAction").All().OfType<Label>().First().Text;
        }
    }

    [Fact]
    public void A_held_button_stops_quietly_when_the_stones_are_used_up()
    {
        using var stage = new GameStage();
        var equipment = Main.Instance.Get<EquipmentManager>();
        var sword = (EquipmentItem)equipment.Add(equipment.GenerateEquipment(EquipmentKey.Sword_Normal_0, Tier.D, 0)!)[0];
        stage.Items.Use(CurrencyType.UpgradeStone, stage.Items.Get(CurrencyType.UpgradeStone) - 3, default, default, default);
        stage.Screens.Pop<PopupEquipmentInfo>(popup => popup.SetData(sword));
        stage.Step(0.5f);
        var button = stage.Tree.Find<Button>("btnUpgrade").RectOnCanvas();

        stage.Tree.Pointer.Press(new(button.MidX, button.MidY));
        stage.Step(1);
        Assert.Equal((2, false), (sword.Level, stage.Screens.IsPopupOpen(PopupType.Popup_LackCurrency)));
        stage.Tree.Pointer.Release(new(button.MidX, button.MidY));
        Assert.True(stage.Tree.Press("btnUpgrade"));
        Assert.True(stage.Screens.IsPopupOpen(PopupType.Popup_LackCurrency));
    }

    [Fact]
    public void The_anvil_clears_its_piece_before_it_closes_and_reopens_without_a_filter()
    {
        using var stage = new GameStage();
        stage.EnterLobby();
        var equipment = Main.Instance.Get<EquipmentManager>();
        var ring = equipment.Inventory.First(piece => piece is { SubSlotType: EquipmentSlotType.Ring, Tier: Tier.S, Grade: 0, IsEquipped: false });
        stage.Screens.Pop<PopupEquipmentUpgrade>(popup => popup.SetTargetEquipment(ring));
        stage.Step(0.5f);

        // The preview includes artifact bonuses, like the numbers beside it.
        stage.Screens.GetTopPopup()!.All().OfType<UIButton>().Where(static cell => cell.Name == "btnSelect").ElementAt(1).Press();
        Assert.Equal("+" + stage.Tree.Read("PopupEquipmentUpgrade/txtStat"), stage.Tree.Read("txtDefaultStat2"));
        stage.ClosePopup();
        stage.Step(0.5f);

        Assert.False(stage.Tree.Press("btnMerge"));
        Assert.True(stage.Tree.Press("btnClose"));
        Assert.True(stage.Tree.Shows("btnMergeAll"));
        var unfilteredHeight = GetGridHeight();
        Assert.True(stage.Tree.Press("btnFilterHelmet"));
        Assert.NotEqual(unfilteredHeight, GetGridHeight());
        Assert.True(stage.Tree.Press("btnClose"));
        stage.Step(0.5f);
        Assert.False(stage.Screens.IsPopupOpen(PopupType.Popup_EquipmentUpgrade));

        // It reopens without a filter.
        stage.Screens.Pop(PopupType.Popup_EquipmentUpgrade);
        Assert.Equal(unfilteredHeight, GetGridHeight());

        float GetGridHeight()
        {
            stage.Step(0.5f);
            return stage.Tree.Find<Scroll>("grid").Content.Height;
        }
    }

    [Fact]
    public void A_fully_upgraded_piece_previews_its_merge()
    {
        using var stage = new GameStage();
        var sword = Main.Instance.Get<EquipmentManager>().GetSlotEquipment(EquipmentSlotType.Weapon)!;
        Assert.True(sword is { IsFinishedUpgrade: true, IsMaxTier: false });
        stage.Screens.Pop<PopupEquipmentInfo>(popup => popup.SetData(sword));
        stage.Step(0.5f);

        Assert.Contains("(+", stage.Tree.Read("txtDefaultStat1"));
        Assert.False(stage.Tree.Shows("btnUnEquip"), "The weapon can be taken off.");
        Assert.NotEqual(stage.Tree.Read("txtDefaultStat1").Split(' ')[0], "+" + stage.Tree.Read("txtNextStatValue"));
    }

    [Theory]
    [InlineData(EquipmentKey.Sword_Normal_0, Tier.D, 1, "+7.7")]
    [InlineData(EquipmentKey.Sword_Normal_0, Tier.C, 15, "+32.5")]
    [InlineData(EquipmentKey.Helmet_Normal_0, Tier.D, 22, "+125")]
    [InlineData(EquipmentKey.Sword_Superior_0, Tier.SS, 60, "+11.8K")]
    public void Stats_are_shortened_as_elsewhere_except_for_weak_pieces(EquipmentKey kind, Tier tier, int level, string expected)
    {
        using var stage = new GameStage();
        var piece = Main.Instance.Get<EquipmentManager>().GenerateEquipment(kind, tier, 0)!;
        piece.SetLevel(level);
        stage.Screens.Pop<PopupEquipmentInfo>(popup => popup.SetDataReadOnly(piece));
        stage.Step(0.5f);

        Assert.Equal(expected, stage.Tree.Read("txtDefaultStat1"));
        stage.Screens.Pop<PopupEquipmentUpgrade>(popup => popup.SetTargetEquipment(piece));
        Assert.Contains(stage.Screens.GetTopPopup()!.All().OfType<Label>(), label => label.Name == "txtCurrentStat" && "+" + label.Text == expected);
    }

    [Fact]
    public void A_piece_replaced_by_a_merge_cant_be_worn()
    {
        using var stage = new GameStage();
        var equipment = Main.Instance.Get<EquipmentManager>();
        EquipmentItem[] swords = [.. Enumerable.Range(0, 4)
            .Select(_ => (EquipmentItem)equipment.Add(equipment.GenerateEquipment(EquipmentKey.Sword_Normal_0, Tier.D, 0)!)[0])];
        swords[0].SaveData.Level = 9;
        stage.Screens.Pop<PopupEquipmentInfo>(popup => popup.SetData(swords[0]));
        stage.Step(0.5f);

        equipment.MergeAll();
        equipment.Equip(swords[0]);
        Assert.NotSame(swords[0], equipment.GetSlotEquipment(EquipmentSlotType.Weapon));
        Assert.True(stage.Tree.Press("btnEquip"));
        Assert.Equal((EquipmentKey.Sword_Normal_0, Tier.C), Worn());

        (EquipmentKey, Tier) Worn() =>
            equipment.GetSlotEquipment(EquipmentSlotType.Weapon) is { } worn && equipment.Owns(worn) ? (worn.EquipmentKey, worn.Tier) : default;
    }

    [Fact]
    public void The_anvil_asks_for_ingredients_of_any_level()
    {
        using var stage = new GameStage();
        var equipment = Main.Instance.Get<EquipmentManager>();
        equipment.Add(equipment.GenerateEquipment(EquipmentKey.Sword_Normal_0, Tier.D, 0)!);
        var sword = (EquipmentItem)equipment.Add(equipment.GenerateEquipment(EquipmentKey.Sword_Normal_0, Tier.D, 0)!)[0];
        sword.SaveData.Level = 9;
        stage.Screens.Pop<PopupEquipmentUpgrade>(popup => popup.SetTargetEquipment(sword));
        stage.Step(0.5f);

        // On the anvil the piece and the result, then in the bag the piece and another one.
        Assert.Equal(["Lv 9", "Lv 9", "Lv 9", "Lv 1"], stage.Screens.GetTopPopup()!.All().OfType<Label>()
            .Where(static label => label is { Name: "txtLevel", IsShown: true, Text.Length: > 0 }).Select(static label => label.Text).Take(4));
    }

    [Fact]
    public void The_anvil_takes_as_many_of_a_stack_as_it_needs()
    {
        using var stage = new GameStage();
        var equipment = Main.Instance.Get<EquipmentManager>();
        var bow = (EquipmentItem)equipment.Add(equipment.GenerateEquipment(EquipmentKey.Bow_Superior_0, Tier.A, 0)!)[0];
        var stack = equipment.GetPromotion(EquipmentSlotType.Weapon, Tier.A)!;
        stage.Screens.Pop<PopupEquipmentUpgrade>(popup => popup.SetTargetEquipment(bow));
        stage.Step(0.5f);

        ((Button)stage.Tree.Find<Scroll>("grid").All().Where(static node => node is { Name: "btnSelect", IsShown: true }).ElementAt(1)).Press();
        stage.Step(0.1f);
        Assert.True(stage.Tree.Press("btnMerge"));
        Assert.Equal((6, 1), ((int)stack.Amount, equipment.Inventory[^1].Grade));
    }

    [Fact]
    public void Escape_leads_from_the_anvil_back_to_the_pieces_like_the_close_button()
    {
        using var stage = new GameStage();
        var piece = Main.Instance.Get<EquipmentManager>().GetSlotEquipment(EquipmentSlotType.Ring);
        stage.Screens.Pop<PopupEquipmentUpgrade>(popup => popup.SetTargetEquipment(piece));
        stage.Step(0.5f);
        stage.Screens.GoBack();
        stage.Step(0.1f);
        Assert.True(stage.Tree.Shows("btnMergeAll"));
        stage.Screens.GoBack();
        Assert.Equal(0, stage.Screens.GetPopupCount());
    }

    [Fact]
    public void Unequipped_gear_lies_in_the_bag()
    {
        using var stage = new GameStage();
        stage.Show(Injector.Create<PanelCharacterEquipment>().Sized(1080, 770));
        stage.Step(0.1f);
        var before = stage.Tree.Read("txtTitle");
        Main.Instance.Get<EquipmentManager>().UnEquip(EquipmentSlotType.Ring);
        stage.Step(0.1f);
        Assert.Equal(Count(before) + 1, Count(stage.Tree.Read("txtTitle")));

        static int Count(string title) => int.Parse(title.Split(' ')[^1]);
    }

    [Fact]
    public void The_anvil_lists_locked_pieces_but_rejects_them()
    {
        using var stage = new GameStage();
        var equipment = Main.Instance.Get<EquipmentManager>();
        for (var piece = 0; piece < 3; piece++)
            equipment.Add(equipment.GenerateEquipment(EquipmentKey.Amulet_Superior_0, Tier.A, 0)!);
        var amulet = equipment.Inventory.First(static piece => piece is { SubSlotType: EquipmentSlotType.Amulet, Tier: Tier.A, Grade: 0, IsEquipped: false });
        var others = equipment.Inventory.Where(piece => equipment.CheckMerge(amulet, piece)).ToList();
        others.ForEach(other => equipment.LockItem(other, true));
        equipment.Equip(others[^1]);
        stage.Screens.Pop<PopupEquipmentUpgrade>(popup => popup.SetTargetEquipment(amulet));
        stage.Step(0.5f);

        var cells = stage.Tree.Find<Scroll>("grid").All().Where(static node => node is { Name: "btnSelect", IsShown: true }).ToList();
        Assert.Equal(others.Count, cells.Count);
        ((Button)cells[1]).Press();
        stage.Step(0.1f);
        Assert.Equal("This piece is locked.", stage.Tree.Read("txtMessage"));
        Assert.False(stage.Tree.Press("btnMerge"));
    }

    [Fact]
    public void The_anvils_bag_scrolls_back_only_for_another_kind()
    {
        using var stage = new GameStage();
        stage.Screens.Pop(PopupType.Popup_EquipmentUpgrade);
        stage.Step(0.5f);
        Bag().Offset = new Vector2(0, 300);
        stage.Step(0.1f);
        foreach (var button in new[] { "grid/btnSelect", "btnClose" })
        {
            stage.Tree.Press(button);
            stage.Step(0.1f);
        }
        Assert.Equal(300, Bag().Offset.Y);
        stage.Tree.Press("btnFilterWeapon");
        stage.Step(0.1f);
        Assert.Equal(0, Bag().Offset.Y);

        Scroll Bag() => stage.Tree.Find<Scroll>("grid");
    }

    [Theory]
    [InlineData(CurrencyType.WeaponSelectionTicketA, 8, Tier.A)]
    [InlineData(CurrencyType.EquipSelectionTicketS, 20, Tier.A)]
    [InlineData(CurrencyType.EquipSummonTicketA, 18, Tier.A)]
    [InlineData(CurrencyType.EquipSummonTicketS, 20, Tier.A)]
    [InlineData(CurrencyType.RingSuperiorSummonTicketA, 3, Tier.A)]
    [InlineData(CurrencyType.Artifact_RandomBoxSS, 11, Tier.SS)]
    [InlineData(CurrencyType.RuneSelectBox_B, 10, Tier.B)]
    public void Tickets_turn_into_what_they_promise(CurrencyType ticket, int candidates, Tier tier)
    {
        using var stage = new GameStage();
        var pool = TicketPools.Of(ticket)!;

        Assert.Equal(candidates, pool.GetCandidates(ticket).Count);
        var drawn = pool.Draw(ticket, 3);
        Assert.Equal(3, drawn.Count);
        Assert.All(pool.GetCandidates(ticket).Concat(drawn), item => Assert.Equal(tier, item.Tier));
        Assert.All(drawn.OfType<EquipmentItem>(), piece => Assert.Equal(ticket.IsSuperiorSummonTicket(), piece.IsSuperior));
    }
}
