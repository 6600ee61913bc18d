namespace Quorvane.Dungeons;

// Matches, each recorded before it begins.
public sealed partial class PvpManager
{
    private const int MaxMatchLogs = 20;
    private const int CoinsForVictory = 20;
    private const int CoinsForDefeat = 10;

    /// <summary>The opponent's build; null outside a match.</summary>
    public UserStatSourceData? Opponent { get; private set; }

    public RankData? OpponentRankData { get; private set; }

    public static int GetResultCoinAmount(bool isWin) => isWin ? CoinsForVictory : CoinsForDefeat;

    /// <summary>Pays the ticket and starts a match; false, with nothing paid, if that isn't possible.</summary>
    /// <param name="isStillWanted">Asked once everything has loaded, before paying.</param>
    public async Task<bool> Enter(RankData opponent, Func<bool> isStillWanted)
    {
        if (Board is null || await Board.IsPvPLocked() is not { } isLocked)
            return Refuse(Lang.K.main_landing_networkdis_title);
        if (isLocked)
            return Refuse(Lang.K.main_pvp_locked_settlement);
        if (!_items.CheckAmount(CurrencyType.PvpTicket, 1, showNotice: true))
            return false;
        if (await GetSnapshot(opponent) is not { } snapshot)
            return Refuse(Lang.K.main_popup_pvp_select_toast_fail_load_user);
        if (!isStillWanted() || BattleEntrance.Current is { IsChanging: true }
            || !_items.Use(CurrencyType.PvpTicket, 1, ActionLogType.Action, ActionLogDetailType.Use, ItemTrace.PvpPlay))
            return false;
        SetOpponent(opponent, snapshot);
        await _saves.Save();
        BattleEntrance.Current?.Enter(BattleContents.PVP, 0);
        return true;

        static bool Refuse(string reason)
        {
            Notices.Current?.Toast(reason);
            return false;
        }
    }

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
            power = rankData.power,
            time = TimeUtils.GetCurrentTime(),
        };
    }

    /// <summary>Ends the match in play; returns what it has brought. Nothing happens when there is none.</summary>
    public IReadOnlyList<ItemBase> AddMatchRecord(bool isWin)
    {
        if (Record.lastMatchRecord is not { } match)
            return [];
        var oldRating = Record.MyRating;
        var (win, loss) = PvpMatchPointTable.GetPoints(oldRating, match.score);
        var newRating = Math.Max(0, oldRating + (isWin ? win : loss));
        (match.isWin, match.rate) = (isWin, newRating - oldRating);
        LogMatch(match);
        Record.MyRating = newRating;
        _quests.UpdateProgress(QuestType.ReachPvpTier, (int)PvpTierTable.GetTier(newRating));
        var portraits = _portraits.GrantPvpTierPortraits(PvpTierTable.GetTier(newRating));
        var coins = _items.Add(new CurrencyItem(CurrencyType.PvpCoin, GetResultCoinAmount(isWin)),
            ActionLogType.Action, ActionLogDetailType.Acquire, ItemTrace.PvpResult);
        Matchmaker.NotifyMatchCompleted(match.opponentId);
        _ = SaveResult();
        return [.. coins, .. portraits];
    }

    /// <summary>Updates the board only after saving, so that a crash never leaves it ahead of the player.</summary>
    private async Task SaveResult()
    {
        if (await _saves.Save() && Board is { } board)
            await board.SetRank(GetMyRank());
    }

    private void LogMatch(PvpMatchRecord match)
    {
        (Record.lastMatchRecord, Opponent, OpponentRankData) = (null, null, null);
        if (match.isWin)
            (Record.Wins, Record.WinStreak) = (Record.Wins + 1, Record.WinStreak + 1);
        else
            (Record.Losses, Record.WinStreak) = (Record.Losses + 1, 0);
        Record.MatchLogs!.Add(match);
        if (Record.MatchLogs.Count > MaxMatchLogs)
            Record.MatchLogs.RemoveAt(0);
    }
}
