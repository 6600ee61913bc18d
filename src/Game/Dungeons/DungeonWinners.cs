namespace Quorvane.Dungeons;

/// <summary>How far heroes have come who win half of their battles at a level of a dungeon.</summary>
/// <param name="Chapters">That they have won.</param>
/// <param name="Level">As the player counts it.</param>
public sealed record DungeonWinners(BattleContents Dungeon, int Chapters, float Level)
{
    private static readonly Dictionary<BattleContents, DungeonWinners[]> Table =
        DataLoader.DataLoad<DungeonWinners>("Data/DungeonWinners").GroupBy(static row => row.Dungeon).ToDictionary(static rows => rows.Key, static rows => rows.ToArray());

    /// <summary>The further heroes have come, the further apart they are themselves.</summary>
    public static DungeonOdds OddsOf(float chaptersWon, float asked) => ((chaptersWon - asked) / (2 + asked / 16)) switch
    {
        > 1 => DungeonOdds.Easy,
        >= -0.5f => DungeonOdds.Fair,
        > -2.5f => DungeonOdds.Hard,
        _ => DungeonOdds.Hopeless,
    };

    /// <summary>The chapters that a level asks for. Measured by `./bench dungeons`, because levels don't grow as chapters do.</summary>
    public static float ChaptersFor(BattleContents dungeon, int level) => ChaptersFor(Table.GetValueOrDefault(dungeon, []), level);

    /// <summary>From one row to the next they rise evenly, and beyond the last as before it.</summary>
    public static float ChaptersFor(IReadOnlyList<DungeonWinners> rows, int level)
    {
        if (rows.Count < 2)
            return 0;
        var next = 1;
        while (next < rows.Count - 1 && rows[next].Level < level)
            next++;
        var (from, to) = (rows[next - 1], rows[next]);
        return from.Chapters + (to.Chapters - from.Chapters) * (level - from.Level) / (to.Level - from.Level);
    }
}

/// <summary>In words that a player reads.</summary>
public enum DungeonOdds
{
    Easy,
    Fair,
    Hard,
    Hopeless,
}
