using Quorvane.Social;

namespace Quorvane.LocalBackend;

/// <summary>Shows with what knights have won the chapters, so that a new player can learn from somebody.</summary>
internal static class KnightRuns
{
    /// <summary>Older than what any player does.</summary>
    private const long LongAgo = 1;

    private static readonly DataPath Logs = (DataPath)"Logs" / "clearlog" / nameof(BattleContents.MainStage);

    /// <summary>Also where an older version of the game had fewer chapters.</summary>
    public static void Plant(Transaction transaction)
    {
        if (Leaves.Read(transaction, Logs / ClearLogFetcher.ChapterKey(ProgressBoards.Chapters) / "K1") is not null)
            return;
        foreach (var run in DataLoader.DataLoad<KnightRun>("Data/KnightRun"))
        {
            var knight = KnightOf(run);
            Leaves.Write(transaction, Logs / ClearLogFetcher.ChapterKey(run.Chapter) / $"K{run.Player}", new Map
            {
                ["numberId"] = knight,
                ["name"] = Knights.NameOf(knight),
                ["power"] = run.Power,
                ["time"] = LongAgo,
                ["skills"] = run.Skills.ToList<object?>(),
                ["stat"] = new Map { ["attack"] = run.Attack, ["hp"] = run.Hp, ["defence"] = run.Defence, ["penetration"] = run.Penetration },
            });
        }
    }

    /// <summary>One of those who stand beyond that chapter on the board.</summary>
    private static long KnightOf(KnightRun run)
    {
        var beaten = Knights.Count * run.Chapter / ProgressBoards.Chapters;
        return -Knights.Count + (run.Chapter * 11 + run.Player * 17) % Math.Max(1, Knights.Count - beaten);
    }
}
