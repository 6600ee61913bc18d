namespace Quorvane.Events;

/// <summary>An event's top hundred, and the player's own rank.</summary>
public sealed class PopupEventRanking : Popup
{
    private Leaderboard _board = new(null, RankType.Harvest2048, static () => 0);

    public void SetBoard(Leaderboard board)
    {
        _board = board;
        _board.Load();
    }

    protected override Node Build() => Frame(static () => Lang.K.minigame_harvest_2048_rank,
        new LeaderboardView(() => _board, InnerWidth).Sized(InnerWidth, 1100),
        CloseButton(Close));
}
