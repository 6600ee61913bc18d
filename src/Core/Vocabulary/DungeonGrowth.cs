namespace Quorvane.Core;

/// <summary>How monsters of a dungeon get stronger.</summary>
/// <param name="ExtraChapters">How many chapters harder a level, counted from 0, is than the chapter that unlocks the dungeon.</param>
public sealed record DungeonGrowth(Func<int, float> ExtraChapters)
{
    private const int FullRewardLevels = 5;

    /// <summary>Levels first get harder fast, then by a chapter each, so that growing heroes win some.</summary>
    public static DungeonGrowth Rising { get; } = new(static level => Math.Min((0.1f * level + 1.3f) * level - 3, level + 1));

    /// <summary>The wave that sets all monsters' strength; null if they grow with the battle's waves.</summary>
    public int? FixedWave { get; init; }

    /// <summary>What a level is worth where rewards count levels: after the first few, each adds half.</summary>
    public static int GetRewardLevel(int level) => Math.Min(level, (level + FullRewardLevels) / 2);

    /// <summary>Extra factors per wave, to make up for having two heroes.</summary>
    public (float Attack, float Hp) WaveFactors { get; init; } = (1, 1);
}
