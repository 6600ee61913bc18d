using Newtonsoft.Json;
using Newtonsoft.Json.Converters;

namespace Quorvane.Bench;

/// <summary>Has accounts fight easy and hard levels of each dungeon on "Auto", and reports which they win and how far to trust the labels.</summary>
internal static class Dungeons
{
    private const int AccountCount = 4;

    /// <summary>Per visit and dungeon.</summary>
    private const int BattleCount = 10;

    /// <summary>How many victories make up for a defeat at a level called easy.</summary>
    private const int WinsPerLoss = 3;

    /// <summary>Those with levels to win one after the other.</summary>
    private static readonly BattleContents[] Contents =
        [.. Dungeon.All.Where(static dungeon => dungeon is { IsScored: false, IsContest: false }).Select(static dungeon => dungeon.Contents)];

    /// <summary>Chapters they have won at each visit.</summary>
    private static readonly int[] VisitChapters = [5, 10, 15, 20, 26, 32, 38, 44, 50, 57, 64, 72, 80, 97, 115, 132, 149];

    /// <summary>Writes the table behind the game's difficulty labels.</summary>
    public static void Measure(string file)
    {
        var battles = Fight(1, AccountCount);
        var rows = (from battle in battles group battle by (battle.Dungeon, battle.Chapters) into attempts
                    orderby attempts.Key.Dungeon, attempts.Key.Chapters
                    let half = MathF.Round(FindHalfWonLevel(attempts), 1)
                    select new DungeonWinners(attempts.Key.Dungeon, attempts.Key.Chapters, Math.Min(FindEasyLevel(attempts), half), half)).ToList();
        // More chapters must not win less just by chance.
        rows =
        [
            .. from row in rows
               let later = rows.FindAll(other => other.Dungeon == row.Dungeon && other.Chapters > row.Chapters)
               where later.TrueForAll(other => other.HalfWonLevel > row.HalfWonLevel)
               select row with { EasyLevel = later.Append(row).Min(static other => other.EasyLevel) },
        ];
        File.WriteAllText(file, $"[\n{string.Join(",\n", rows.Select(static row => "  " + JsonConvert.SerializeObject(row, new StringEnumConverter())))}\n]\n");
        Print(battles, battle => DungeonWinners.OddsOf(rows.FindAll(row => row.Dungeon == battle.Dungeon), battle.Chapters, battle.Level));
    }

    /// <summary>Uses other accounts than those behind the table.</summary>
    public static void Check(int accounts) =>
        Print(Fight(101, accounts), static battle => DungeonWinners.OddsOf(battle.Dungeon, battle.Chapters, battle.Level));

    private static void Print(List<Attempt> battles, Func<Attempt, DungeonOdds> odds)
    {
        foreach (var label in battles.GroupBy(odds).OrderBy(static label => label.Key))
        {
            Figures.Print($"dungeons.{label.Key}".ToLowerInvariant(), 100 * label.Average(static battle => battle.HasWon ? 1.0 : 0),
                $"% of {label.Count()} battles won"
                + $" ({string.Join(", ", label.GroupBy(static battle => battle.Dungeon)
                    .Select(static dungeon => $"{dungeon.Key} {dungeon.Average(static battle => battle.HasWon ? 1.0 : 0):P0}"))})");
        }
    }

    /// <summary>The level at which half of the battles are won. Levels are evenly spaced, so each victory moves it up a step.</summary>
    private static float FindHalfWonLevel(IEnumerable<Attempt> attempts) => attempts.GroupBy(static battle => battle.Account)
        .Average(static account => account.Min(static battle => battle.Level)
            + account.Count(static battle => battle.HasWon) * account.First().LevelStep - account.First().LevelStep / 2);

    /// <summary>The last level at which victories make up for defeats; 0 if they never do.</summary>
    private static int FindEasyLevel(IEnumerable<Attempt> attempts)
    {
        var (easy, best, sum) = (0, 0, 0);
        foreach (var level in attempts.GroupBy(static battle => battle.Level).OrderBy(static level => level.Key))
        {
            sum += level.Sum(static battle => battle.HasWon ? 1 : -WinsPerLoss);
            if (sum > best)
                (easy, best) = (level.Key, sum);
        }
        return easy;
    }

    private static List<Attempt> Fight(int firstSeed, int accounts)
    {
        var saves = Enumerable.Range(firstSeed, accounts).AsParallel().SelectMany(Play).ToList();
        var plans = from visit in saves
                    from dungeon in Contents
                    where visit.Chapters >= Dungeon.Of(dungeon).UnlockChapter
                    from battle in Enumerable.Range(0, BattleCount)
                    select (visit, dungeon, battle);
        return [.. plans.ToList().AsParallel().WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(static plan => Fight(plan.visit, plan.dungeon, plan.battle))];
    }

    private static List<Visit> Play(int seed)
    {
        using var game = new HeadlessGame(seed);
        List<Visit> visits = [];
        var player = new DailyPlayer(game) { Won = AddVisit };
        for (var day = 0; visits.Count < VisitChapters.Length && day < 200; day++)
            player.PlayDay(day);
        return visits;

        void AddVisit()
        {
            var chapters = game.Stages.GetChaptersWon();
            if (visits.Count == VisitChapters.Length || chapters != VisitChapters[visits.Count])
                return;
            new AccountUpgrader(game).ClaimAndSpend();
            visits.Add(new Visit(seed, chapters, SaveText.SerializeToString(game.Save)));
        }
    }

    /// <summary>Evenly spaced levels, from far below to far above the next one. Each account starts a little higher, so that together they skip none.</summary>
    private static Attempt Fight(Visit visit, BattleContents dungeon, int battle)
    {
        // Each battle has its own seed.
        var seed = (visit.Seed * 1000 + visit.Chapters) * 100 + battle;
        using var game = new HeadlessGame(seed, DataConvertManager.JsonToObject<SaveData>(visit.Save)) { Dodges = false };
        var reached = game.Stages.GetLevelsWon(dungeon);
        var (lowest, step) = (1 + reached * 2 / 5, (reached + 8f) / BattleCount);
        var level = lowest + (int)((battle + visit.Seed % AccountCount / (float)AccountCount) * step);
        return new Attempt(visit.Seed, visit.Chapters, dungeon, level, step, game.Play(dungeon, level - 1)?.IsClear == true);
    }

    private sealed record Visit(int Seed, int Chapters, string Save);

    private sealed record Attempt(int Account, int Chapters, BattleContents Dungeon, int Level, float LevelStep, bool HasWon);
}
