namespace Quorvane.Core;

/// <summary>How monsters of a dungeon get stronger.</summary>
/// <param name="Chapters">By how many chapters a level is harder than the one that opens the dungeon.</param>
public sealed record DungeonGrowth(Func<int, float> Chapters)
{
    /// <summary>Each level asks for a little more than the one before, in the end for two chapters.</summary>
    public static DungeonGrowth Rising { get; } = new(static level => Math.Min(0.1f * level + 1.3f, 2f) * level - 3);

    /// <summary>The wave of which all are as strong; none where they grow with the battle's own waves.</summary>
    public int? Wave { get; init; }

    /// <summary>What each wave multiplies besides, to make up for two heroes.</summary>
    public (float Attack, float Hp) PerWave { get; init; } = (1, 1);
}
