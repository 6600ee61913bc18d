namespace Quorvane.Dungeons;

/// <summary>
/// How far heroes get in a dungeon on auto play, which doesn't walk, by chapters won. Measured by `./bench dungeons`:
/// levels don't scale like chapters.
/// </summary>
/// <param name="Chapters">Chapters they won.</param>
/// <param name="EasyLevel">The last level, from 1, where they win three in four battles.</param>
/// <param name="HalfWonLevel">Where they win half of them.</param>
public sealed record DungeonWinners(BattleContents Dungeon, int Chapters, float EasyLevel, float HalfWonLevel)
{
    private static readonly Dictionary<BattleContents, DungeonWinners[]> Table =
        DataLoader.DataLoad<DungeonWinners>("Data/DungeonWinners")
            .GroupBy(static row => row.Dungeon).ToDictionary(static rows => rows.Key, static rows => rows.ToArray());

    public static DungeonOdds OddsOf(BattleContents dungeon, float chaptersWon, int level) => OddsOf(RowsOf(dungeon), chaptersWon, level);

    /// <summary>The further heroes get, the more they differ.</summary>
    public static DungeonOdds OddsOf(IReadOnlyList<DungeonWinners> rows, float chaptersWon, int level)
    {
        var neededChapters = ChaptersFor(rows, level);
        // Beyond the last row, the line for easy levels may cross the other.
        if (chaptersWon >= neededChapters && level <= Interpolate(rows, chaptersWon, static row => row.Chapters, static row => row.EasyLevel))
            return DungeonOdds.Easy;
        return ((chaptersWon - neededChapters) / (2 + neededChapters / 16)) switch
        {
            >= -0.5f => DungeonOdds.Fair,
            > -2.5f => DungeonOdds.Hard,
            _ => DungeonOdds.Hopeless,
        };
    }

    /// <summary>The chapters that a level asks for.</summary>
    public static float ChaptersFor(BattleContents dungeon, int level) => ChaptersFor(RowsOf(dungeon), level);

    private static float ChaptersFor(IReadOnlyList<DungeonWinners> rows, int level) =>
        Interpolate(rows, level, static row => row.HalfWonLevel, static row => row.Chapters);

    private static DungeonWinners[] RowsOf(BattleContents dungeon) => Table.GetValueOrDefault(dungeon, []);

    /// <summary>Interpolates between rows, and extrapolates beyond the last one.</summary>
    private static float Interpolate(IReadOnlyList<DungeonWinners> rows, float x, Func<DungeonWinners, float> xOf, Func<DungeonWinners, float> yOf)
    {
        if (rows.Count < 2)
            return 0;
        var next = 1;
        while (next < rows.Count - 1 && xOf(rows[next]) < x)
            next++;
        var (from, to) = (rows[next - 1], rows[next]);
        return yOf(from) + (yOf(to) - yOf(from)) * (x - xOf(from)) / (xOf(to) - xOf(from));
    }
}

/// <summary>As shown to the player.</summary>
public enum DungeonOdds
{
    Easy,
    Fair,
    Hard,
    Hopeless,
}
