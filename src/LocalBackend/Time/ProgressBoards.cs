using Quorvane.Progression;
using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>The boards of how far everybody has come. Knights have settled all along the way, so that there is always one to overtake.</summary>
internal static class ProgressBoards
{
    private static readonly IReadOnlyList<BattleStageData> Stages = DataLoader.DataLoad<BattleStageData>("Data/ChapterData");

    private static readonly (RankType Board, int End)[] Boards =
    [
        (RankType.Stage, WavesOf(Stages.Count)),
        .. Dungeon.Boards.Select(static board => (board, Dungeon.LevelAtTheEndOfTheRoad)),
        (RankType.Challenge, ChallengeModeManager.MaxStageStar * Stages.Count),
    ];

    public static int Chapters => Stages.Count;

    /// <summary>Whether the knight has come as far as that dungeon.</summary>
    public static bool HasReached(int knight, BattleContents dungeon) => Knights.StepsOf(-knight, Chapters) >= Dungeon.Of(dungeon).Opens;

    /// <summary>How many knights have won so many chapters, by the board. The best of them have the lowest numbers.</summary>
    public static int CountWinners(int chapters)
    {
        var (won, end) = (WavesOf(chapters), WavesOf(Chapters));
        return Enumerable.Range(1, Knights.Count).Count(knight => Knights.StepsOf(-knight, end) >= won);
    }

    /// <summary>Also where an older version of the game has put them elsewhere, or damage has taken something of them.</summary>
    public static void Populate(Transaction transaction)
    {
        foreach (var (board, end) in Boards)
        {
            var entries = (DataPath)"Ranking" / board.ToString() / ServerKey.Of(1);
            var present = Leaves.Read(transaction, entries) as Map;
            for (long knight = 1; knight <= Knights.Count; knight++)
            {
                var entry = new Map { ["name"] = Knights.NameOf(-knight), ["numberId"] = -knight, ["score"] = (double)Knights.StepsOf(-knight, end) };
                if (present?.GetValueOrDefault($"K{knight}") is not Map known || !entry.All(field => Values.Compare(known.GetValueOrDefault(field.Key), field.Value) == 0))
                    Leaves.Write(transaction, entries / $"K{knight}", entry);
            }
        }
    }

    private static int WavesOf(int chapters) => Stages.Take(chapters).Sum(static stage => BattleStageDataManager.WavesOf(stage.BattleWaveType));
}
