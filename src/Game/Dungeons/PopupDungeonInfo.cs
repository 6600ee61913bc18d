namespace Quorvane.Dungeons;

/// <summary>A dungeon's next level: how hard it is, its rewards, and the ways to play it.</summary>
public sealed class PopupDungeonInfo(StageManager stages, ItemManager items, INavigationManager navigation) : Popup
{
    private DungeonEntry _entry = new(BattleContents.Catacomb, stages, items);
    private IReadOnlyList<RewardData> _rewards = [];

    public BattleContents Contents => _entry.Contents;

    public void SetUI(BattleContents dungeon) => _entry = new DungeonEntry(dungeon, stages, items);

    protected override Node Build() => Frame(() => Contents.GetBattleContentsName(),
        DungeonWidgets.Banner(() => Contents, 300).With(
            DungeonWidgets.TicketsOnBanner(() => _entry),
            Button("btnInfo", ShowStage, Icon("ui_info", 44)).Neutral().Sized(92, 84).Pinned(1, 0, 20, 20),
            Button("btnRanking", () => PopupRanking.Show(Dungeon.Find(Contents)!.Board!.Value), Icon("atlas_main_icon_mainranking", 60))
                .Neutral().Sized(92, 84).Pinned(1, 0, 128, 20)
                .ShownWhile(() => Dungeon.Find(Contents) is { Board: not null } && navigation.CanOffer(ViewLocale.MainRanking))),
        Column(
            DungeonWidgets.Level(() => _entry, () => _entry.ShownLevel),
            DungeonWidgets.Difficulty(() => _entry).ShownWhile(() => !_entry.IsScored && _entry.LevelsWon < _entry.LevelCount)).Spaced(4),
        DungeonWidgets.Rewards(() => _rewards, () => _entry.HasWaves ? Lang.K.main_wave_reward : Lang.K.main_clear_reward),
        Label("txtAllClear", static () => Lang.K.main_dungeon_allclear).Colored(Palette.Good).ShownWhile(() => _entry.LevelsWon >= _entry.LevelCount),
        Row(
            Button("btnClear", Sweep, Priced(static () => Lang.K.main_fast_clear, DungeonWidgets.TicketPrice(() => _entry)))
                .Bound(() => _entry.LacksTicket, static (button, isLacking) => button.Kind = isLacking ? ButtonKind.NotYet : ButtonKind.Secondary)
                .Guarded().Sized(390, 140).ShownWhile(() => _entry.OffersSweep),
            Button("btnEnter", Enter, Priced(static () => Lang.K.main_gamestart, DungeonWidgets.TicketPrice(() => _entry)))
                .PrimaryWhile(() => !_entry.LacksTicket, ButtonKind.NotYet).Guarded().Sized(390, 140).ShownWhile(() => _entry.OffersBattle),
            DungeonWidgets.AdTicketButton("btnAD", () => _entry).Sized(460, 140)).Spaced(24),
        CloseButton(Close).PrimaryWhile(() => _entry.LacksTicket));

    /// <summary>In scored dungeons, a worse run pays the same as the best one.</summary>
    protected override void OnOpening() =>
        _rewards = _entry.PreviewRewards(_entry.HasWaves ? 0 : _entry.IsScored ? Math.Max(0, _entry.LevelsWon - 1) : _entry.Level);

    private void Enter()
    {
        if (_entry.Enter())
            CloseQuietly();
    }

    private void Sweep()
    {
        if (items.CheckAmount(_entry.Ticket, 1, showNotice: true))
            UIManager.Instance.Pop<PopupClearDungeonInfo>(popup => popup.SetUI(Contents));
    }

    private void ShowStage() => UIManager.Instance.Pop<PopupStageInfo>(popup => popup.SetData(Contents, _entry.Level));
}
