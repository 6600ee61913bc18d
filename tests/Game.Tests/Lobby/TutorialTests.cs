using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Lobby;

public sealed class TutorialTests : IDisposable
{
    private readonly GameStage _stage = new();
    private readonly TutorialManager _tutorial = Main.Instance.Get<TutorialManager>();

    public void Dispose() => _stage.Dispose();

    /// <summary>Potions and stones are rare at first: a player who has spent his would be stuck at this lesson.</summary>
    [Fact]
    public void Spending_something_rare_counts_even_before_its_lesson()
    {
        Begin(TutorialLesson.UpgradeStatus);
        var quests = Main.Instance.Get<QuestManager>();
        quests.UpdateProgress(QuestType.UpgradeMastery, 1);
        quests.UpdateProgress(QuestType.SummonEquip, 0, 1);
        quests.UpdateProgress(QuestType.EquipmentLevelUp, 0, 1);
        quests.UpdateProgress(QuestType.DungeonFast, (int)BattleContents.Catacomb, 1);
        _tutorial.Skip(TutorialLesson.UpgradeStatus);
        Assert.True(_tutorial.ClearTutorial());
        Assert.True(_tutorial.ClearTutorial(TutorialLesson.SummonEquip));
        Assert.True(_tutorial.ClearTutorial(TutorialLesson.EquipmentLevelUp));
        _tutorial.Skip(TutorialLesson.EquippedEquipStone);
        Assert.False(_tutorial.ClearTutorial());
    }

    /// <summary>The guide follows the player wherever he goes, one control at a time.</summary>
    [Fact]
    public void A_lesson_leads_from_the_lobby_to_its_goal()
    {
        _stage.EnterLobby();
        _stage.Step(0.5f);
        Begin(TutorialLesson.UpgradeMastery);
        Assert.Equal("btnUpgrade", GetNextControl());
        _stage.Tree.Press("btnUpgrade");
        _stage.Step(0.5f);
        Assert.Equal("tabUpgradeCharacteristic", GetNextControl());
        _stage.Tree.Press("tabUpgradeCharacteristic");
        _stage.Step(0.5f);
        Assert.Equal("btnLevelUp", GetNextControl());
        _stage.Screens.Pop(PopupType.Popup_Status);
        Assert.Null(GetNextControl());
    }

    [Theory]
    [InlineData(TutorialLesson.OpenCatacomb, "tabDungeon")]
    [InlineData(TutorialLesson.OpenMineTile, "tabMine")]
    public void From_the_arena_a_lesson_leads_to_its_own_tab(TutorialLesson lesson, string tab)
    {
        _stage.EnterLobby();
        _stage.Step(0.5f);
        Begin(lesson);
        _stage.Tree.Press("btnDungeon");
        _stage.Step(0.5f);
        _stage.Tree.Press("tabPvp");
        _stage.Step(0.5f);
        Assert.Equal(tab, GetNextControl());
    }

    /// <summary>All shops are one long list, so the box is still there, but out of view.</summary>
    [Fact]
    public void From_the_offers_further_down_a_lesson_leads_back_to_the_first_box()
    {
        _stage.EnterLobby();
        Begin(TutorialLesson.SummonEquip);
        _stage.Screens.GoPanel(PanelType.Panel_Shop);
        _stage.Step(0.5f);
        Assert.Equal("btnAdvancedFree", GetNextControl());
        var (shops, box) = (_stage.Tree.Find<Scroll>("scroll"), _stage.Tree.Find<Node>("btnAdvancedFree"));
        // Just out of view, where the shop's tab is still open, and far down.
        foreach (var offset in new[] { box.RectOn(shops).MidY + 10, 1400 })
        {
            shops.Offset = new(0, offset);
            Assert.Equal("tabShop", GetNextControl());
            _stage.Tree.Press("tabShop");
            _stage.Step(0.5f);
            Assert.Equal("btnAdvancedFree", GetNextControl());
        }
        // Without the box, the tab leads nowhere.
        Main.Instance.Get<EquipmentShopManager>().OpenFree();
        Begin(TutorialLesson.SummonEquip);
        _stage.Step(0.1f);
        Assert.Null(GetNextControl());
    }

