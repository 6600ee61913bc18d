namespace Quorvane.Events;

/// <summary>The best hundred of an event, and the player's own place.</summary>
public sealed class PopupEventRanking : Popup
{
    private Leaderboard _board = new(null, RankType.Harvest2048, static () => 0);

    public void SetBoard(Leaderboard board)
    {
        _board = board;
        _board.Load();
    }

    protected override Node Build() => Frame(static () => Lang.K.minigame_harvest_2048_rank,
        Group(
            List("rows", () => _board.Entries, Inner, RankingWidgets.RowHeight,
                entry => RankingWidgets.ItemRanking(entry, () => _board.Type, () => entry().numberId == _board.Own.numberId)).Filling(),
            Label("emptyLabel", static () => Lang.K.minigame_harvest_2048_rank_empty).Coloured(Palette.Muted).Centred()
                .ShownWhile(() => _board.Entries.Count == 0 && !_board.IsLoading)).Sized(Inner, 1100),
        Label("myRankText", () => _board.Own.rank, static rank => rank > 0 ? Lang.K.minigame_harvest_2048_my_rank(rank) : Lang.K.minigame_harvest_2048_my_rank_none)
            .Coloured(Palette.Value),
        CloseButton(Close));
}
