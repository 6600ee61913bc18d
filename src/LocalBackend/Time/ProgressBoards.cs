using Quorvane.Progression;
using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>The progress boards. Knights are spread all along the way, so that there is always one to overtake.</summary>
internal static class ProgressBoards
{
    private static readonly IReadOnlyList<BattleStageData> Stages = DataLoader.DataLoad<BattleStageData>("Data/ChapterData");

    private static readonly (RankType Board, int End)[] Boards =
    [
        (RankType.Stage, WavesOf(Stages.Count)),
        .. Dungeon.Boards.Select(static board => (board, Dungeon.LevelAfterMainStage)),
        (RankType.Challenge, ChallengeModeManager.MaxStageStar * Stages.Count),
    ];

    public static int Chapters => Stages.Count;

    /// <summary>Whether the knight has unlocked that dungeon.</summary>
    public static bool HasReached(int knight, BattleContents dungeon) => Knights.StepsOf(-knight, Chapters) >= Dungeon.Of(dungeon).Opens;

    /// <summary>How many knights on the board have won that many chapters. The best have the lowest ids.</summary>
    public static int CountWinners(int chapters)
    {
        var (wonWaves, end) = (WavesOf(chapters), WavesOf(Chapters));
        return Enumerable.Range(1, Knights.Count).Count(knight => Knights.StepsOf(-knight, end) >= wonWaves);
    }

    /// <summary>Also corrects entries that an older version placed elsewhere, or that are damaged.</summary>
    public static void Populate(Transaction transaction)
    {
        foreach (var (board, end) in Boards)
        {
            var entries = (DataPath)"Ranking" / board.ToString() / ServerKey.Of(1);
            var currentEntries = Leaves.Read(transaction, entries) as Map;
            for (long knight = 1; knight <= Knights.Count; knight++)
            {
                var entry = new Map { ["name"] = Knights.NameOf(-knight), ["numberId"] = -knight, ["score"] = (double)Knights.StepsOf(-knight, end) };
                if (currentEntries?.GetValueOrDefault($"K{knight}") is not Map currentEntry
                    || !entry.All(field => Values.Compare(currentEntry.GetValueOrDefault(field.Key), field.Value) == 0))
                    Leaves.Write(transaction, entries / $"K{knight}", entry);
            }
        }
    }

    private static int WavesOf(int chapters) => Stages.Take(chapters).Sum(static stage => BattleStageDataManager.WavesOf(stage.BattleWaveType));
}
