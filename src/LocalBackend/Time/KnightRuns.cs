using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>Shows with what knights have won the chapters, so that a new player can learn from somebody.</summary>
internal static class KnightRuns
{
    /// <summary>Older than what any player does.</summary>
    private const long EarliestTime = 1;

    private const int RunsPerChapter = 3;

    private static readonly DataPath Logs = (DataPath)"Logs" / "clearlog" / nameof(BattleContents.MainStage);

    /// <summary>For so many chapters the runs have been put out.</summary>
    private static readonly DataPath PublishedChapters = (DataPath)"Logs" / "knights";

    /// <summary>Also where an older version of the game had fewer chapters, or gave runs to others.</summary>
    public static void Populate(Transaction transaction)
    {
        if (Values.Number(transaction.Read(PublishedChapters)) == ProgressBoards.Chapters)
            return;
        transaction.Write(PublishedChapters, (long)ProgressBoards.Chapters);
        foreach (var run in DataLoader.DataLoad<KnightRun>("Data/KnightRun"))
        {
            Leaves.Write(transaction, Logs / ClearLogFetcher.ChapterKey(run.Chapter) / $"K{run.Player}", KnightOf(run) is not { } knight ? null : new Map
            {
                ["numberId"] = knight,
                ["name"] = Knights.NameOf(knight),
                ["power"] = run.Power,
                ["time"] = EarliestTime,
                ["skills"] = run.Skills.ToList<object?>(),
                ["stat"] = new Map { ["attack"] = run.Attack, ["hp"] = run.Hp, ["defence"] = run.Defence, ["penetration"] = run.Penetration },
            });
        }
    }

    /// <summary>One of those who have won that chapter by the board, for each run another; none where they are fewer than the runs.</summary>
    private static long? KnightOf(KnightRun run)
    {
        var winners = ProgressBoards.CountWinners(run.Chapter);
        return run.Player > winners ? null : -Knights.Count + (run.Chapter * 11 + run.Player * Math.Max(1, winners / RunsPerChapter)) % winners;
    }
}
