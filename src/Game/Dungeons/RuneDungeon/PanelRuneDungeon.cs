namespace Quorvane.Dungeons;

/// <summary>The rune dungeon: its guardian, the player's results of the week, and the leaderboard for damage.</summary>
internal sealed class PanelRuneDungeon : Node
{
    private const float PanelWidth = 1032;
    private const float HeaderHeight = 300;
    private const float ButtonHeight = 116;
    private const float RewardSize = 120;

    private readonly RuneDungeonManager _dungeon;
    private readonly RuneDungeonShop _shop;
    private readonly DungeonEntry _entry;
    private readonly Leaderboard _board;
    private readonly ItemBase _damageReward = RuneDungeonQuestTable.CreateDamageStepReward();

    public PanelRuneDungeon(RuneDungeonManager dungeon, RuneDungeonShop shop, StageManager stages, ItemManager items, Action leave)
    {
        (_dungeon, _shop, _entry) = (dungeon, shop, new DungeonEntry(BattleContents.Rune, stages, items));
        _board = new Leaderboard(RankType.RuneDungeon, _dungeon.RankingCache, () => RankEntry.Create(_dungeon.GetBestLongScore()));
        this.Named(nameof(PanelRuneDungeon)).Bound(() => _dungeon.RankingCache.Version, static (panel, _) => panel._board.Load()).With(Column(
            Header(),
            DamageReward(),
            new LeaderboardView(() => _board, PanelWidth, hasPodium: false).Sharing(),
            Paragraph("txtWalk", static () => Lang.K.main_runedungeon_txt_walk).Mid().Colored(Palette.Value),
            Actions(leave))
            .Spaced(16).Across(Align.Stretch).Filling(24, 16, 24, 16));
    }

    private Flow Header() => Row(
        DungeonWidgets.Banner(static () => BattleContents.Rune, static () => nameof(MonsterKey.Monster_RuneDungeonBoss_0), 284, HeaderHeight - 32),
        Column(
            Row(
                Label("txtBossName", static () => MonsterKey.Monster_RuneDungeonBoss_0.GetMonsterName()).Styled(TextStyles.Name).Left().Sharing(),
                Button("btnInfo", ShowInfo, Icon("ui_info", 44)).Neutral().Sized(84, 84)).Spaced(12),
            Label("txtRecord", () => (_dungeon.Record.BestStage, _dungeon.Record.BestScore), static best => best.BestScore.IsZero
                ? Lang.K.main_none_record
                : $"{Lang.K.main_battlecontent_stage_score(best.BestStage)} / {best.BestScore.GetUnitString()}").Colored(Palette.Value).Left(),
            Label("txtResetTimer", () => RuneDungeonManager.IsSettlementLocked() ? 0 : (int)_dungeon.GetResetRemainTime().TotalSeconds,
                static seconds => seconds > 0
                    ? Lang.K.main_end_remain_time(TimeUtils.ConvertTimeString(seconds: seconds))
                    : Lang.K.main_panel_runedungeon_txt_lock).Colored(Palette.Muted).Left(),
            Row(
                Button("btnRank", ShowRanks, static () => Lang.K.main_popup_ranking_title).Guarded().High(84).Sharing(),
                Button("btnQuest", ShowQuests, static () => Lang.K.main_popup_rushevent_tab_quest).Guarded().High(84).Sharing()
                    .Badged(() => _dungeon.HasQuestReward)).Spaced(16)).Spaced(10).Across(Align.Stretch).Sharing())
        .Spaced(24).Padded(16, 16, 28, 16).OnCard().High(HeaderHeight);

    /// <summary>The week's damage adds up, and each goal it reaches earns a rune pickaxe.</summary>
    private Flow DamageReward() => Row(
        ItemCell(() => _damageReward, RewardSize),
        Column(
            Label("txtDamage", static () => Lang.K.main_runedungeon_txt_total_damage).Left(),
            Gauge("damageProgress", () => _dungeon.Record.AccumulatedDamage, _dungeon.GetCurrentDamageGoal).High(48))
            .Spaced(10).Across(Align.Stretch).Sharing(),
        Button("btnReward", ClaimDamageRewards, static () => Lang.K.main_receive).Guarded().Sized(200, 100)
            .EnabledWhile(_dungeon.CanClaimDamageReward).Badged(_dungeon.CanClaimDamageReward).ShownWhile(() => !_dungeon.IsDamageRewardCompleted),
        Label("txtComplete", static () => Lang.K.main_runedungeon_txt_complete).Styled(TextStyles.Button).Colored(Palette.Good).Wide(200)
            .ShownWhile(() => _dungeon.IsDamageRewardCompleted)).Spaced(24).Padded(24, 18).OnCard();

    private Flow Actions(Action leave) => Row(
        Button("btnBack", leave, Icon("ui_arrow", 48).Mirrored()).Neutral().As(KeyRole.Back).Sized(116, ButtonHeight),
        Button("btnShop", OpenShop, static () => Lang.K.main_runedungeon_btn_rune_shop)
            .WithIcon("atlas_main_icon_runeshopcoin").Badged(() => _shop.OnIsBadge.CurrentValue).Sized(380, ButtonHeight),
        Button("btnStart", () => StartUnlessLocked(() => _entry.Enter()),
            Label(static () => Lang.K.main_gamestart).Styled(TextStyles.Button).Sized(46), DungeonWidgets.TicketPrice(() => _entry))
            .PrimaryWhile(() => !_entry.LacksTicket, ButtonKind.NotYet).Guarded().High(ButtonHeight).Sharing().ShownWhile(() => !_entry.OffersAd),
        DungeonWidgets.AdTicketButton("btnShowAD", () => _entry, () => StartUnlessLocked(_entry.WatchAd)).High(ButtonHeight).Sharing())
        .Spaced(18);

    private static void OpenShop() => UIManager.Instance.Pop<PopupContentShop>(static popup => popup.GoTo(ViewLocale.DungeonRune));

    /// <summary>Nobody gets in while results are counted.</summary>
    private static void StartUnlessLocked(Action start)
    {
        if (RuneDungeonManager.IsSettlementLocked())
            UIManager.Instance.PopToastMessage(Lang.K.main_panel_runedungeon_toast_lock);
        else
            start();
    }

    private void ClaimDamageRewards() => QuestWidgets.ShowRewards(_dungeon.ClaimDamageRewards());

    private void ShowRanks() => UIManager.Instance.Pop<PopupContentRanking>(popup => popup.InitRank(_board, RuneDungeonQuestTable.RankRewards));

    private void ShowQuests() => UIManager.Instance.Pop<PopupContentQuest>(popup => popup.InitQuest(ViewLocale.DungeonRune, _dungeon));

    private static void ShowInfo() => UIManager.Instance.Pop<PopupInfo>(static popup => popup.SetInfo(
        static () => ViewLocale.DungeonRune.GetName(), static () => Lang.GetStringFromKey("view_locale_desc_DungeonRune")));
}
