namespace Quorvane.Dungeons;

/// <summary>For a dungeon with tickets, the fast battle, which repeats the highest level won; for the mine, whose battles are free, the next battle.</summary>
public sealed class PopupClearDungeonInfo(StageManager stages, ItemManager items) : Popup
{
    private DungeonEntry _entry = new(BattleContents.Mine, stages, items);
    private IReadOnlyList<RewardData> _rewards = [];

    /// <summary>From 0.</summary>
    private int Level => _entry.NeedsTicket ? Math.Max(0, _entry.LevelsWon - 1) : _entry.Level;

    public void SetUI(BattleContents dungeon) => _entry = new DungeonEntry(dungeon, stages, items);

    protected override Node Build() => Frame(() => _entry.Contents.GetBattleContentsName(),
        DungeonWidgets.Banner(() => _entry.Contents, 260).With(
            DungeonWidgets.TicketsOnBanner(() => _entry),
            Button("btnInfo", ShowStage, Icon("ui_info", 44)).Neutral().Sized(92, 84).Pinned(1, 0, 20, 20).ShownWhile(() => !_entry.NeedsTicket)),
        Column(
            DungeonWidgets.Level(() => _entry, () => Level + 1),
            DungeonWidgets.Difficulty(() => _entry).ShownWhile(() => !_entry.NeedsTicket)).Spaced(4),
        DungeonWidgets.Rewards(() => _rewards, static () => Lang.K.main_clear_reward),
        Label("txtAllClear", static () => Lang.K.main_dungeon_allclear).Colored(Palette.Good).ShownWhile(() => !_entry.NeedsTicket && !_entry.OffersBattle),
        Row(
            Button("btnClearAll", () => _entry.Sweep(_entry.TicketsLeft), Column(
                Label("txtAll", () => _entry.TicketsLeft, static tickets => Lang.K.main_all_of_them(tickets)).Styled(TextStyles.Button),
                DungeonWidgets.TicketPrice(() => _entry, () => _entry.TicketsLeft)).Spaced(0))
                .Guarded().Sized(390, 140).ShownWhile(() => _entry.TicketsLeft > 1),
            Button("btnClear", () => _entry.Sweep(1), Priced(static () => Lang.K.main_fast_clear, DungeonWidgets.TicketPrice(() => _entry)))
                .PrimaryWhile(() => !_entry.LacksTicket, ButtonKind.NotYet).Guarded().Sized(390, 140).ShownWhile(() => !_entry.OffersAd),
            DungeonWidgets.AdTicketButton("btnAD", () => _entry).Sized(460, 140)).Spaced(24).ShownWhile(() => _entry.NeedsTicket),
        Button("btnEnter", Enter, Label(static () => Lang.K.main_gamestart).Styled(TextStyles.Button).Sized(46))
            .Primary().Guarded().Sized(460, 132).ShownWhile(() => !_entry.NeedsTicket && _entry.OffersBattle),
        CloseButton(Close).PrimaryWhile(() => _entry.LacksTicket));

    protected override void OnOpening() => _rewards = _entry.PreviewRewards(Level);

    private void Enter()
    {
        if (_entry.Enter())
            CloseQuietly();
    }

    private void ShowStage() => UIManager.Instance.Pop<PopupStageInfo>(popup => popup.SetData(_entry.Contents, Level));
}
