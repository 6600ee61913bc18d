using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Progression;

public class GrowthScreenTests
{
    [Fact]
    public void A_stone_is_made_compared_and_equipped_or_sold()
    {
        using var game = new GameStage();
        var stones = Main.Instance.Get<SpiritStoneManager>();
        var bench = game.Show(Injector.Create<WorkshopMain>());
        var waiting = stones.PendingStone!;

        // The pending stone is shown before another one is made.
        Assert.True(game.Tree.Press("createButton"));
        Assert.Equal(waiting.GetName(), game.Tree.Read("txtName"));
        Assert.True(game.Tree.Press("btnSell"));
        game.Step(0.5f);
        Assert.DoesNotContain(waiting, stones.TempStones);
        Assert.False(game.Screens.IsPopupOpen(PopupType.Popup_EquipStoneInfo));

        Assert.True(game.Tree.Press("createButton"));
        var made = stones.PendingStone!;
        game.Step(2);
        Assert.Equal(made.GetName(), game.Tree.Read("txtName"));
        Assert.True(game.Tree.Press("btnEquip"));
        if (game.Screens.IsPopupOpen(PopupType.Popup_Notice))
            game.Tree.Press("btnOk");
        game.Step(0.5f);
        Assert.Same(made, stones.GetEquippedStone(made.EquipSlotType));
        Assert.Null(stones.PendingStone);
        Assert.True(bench.IsShown);
    }

    [Fact]
    public void The_workshop_runs_automatically_until_a_stone_is_worth_a_look()
    {
        using var game = new GameStage();
        var stones = Main.Instance.Get<SpiritStoneManager>();
        stones.AutoStoneSetting.tier = Tier.SSS;
        var initialExp = stones.Workshop.Exp;
        var bench = game.Show(Injector.Create<WorkshopMain>());

        game.Screens.Pop(Injector.Create<PopupAutoStone>());
        Assert.True(game.Tree.Press("btnStart"));
        // The player decides on the pending stone first.
        Assert.Equal(stones.PendingStone!.GetName(), game.Tree.Read("txtName"));
        Assert.True(game.Tree.Press("btnSell"));
        game.Step(2.2f);
        var afterOne = (stones.Workshop.Exp - initialExp).ToInt();
        game.Step(3.3f);

        // Two at a time every second, all sold; only an empty slot keeps one.
        Assert.InRange(afterOne, 1, 2);
        Assert.True(stones.PendingStone is null or { EquipSlotType: SkillAttribute.Dark });
        var all = (stones.Workshop.Exp - initialExp).ToInt();
        Assert.True(stones.PendingStone is not null || all == 8);

        // He is told what happened to them.
        var kept = stones.PendingStone is null ? 0 : 1;
        Assert.StartsWith($"{all - kept} sold, +", game.Tree.Read("txt_workshopLevel"));
        game.Screens.CloseAllPopup();
        // Leaving for a battle meanwhile changes nothing.
        bench.IsVisible = false;
        game.Step(0.1f);
        bench.IsVisible = true;
        game.Step(0.1f);
        Assert.True(game.Tree.Press("btnSetting"));
        game.Step(0.1f);
        Assert.StartsWith($"The workshop made {all} stones: {all - kept} sold for ", game.Tree.Read("txtMessage"));

        // The next run starts at zero.
        stones.AutoStoneSetting.isAutoCreate = true;
        game.Step(0.1f);
        Assert.DoesNotContain("sold", game.Tree.Read("txt_workshopLevel"));
    }

