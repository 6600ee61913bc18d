using Newtonsoft.Json;

namespace Quorvane.Bench;

/// <summary>Plays some accounts to the end, and saves the builds that won each chapter. The knights show them to the player.</summary>
internal static class KnightRuns
{
    private const int PlayerCount = 3;
    private const int MaxDays = 300;

    public static void Write(string file)
    {
        var runs = Enumerable.Range(1, PlayerCount).AsParallel().SelectMany(Play).OrderBy(static run => run.Chapter).ThenBy(static run => run.Number);
        File.WriteAllText(file, $"[\n{string.Join(",\n", runs.Select(static run => "    " + JsonConvert.SerializeObject(run)))}\n]\n");
    }

    private static List<KnightRun> Play(int player)
    {
        using var game = new HeadlessGame(player);
        var runs = new List<KnightRun>();
        var dailyPlayer = new DailyPlayer(game) { Won = () => AddRun(runs, Describe(game, player)) };
        for (var day = 0; day < MaxDays && runs.Count < game.Stages.Definitions.MainStageData.Count; day++)
            dailyPlayer.PlayDay(day);
        Console.WriteLine($"player {player} won {runs.Count} chapters");
        return runs;
    }

    private static void AddRun(List<KnightRun> runs, KnightRun run)
    {
        if (runs.TrueForAll(existing => existing.Chapter != run.Chapter))
            runs.Add(run);
    }

    private static KnightRun Describe(HeadlessGame game, int player)
    {
        string Text(StatType stat) => ClearLog.TextOf(game.Hero, stat);
        return new KnightRun(BattleManager.Instance!.BattleLevel + 1, player, StatCalculator.BattlePower.Value.ToLongScore(),
            Text(StatType.Attack), Text(StatType.Hp), Text(StatType.Defence), Text(StatType.Penetration), [.. game.Hero.OwnSkills.Keys]);
    }
}
