using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Dungeons;

/// <summary>Navigation to the dungeons and back, by a player's clicks.</summary>
public sealed class DungeonScreenTests : IDisposable
{
    private readonly GameStage _stage = new();

    public DungeonScreenTests() => _stage.EnterLobby();

    public void Dispose() => _stage.Dispose();

    /// <summary>Those with levels to win one after the other.</summary>
    public static TheoryData<BattleContents> DungeonsWithLevels =>
        [.. Dungeon.All.Where(static dungeon => dungeon is { IsScored: false, IsContest: false }).Select(static dungeon => dungeon.Contents)];

    private static StageManager Stages => Main.Instance.Get<StageManager>();

    [Fact]
    public void A_dungeon_leads_from_the_lobby_to_the_reward_and_back()
    {
        var (tickets, gold) = (_stage.Items.Get(CurrencyType.GoldTempleTicket), _stage.Items.Get(CurrencyType.Gold));
        Press("btnDungeon");
        var list = _stage.Tree.Find<Scroll>("dungeons");
        list.Offset = new Vector2(0, 200);
        Press("btnDungeonGoldTemple");
        Assert.Equal("Lv 1", _stage.Tree.Read("PopupDungeonInfo/txtDungeonLevel"));
        Press("btnEnter");
        _stage.Step(3);
        var battle = Assert.IsType<GoldTempleDungeon>(BattleManager.Instance);
        Assert.Equal(tickets, _stage.Items.Get(CurrencyType.GoldTempleTicket));
        Assert.Equal(Lang.K.monster_desc_GoldTemple_Chest, _stage.Tree.Read("txtMonsterDesc"));

        battle.BattleRemainTime = 0.01f;
        _stage.Step(2);
        Press("PopupStageResult/btnHome");
        _stage.Step(3);
        Assert.Equal(BattleContents.IdleStage, BattleManager.Instance!.BattleContents);
        Assert.Equal("Lv 2", _stage.Tree.Read("PopupDungeonInfo/txtDungeonLevel"));
        Assert.Equal(tickets - 1, _stage.Items.Get(CurrencyType.GoldTempleTicket));
        Assert.True(_stage.Items.Get(CurrencyType.Gold) > gold);

        Assert.Equal(200, list.Offset.Y);
        Press("PopupDungeonInfo/btnClose");
        Press("btnMain");
        Press("btnDungeon");
        Assert.Equal(0, list.Offset.Y);
    }

    /// <summary>
    /// Each chapter makes the next level easier; the mine's button is marked once it is easy. A new dungeon needs its rows
    /// in `DungeonWinners.json`.
    /// </summary>
    [Theory]
    [MemberData(nameof(DungeonsWithLevels))]
    public void Progress_in_the_chapters_makes_a_level_easier(BattleContents dungeon)
    {
        var entry = new DungeonEntry(dungeon, Stages, _stage.Items);
        Stages.SetHighestStage(dungeon, 19, 0);
        var odds = Enumerable.Range(0, Stages.Definitions.MainStageData.Count).Select(chapter =>
        {
            Stages.Record!.Chapter = chapter;
            return entry.Odds;
        }).ToList();
        Assert.Equal([DungeonOdds.Hopeless, DungeonOdds.Hard, DungeonOdds.Fair, DungeonOdds.Easy], odds.Distinct());
        Assert.Equal(odds.OrderDescending(), odds);

        // Heroes outgrow the chapters.
        Stages.SetHighestStage(dungeon, 79, 0);
        Assert.Equal(DungeonOdds.Hopeless, entry.Odds);
        Stages.Record!.ClearAllChapter = true;
        Assert.Equal(DungeonOdds.Fair, entry.Odds);
    }

    [Theory]
    [InlineData(Tier.D)]
    [InlineData(Tier.A)]
    public void Opening_a_mine_chest_ends_at_its_tier(Tier tier)
    {
        _stage.Screens.Pop(new MineGiftPopup(tier, []));
        _stage.Step(0.3f);
        for (var check = 0; check < 4; check++)
            _stage.Tree.Press("btnOpen");
        _stage.Step(0.1f);
        Assert.Equal(tier.GetName(), _stage.Tree.Read("MineGiftPopup/txtTier"));
    }

    [Fact]
    public void Deeper_down_tiles_hold_more()
    {
        _stage.Screens.Pop(PopupType.Popup_MineInfo);
        _stage.Step(0.5f);
        var here = Shown();
        for (var level = 0; level < 10; level++)
            Press("PopupMineInfo/btnNext");
        Assert.NotEqual(here, Shown());

        string Shown() => string.Join(' ', _stage.Tree.Find<Node>("PopupMineInfo").All().OfType<Label>()
            .Where(static label => label is { Name: "txtAmount", IsShown: true }).Select(static label => label.Text));
    }