    /// <summary>The rune dungeon belongs to the tab with the dungeon list, and other pages have their texts elsewhere.</summary>
    [Fact]
    public void The_hand_points_at_no_open_tab_and_hides_no_text()
    {
        _stage.EnterLobby();
        _stage.Step(0.5f);
        Begin(TutorialLesson.OpenCatacomb);
        for (var level = 0; level < 3; level++)
            new BattleSettlement(BattleServices.Gather(), BattleContents.Mine, level, 0, false).RecordVictory();
        _stage.Tree.Press("btnDungeon");
        _stage.Screens.GetUIPanel(PanelType.Panel_Dungeon)!.GoTo(ViewLocale.DungeonRune);
        _stage.Step(0.5f);
        Assert.Null(GetNextControl());
        foreach (var tab in new[] { "tabMine", "tabPvp" })
        {
            _stage.Tree.Press(tab);
            _stage.Step(0.5f);
        }
        Assert.False(_stage.Tree.Find<Node>("handIndicator").RectOnCanvas().IntersectsWith(_stage.Tree.Find<Label>("txtTier").TextRectOnCanvas()));
    }

    [Fact]
    public void Only_the_catacomb_is_entered_for_its_lesson()
    {
        _stage.EnterLobby();
        Begin(TutorialLesson.OpenCatacomb);
        _stage.Screens.Pop<PopupDungeonInfo>(static popup => popup.SetUI(BattleContents.CoOp));
        Assert.Null(GetNextControl());
        _stage.Screens.CloseAllPopup();
        _stage.Screens.Pop<PopupDungeonInfo>(static popup => popup.SetUI(BattleContents.Catacomb));
        Assert.Equal("PopupDungeonInfo/btnEnter", GetNextControl());
        Spend(CurrencyType.CatacombTicket);
        Assert.Null(GetNextControl());
    }

    [Fact]
    public void The_first_reward_is_taken_by_following_the_hand()
    {
        _stage.EnterLobby();
        _stage.Step(0.5f);
        var stages = Main.Instance.Get<StageManager>();
        (stages.Record!.Chapter, stages.Record.Wave, stages.Record.LatestChapterReward) = (1, 0, 0);
        stages.CheckBadge();
        Main.Instance.Get<UpgradeManager>().InitSaveData(new SaveData { PlayData = new PlayData() }, new StatData());
        Begin(TutorialLesson.GetChapterReward);
        string[] controls =
        [
            "btnChapterReward", "PopupChapterReward/btnPrev", "PopupChapterReward/stop0", "PopupChapterReward/btnGetReward", "PopupChapterReward/btnClose",
            "btnUpgrade",
        ];
        foreach (var control in controls)
        {
            Assert.Equal(control, GetNextControl());
            _stage.Tree.Press(control);
            _stage.Step(1);
            if (_stage.Screens.GetTopPopup() is PopupGetReward reward)
                _stage.Screens.ClosePopup(reward);
            if (control == controls[0])
            {
                // He looks at later chests first.
                _stage.Tree.Press("stop2");
                _stage.Step(0.5f);
            }
            // The finished lesson ends first.
            GetNextControl();
        }
    }

    /// <summary>The hand points at what he can afford, not back to where it came from.</summary>
    [Fact]
    public void Gold_leads_to_a_stat_while_a_lesson_has_to_wait()
    {
        _stage.EnterLobby();
        _stage.Step(0.5f);
        Main.Instance.Get<StageManager>().Record!.Chapter = 2;
        Begin(TutorialLesson.OpenCatacomb);
        _stage.Tree.Press("btnUpgrade");
        _stage.Step(0.5f);
        Assert.StartsWith("btnUpgrade", GetNextControl());
    }