    [Fact]
    public void The_workshop_sums_up_when_the_ore_runs_out()
    {
        using var game = new GameStage();
        var stones = Main.Instance.Get<SpiritStoneManager>();
        stones.Dismantle(stones.PendingStone!);
        (stones.AutoStoneSetting.isAutoCreate, stones.AutoStoneSetting.sellLowPower) = (true, false);
        game.Items.Use(CurrencyType.EquipStone, game.Items.Get(CurrencyType.EquipStone) - 5 * SpiritStoneManager.Price,
            ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        game.Show(Injector.Create<WorkshopMain>());
        for (var second = 0; second < 30 && !game.Tree.Shows("txtMessage"); second++)
        {
            game.Step(1);
            if (stones.PendingStone is { } stone)
                stones.Dismantle(stone);
            game.Screens.CloseAllPopup();
        }
        Assert.Matches(@"^The workshop made (\d+) stones: \1 sold for \d+ shards, 0 kept", game.Tree.Read("txtMessage"));
        Assert.True(stones.AutoStoneSetting.isAutoCreate);
    }

    [Fact]
    public void A_stone_worth_a_look_waits_until_open_popups_are_closed()
    {
        using var game = new GameStage();
        var stones = Main.Instance.Get<SpiritStoneManager>();
        stones.Dismantle(stones.PendingStone!);
        (stones.AutoStoneSetting.isAutoCreate, stones.AutoStoneSetting.sellLowPower) = (true, false);
        game.Show(Injector.Create<WorkshopMain>());
        game.Screens.Pop(Injector.Create<WorkshopInventory>());
        game.Step(3);
        Assert.NotNull(stones.PendingStone);
        Assert.Equal(1, game.Screens.GetPopupCount());

        game.Screens.GoBack();
        game.Step(0.5f);
        Assert.True(game.Tree.Shows("PopupStoneInfo"));
        // The player leaves the decision for later.
        game.Screens.GoBack();
        game.Step(3);
        Assert.Equal(0, game.Screens.GetPopupCount());
    }

    [Fact]
    public void Weakening_the_hero_needs_a_confirmation()
    {
        using var game = new GameStage();
        var stones = Main.Instance.Get<SpiritStoneManager>();
        var kept = stones.Inventory.Where(stone => !stone.IsEquipped && stones.GetEquippedStone(stone.EquipSlotType) is not null)
            .OrderBy(stones.GetPower).ToList();
        foreach (var (stone, button, question) in new[]
        {
            (kept[0], "btnEquip", Lang.K.main_popup_equipstoneinfo_changestoneswap),
            (kept[^1], "btnSell", Lang.K.main_popup_equipstoneinfo_changestonesell),
        })
        {
            game.Screens.Pop<PopupStoneInfo>(popup => popup.SetEquipStones([stone], stone));
            game.Step(0.5f);
            game.Tree.Press(button);
            Assert.True(game.Screens.IsPopupOpen(PopupType.Popup_Notice), button);
            game.Step(0.5f);
            Assert.Equal(question, game.Tree.Read("txtDescription"));
            game.Screens.Confirm();
            Assert.Equal((false, false, true), (game.Screens.IsPopupOpen(PopupType.Popup_Notice), stone.IsEquipped, stones.Inventory.Contains(stone)));
            game.Screens.CloseAllPopup();
            game.Step(0.5f);
        }
        game.Screens.Pop<PopupStoneInfo>(popup => popup.SetEquipStones([kept[^1]], kept[^1]));
        game.Step(0.5f);
        game.Tree.Press("btnEquip");
        Assert.True(kept[^1].IsEquipped);
    }

    /// <summary>It would wait on the bench forever. Stones the player kept stay his.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Return_sells_a_new_stone_of_no_use(bool isKept)
    {
        using var game = new GameStage();
        var stones = Main.Instance.Get<SpiritStoneManager>();
        var weak = stones.Inventory
            .Where(stone => !stone.IsEquipped && stone.UniqueStat is null && stones.GetEquippedStone(stone.EquipSlotType) is not null)
            .MinBy(stones.GetPower)!;
        weak.IsInventory = isKept;
        game.Screens.Pop<PopupStoneInfo>(popup => popup.SetEquipStones([weak], weak));
        game.Step(0.5f);
        game.Screens.Confirm();
        Assert.Equal(isKept, game.Screens.IsPopupOpen(PopupType.Popup_EquipStoneInfo));
    }

    [Theory]
    [InlineData(10, 1, 0.5, 0.1)]
    [InlineData(70, 1, 0.2, 0.04)]
    public void Two_products_make_the_workshop_faster(int level, float slow, float withPass, float withBoth)
    {
        using var game = new GameStage();
        Assert.Equal(slow, WorkshopSpeed.GetBatchSeconds(level), 0.001f);
        Buy(PidType.zv_pass_workshop_0);
        Assert.Equal(withPass, WorkshopSpeed.GetBatchSeconds(level), 0.001f);
        Buy(PidType.zv_remove_ad);
        Assert.Equal(withBoth, WorkshopSpeed.GetBatchSeconds(level), 0.001f);
    }

    [Fact]
    public void The_fastest_workshop_loses_no_time_between_batches_and_stops_at_once()
    {
        using var game = new GameStage();
        var stones = Main.Instance.Get<SpiritStoneManager>();
        stones.Dismantle(stones.PendingStone!);
        stones.Equip(stones.Inventory.First(static stone => stone.EquipSlotType is SkillAttribute.Dark));
        Buy(PidType.zv_pass_workshop_0);
        Buy(PidType.zv_remove_ad);
        (stones.AutoStoneSetting.isAutoCreate, stones.AutoStoneSetting.tier, stones.AutoStoneSetting.batchCount) = (true, Tier.SSS, 1);
        var exp = stones.Workshop.Exp;
        game.Show(Injector.Create<WorkshopMain>());
        game.Step(1 + 20 * WorkshopSpeed.GetBatchSeconds(stones.Workshop.Level));
        Assert.InRange((stones.Workshop.Exp - exp).ToInt(), 19, 20);

        // Whenever it is switched off, it makes no more.
        for (var frames = 1; frames < 10; frames++)
        {
            stones.AutoStoneSetting.isAutoCreate = true;
            game.Step(frames / 60f);
            stones.AutoStoneSetting.isAutoCreate = false;
            exp = stones.Workshop.Exp;
            game.Step(0.2f);
            Assert.Equal(exp, stones.Workshop.Exp);
        }
    }

    [Fact]
    public void Fast_sales_dont_exceed_the_maximum_of_flying_shards()
    {
        using var game = new GameStage();
        game.EnterLobby();
        var bench = game.Screens.Root.Find("createButton");
        for (var sale = 0; sale < 30; sale++)
            ShardFlight.Show(1, bench);

        var flights = game.Screens.Root.Children.OfType<CurrencyFlight>().ToList();
        Assert.Equal(21, flights.Count);
        Assert.All(flights, static shard => Assert.True(shard.Order < Layers.Popups, "The shards fly over open popups."));
    }

    [Fact]
    public void A_set_leads_to_its_artifacts()
    {
        using var game = new GameStage();
        var plate = Main.Instance.Get<ArtifactManager>().GetArtifact(ArtifactType.AncientLegendPlate)!;
        game.Screens.Pop<PopupArtifactInfo>(popup => popup.SetData(plate));
        game.Step(0.5f);

        game.Tree.Press("btnSetInfo");
        game.Step(0.5f);
        game.Tree.Press("btn" + ArtifactType.AncientLegendBoots);
        game.Step(0.5f);
        Assert.Equal("Boots of the Ancient Legend", game.Tree.Read("txtArtifactName"));

        // The next set doesn't show the last one's artifacts.
        var artifacts = Main.Instance.Get<ArtifactManager>();
        var other = artifacts.Collections.First(set => !set.Artifacts.Contains(plate));
        game.Screens.Pop<PopupArtifactSet>(popup => popup.SetData(other));
        game.Step(0.5f);
        Assert.True(game.Tree.Press("PopupArtifactSet/btn" + other.Artifacts[0].SubType));
    }

    [Theory]
    [InlineData("tabArtifacts", ArtifactType.HunterDagger)]
    [InlineData("tabSets", ArtifactType.TigerClaw)]
    public void An_artifact_with_a_badge_is_in_view(string tab, ArtifactType type)
    {
        using var game = new GameStage();
        game.EnterLobby();
        var artifacts = Main.Instance.Get<ArtifactManager>();
        foreach (var artifact in artifacts.Artifacts)
            artifact.SaveData!.Grade = artifact.MaxGrade;
        var record = artifacts.GetArtifact(type)!.SaveData!;
        (record.IsActive, record.Grade, record.Amount) = (false, 0, 100);
        game.Screens.Press("btnUpgrade", "tabUpgradeArtifact", tab);
        game.Step(0.1f);

        var cell = game.Tree.Find<Button>("btn" + type);
        Assert.True(game.Tree.IsReachable(cell, new(cell.RectOnCanvas().MidX, cell.RectOnCanvas().MidY)));
    }

    [Fact]
    public void The_workshop_explains_the_skills_of_its_stones()
    {
        using var game = new GameStage();
        game.Screens.Pop(Injector.Create<PopupWorkshopInfo>(54));
        game.Tree.Press("tabSkill");
        game.Step(0.5f);
        Assert.Equal("+14%~20%", game.Tree.Read("txtSkillRange"));
        game.Tree.Press("btnNext");
        game.Step(0.1f);
        Assert.Equal("+14%~24%", game.Tree.Read("txtSkillRange"));

        Assert.True(game.Tree.Press("btnInfo"));
        game.Step(0.1f);
        Assert.NotEmpty(game.Tree.Read("txtDescript"));
    }

    [Fact]
    public void A_stone_equipped_from_the_bag_joins_the_worn_ones()
    {
        using var game = new GameStage();
        var stones = Main.Instance.Get<SpiritStoneManager>();
        game.Screens.Pop(Injector.Create<WorkshopInventory>());
        game.Step(0.5f);
        var last = stones.Inventory.Where(stone => !stone.IsEquipped && stones.GetEquippedStone(stone.EquipSlotType) is not null)
            .MinBy(static stone => stone.Tier)!;

        stones.Equip(last);
        game.Step(0.1f);
        var worn = stones.Inventory.Where(static stone => stone.IsEquipped).Select(static stone => $"Lv {stone.Level}").Order();
        var levels = game.Tree.Find<Scroll>("inventoryListGrid").All().OfType<Label>()
            .Where(static label => label is { Name: "txtAmount", IsShown: true }).Select(static label => label.Text).ToList();
        Assert.Equal(worn, levels.Take(worn.Count()).Order());
        Assert.Equal(["Lv 43", "Lv 36"], levels.Skip(worn.Count()).Take(2));
    }

    [Fact]
    public void Reels_reveal_the_result_of_a_creation()
    {
        using var game = new GameStage();
        var statues = Main.Instance.Get<StatueManager>();
        game.Items.Add(CurrencyType.StatueStone, 1_000, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var page = game.Show(Injector.Create<PanelUpgradeStatue>());
        game.Step(0.1f);
        var (rolls, panelText, copies) = (statues.RollingCount, GetPanelText(), Copies());

        Assert.True(game.Tree.Press("btnCreate"));
        Assert.Equal(rolls + 1, statues.RollingCount);
        game.Step(1);
        Assert.Equal(panelText, GetPanelText());
        game.Step(7);
        Assert.NotEqual(panelText, GetPanelText());

        Assert.False(game.Screens.IsPopupOpen(PopupType.Popup_StatueResult));
        Assert.True(game.Screens.IsPopupOpen(PopupType.Popup_GetReward));
        Assert.False(game.Screens.IsPopupOpen(PopupType.Popup_StatueInfo));
        Assert.Equal(Copies() - copies, game.Tree.Find<Node>("PopupGetReward").All().OfType<Label>()
            .Where(static label => label is { Name: "txtAmount", IsShown: true }).Sum(static label => int.Parse(label.Text.TrimStart('x'))));

        int Copies() => statues.StatueStorage.Sum(static statue => (int)statue.Save!.Total);

        string GetPanelText() => string.Join('|', page.All().OfType<Label>().Where(static label => label.IsShown).Select(static label => label.Text));
    }

    [Fact]
    public void Skipped_reels_can_be_turned_on_again()
    {
        using var game = new GameStage();
        game.Items.Add(CurrencyType.StatueStone, 1_000, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        game.Show(Injector.Create<PanelUpgradeStatue>());
        foreach (var isSkipped in new[] { true, false })
        {
            game.Step(0.1f);
            Assert.True(game.Tree.Press("toggleSkip"));
            Assert.True(game.Tree.Press("btnCreate"));
            game.Step(0.5f);
            Assert.Equal(isSkipped, game.Screens.IsPopupOpen(PopupType.Popup_GetReward));
            game.Screens.CloseAllPopup();
        }
    }

    [Fact]
    public void Full_statues_have_no_chances_to_look_up()
    {
        using var game = new GameStage();
        game.Show(Injector.Create<PanelUpgradeStatue>());
        game.Step(0.1f);
        Assert.True(game.Tree.Shows("btnRateInfo"));
        foreach (var statue in Main.Instance.Get<StatueManager>().StatueStorage)
            statue.Save!.Level = statue.GetMaxLevel();
        game.Step(0.1f);
        Assert.False(game.Tree.Shows("btnRateInfo"));
    }

    [Fact]
    public void Only_upgraded_statues_are_shown_with_their_old_values()
    {
        using var game = new GameStage();
        var statues = Main.Instance.Get<StatueManager>().StatueStorage;
        var (fire, light) = (statues[8], statues[12]);
        var creation = new StatueCreation([fire, light], [fire, light, light], [fire.Save!.Level - 2, light.Save!.Level, light.Save.Level], 0);
        Assert.Same(fire, Assert.Single(creation.LevelUps).Statue);

        game.Screens.Pop<PopupStatueInfo>(popup => popup.SetData(creation.LevelUps));
        game.Step(0.5f);
        Assert.Equal(["Lv 8", "Fire damage +40%"], Texts("txtBefore"));
        Assert.Equal(["Lv 10", "Fire damage +50%"], Texts("txtCurrent"));

        IEnumerable<string> Texts(string name) => game.Tree.Find<Node>("PopupStatueInfo").All().OfType<Label>()
            .Where(label => label.IsShown && label.Name == name).Select(static label => label.Text);
    }

    [Theory]
    [InlineData(1, "ui_lock")]
    [InlineData(0, "ItemIcon_Star_Gold")]
    public void A_sets_bonus_is_locked_until_its_grade(int missing, string sign)
    {
        using var game = new GameStage();
        var set = Main.Instance.Get<ArtifactManager>().Collections[0];
        var effect = set.CollectionStats[^1];
        set.SaveData!.Level = effect.Grade - missing;
        var line = game.Show(ArtifactWidgets.SetEffect(set, effect));
        game.Step(0.1f);
        Assert.Contains(line.All(), node => node is Image { IsShown: true } icon && icon.Sprite == sign);
    }

    [Fact]
    public void Masteries_open_where_potions_can_be_spent()
    {
        using var game = new GameStage();
        game.Items.Add(CurrencyType.MasteryPotion, 1_000, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var mastery = Main.Instance.Get<MasteryManager>();
        foreach (var node in mastery.Trees[0].Nodes)
        {
            while (mastery.MasteryUp(node))
            {
            }
        }
        game.Show(Injector.Create<PanelUpgradeMastery>().Sized(1080, 1500));
        game.Step(0.1f);
        Assert.True(game.Tree.Press("btnLevelUp"));
    }

    [Fact]
    public void Stats_of_artifacts_include_those_of_their_sets()
    {
        using var game = new GameStage();
        Main.Instance.Get<ArtifactManager>().Collections.ToList().ForEach(static set => set.Artifacts.ForEach(static artifact => artifact.SaveData!.Grade = 0));
        using var contents = Main.Instance.Get<StatManager>().CalcStat();
        var (stat, ofSets) = contents.ArtifactCollection.First(static entry => entry.Value > 0);
        game.Screens.Pop<PopupStatus>(static popup => popup.SetStatus(PopupStatus.ContentStatType.Artifact));
        game.Step(0.5f);
        Assert.Contains(StatCategory.FormatValue(stat, contents.Artifact.GetValueOrDefault(stat) + ofSets),
            game.Tree.Find<Node>("PopupStatus").All().OfType<Label>().Select(static label => label.Text));
    }

    [Fact]
    public void Speed_and_experience_are_shown_as_they_count_in_battle()
    {
        using var game = new GameStage();
        Main.Instance.Get<AbilityManager>().Add(new ItemAbility(AbilityType.BattleExp, 0.05f));
        game.Items.Add(new RewardData(ItemType.Artifact, nameof(ArtifactType.AncientLegendBoots), 1, Tier.None, 0), default, default, default);
        StatCalculator.InitPlayerBaseStat();
        game.EnterLobby();
        var hero = BattleManager.Instance!.Player!;

        game.Screens.Pop<PopupStatus>(static popup => popup.SetStatus(PopupStatus.ContentStatType.All));
        foreach (var (stat, progress) in new[] { (StatType.Weapon_AttackSpeed, 0f), (StatType.Skill_AttackSpeed, 0), (StatType.ExpGain, 1) })
        {
            game.Step(0.1f);
            game.Tree.Find<Scroll>("gridTransform").JumpTo(progress);
            game.Step(0.1f);
            var texts = game.Tree.Find<Node>("PopupStatus").All().OfType<Label>()
                .Where(static label => label.IsShown).Select(static label => label.Text.Split(" <")[0]).ToList();
            Assert.Equal(StatCategory.FormatValue(stat, hero.Stats.GetStat(stat)), texts[texts.IndexOf(stat.GetStatName()) + 1]);
        }
    }

    [Fact]
    public void A_mastery_is_chosen_learned_and_reset()
    {
        using var game = new GameStage();
        game.Items.Add(CurrencyType.MasteryPotion, 100, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var potions = game.Items.Get(CurrencyType.MasteryPotion);
        var page = game.Show(Injector.Create<PanelUpgradeMastery>().Sized(1080, 1500));

        ((Button)page.All().Where(static node => node.Name == "btnSelect").ElementAt(4)).Press();
        game.Step(0.1f);
        Assert.Equal(Lang.K.main_panel_mastery_core_lock, game.Tree.Read("txtLock"));
        Assert.False(game.Tree.Shows("btnLevelUp"));

        Assert.True(game.Tree.Press("tabFire"));
        Assert.True(game.Tree.Press("btnLevelUp"));
        Assert.True(game.Tree.Press("btnLevelUp"));
        Assert.Equal("+12%", game.Tree.Read("txtCurrentStat"));
        Assert.Equal(potions - 2, game.Items.Get(CurrencyType.MasteryPotion));

        // Leaving while the node still shines ends the effect.
        game.Step(0.1f);
        page.IsVisible = false;
        page.IsVisible = true;
        Assert.DoesNotContain(page.All(), static node => node is Image { Sprite: "rays", Opacity: > 0 });
        Assert.True(game.Tree.Press("btnReset"));
        Assert.Equal(potions, game.Items.Get(CurrencyType.MasteryPotion));

        ((Button)page.All().Where(static node => node.Name == "btnSelect").ElementAt(8)).Press();
        game.Step(0.1f);
        Assert.EndsWith("(0/24)", game.Tree.Read("txtLock"));
    }

    [Fact]
    public void Only_a_maxed_mastery_is_shown_as_maxed()
    {
        using var game = new GameStage();
        game.Items.Add(CurrencyType.MasteryPotion, 1_000, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        game.Show(Injector.Create<PanelUpgradeMastery>().Sized(1080, 1500));
        while (game.Tree.Shows("btnLevelUp") && game.Tree.Press("btnLevelUp"))
            game.Step(0.1f);
        Assert.True(game.Tree.Shows("btnMaxLevel"));
        Assert.True(game.Tree.Press("tabFire"));
        game.Step(0.1f);
        Assert.Equal((true, false), (game.Tree.Shows("btnLevelUp"), game.Tree.Shows("btnMaxLevel")));
    }

    [Fact]
    public void The_rune_page_shows_that_a_relic_can_grow()
    {
        using var game = new GameStage();
        game.EnterLobby();
        var equipment = Main.Instance.Get<EquipmentManager>();
        foreach (var piece in equipment.Inventory.ToList())
            equipment.LockItem(piece, true);
        foreach (var currency in new[] { CurrencyType.UpgradeStone, CurrencyType.EquipmentRecipe })
            game.Items.Use(currency, game.Items.Get(currency), default, default, default);
        Assert.False(equipment.OnIsBadge.CurrentValue);
        Assert.True(Main.Instance.Get<RelicManager>().OnIsBadge.CurrentValue);
        game.Tree.Press("btnCharacter");
        game.Step(0.5f);

        Assert.True(game.Tree.HasBadge("tabCharacter"));
    }

    private static void Buy(PidType product) =>
        Assert.True(Main.Instance.Get<ShopManager>().FinalizePurchase(product.ToString(), 1, PurchaseSource.Purchase, isAd: false));
}