    [Fact]
    public void Behind_a_portal_all_tiles_are_closed_again()
    {
        Press("btnDungeon");
        Press("tabMine");
        Press("mineCell0");
        Press("mineCell1");
        Assert.False(IsClosed("mineCell1"));
        Main.Instance.Get<MineManager>().GetMap()[0].Type = MineTileType.Portal;
        Press("mineCell0");
        _stage.Step(1);
        Assert.True(IsClosed("mineCell1"));

        bool IsClosed(string cell) =>
            _stage.Tree.Find<Node>(cell).All().Any(static node => node is Image { IsShown: true } image
                && image.Sprite.StartsWith("atlas_mine_tile", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(BattleContents.Catacomb, 30, "Monster_Skeleton Monster_SkeletonKing")]
    [InlineData(BattleContents.Mine, 3, "Monster_MinerZombie Monster_ZombieKing")]
    [InlineData(BattleContents.Mine, 4, "Monster_MinerZombie Monster_Spector Monster_ZombieKing")]
    [InlineData(BattleContents.CoOp, 0, "Monster_Footman Monster_HeavyInfantry Monster_Archer Monster_Assasin Monster_Mage Monster_Shieldbearer "
        + "Monster_Executioner Monster_HeavyKnight Monster_Paladin Monster_CourtWizard_Ice Monster_CourtWizard_Fire Monster_SharpShooter "
        + "Monster_HeavyInfantry Monster_Shieldbearer Monster_Executioner")]
    public void Only_monsters_that_appear_are_listed_as_enemies(BattleContents dungeon, int level, string enemies)
    {
        _stage.Screens.Pop<PopupStageInfo>(popup => popup.SetData(dungeon, level));
        _stage.Step(0.1f);
        Assert.Equal(enemies, string.Join(' ', _stage.Tree.Find<Node>("monsterGrid").All().OfType<Image>()
            .Where(static part => part.IsShown && Enum.TryParse<MonsterKey>(part.Sprite, out _)).Select(static part => part.Sprite)));
    }

    /// <summary>After that its button opens the mine itself, as its tab always does.</summary>
    [Fact]
    public void The_mine_begins_with_a_battle()
    {
        ViewLocale Locale() => _stage.Screens.GetUIPanel(PanelType.Panel_Dungeon)!.Locale;
        Press("btnDungeon");
        Press("btnDungeonMine");
        Assert.Equal((true, ViewLocale.Dungeon), (_stage.Tree.Shows("PopupClearDungeonInfo/btnEnter"), Locale()));
        _stage.ClosePopup();
        WinLevels(BattleContents.Mine, 1);
        Press("btnDungeonMine");
        Assert.Equal(ViewLocale.DungeonMine, Locale());
        Assert.Equal(("Mine, level 1", "Lv 2"), (_stage.Tree.Read("txtTitle"), _stage.Tree.Read("txtNextLevel")));
        Press("btnBack");
        Assert.Equal(ViewLocale.Dungeon, Locale());
        Press("tabMine");
        Assert.Equal(ViewLocale.DungeonMine, Locale());
        // Unused catacomb tickets mark it.
        Assert.True(_stage.Tree.HasBadge("tabDungeon"));
        Press("tabDungeon");
        Assert.Equal(ViewLocale.Dungeon, Locale());
    }

    /// <summary>The rune dungeon has no tab of its own.</summary>
    [Fact]
    public void A_reward_of_the_rune_dungeon_marks_the_list_that_leads_there()
    {
        foreach (var dungeon in Dungeon.All.Where(static dungeon => dungeon.NeedsTicket))
        {
            Stages.UseAdTicket(dungeon.Contents);
            _stage.Items.Use(dungeon.Ticket, _stage.Items.Get(dungeon.Ticket), ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.None);
        }
        RuneDungeonPanel.Unlock();
        Press("btnDungeon");
        Assert.False(_stage.Tree.HasBadge("tabDungeon"));
        Main.Instance.Get<RuneDungeonManager>().ReportBattleResult(600_000, 7);
        _stage.Step(0.1f);
        Assert.True(_stage.Tree.HasBadge("tabDungeon"));
    }

    [Fact]
    public void A_shortage_doesnt_lead_to_where_the_player_already_is()
    {
        WinLevels(BattleContents.Mine, 1);
        Main.Instance.Get<INavigationManager>().NavigateTo(ViewLocale.DungeonMine);
        Notices.Current!.ShowShortage(CurrencyType.MinePickaxe, long.MaxValue);
        _stage.Step(0.3f);
        Assert.True(_stage.Tree.Shows("btnGotoShopCommon"));
        Assert.False(_stage.Tree.Shows("btnGotoDungeonMine"));

        // Pressing Return repeatedly must not leave.
        _stage.Step(1);
        _stage.Screens.Confirm();
        Assert.Equal(PanelType.Panel_Dungeon, _stage.Screens.GetTopPanel());
    }

    [Theory]
    [InlineData(0, 1, 1, "btnEnter")]
    [InlineData(3, 1, 1, "btnEnter btnClear")]
    [InlineData(3, 0, 1, "btnAD")]
    [InlineData(3, 0, 0, "btnEnter btnClear")]
    [InlineData(999, 1, 0, "btnClear")]
    public void Tickets_and_levels_decide_what_is_offered(int cleared, int tickets, int ads, string offered)
    {
        WinLevels(BattleContents.Arsenal, Math.Min(cleared, Stages.Definitions.GetContentMaxLevel(BattleContents.Arsenal)));
        SetTickets(tickets);
        Stages.Record!.DungeonData![BattleContents.Arsenal].AdRemain = ads;
        OpenArsenal();
        Assert.Equal(offered, string.Join(' ', ((string[])["btnEnter", "btnClear", "btnAD"]).Where(button => _stage.Tree.Shows("PopupDungeonInfo/" + button))));
        Assert.Equal(cleared == 999, _stage.Tree.Shows("PopupDungeonInfo/txtAllClear"));
    }

    [Fact]
    public void An_advertisement_gives_the_missing_ticket_once()
    {
        SetTickets(0);
        Assert.True(Stages.GetDungeonBadge(BattleContents.Arsenal));
        OpenArsenal();
        Press("btnAD");
        Assert.Equal(1, _stage.Items.Get(CurrencyType.ArsenalTicket));
        Assert.True(_stage.Tree.Shows("btnEnter"));
        SetTickets(0);
        _stage.Step(0.1f);
        Assert.False(_stage.Tree.Shows("btnAD") || Stages.GetDungeonBadge(BattleContents.Arsenal));
        Press("btnEnter");
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_LackCurrency));
    }