    [Theory]
    [InlineData("btnUpgrade", TutorialLesson.GetChapterReward)]
    [InlineData("btnUpgrade", TutorialLesson.OpenCatacomb)]
    [InlineData("btnCharacter", TutorialLesson.GetChapterReward)]
    [InlineData("btnCharacter", TutorialLesson.OpenCatacomb)]
    public void No_lesson_leads_away_from_a_panel_where_the_hero_can_grow(string button, TutorialLesson lesson)
    {
        _stage.EnterLobby();
        _stage.Step(0.5f);
        var stages = Main.Instance.Get<StageManager>();
        (stages.Record!.Chapter, stages.Record.Wave, stages.Record.LatestChapterReward) = (4, 1, 0);
        stages.CheckBadge();
        Begin(lesson);
        _stage.Tree.Press(button);
        _stage.Step(0.5f);
        Assert.Null(GetNextControl());
        if (button == "btnUpgrade")
        {
            Spend(CurrencyType.Gold);
            Assert.Equal("tabUpgradeCharacteristic", GetNextControl());
            _stage.Tree.Press("tabUpgradeCharacteristic");
            _stage.Step(0.5f);
            Assert.Null(GetNextControl());
            Spend(CurrencyType.MasteryPotion);
        }
        else
        {
            _stage.Tree.Press("btnAutoEquip");
            Assert.Null(GetNextControl());
            Spend(CurrencyType.UpgradeStone);
            Assert.Null(GetNextControl());
            var equipment = Main.Instance.Get<EquipmentManager>();
            foreach (var worn in equipment.Equipped)
                equipment.LockItem(worn!, true);
        }
        _stage.Step(0.5f);
        // Chests come next, and they are in the lobby.
        Assert.Equal("btnMain", GetNextControl());
    }

    [Fact]
    public void No_lesson_leads_away_from_a_rune_dig_in_progress()
    {
        _stage.EnterLobby();
        _stage.Step(0.5f);
        Begin(TutorialLesson.OpenCatacomb);
        _stage.Tree.Press("btnCharacter");
        _stage.Screens.GetUIPanel(PanelType.Panel_Character)!.GoTo(ViewLocale.CharacterRune);
        _stage.Step(0.5f);
        Assert.NotNull(GetNextControl());
        Main.Instance.Get<RuneExcavationManager>().StartExcavation(1);
        Assert.Null(GetNextControl());
    }

    /// <summary>What helps at once comes before a lesson that only shows a place, and before the next battle.</summary>
    [Theory]
    [InlineData(TutorialLesson.OpenCatacomb, "btnDungeon", "btnDungeon")]
    [InlineData(TutorialLesson.GetFastBattle, "btnGameStart", "btnMain")]
    public void The_hero_grows_stronger_first(TutorialLesson lesson, string next, string nextInShop)
    {
        _stage.EnterLobby();
        _stage.Step(0.5f);
        Main.Instance.Get<SpiritStoneManager>().AutoStoneSetting.isAutoCreate = true;
        var stages = Main.Instance.Get<StageManager>();
        (stages.Record!.Chapter, stages.Record.Wave, stages.Record.LatestChapterReward) = (4, 0, 0);
        stages.CheckBadge();
        Begin(lesson);
        Assert.Equal("btnChapterReward", GetNextControl());
        stages.Record.LatestChapterReward = 20;
        stages.CheckBadge();
        Assert.Equal("btnUpgrade", GetNextControl());
        Spend(CurrencyType.Gold);
        Assert.Equal("btnCharacter", GetNextControl());
        Main.Instance.Get<EquipmentManager>().AutoEquip();
        Assert.Equal(next, GetNextControl());
        _stage.Tree.Press("btnShop");
        _stage.Step(0.5f);
        Assert.Equal(nextInShop, GetNextControl());
    }

