using Quorvane.Tests.Economy;
using Quorvane.Tests.Events;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Lobby;

/// <summary>The lobby and its popups, used the way a player would.</summary>
public sealed class LobbyTests : IDisposable
{
    private readonly GameStage _stage = new();

    public LobbyTests() => _stage.EnterLobby();

    public void Dispose() => _stage.Dispose();

    private static StageManager Stages => Main.Instance.Get<StageManager>();

    [Fact]
    public void Start_leads_into_the_chapter_and_costs_nothing_yet()
    {
        Spend(CurrencyType.Energy, leaving: 5);
        Assert.Equal(("Chapter 18", Lang.K.chapter_name_17), (_stage.Tree.Read("txtChapter"), _stage.Tree.Read("txtChapterName")));
        Assert.True(_stage.Tree.Press("btnGameStart"));
        _stage.Step(0.2f);
        Assert.False(_stage.Tree.Shows("btnGameStart"));
        Assert.False(_stage.Tree.Shows("btnUpgrade"));
        Stages.Record!.Chapter++;
        _stage.Step(0.5f);
        Assert.Equal((BattleContents.MainStage, 17), (BattleManager.Instance!.BattleContents, BattleManager.Instance.BattleLevel));
        Assert.Equal(5, _stage.Items.Get(CurrencyType.Energy));
    }

    [Theory]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void The_price_of_a_battle_is_red_while_energy_is_short(int energy, bool isRed)
    {
        Spend(CurrencyType.Energy, leaving: energy);
        _stage.Step(0.1f);
        Assert.Equal(isRed, _stage.Tree.Find<Label>("btnGameStart/txtPrice").Color == Palette.Bad);
    }

    [Fact]
    public void All_cards_of_the_side_menus_fit_without_scrolling()
    {
        SubscribeData.ContentsLocks.Value = null;
        SampleEvents.Run();
        _stage.Step(0.2f);
        var menus = _stage.Tree.Root.All().OfType<MenuColumn>().ToList();
        Assert.Equal(7 + MainEvent.All.Count, menus.Max(static menu => CardsOf(menu).Count));
        Assert.All(menus, menu => Assert.True(menu.All().OfType<Scroll>().Single().MaxOffset.Y == 0, "There is no room for so many cards."));
        Assert.All(menus, menu => Assert.True(menu.RectOnCanvas().Bottom < _stage.Tree.Find<Node>("btnMainPopupChallenge").RectOnCanvas().Top));

        // More events at a time still have room.
        var fullest = menus.MaxBy(static menu => CardsOf(menu).Count)!;
        while (CardsOf(fullest).Count < 11)
        {
            fullest.AddCard(ViewLocale.MainPopupPass);
            _stage.Step(0.2f);
            Assert.Equal(0, fullest.All().OfType<Scroll>().Single().MaxOffset.Y);
        }

        foreach (var menu in menus)
        {
            ((Button)menu.Find("btnToggleExpand")!).Press();
            _stage.Step(0.2f);
            // Badges overhang their cards.
            Assert.True(menu.All().OfType<Scroll>().Single().RectOnCanvas().Bottom < CardsOf(menu)[1].RectOnCanvas().Top - 14);
        }

        static List<UIButton> CardsOf(MenuColumn menu) =>
            [.. menu.All().OfType<UIButton>().Where(static card => card is { IsShown: true, Kind: ButtonKind.Bare })];
    }

    [Fact]
    public void The_widest_name_has_room()
    {
        SubscribeData.UserInfo.Value!.subUsers[0].nickname = new string('W', 10);
        _stage.Step(0.1f);
        Assert.Empty(_stage.Tree.FindContentFaults());
    }

    [Fact]
    public void A_chest_comes_back_while_the_player_watches()
    {
        var boxes = Main.Instance.Get<HiddenBoxManager>();
        boxes.GetHiddenBox(1);
        boxes.FindHiddenBox(1)!.LastGetTime -= HiddenBoxManager.CreateBoxTime;
        _stage.Step(1.1f);
        Assert.True(boxes.FindHiddenBox(1)!.IsInit);
    }

