namespace Quorvane.Bench;

/// <summary>Plays several accounts for some weeks, and reports at which chapters they got stuck. Nobody should be stuck for more than four days.</summary>
internal static class Walls
{
    /// <param name="accounts">Each has a fixed seed.</param>
    public static void Find(int days, int accounts)
    {
        var steps = Enumerable.Range(1, accounts).AsParallel().SelectMany(seed => Play(seed, days)).ToList();
        Console.WriteLine("chapter  won by  battles  longest wait  power  lost in waves");
        foreach (var chapter in steps.GroupBy(static step => step.Chapter).OrderBy(static chapter => chapter.Key))
        {
            Console.WriteLine($"{chapter.Key,7}  {chapter.Count(static step => step.HasWon),6}  {chapter.Average(static step => step.Battles),7:F1}  {chapter.Max(static step => step.Days),7} days"
                + $"  {chapter.Average(static step => step.Power),7:F0}"
                + $"  {string.Join(' ', chapter.SelectMany(static step => step.Defeats).CountBy(static defeat => defeat)
                    .OrderByDescending(static defeat => defeat.Value).Take(4).Select(static defeat => $"{defeat.Key}:{defeat.Value}"))}");
        }
        Figures.Print("walls.longest_wait", steps.Max(static step => step.Days), "days");
    }

    private static List<Step> Play(int seed, int days)
    {
        using var game = new HeadlessGame(seed);
        List<Step> steps = [];
        List<string> defeats = [];
        var (today, lastDay, battlesBefore, lastBattle) = (0, 0, 0, 0);
        DailyPlayer player = null!;
        player = new DailyPlayer(game)
        {
            Won = () => AddStep(BattleManager.Instance!.BattleLevel, true, battlesBefore + player.Battles.Fought),
            Lost = () => defeats.Add($"{BattleManager.Instance!.BattleWaveLevel + 1}{(game.Hero.IsDead ? "" : " (time)")}"),
        };
        for (; today < days; today++)
        {
            player.PlayDay(today);
            battlesBefore += player.Battles.Fought;
        }
        AddStep(game.Stages.GetHighestStageChapter(), false, battlesBefore);
        return steps;

        void AddStep(int chapter, bool hasWon, int battles)
        {
            // The last chapter can be won again and again.
            if (steps.Exists(step => step.HasWon && step.Chapter == chapter + 1))
                return;
            steps.Add(new Step(chapter + 1, hasWon, battles - lastBattle, today - lastDay, StatCalculator.BattlePower.Value.ToLongScore(), [.. defeats]));
            (lastBattle, lastDay) = (battles, today);
            defeats.Clear();
        }
    }

    /// <summary>How one chapter was passed; the last entry is the one still in the way.</summary>
    private sealed record Step(int Chapter, bool HasWon, int Battles, int Days, long Power, string[] Defeats);
}