    /// <summary>Even if the player opens it himself: stones on unworn gear would be wasted. Raising the old sword doesn't end the lesson.</summary>
    [Fact]
    public void Better_gear_is_equipped_before_it_is_upgraded()
    {
        _stage.EnterLobby();
        Begin(TutorialLesson.EquipmentLevelUp);
        Main.Instance.Get<QuestManager>().UpdateProgress(QuestType.EquipmentLevelUp, (int)EquipmentSlotType.Weapon, 1);
        var equipment = Main.Instance.Get<EquipmentManager>();
        _stage.Screens.Pop<PopupEquipmentInfo>(popup => popup.SetData(equipment.Inventory.First(static piece => !piece.IsEquipped)));
        _stage.Step(0.5f);
        Assert.Equal("PopupEquipmentInfo/btnEquip", GetNextControl());
        _stage.ClosePopup();
        _stage.Screens.Pop<PopupEquipmentInfo>(popup => popup.SetData(equipment.GetSlotEquipment(EquipmentSlotType.Weapon)!));
        _stage.Step(0.5f);
        Assert.Equal("PopupEquipmentInfo/btnClose", GetNextControl());
        // Other pieces may wait.
        equipment.Equip(equipment.GetAutoEquipCandidate(EquipmentSlotType.Weapon)!);
        GetNextControl();
        Assert.Equal(TutorialLesson.EquippedEquipStone, _tutorial.Lesson);
    }

    [Fact]
    public void After_the_last_upgrade_stone_the_hand_leads_out()
    {
        _stage.EnterLobby();
        foreach (var stone in Main.Instance.Get<SaveManager>().GetSaveData().ItemData!.SpiritStone!.Stones.Values)
            stone.Equipped = false;
        Begin(TutorialLesson.EquippedEquipStone);
        var weapon = Main.Instance.Get<EquipmentManager>().GetSlotEquipment(EquipmentSlotType.Weapon)!;
        weapon.InitLevel();
        _stage.Screens.Pop<PopupEquipmentInfo>(popup => popup.SetData(weapon));
        _stage.Step(0.5f);
        Assert.Equal((null, ButtonKind.Primary), (GetNextControl(), _stage.Tree.Find<UIButton>("btnUpgrade").Kind));
        Spend(CurrencyType.UpgradeStone);
        _stage.Step(0.1f);
        Assert.Equal(("PopupEquipmentInfo/btnClose", ButtonKind.Secondary), (GetNextControl(), _stage.Tree.Find<UIButton>("btnUpgrade").Kind));
    }

    /// <summary>From level 2 the workshop runs by itself, once it is told what to keep.</summary>
    [Theory]
    [InlineData(1, "createButton")]
    [InlineData(2, "Workshop/btnSetting")]
    public void Shards_lead_to_the_workshop_while_a_lesson_has_to_wait(int level, string control)
    {
        _stage.EnterLobby();
        _stage.Step(0.5f);
        var (stages, stones) = (Main.Instance.Get<StageManager>(), Main.Instance.Get<SpiritStoneManager>());
        (stages.Record!.Chapter, stages.Record.LatestChapterReward) = (3, 20);
        stages.CheckBadge();
        Main.Instance.Get<SaveManager>().GetSaveData().ItemData!.SpiritStone!.Level = level;
        Begin(TutorialLesson.GetFastBattle);
        Assert.Equal("createButton", GetNextControl());
        stones.Dismantle(stones.PendingStone!);
        Assert.Equal(control, GetNextControl());
        if (level == 1)
            return;
        _stage.Tree.Press(control);
        stones.AutoStoneSetting.sellLowPower = false;
        Assert.Equal("PopupAutoStone/toggleLowPower", GetNextControl());
        _stage.Tree.Press("toggleLowPower");
        Assert.Equal("PopupAutoStone/btnStart", GetNextControl());
        _stage.Tree.Press("btnStart");
        _stage.Step(0.5f);
        Assert.DoesNotContain("Workshop", GetNextControl());
    }

    [Theory]
    [InlineData(TutorialLesson.UpgradeMastery)]
    [InlineData(TutorialLesson.SummonEquip)]
    [InlineData(TutorialLesson.EquipmentLevelUp)]
    [InlineData(TutorialLesson.EquippedEquipStone)]
    [InlineData(TutorialLesson.GetFastBattle)]
    [InlineData(TutorialLesson.ChangeNickname)]
    public void Following_the_hand_completes_the_lesson(TutorialLesson lesson)
    {
        _stage.EnterLobby();
        _stage.Step(0.5f);
        Begin(lesson);
        foreach (var piece in Main.Instance.Get<EquipmentManager>().Inventory)
            piece.InitLevel();
        for (var press = 0; press < 9 && _tutorial.Lesson == lesson; press++)
        {
            if (GetNextControl() is { } control)
                _stage.Tree.Press(control);
            _stage.Step(1);
        }
        Assert.True(_tutorial.Lesson > lesson);
    }

