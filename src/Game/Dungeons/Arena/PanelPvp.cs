namespace Quorvane.Dungeons;

/// <summary>The arena: the week's leaderboard, the player's tier, and the button to start a match.</summary>
internal sealed class PanelPvp : Node
{
    private readonly PvpManager _arena;
    private readonly Leaderboard _board;
    private readonly ItemManager _items;

    public PanelPvp(PvpManager arena, PvpShop shop, ItemManager items, Action leave)
    {
        (_arena, _items, _board) = (arena, items, new Leaderboard(RankType.PvP, arena.RankingCache, arena.GetMyRank));
        this.WhenShown(_ => arena.JoinBoard()).Bound(() => arena.RankingCache.Version, static (panel, _) => panel._board.Load()).With(Column(
            Header(),
            Group(
                new LeaderboardView(() => _board, 1032).Filling().ShownWhile(() => IsOpen),
                SettlementNotice().Filling().ShownWhile(() => !IsOpen)).Sharing(),
            Row(
                Button("btnBack", leave, Icon("ui_arrow", 48).Mirrored()).Neutral().As(KeyRole.Back).Sized(116, 116),
                Button("btnShop", static () => UIManager.Instance.Pop<PopupContentShop>(static popup => popup.GoTo(ViewLocale.DungeonPVP)),
                    static () => Lang.K.main_panel_pvp_btn_pvp_shop)
                    .WithIcon("atlas_main_icon_pvpcoin").Badged(() => shop.OnIsBadge.CurrentValue).Sized(330, 116),
                StartButton().Sharing().ShownWhile(() => Tickets > 0),
                TicketButton().Sharing().ShownWhile(() => Tickets < 1)).Spaced(18)).Spaced(16).Across(Align.Stretch).Filling(24, 20, 24, 20));
    }

    /// <summary>Closed while results are counted, or the state is unknown.</summary>
    private static bool IsOpen => SubscribeData.PvpCanBattle.Value is true;

    private int Tickets => (int)_items.Get(CurrencyType.PvpTicket);

    private Flow Header() => Row(
        RankingWidgets.TierBadge(() => _board.Own.score, 140),
        Column(
            Label("txtTier", () => PvpTierTable.GetTier(_board.Own.score), static tier => tier.GetName()).Styled(TextStyles.Name).Left(),
            Label("txtRemainTime", SecondsUntilEnd,
                    static seconds => Lang.K.main_panel_pvp_txt_season_remain_time(TimeUtils.ConvertTimeString(seconds: seconds)))
                .Colored(Palette.Muted).Left()).Spaced(6).Across(Align.Stretch).Sharing(),
        ArenaWidgets.HeaderButton("btnRewardInfo", ShowRewards, "chest_gold", static () => Lang.K.main_panel_pvp_btn_reward),
        ArenaWidgets.HeaderButton("btnRecordInfo", static () => UIManager.Instance.Pop(PopupType.Popup_Pvp_Record),
            "ItemIcon_Book_3", static () => Lang.K.main_panel_pvp_btn_pvp_record),
        Button("btnPvpInfo", static () => UIManager.Instance.Pop<PopupInfo>(static popup => popup.SetInfo(
            static () => ViewLocale.DungeonPVP.GetName(), static () => ViewLocale.DungeonPVP.GetDescription())), Icon("ui_info", 44)).Neutral().Sized(84, 84))
        .Spaced(20).Padded(24, 16).OnCard();

    private Flow SettlementNotice() => Column(
        Icon("atlas_main_icon_pvp", 240),
        Paragraph("settlementNotice",
                static () => SubscribeData.PvpCanBattle.Value is null ? Lang.K.main_landing_networkdis_title : Lang.K.main_pvp_locked_settlement)
            .Mid().Wide(800)).Spaced(30).Along(Align.Middle).OnWell();

    private UIButton StartButton() => Button("btnStart", static () => UIManager.Instance.Pop(PopupType.Popup_Pvp_Select),
        Label(static () => Lang.K.main_panel_pvp_btn_pvp_start).Styled(TextStyles.Button).Sized(44),
        Price("txtPrice", static () => CurrencyType.PvpTicket, static () => 1))
        .Primary().High(116).EnabledWhile(static () => IsOpen).Badged(() => Tickets > 0);

    /// <summary>Sells tickets for gems, up to the daily limit.</summary>
    private UIButton TicketButton() => Button("btnBuyTicket", BuyTicket,
        Priced(static () => Lang.K.main_panel_pvp_notice_buy_ticket_title, Price("txtPrice", static () => CurrencyType.Gem, () => _arena.TicketPrice, 32)),
        Label("txtBuyCount", () => _arena.Record.GemMatch, static remaining => $"{remaining}/{PvpManager.MaxGemMatchCount}").Outlined().Colored(Palette.Muted))
        .Spaced(24).High(116).EnabledWhile(static () => IsOpen)
        .NotYetUnless(() => _arena.Record.GemMatch > 0, static () => Lang.K.main_panel_pvp_notice_buy_nomore);

    private void BuyTicket()
    {
        if (!new Purse(CurrencyType.Gem).CheckWithNotice(_arena.TicketPrice))
            return;
        UIManager.Instance.Pop<PopupNotice>(notice => notice.SetData(Lang.K.main_panel_pvp_notice_buy_ticket_title,
            Lang.K.main_panel_pvp_notice_buy_ticket_desc(_arena.TicketPrice), ok: () => _arena.BuyTicket(), canDismiss: true));
    }

    private void ShowRewards() => UIManager.Instance.Pop<PopupPvpRewardList>(popup => popup.Set(_board.Own.score, _board.Own.rank));

    private static int SecondsUntilEnd() => (int)RankingWeek.TimeUntilEnd(TimeUtils.GetCurrentTime()).TotalSeconds;
}
