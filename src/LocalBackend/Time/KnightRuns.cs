using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>Publishes how knights won the chapters, so that new players have someone to learn from.</summary>
internal static class KnightRuns
{
    /// <summary>Older than any player's run.</summary>
    private const long EarliestTime = 1;

    private const int RunsPerChapter = 3;

    private static readonly DataPath Logs = (DataPath)"Logs" / "clearlog" / nameof(BattleContents.MainStage);

    /// <summary>How many chapters have published runs.</summary>
    private static readonly DataPath PublishedChapters = (DataPath)"Logs" / "knightRuns";

    /// <summary>Also replaces runs from older versions with fewer chapters or other knights.</summary>
    public static void Populate(Transaction transaction)
    {
        if (Values.ToNumber(transaction.Read(PublishedChapters)) == ProgressBoards.ChapterCount)
            return;
        transaction.Write(PublishedChapters, (long)ProgressBoards.ChapterCount);
        foreach (var run in DataLoader.DataLoad<KnightRun>("Data/KnightRun"))
        {
            Leaves.Write(transaction, Logs / ClearLogFetcher.ChapterKey(run.Chapter) / $"K{run.Number}", KnightOf(run) is not { } knight ? null : new Map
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

    /// <summary>
    /// A knight who has won that chapter according to the board, a different one per run; null if there are too few. The runs were won with a sword,
    /// so he carries one unless too few of the winners do.
    /// </summary>
    private static long? KnightOf(KnightRun run)
    {
        var winners = Enumerable.Range(-Knights.Count, ProgressBoards.CountWinners(run.Chapter)).ToList();
        var swordsmen = winners.FindAll(static knight => Knights.WeaponOf(knight) is EquipmentType.Sword);
        var candidates = swordsmen.Count < RunsPerChapter ? winners : swordsmen;
        return run.Number > candidates.Count ? null
            : candidates[(run.Chapter * 11 + run.Number * Math.Max(1, candidates.Count / RunsPerChapter)) % candidates.Count];
    }
}
