namespace Quorvane.Contents;

// One match after another, each noted before it begins.
public sealed partial class PvpManager
{
    private const int MostMatchLogs = 20;
    private const int CoinsForVictory = 20;
    private const int CoinsForDefeat = 10;

    /// <summary>What the player fights against; none outside a match.</summary>
    public UserStatSourceData? Opponent { get; private set; }

    public RankData? OpponentRankData { get; private set; }

    public static int GetResultCoinAmount(bool isWin) => isWin ? CoinsForVictory : CoinsForDefeat;

    /// <summary>Whether matches are open; none when the backend can't be asked.</summary>
    public async Task<bool?> CanEnterBattle() => Board is { } board ? !await board.IsPvPLocked() : null;

    /// <summary>Begins a match. From now on it counts.</summary>
    public void SetOpponent(RankData rankData, UserStatSourceData opponent)
    {
        (OpponentRankData, Opponent) = (rankData, opponent);
        Record.lastMatchRecord = new PvpMatchRecord
        {
            opponentId = rankData.numberId,
            name = rankData.name,
            portrait = rankData.portrait,
            score = rankData.score,
            time = TimeUtils.GetCurrentTime(),
        };
    }

    /// <summary>Ends the match in play; nothing happens when there is none.</summary>
    public void AddMatchRecord(bool isWin)
    {
        if (Record.lastMatchRecord is not { } match)
            return;
        var before = Record.MyRating;
        var (win, loss) = PvpMatchPointTable.GetPoints(before, match.score);
        var after = Math.Max(0, before + (isWin ? win : loss));
        (match.isWin, match.rate) = (isWin, after - before);
        Note(match);
        _ = Board?.SetRank(GetMyRank(), match.rate);
        Record.MyRating = after;
        _quests.UpdateProgress(QuestType.ReachPvpTier, (int)PvpTierTable.GetTier(after));
        _items.Add(CurrencyType.PvpCoin, GetResultCoinAmount(isWin), ActionLogType.Action, ActionLogDetailType.Acquire, ItemTrace.PvpResult, isNotice: false);
        Matchmaker.NotifyMatchCompleted(match.opponentId);
        Main.Instance.Get<SaveManager>()?.LateSaveData();
    }

    private void Note(PvpMatchRecord match)
    {
        (Record.lastMatchRecord, Opponent, OpponentRankData) = (null, null, null);
        if (match.isWin)
            (Record.Wins, Record.WinStreak) = (Record.Wins + 1, Record.WinStreak + 1);
        else
            (Record.Losses, Record.WinStreak) = (Record.Losses + 1, 0);
        Record.MatchLogs!.Add(match);
        if (Record.MatchLogs.Count > MostMatchLogs)
            Record.MatchLogs.RemoveAt(0);
    }
}
