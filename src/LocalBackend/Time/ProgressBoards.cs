using Quorvane.Progression;
using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>The progress boards. Knights are spread all along the way, so that there is always one to overtake.</summary>
internal static class ProgressBoards
{
    private static readonly IReadOnlyList<BattleStageData> Stages = DataLoader.DataLoad<BattleStageData>("Data/ChapterData");

    private static readonly (RankType Board, int MaxScore)[] Boards =
    [
        (RankType.Stage, WavesOf(Stages.Count)),
        .. Dungeon.Boards.Select(static board => (board, Dungeon.LevelAfterMainStage)),
        (RankType.Challenge, ChallengeModeManager.MaxStageStar * Stages.Count),
    ];

    public static int ChapterCount => Stages.Count;

    public static bool HasUnlocked(long knight, BattleContents dungeon) => Knights.StepsOf(knight, ChapterCount) >= Dungeon.Of(dungeon).UnlockChapter;

    /// <summary>How many knights on the board have won that many chapters. The best have the lowest ids.</summary>
    public static int CountWinners(int chapters)
    {
        var (wonWaves, totalWaves) = (WavesOf(chapters), WavesOf(ChapterCount));
        return Knights.Residents.Count(knight => Knights.StepsOf(knight, totalWaves) >= wonWaves);
    }

    /// <summary>What a board says about a knight.</summary>
    public static Map EntryOf(long knight, double score) => new() { ["name"] = Knights.NameOf(knight), ["numberId"] = knight, ["score"] = score };

    /// <summary>Also corrects entries that an older version placed elsewhere, or that are damaged.</summary>
    public static void Populate(Transaction transaction)
    {
        foreach (var (board, maxScore) in Boards)
        {
            var boardPath = (DataPath)"Ranking" / board.ToString() / ServerKey.Of(1);
            var currentEntries = Leaves.Read(transaction, boardPath) as Map;
            foreach (var knight in Knights.Residents)
            {
                var entry = EntryOf(knight, Knights.StepsOf(knight, maxScore));
                if (currentEntries?.GetValueOrDefault($"K{-knight}") is not Map currentEntry
                    || !entry.All(field => Values.Compare(currentEntry.GetValueOrDefault(field.Key), field.Value) == 0))
                    Leaves.Write(transaction, boardPath / $"K{-knight}", entry);
            }
        }
    }

    private static int WavesOf(int chapters) => Stages.Take(chapters).Sum(static stage => BattleStageDataManager.WavesOf(stage.BattleWaveType));
}