    /// <summary>The very last level counts as won, too.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(20)]
    public void A_fast_battle_repeats_the_highest_level_for_one_ticket(int cleared)
    {
        WinLevels(BattleContents.Arsenal, cleared);
        SetTickets(1);
        OpenArsenal();
        Press("btnClear");
        Assert.Equal($"Lv {cleared}", _stage.Tree.Read("PopupClearDungeonInfo/txtDungeonLevel"));
        var stones = _stage.Items.Get(CurrencyType.UpgradeStone);
        Press("PopupClearDungeonInfo/btnClear");
        _stage.ClosePopup();
        var won = _stage.Items.Get(CurrencyType.UpgradeStone) - stones;
        var promised = Stages.Definitions.GetContentClearRewardData(BattleContents.Arsenal, cleared - 1, 0, true, true, false);
        Assert.Equal(promised.Single(reward => reward.SubType == nameof(CurrencyType.UpgradeStone)).Amount.ToBigInt(false), won);

        // The next ticket is free, so nobody is asked to buy one.
        Assert.Equal(0, _stage.Items.Get(CurrencyType.ArsenalTicket));
        Assert.False(_stage.Tree.Shows("PopupClearDungeonInfo/btnClear"));
        Press("PopupClearDungeonInfo/btnAD");
        Assert.Equal((stones + won, 1), (_stage.Items.Get(CurrencyType.UpgradeStone), (int)_stage.Items.Get(CurrencyType.ArsenalTicket)));

        SetTickets(3);
        _stage.Step(0.1f);
        Press("PopupClearDungeonInfo/btnClearAll");
        Assert.Equal((stones + 4 * won, 0), (_stage.Items.Get(CurrencyType.UpgradeStone), (int)_stage.Items.Get(CurrencyType.ArsenalTicket)));

        _stage.ClosePopup();
        _stage.Screens.Confirm();
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_DungeonClearInfo));
    }

    /// <summary>The best level only decides what a fast battle brings.</summary>
    [Fact]
    public void The_scarecrow_always_starts_over()
    {
        WinLevels(BattleContents.TrainingIsland, 7);
        Press("btnDungeon");
        Press("btnDungeonTrainingIsland");
        Assert.Equal("Lv 7", _stage.Tree.Read("PopupDungeonInfo/txtDungeonLevel"));
        Assert.Contains($"x{Stages.GetDungeonFastBattleRewards(BattleContents.TrainingIsland)[0].Amount.ToBigInt(false)}",
            _stage.Tree.Find<Popup>("PopupDungeonInfo").All().OfType<Label>().Select(static label => label.Text));
        Press("btnEnter");
        _stage.Step(1.5f);
        Assert.Equal(0, Assert.IsType<TrainingDungeon>(BattleManager.Instance).BattleLevel);
    }

    /// <summary>Its battles are free, so none may be repeated.</summary>
    [Fact]
    public void The_mine_ends_with_its_last_level()
    {
        SubscribeData.ContentsLocks.Value = null;
        var last = Stages.Definitions.GetContentMaxLevel(BattleContents.Mine) - 1;
        WinLevels(BattleContents.Mine, last);
        Press("btnDungeon");
        Press("btnDungeonMine");
        Press("btnMineBattle");
        Assert.True(_stage.Tree.Shows("btnEnter"));
        new BattleSettlement(BattleServices.Gather(), BattleContents.Mine, last, 0, false).RecordVictory();
        _stage.Step(0.1f);
        Assert.False(_stage.Tree.Shows("btnEnter"));
    }

    /// <summary>Rewards would cover the battle.</summary>
    [Fact]
    public void Auto_mining_interrupted_by_a_battle_shows_its_rewards_afterwards()
    {
        WinLevels(BattleContents.Mine, 3);
        _stage.Items.Add(CurrencyType.MinePickaxe, 500, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest, isNotice: false);
        Press("btnDungeon");
        Press("tabMine");
        // Automatic digging needs a pass.
        Press("btnAutoMining");
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_BuyMinePass));
        Assert.True(Main.Instance.Get<ShopManager>().FinalizePurchase(nameof(PidType.zv_pass_mine_0), 1, PurchaseSource.Purchase, isAd: false));
        _stage.Screens.CloseAllPopup();
        Press("btnAutoMining");
        Press("btnMineBattle");
        Press("btnEnter");
        _stage.Step(3);
        Assert.Equal((BattleContents.Mine, null), (BattleManager.Instance!.BattleContents, _stage.Screens.GetTopPopup()));

        BattleManager.Instance.GoHome();
        _stage.Step(3);
        Assert.True(_stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));
        _stage.Screens.CloseAllPopup();
        Press("btnBack");
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_GetReward));
    }

    [Fact]
    public void Auto_mining_loses_no_time_between_tiles()
    {
        Assert.True(Main.Instance.Get<ShopManager>().FinalizePurchase(nameof(PidType.zv_pass_mine_0), 1, PurchaseSource.Purchase, isAd: false));
        _stage.Screens.CloseAllPopup();
        _stage.Items.Add(CurrencyType.MinePickaxe, 500, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest, isNotice: false);
        var mine = Main.Instance.Get<SaveManager>().GetSaveData().PlayData!.Mine!;
        // No chest, whose board would slide away.
        mine.Goal = MineManager.MapSize + 1;
        foreach (var tile in mine.Tiles!)
            (tile.Type, tile.Hp) = (MineTileType.Rock, 1);
        Press("btnDungeon");
        Press("tabMine");
        _stage.Tree.Press("btnAutoMining");
        _stage.Step(2.4f);
        Assert.InRange(mine.Tiles.Count(static tile => tile.IsOpen), 20, 21);
    }

    [Fact]
    public void Running_out_of_pickaxes_shows_the_rewards_and_suggests_the_pass()
    {
        Assert.True(Main.Instance.Get<ShopManager>().FinalizePurchase(nameof(PidType.zv_pass_mine_0), 1, PurchaseSource.Purchase, isAd: false));
        _stage.Screens.CloseAllPopup();
        WinLevels(BattleContents.Mine, 3);
        _stage.Items.Use(CurrencyType.MinePickaxe, _stage.Items.Get(CurrencyType.MinePickaxe),
            ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        var map = Main.Instance.Get<MineManager>().GetMap();
        foreach (var tile in map)
            (tile.Type, tile.Hp, tile.Reward) = (MineTileType.Rock, 2, CurrencyType.None);
        foreach (var (tile, reward) in map.Zip([CurrencyType.StatueStone, CurrencyType.MinePickaxe]))
            (tile.Hp, tile.Reward) = (0, reward);
        var stones = _stage.Items.Get(CurrencyType.StatueStone);
        Press("btnDungeon");
        Press("tabMine");
        Press("btnAutoMining");
        _stage.Step(3);

        Assert.True(_stage.Items.Get(CurrencyType.StatueStone) > stones);
        Assert.Contains(map.Skip(2), static tile => tile.IsCracked);
        _stage.ClosePopup();
        Press("btnGotoMainPopupPass");
        Assert.Equal(Lang.K.shop_zv_pass_mine_0, _stage.Tree.Read("PopupPass/txtName"));
        Assert.False(_stage.Screens.IsPopupOpen(PopupType.Popup_LackCurrency));
    }

    [Fact]
    public void Experience_buys_skills_in_coop()
    {
        DungeonFight.Open(BattleContents.CoOp, 3, level: 0);
        var hero = ((CoopBattleManager)BattleManager.Instance!).MyPlayer;
        hero.Player.PlayerState.CurrentExp = 0;
        _stage.Tree.Press("btnCreate");
        Assert.Contains(Lang.K.main_exp, _stage.Tree.Read("ToastArea/txtMessage"));
        hero.Player.AddExp(100);
        _stage.Step(0.6f);
        var (exp, price) = (hero.Player.GetCurrentExp(), hero.GetCreatePrice());
        Assert.True(_stage.Tree.Press("btnCreate"));
        Assert.Equal(exp - price, hero.Player.GetCurrentExp());
    }

    [Fact]
    public void Each_broken_chest_of_the_arsenal_counts()
    {
        DungeonFight.Open(BattleContents.Arsenal, 1, level: 0);
        var chests = BattleManager.Instance!.Chests;
        Assert.Equal("0%", Progress());
        chests[0].Dead(null, null, true);
        Assert.Equal($"{100 / chests.Count}%", Progress());

        string Progress()
        {
            _stage.Tree.Refresh();
            return _stage.Tree.Read("txtWaveProgress");
        }
    }

    [Fact]
    public void Each_round_that_is_won_lights_up_a_diamond()
    {
        new ArenaCountdown().Open(_stage.Screens);
        var match = (PvpBattleManager)BattleManager.Instance!;
        Assert.Equal(0, CountLit());
        for (var left = 60; left > 0 && match.CurrentRound == 0; left--)
            _stage.Step(1);
        Assert.Equal((1, 1), (match.CurrentRound, CountLit()));

        int CountLit()
        {
            _stage.Tree.Refresh();
            return _stage.Tree.Root.All().Count(static node => node is Image { Sprite: "diamond", IsShown: true } diamond && diamond.Tint == Palette.Value);
        }
    }

    [Fact]
    public void A_match_result_shows_the_new_rating()
    {
        _stage.EnterLobby();
        new ArenaResult().Open(_stage.Screens);
        _stage.Step(3);
        Assert.Equal($"{Main.Instance.Get<PvpManager>().Record.MyRating}", _stage.Tree.Read("txtMyResultPoint"));
    }

    [Fact]
    public void The_points_at_stake_change_when_a_week_ends()
    {
        _stage.EnterLobby();
        new ArenaOpponents().Open(_stage.Screens);
        var arena = Main.Instance.Get<PvpManager>();
        arena.WeeklyCountReset(41);
        arena.WeeklyCountReset(42);
        _stage.Step(0.5f);
        Assert.NotEmpty(Read("txtPvpRate"));
        Assert.Equal(Read("txtPvpRate").Select(score => $"+{PvpMatchPointTable.GetPoints(arena.Record.MyRating, int.Parse(score)).Win}"), Read("txtWinPoint"));

        List<string> Read(string name) => [.. _stage.Screens.GetTopPopup()!.All().OfType<Label>()
            .Where(label => label.IsShown && label.Name == name).Select(static label => label.Text)];
    }

    private void OpenArsenal()
    {
        _stage.Screens.Pop<PopupDungeonInfo>(static popup => popup.SetUI(BattleContents.Arsenal));
        _stage.Step(0.3f);
    }

    private void Press(string button)
    {
        Assert.True(_stage.Tree.Press(button), button);
        _stage.Step(0.6f);
    }

    private static void WinLevels(BattleContents dungeon, int cleared)
    {
        for (var level = 0; level < cleared; level++)
            new BattleSettlement(BattleServices.Gather(), dungeon, level, 0, false).RecordVictory();
    }

    private void SetTickets(int amount)
    {
        _stage.Items.Use(CurrencyType.ArsenalTicket, _stage.Items.Get(CurrencyType.ArsenalTicket),
            ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.None);
        if (amount > 0)
            _stage.Items.Add(CurrencyType.ArsenalTicket, amount, ActionLogType.Reward, ActionLogDetailType.Reward, ItemTrace.None);
    }
}
