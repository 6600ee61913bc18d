namespace Quorvane.Bench;

/// <summary>
/// Finds how strong the monsters of each chapter may be. An account that has just reached a chapter fights there again and
/// again, from the same save, until the strength settles where half of the battles are won. If that is less than in the table,
/// the chapter is a wall.
/// </summary>
internal static class Strengths
{
    private const int MaxDays = 200;
    private const int BattleCount = 14;
    private const float FirstStep = 0.25f;
    private const float LastStep = 0.06f;

    /// <param name="first">Counted from 1, as is the last one.</param>
    /// <param name="accounts">More even out luck.</param>
    public static void Find(int first, int last, int accounts)
    {
        var strengths = Enumerable.Range(1, accounts).AsParallel().SelectMany(seed => Play(seed, first, last))
            .ToLookup(static row => row.Chapter, static row => row.Strength);
        using var game = new HeadlessGame(1);
        Console.WriteLine("chapter  in the table  found");
        foreach (var chapter in strengths.OrderBy(static chapter => chapter.Key))
            Console.WriteLine(
                $"{chapter.Key,7}  {game.Stages.Definitions.MainStageData[chapter.Key - 1].Strength,12}  {Math.Exp(chapter.Average(MathF.Log)),5:F2}");
    }

    private static List<(int Chapter, float Strength)> Play(int seed, int first, int last)
    {
        using var game = new HeadlessGame(seed);
        List<(int Chapter, float Strength)> strengths = [];
        var player = new DailyPlayer(game) { Won = Measure };
        for (var day = 0; day < MaxDays && game.Stages.GetChaptersWon() < last; day++)
            player.PlayDay(day);
        return strengths;

        void Measure()
        {
            var chapter = game.Stages.GetHighestStageChapter();
            if (chapter >= first - 1 && chapter < last)
                strengths.Add((chapter + 1, FindStrength(SaveText.SerializeToString(game.Save), seed, chapter)));
        }
    }

    private static float FindStrength(string account, int seed, int chapter)
    {
        var (strength, step, hadWon) = (0f, FirstStep, (bool?)null);
        var settled = new List<float>();
        for (var battle = 0; battle < BattleCount; battle++)
        {
            using var game = new HeadlessGame(seed * 1000 + battle, DataConvertManager.JsonToObject<SaveData>(account));
            using var picker = new Picker();
            var stage = game.Stages.Definitions.MainStageData[chapter];
            strength = battle == 0 ? stage.Strength : strength;
            stage.Strength = strength;
            var hasWon = game.Play(BattleContents.MainStage, chapter)?.IsClear == true;
            strength *= MathF.Exp(hasWon ? step : -step);
            step = hadWon is { } before && before != hasWon ? Math.Max(LastStep, step * 0.7f) : step;
            hadWon = hasWon;
            if (battle >= BattleCount / 2)
                settled.Add(strength);
        }
        return settled.Average();
    }
}