    /// <summary>A player who has made stones already had the gift, and a restart doesn't repeat it.</summary>
    [Theory]
    [InlineData(0, 30)]
    [InlineData(1, 4)]
    public void The_workshops_lesson_gives_the_shards_for_its_stones_once(int stonesMade, int shards)
    {
        _stage.EnterLobby();
        var workshop = Main.Instance.Get<SaveManager>().GetSaveData().ItemData!.SpiritStone!;
        workshop.Total = stonesMade;
        foreach (var stone in workshop.Stones.Values)
            stone.Equipped = false;
        _stage.Items.Use(CurrencyType.EquipStone, _stage.Items.Get(CurrencyType.EquipStone) - 4,
            ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        Begin(TutorialLesson.EquippedEquipStone);
        _stage.Step(0.2f);
        Assert.Equal(stonesMade == 0, _stage.Screens.GetTopPopup() is PopupDialogue);
        Assert.Equal(shards, _stage.Items.Get(CurrencyType.EquipStone));

        // After a restart he isn't greeted again.
        _stage.Screens.CloseAllPopup();
        GetNextControl();
        Assert.False(_stage.Screens.GetTopPopup() is PopupDialogue);
    }

    /// <summary>A player who spreads his gold is late with the lessons, and may start this one outside the lobby.</summary>
    [Fact]
    public void The_hero_speaks_at_the_workshop_even_when_its_lesson_begins_elsewhere()
    {
        _stage.EnterLobby();
        var workshop = Main.Instance.Get<SaveManager>().GetSaveData().ItemData!.SpiritStone!;
        workshop.Total = 0;
        foreach (var stone in workshop.Stones.Values)
            stone.Equipped = false;
        _stage.Tree.Press("btnShop");
        Begin(TutorialLesson.EquippedEquipStone);
        _stage.Step(0.5f);
        Assert.Equal("btnMain", GetNextControl());
        _stage.Tree.Press("btnMain");
        _stage.Step(0.5f);
        Assert.IsType<PopupDialogue>(_stage.Screens.GetTopPopup());
    }

    [Fact]
    public void Badges_and_offers_wait_for_a_lesson_only_when_it_is_new()
    {
        _stage.EnterLobby();
        Main.Instance.Get<StageManager>().Record!.Chapter = 3;
        Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt.FirstPurchase!.IsPoped = false;
        Begin(TutorialLesson.UpgradeMastery);
        _stage.Step(0.2f);
        Assert.Equal((false, 0), (_stage.Tree.HasBadge("btnMainPopupQuest"), _stage.Screens.GetPopupCount()));
        _stage.Screens.Root.Find("MainUI")!.IsVisible = false;
        _stage.Step(0.2f);
        _stage.Screens.Root.Find("MainUI")!.IsVisible = true;
        _stage.Step(0.2f);
        Assert.Equal((true, 1), (_stage.Tree.HasBadge("btnMainPopupQuest"), _stage.Screens.GetPopupCount()));
    }

    /// <summary>Battles repeat the hint every frame.</summary>
    [Fact]
    public void The_hand_lies_on_what_it_points_at()
    {
        _stage.EnterLobby();
        var hint = new PopupTutorial();
        _stage.Screens.Root.Add(hint);
        for (var frame = 0; frame < 3; frame++)
        {
            hint.PointAt("btnGameStart");
            _stage.Step(0.1f);
        }
        Assert.True(_stage.Tree.Find<Node>("btnGameStart").RectOnCanvas().IntersectsWith(hint.Find("handIndicator")!.RectOnCanvas()));

        hint.PointAt("btnShop");
        _stage.Step(1f / 60);
        Assert.Equal(0, hint.Opacity);
        _stage.Step(1f / 60);
        Assert.Equal(1, hint.Opacity);
        Assert.True(_stage.Tree.Find<Node>("btnShop").RectOnCanvas().IntersectsWith(hint.Find("handIndicator")!.RectOnCanvas()));

        _stage.Screens.Pop(PopupType.Popup_Status);
        _stage.Step(0.1f);
        Assert.False(hint.Find("handIndicator")!.IsShown, "The hand is shown although a popup covers the control.");
    }

    [Theory]
    [InlineData("tabUpgrade", "btnUpgradeHp")]
    [InlineData("tabUpgradeCharacteristic", "btnLevelUp")]
    [InlineData("tabUpgradeCharacteristic", "btnLevelUp", LanguageCode.De)]
    [InlineData("tabUpgradeCharacteristic", "btnLevelUp", LanguageCode.Fr)]
    [InlineData("tabUpgradeCharacteristic", "btnLevelUp", LanguageCode.Es)]
    [InlineData("tabUpgradeCharacteristic", "btnLevelUp", LanguageCode.Pt)]
    [InlineData("tabUpgradeCharacteristic", "btnLevelUp", LanguageCode.Ja)]
    public void A_hint_hides_no_other_text(string tab, string control, LanguageCode language = LanguageCode.En)
    {
        Lang.SetLanguage(language);
        _stage.EnterLobby();
        _stage.Step(0.5f);
        _stage.Tree.Press("btnUpgrade");
        _stage.Step(0.5f);
        _stage.Tree.Press(tab);
        var hint = new PopupTutorial();
        _stage.Screens.Root.Add(hint);
        hint.PointAt(control, Lang.K.main_tutorial_upgrade_mastery);
        _stage.Step(0.5f);
        var text = hint.Find("textIndicator")!.RectOnCanvas();
        Assert.DoesNotContain(_stage.Tree.Root.All().OfType<Label>(),
            label => label is { IsShown: true, Text.Length: > 0 } && !label.IsIn(hint) && label.TextRectOnCanvas().IntersectsWith(text));
        Assert.DoesNotContain(_stage.Tree.Root.All().OfType<UIButton>(),
            button => button.IsShown && button.Name.StartsWith("btnUpgrade") && button.RectOnCanvas().IntersectsWith(text));
    }

    /// <summary>The window is still fading out when the next hint appears.</summary>
    [Fact]
    public void A_hint_ignores_a_closing_popup()
    {
        _stage.EnterLobby();
        var hint = new PopupTutorial();
        _stage.Screens.Root.Add(hint);
        hint.PointAt("createButton", "Craft (10/30)");
        _stage.Step(0.5f);
        var bounds = hint.Find("textIndicator")!.RectOnCanvas();

        hint.PointAt("createButton", "Craft (1/3)");
        _stage.Step(0.5f);
        _stage.Screens.Pop(PopupType.Popup_Status);
        _stage.Step(0.5f);
        hint.PointAt("createButton", "Craft (10/30)");
        _stage.Screens.CloseAllPopup();
        _stage.Step(0.5f);
        Assert.Equal(bounds, hint.Find("textIndicator")!.RectOnCanvas());
    }

    private static string? GetNextControl() => new TutorialGuide(
        Main.Instance.Get<TutorialManager>(), Main.Instance.Get<StageManager>(), Main.Instance.Get<UpgradeManager>(),
        Main.Instance.Get<ItemManager>(), Main.Instance.Get<IContentLockManager>(), Main.Instance.Get<MineManager>(),
        Main.Instance.Get<EquipmentManager>(), Main.Instance.Get<SpiritStoneManager>(), Main.Instance.Get<CharacterManager>(),
        Main.Instance.Get<RuneExcavationManager>()).GetNextHint().Control;

    private void Spend(CurrencyType currency) =>
        _stage.Items.Use(currency, _stage.Items.Get(currency), ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);

    private static void Begin(TutorialLesson lesson)
    {
        var record = Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt!.Tutorial!;
        // He has seen all lessons before it.
        (record.Progress, record.Introduced) = ((int)lesson, (int)lesson);
        record.Quests.ForEach(static quest => quest.Init());
    }
}
