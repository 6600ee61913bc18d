using Quorvane.LocalBackend;

namespace Quorvane.Bench;

/// <summary>A player who spends his arena tickets each day, always on the most promising rival.</summary>
internal sealed class ArenaPlayer
{
    private const int GroupsToLookAt = 5;
    private const float MatchTimeout = 400;

    private readonly HeadlessGame _game;
    private readonly PvpRankingCache _rankingCache;
    private readonly PvpMatchmaker _matchmaker;
    private long _week;
    private double _weekProgress;

    public ArenaPlayer(HeadlessGame game)
    {
        _game = game;
        _rankingCache = new PvpRankingCache(count => Task.FromResult<List<RankData>>(
            [.. BuildRanking().Append(Arena.GetMyRank()).OrderByDescending(static entry => entry.score).Take(count)]));
        _matchmaker = new PvpMatchmaker(_rankingCache, (score, count) => Task.FromResult(FindNear(score, count)),
            () => Arena.GetMyRank().numberId, () => Arena.Record.Wins + Arena.Record.Losses, Arena.PowerOf);
    }

    private static PvpManager Arena => Main.Instance.Get<PvpManager>();

    public int Rating => Arena.Record.MyRating;

    public int PeakRating { get; private set; }

    /// <summary>Plays all of today's matches.</summary>
    /// <param name="extraMatches">How many matches he buys with gems.</param>
    public void PlayDay(int extraMatches)
    {
        var now = TimeUtils.GetCurrentTime();
        (_week, _weekProgress) = (RankingWeek.Number(now), RankingWeek.KnightProgress(now));
        Arena.WeeklyCountReset((int)_week);
        _rankingCache.Clear();
        if (Main.Instance.Get<IContentLockManager>().IsLocked(ViewLocale.DungeonPVP))
            return;
        while (_game.Items.Get(CurrencyType.PvpTicket) > 0 || extraMatches-- > 0 && Arena.BuyTicket())
            Fight();
    }

    private void Fight()
    {
        _matchmaker.EnsurePool(Rating).Wait();
        var rivals = new List<RankData>();
        for (var group = 0; group < GroupsToLookAt; group++, _matchmaker.NextGroup())
            rivals.AddRange(_matchmaker.GetCurrentGroup());
        var rival = rivals.MaxBy(ExpectedPoints)!;
        _game.Items.Use(CurrencyType.PvpTicket, 1, ActionLogType.UnitTest, ActionLogDetailType.UnitTest, ItemTrace.UnitTest);
        Fight(_game, rival);
        _matchmaker.NotifyMatchCompleted(rival.numberId);
        PeakRating = Math.Max(PeakRating, Rating);
    }

    /// <summary>A match in which the same AI steers both heroes; true if the player won.</summary>
    public static bool Fight(HeadlessGame game, RankData rival)
    {
        Arena.SetOpponent(rival, Arena.GetSnapshot(rival).Result!);
        var battle = game.Start<PvpBattleManager>(BattleContents.PVP, 0);
        var ai = battle.Player!.Object.Add(new PvpPlayerAI(battle.Player, battle.EnemyPlayer!));
        game.Run(MatchTimeout, () => battle.Result is not null);
        ai.Enabled = false;
        return battle.Result?.IsClear == true;
    }

    /// <summary>The expected points: equals win every second match, and a quarter more power wins most of them.</summary>
    private float ExpectedPoints(RankData rival)
    {
        var powerRatio = (Arena.PowerOf(rival) / StatCalculator.BattlePower.Value).ToFloat();
        var (win, loss) = PvpMatchPointTable.GetPoints(Rating, rival.score);
        return float.Lerp(win, loss, Math.Clamp(0.5f + 1.8f * (powerRatio - 1), 0.03f, 0.97f));
    }

    private IEnumerable<RankData> BuildRanking() =>
        Knights.Residents.Where(static knight => ProgressBoards.HasUnlocked(knight, BattleContents.PVP))
        .Select(knight => new RankData { numberId = knight, name = Knights.NameOf(knight), score = (long)ArenaBoard.RatingOf(knight, _week, _weekProgress) });

    private List<RankData> FindNear(long score, int count) => count < 0
        ? [.. BuildRanking().Where(knight => knight.score <= score).OrderByDescending(static knight => knight.score).Take(-count)]
        : [.. BuildRanking().Where(knight => knight.score >= score).OrderBy(static knight => knight.score).Take(count)];
}
