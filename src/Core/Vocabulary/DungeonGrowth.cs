namespace Quorvane.Core;

/// <summary>How monsters of a dungeon get stronger.</summary>
/// <param name="Chapters">By how many chapters a level is harder than the one that opens the dungeon.</param>
public sealed record DungeonGrowth(Func<int, float> Chapters)
{
    private const int FirstLevels = 5;

    /// <summary>The first levels rise fast, later ones by a chapter each: whoever grows wins one now and then.</summary>
    public static DungeonGrowth Rising { get; } = new(static level => Math.Min((0.1f * level + 1.3f) * level - 3, level + 1));

    /// <summary>The wave of which all are as strong; none where they grow with the battle's own waves.</summary>
    public int? Wave { get; init; }

    /// <summary>How much a level is worth where rewards count levels: after the first ones, two are worth what one was.</summary>
    public static int Worth(int level) => Math.Min(level, (level + FirstLevels) / 2);

    /// <summary>What each wave multiplies besides, to make up for two heroes.</summary>
    public (float Attack, float Hp) PerWave { get; init; } = (1, 1);
}