    [Fact]
    public void The_camera_moves_to_a_chest_and_back_once_it_is_taken()
    {
        Stages.Record!.Chapter = 4;
        _stage.Step(0.1f);
        var camera = CameraManager.Instance!.Object;
        var home = camera.Position;
        // The pan still has momentum.
        _stage.Tree.Pointer.Release(Drag(new Vector2(540, 1040), new Vector2(-200, 0)));
        Assert.True(_stage.Tree.Press("btnIndicator"));
        _stage.Step(1);
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_HiddenChest));
        Assert.NotEqual(home, camera.Position);
        var (chests, gems) = (Chests(), _stage.Items.Get(CurrencyType.Gem));
        Buy("btnGetAD");
        _stage.Step(1);
        Assert.Equal((chests - 1, gems + 100), (Chests(), _stage.Items.Get(CurrencyType.Gem)));
        Assert.Equal(0, Vector3.Distance(home, camera.Position), 0.01f);

        static int Chests() => Enumerable.Range(0, HiddenBoxManager.MaxHiddenBoxCount)
            .Count(static key => Main.Instance.Get<HiddenBoxManager>().FindHiddenBox(key)!.IsInit);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(120)]
    public void The_ground_stays_under_the_finger_and_the_hero_is_back_when_the_lobby_opens(int framesPerSecond)
    {
        var camera = CameraManager.Instance!;
        var (pointer, from, to) = (_stage.Tree.Pointer, new Vector2(500, 700), new Vector2(350, 850));
        var (ground, start) = (camera.MainCamera.GroundAt(from), camera.Object.Position);
        pointer.Press(from);
        for (var part = 0.1f; part < 1.05f; part += 0.1f)
        {
            pointer.Move(Vector2.Lerp(from, to, part));
            _stage.World.Step(1f / framesPerSecond);
            _stage.Tree.Step();
        }
        Assert.Equal(0, Vector3.Distance(ground, camera.MainCamera.GroundAt(to)), 0.1f);

        pointer.Release(to);
        _stage.Tree.Press("btnUpgrade");
        _stage.Step(0.5f);
        _stage.Tree.Press("btnMain");
        _stage.Step(0.1f);
        Assert.Equal(start, camera.Object.Position);
    }

    /// <summary>He skipped the lessons, and an offer is waiting for him.</summary>
    [Fact]
    public void The_first_defeat_brings_advice()
    {
        (Stages.Record!.Chapter, Stages.Record.Wave) = (1, 0);
        var play = Main.Instance.Get<SaveManager>().GetSaveData().PlayDataExt!;
        (play.Tutorial!.Progress, play.FirstPurchase!.IsPoped) = (0, false);
        _stage.Tree.Press("btnGameStart");
        _stage.Step(1);
        BattleManager.Instance!.Player!.Dead(null, null, false);
        _stage.Step(5);
        Assert.True(_stage.Tree.Press("btnNoRevive"));
        _stage.Step(2);
        Assert.Equal(Lang.K.main_fail_dead, _stage.Tree.Read("txtReason"));
        Assert.True(_stage.Tree.Press("btnHome"));
        _stage.Step(2);
        Assert.IsType<PopupFailGuide>(_stage.Screens.GetTopPopup());
        Assert.Equal((true, false), (_stage.Tree.Shows("btnGotoUpgrade"), _stage.Tree.Shows("btnGotoMainPopupFastClear")));
        _stage.Step(1);
        _stage.Screens.Confirm();
        Assert.Equal(PanelType.Panel_Upgrade, _stage.Screens.GetTopPanel());
    }

    /// <summary>He has no key for boxes; those for gems come last.</summary>
    [Theory]
    [InlineData(0, 0, PanelType.Panel_Character)]
    [InlineData(1000, 0, PanelType.Panel_Character)]
    [InlineData(1000, 1, PanelType.Panel_Shop)]
    public void Return_follows_the_first_advice_that_helps_now(int gems, int freeBoxes, PanelType panel)
    {
        var boxes = Main.Instance.Get<EquipmentShopManager>();
        (boxes.SummonSaveData.AdvancedFree, boxes.SummonSaveData.AdvancedAd, boxes.SummonSaveData.HeroAd) = (freeBoxes, 0, 0);
        foreach (var currency in new[] { CurrencyType.EquipCommonKey, CurrencyType.EquipGoldenKey, CurrencyType.EquipLegendaryKey })
            Spend(currency, leaving: 0);
        Spend(CurrencyType.Gem, leaving: gems);
        _stage.Screens.Pop(PopupType.Popup_FailGuide);
        _stage.Step(1);
        Assert.True(_stage.Tree.Shows("btnGotoShopSummon"));
        _stage.Screens.Confirm();
        Assert.Equal(panel, _stage.Screens.GetTopPanel());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Advice_marks_the_workshop_unless_it_works_by_itself(bool isAutomatic)
    {
        var stones = Main.Instance.Get<SpiritStoneManager>();
        if (stones.PendingStone is { } waiting)
            stones.Dismantle(waiting);
        stones.AutoStoneSetting.isAutoCreate = isAutomatic;
        _stage.Screens.Pop(PopupType.Popup_FailGuide);
        _stage.Step(0.1f);
        Assert.Equal(!isAutomatic, HasBadge("btnGotoCharacterWorkshop"));
    }

    /// <summary>It leads to the dig, not to the runes that can be raised.</summary>
    [Fact]
    public void Advice_never_marks_the_runes()
    {
        Stages.Record!.Chapter = 25;
        Main.Instance.InitBadge();
        Assert.True(Badges.Has<RuneManager>());
        _stage.Screens.Pop(PopupType.Popup_FailGuide);
        _stage.Step(0.1f);
        Assert.False(HasBadge("btnGotoCharacterRune"));
    }

    /// <summary>In the lobby, another Return starts a battle.</summary>
    [Theory]
    [InlineData("btnUpgrade", true, PanelType.Panel_Main)]
    [InlineData("btnUpgrade", false, PanelType.Panel_Upgrade)]
    [InlineData("btnDungeon", true, PanelType.Panel_Main)]
    public void Return_leads_home_only_from_a_panel_it_led_to(string control, bool byReturn, PanelType end)
    {
        var button = _stage.Tree.Find<UIButton>(control);
        _stage.Screens.LessonTarget = button;
        if (byReturn)
            _stage.Screens.Confirm();
        else
            button.Press();
        _stage.Screens.LessonTarget = null;
        Spend(CurrencyType.Gold, leaving: 0);
        _stage.Step(1);
        _stage.Screens.Confirm();
        Assert.Equal(end, _stage.Screens.GetTopPanel());
    }

    [Theory]
    [InlineData(0, "btnGotoMainPopupChapterReward")]
    [InlineData(20, "btnGotoUpgrade")]
    public void A_beginner_is_advised_to_use_his_gold(int chestsTaken, string advice)
    {
        (Stages.Record!.Chapter, Stages.Record.LatestChapterReward) = (4, chestsTaken);
        Stages.CheckBadge();
        _stage.Screens.Pop(PopupType.Popup_FailGuide);
        _stage.Step(1);
        Assert.Equal(ButtonKind.Primary, _stage.Tree.Find<UIButton>(advice).Kind);
    }

    [Theory]
    [InlineData(PopupType.Popup_ChapterReward, "btnGetReward")]
    [InlineData(PopupType.Popup_ClearBattle, "btnGet")]
    public void Return_closes_a_window_with_nothing_left_to_take(PopupType window, string take)
    {
        Stages.SetStageFastClearTime(TimeUtils.GetCurrentTime() - 3 * TimeUtils.OneHourMillisecond);
        _stage.Screens.Pop(window);
        _stage.Step(1);
        _stage.Tree.Press(take);
        _stage.Screens.ClosePopup(_stage.Screens.GetTopPopup()!);
        _stage.Step(1);
        Assert.True(_stage.Screens.IsPopupOpen(window));
        _stage.Screens.Confirm();
        Assert.False(_stage.Screens.IsPopupOpen(window));
    }

    [Fact]
    public void Advice_offers_the_latest_chapter_bundle_still_available()
    {
        Stages.Record!.Chapter = 17;
        _stage.Screens.Pop(PopupType.Popup_FailGuide);
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Shows("packagezv_new_chapter_package_6"));
        Main.Instance.Get<ShopManager>().FinalizePurchase("zv_new_chapter_package_6", 1, PurchaseSource.Purchase, isAd: false);
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Shows("packagezv_new_chapter_package_5"));
    }

    [Fact]
    public void Without_energy_the_lobby_says_where_to_get_it()
    {
        Spend(CurrencyType.Energy, leaving: 4);
        _stage.Tree.Press("btnGameStart");
        _stage.Step(1);
        Assert.Equal(BattleContents.IdleStage, BattleManager.Instance!.BattleContents);
        Assert.Null(_stage.Tree.Find<Label>("Energy/txtAmount").Color);
        Spend(CurrencyType.Energy, leaving: 0);
        _stage.Step(0.1f);
        Assert.Equal(Palette.Bad, _stage.Tree.Find<Label>("Energy/txtAmount").Color);
        Assert.True(_stage.Tree.Press("btnGotoMainPopupBuyEnergy"));
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_BuyEnergy));
    }

    [Fact]
    public void Energy_gets_dearer_and_then_sells_out()
    {
        Spend(CurrencyType.Gem, leaving: 250);
        _stage.Screens.Pop(PopupType.Popup_BuyEnergy);
        Assert.Equal("100", _stage.Tree.Read("txt_gem_price"));
        var energy = _stage.Items.Get(CurrencyType.Energy);
        var quests = new QuestRecorder();
        Main.Instance.Get<QuestManager>().Register(quests);
        Buy("btnBuy");
        Assert.Contains((QuestType.BuyEnergy, -1, 1), quests.Counted);
        Assert.Equal(("200", energy + 15), (_stage.Tree.Read("txt_gem_price"), _stage.Items.Get(CurrencyType.Energy)));

        Buy("btnBuy");
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_LackCurrency));
        _stage.ClosePopup();
        Assert.Equal(150, _stage.Items.Get(CurrencyType.Gem));

        _stage.Items.Add(CurrencyType.Gem, 50, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.None);
        Buy("btnBuy");
        Assert.True(_stage.Tree.Shows("obSoldout"));
        Assert.Equal(0, _stage.Items.Get(CurrencyType.Gem));
        Buy("btnAd");
        Buy("btnAd");
        Assert.False(_stage.Tree.Press("btnAd"));
    }

    [Fact]
    public void Idle_rewards_are_paid_once_and_shown_in_any_case()
    {
        Stages.SetStageFastClearTime(TimeUtils.GetCurrentTime() - 3 * TimeUtils.OneHourMillisecond);
        const int gold = 100;
        Spend(CurrencyType.Gold, leaving: gold);
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.Press("btnMainPopupFastClear"));
        _stage.Step(0.1f);
        Assert.Equal(gold, _stage.Items.Get(CurrencyType.Gold));
        Assert.True(_stage.Tree.Press("PopupIdleRewards/btnClose"));
        var earned = _stage.Items.Get(CurrencyType.Gold) - gold;
        Assert.InRange((float)earned / Stages.Definitions.GetIdleRewardGoldPerHour(17, 1, true), 3, 3.01f);
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));
        _stage.Step(0.1f);
        Assert.Equal((100 + earned).GetUnitString(), _stage.Tree.Read("Gold/txtAmount"));

        _stage.Screens.CloseAllPopup();
        _stage.Screens.Pop(PopupType.Popup_ClearBattle);
        Assert.True(_stage.Tree.Shows("objEmpty"));
        Assert.Equal(gold + earned, _stage.Items.Get(CurrencyType.Gold));
    }

    [Fact]
    public void An_hour_of_idle_rewards_fills_up_while_the_player_watches()
    {
        Stages.SetStageFastClearTime(TimeUtils.GetCurrentTime() - 59 * TimeUtils.OneMinuteMillisecond);
        _stage.Screens.Pop(PopupType.Popup_ClearBattle);
        _stage.Step(50);
        Assert.Equal("59m 50s", _stage.Tree.Read("txtIdleTime"));
        Assert.True(_stage.Tree.Shows("objEmpty"));
        var gold = _stage.Items.Get(CurrencyType.Gold);
        _stage.Step(11);
        Assert.True(_stage.Tree.Press("btnGet"));
        Assert.Equal(gold + Stages.Definitions.GetIdleRewardGoldPerHour(17, 1, true), _stage.Items.Get(CurrencyType.Gold));
        _stage.Step(0.1f);
        Assert.Equal("1s", _stage.Tree.Read("txtIdleTime"));
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(10, true)]
    public void A_full_store_of_idle_rewards_is_marked(int hours, bool isFull)
    {
        Stages.SetStageFastClearTime(TimeUtils.GetCurrentTime() - hours * TimeUtils.OneHourMillisecond);
        Assert.True(HasBadge("btnMainPopupFastClear"), "There is no badge, though a fast battle is free.");
        while (Stages.UseStageFastClearAd())
            ;
        Assert.Equal(isFull, HasBadge("btnMainPopupFastClear"));
        Stages.Record!.Chapter = 3;
        Assert.False(HasBadge("btnMainPopupFastClear"), "There is a badge, though it is still locked.");
        _stage.Screens.Pop(PopupType.Popup_ClearBattle);
        Assert.Equal(isFull, HasBadge("btnGet"));
        _stage.Tree.Press("btnGet");
        Assert.False(HasBadge("btnGet"));
    }

    [Fact]
    public void Fast_battles_end_with_the_days_limit()
    {
        _stage.Items.Add(CurrencyType.Energy, 100, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.None);
        var energy = _stage.Items.Get(CurrencyType.Energy);
        var gold = _stage.Items.Get(CurrencyType.Gold);
        var quests = new QuestRecorder();
        Main.Instance.Get<QuestManager>().Register(quests);
        _stage.Screens.Pop(PopupType.Popup_Sweep);
        Buy("btnClear");
        Assert.Equal(gold + Stages.Definitions.GetIdleRewardGoldPerHour(16, 2, true), _stage.Items.Get(CurrencyType.Gold));
        Buy("btnClearAll");
        Assert.Equal(gold + Stages.Definitions.GetIdleRewardGoldPerHour(16, 2, true) + Stages.Definitions.GetIdleRewardGoldPerHour(16, 6, true),
            _stage.Items.Get(CurrencyType.Gold));
        Assert.Equal([1, 3], quests.Counted.Where(static quest => quest.Type is QuestType.UseFastBattle).Select(static quest => (int)quest.Progress));
        Assert.False(_stage.Tree.Press("PopupSweep/btnClear"));
        Assert.Equal(energy - 40, _stage.Items.Get(CurrencyType.Energy));
        Buy("btnAd");
        Assert.Equal(1, Stages.GetStageFastClearAdCount());
    }

    [Fact]
    public void With_ads_removed_fast_battles_last_as_long_as_the_energy()
    {
        Stages.UseStageFastClear(Stages.GetStageFastClearCount() - 1);
        Main.Instance.Get<ShopManager>().FinalizePurchase(nameof(PidType.zv_remove_ad), 1, PurchaseSource.Purchase, isAd: false);
        Spend(CurrencyType.Energy, leaving: 24);
        _stage.Screens.Pop(PopupType.Popup_Sweep);
        for (var battle = 0; battle < 5; battle++)
            Buy("btnClear");
        Assert.Equal((4, 1), ((int)_stage.Items.Get(CurrencyType.Energy), Stages.GetStageFastClearCount()));
    }

    /// <summary>He could afford many upgrades, but only free things are marked.</summary>
    [Fact]
    public void The_bottom_bar_marks_an_empty_slot_that_a_rune_fits()
    {
        Stages.Record!.Chapter = 24;
        var (runes, digs, relics) = (Main.Instance.Get<RuneManager>(), Main.Instance.Get<RuneExcavationManager>(), Main.Instance.Get<RelicManager>());
        Main.Instance.Get<EquipmentManager>().AutoEquip();
        while (digs.HasClaimableReward)
            digs.ClaimNextLevelReward();
        while (relics.GetRelicList().Any(relics.CompleteChallenge))
            ;
        foreach (var slot in new[] { RuneSlot.Left, RuneSlot.Right, RuneSlot.Center }
            .Where(slot => runes.GetEquipped(slot) is null && runes.GetEquippable(slot).Any()))
            runes.Equip(runes.GetEquippable(slot).First(), slot);
        Assert.False(HasBadge("btnCharacter"));
        runes.Unequip(RuneSlot.Left);
        Assert.True(HasBadge("btnCharacter"));
        Stages.Record.Chapter = 1;
        Assert.False(HasBadge("btnCharacter"), "There is a badge, though it is still locked.");
    }

    [Fact]
    public void The_first_statue_is_marked_as_it_is_free()
    {
        var statues = Main.Instance.Get<StatueManager>();
        // Artifacts are still locked.
        Stages.Record!.Chapter = 12;
        Main.Instance.Get<ArtifactBoxManager>().CheckBadge();
        Spend(MasteryManager.LevelUpCurrency, leaving: 0);
        Assert.False(HasBadge("btnUpgrade"));
        foreach (var statue in statues.StatueStorage)
            statue.Save!.Total = 0;
        statues.CheckBadge();
        Assert.True(HasBadge("btnUpgrade"));
        statues.Create();
        Assert.False(HasBadge("btnUpgrade"));
    }

    [Fact]
    public void The_badge_on_challenges_leads_to_its_cause()
    {
        Stages.Record!.Chapter = 11;
        Assert.False(HasBadge("btnMainPopupChallenge"));
        Main.Instance.Get<HonorManager>().SetHonors(new() { [HonorContentType.Challenge.GetSlots()[0].Key] = new RankData { name = "Bramblefoot" } });
        Assert.True(HasBadge("btnMainPopupChallenge"));
        Main.Instance.Get<HonorManager>().SetHonors([]);

        Stages.Record.Chapter = 12;
        Assert.True(HasBadge("btnMainPopupChallenge"));
        _stage.Screens.Pop(PopupType.Popup_ChallengeMode);
        _stage.Step(0.5f);
        Assert.Equal([ButtonKind.Primary, ButtonKind.Secondary], _stage.Tree.Root.All().OfType<UIButton>()
            .Where(static button => button is { Name: "btnStart", IsShown: true }).Take(2).Select(static button => button.Kind));
    }

    private bool HasBadge(string button)
    {
        _stage.Step(0.1f);
        return _stage.Tree.HasBadge(button);
    }

    /// <summary>The sample player is at 18-14, so 18-10 is the only chapter reward he can take.</summary>
    [Fact]
    public void Chapter_rewards_are_taken_in_order()
    {
        Assert.True(_stage.Tree.Press("btnChapterReward"));
        Assert.Equal("Stage 18-10", _stage.Tree.Read("txtRewardTitle"));
        Buy("btnGetReward");
        Assert.Equal(30, Stages.Record!.LatestChapterReward);
        Assert.Equal("Stage 18-20", _stage.Tree.Read("txtRewardTitle"));
        Assert.False(_stage.Tree.Shows("btnGetReward"));
        Assert.Equal("Clear stage 18-20", _stage.Tree.Read("txtRewardCondition"));

        Stages.Record.Chapter = 19;
        Assert.True(_stage.Tree.Press("btnNext"));
        Assert.Equal("Claim the earlier ones first", _stage.Tree.Read("txtRewardCondition"));
        Assert.True(_stage.Tree.Press("btnPrev") && _stage.Tree.Press("btnPrev"));
        Assert.True(_stage.Tree.Shows("completeGetReward"));
    }

    [Fact]
    public void The_last_reward_of_an_area_leads_to_the_next_one()
    {
        var last = Stages.Definitions.GetChapterRewardDataList(1)[^1];
        (Stages.Record!.Chapter, Stages.Record.LatestChapterReward) = (25, last.Key);
        _stage.Tree.Press("btnChapterReward");
        Buy("btnGetReward");
        Assert.Equal("Area 3", _stage.Tree.Read("txtArea"));
        Buy("btnGetReward");
        Assert.Equal(last.Key + 2, Stages.Record.LatestChapterReward);
    }

    [Fact]
    public void Between_rewards_the_road_stops_every_five_waves()
    {
        var track = new ChapterRewardTrack(Stages, _stage.Items);
        track.Refresh();
        var next = track.NextIndex;
        Stages.Record!.Wave = 5;
        Assert.Equal([("18-5", next - 0.5f, true), ("18-15", next + 0.5f, false)],
            track.GetMilestones().Where(static milestone => milestone.Name.StartsWith("18-", StringComparison.Ordinal))
                .Select(static milestone => (milestone.Name, milestone.Position, milestone.IsPassed)));
    }

    [Theory]
    [InlineData(17, true)]
    [InlineData(20, false)]
    public void The_hero_stands_on_the_road_of_his_area(int chapter, bool isThere)
    {
        Stages.Record!.Chapter = chapter;
        var popup = _stage.Screens.Pop(PopupType.Popup_ChapterReward)!;
        _stage.Step(0.1f);
        Assert.Equal(isThere, popup.All().Any(static node => node is Image { Sprite: "Tuskel" }));
    }

    [Fact]
    public void The_road_stays_open_when_every_reward_is_taken()
    {
        Stages.Record!.LatestChapterReward = Stages.Definitions.ChapterRewards.Count;
        _stage.Screens.Pop(PopupType.Popup_ChapterReward);
        Assert.True(_stage.Tree.Shows("completeGetReward"));
    }

    [Theory]
    [InlineData(0, "#FF7A6B")]
    [InlineData(1_000_000, "#7CF08A")]
    public void The_advised_penetration_is_red_until_the_hero_has_it(int penetration, string color)
    {
        StatCalculator.GetPlayerStat()![StatType.Penetration] = penetration;
        _stage.Step(0.1f);
        Assert.Contains(color, _stage.Tree.Find<Label>("txtRequirePen").Text);
    }

    [Theory]
    [InlineData("btnFieldSword", true)]
    [InlineData("btnIndicator", false)]
    public void A_drag_of_the_field_may_begin_on_what_stands_there(string name, bool isDragged)
    {
        Stages.Record!.Chapter = 4;
        _stage.Step(0.1f);
        var button = _stage.Tree.Find<Button>(name).RectOnCanvas();
        Drag(new Vector2(button.MidX, button.MidY), new Vector2(200, 0));
        Assert.Equal(isDragged, MathF.Abs(CameraManager.Instance!.Object.Position.X) > 0.5f);
    }

    [Fact]
    public void The_field_can_be_dragged_again_after_a_battle()
    {
        GameManager.Instance!.SetGame(BattleContents.MainStage, 1);
        _stage.Step(1);
        _stage.Screens.Back();
        GameManager.Instance!.SetGame(BattleContents.IdleStage, 1);
        _stage.Step(1);

        var finger = Drag(new Vector2(540, 1040), new Vector2(200, 0));
        Assert.True(MathF.Abs(CameraManager.Instance!.Object.Position.X) > 0.5f);

        // Starting a battle ends the pan's momentum.
        _stage.Tree.Pointer.Release(finger);
        Assert.True(_stage.Tree.Press("btnGameStart"));
        _stage.Step(0.1f);
        Assert.False(_stage.Tree.Shows("LobbyField"));
        CameraManager.Instance.SetTarget(null);
        var position = CameraManager.Instance.Object.Position;
        _stage.Step(0.2f);
        Assert.Equal(position, CameraManager.Instance.Object.Position);
    }

    /// <returns>Where the finger is now.</returns>
    private Vector2 Drag(Vector2 finger, Vector2 offset)
    {
        _stage.Tree.Pointer.Press(finger);
        for (var part = 0; part < 10; part++)
        {
            _stage.Tree.Pointer.Move(finger += offset / 10);
            _stage.Step(0.02f);
        }
        return finger;
    }

    /// <summary>Presses the button and closes the rewards.</summary>
    private void Buy(string button)
    {
        _stage.Tree.Press(button);
        _stage.Step(0.6f);
        if (_stage.Screens.GetTopPopup() is PopupGetReward reward)
            _stage.Screens.ClosePopup(reward);
        _stage.Step(0.2f);
    }

    private void Spend(CurrencyType currency, int leaving) =>
        _stage.Items.Use(currency, _stage.Items.Get(currency) - leaving, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.None);
}
