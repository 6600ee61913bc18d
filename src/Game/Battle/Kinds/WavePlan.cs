namespace Quorvane.Battle;

/// <summary>
/// Turns the waves of a chapter into the plan of a battle: which are plain, which bring a boss, a rush or elites, and how
/// many. The same chapter always has the same plan.
/// </summary>
public static class WavePlan
{
    /// <summary>Waves from one event to the next.</summary>
    public const int EventSpacing = 5;

    private const float ShortWaveFactor = 1.3f;

    /// <param name="stage">The chapter's definition.</param>
    /// <param name="chapter">From 0.</param>
    /// <param name="spawnFactor">Multiplies the number of monsters.</param>
    public static BattleWaveData[] Create(BattleStageData stage, int chapter, float spawnFactor)
    {
        var waves = stage.WaveDatas;
        return [.. waves.Select((wave, index) =>
            PlanWave(stage.BattleWaveType, chapter, wave, index, waves.Length, CountMonsters(stage.BattleWaveType, wave, spawnFactor)))];
    }

    /// <summary>Draws an event wave's kind from a fixed seed.</summary>
    /// <param name="chapter">From 0.</param>
    /// <param name="wave">From 1.</param>
    /// <param name="half">Before it, waves are plain.</param>
    /// <param name="waveCount">All waves of the chapter.</param>
    public static BattleMode GetWaveMode(int chapter, int wave, int half, int waveCount)
    {
        if (chapter == 0 && wave == EventSpacing)
            return BattleMode.Rush;
        if (wave < half)
            return BattleMode.Normal;
        var (rush, elite) = (0f, 0f);
        if (wave == half || wave == half + EventSpacing)
            (rush, elite) = (0.5f, 0.5f);
        else if (wave + 1 == waveCount)
            rush = 0.35f;
        var draw = new RandomSource(StableHash($"Seed_{chapter}_{wave}")).NextFloat();
        return draw < rush ? BattleMode.Rush : draw < rush + elite ? BattleMode.Elite : BattleMode.Boss;
    }

    /// <summary>The same number for the same text on every machine (32-bit FNV-1a).</summary>
    public static int StableHash(string text)
    {
        var hash = 2166136261;
        foreach (var letter in text)
            hash = (hash ^ letter) * 16777619;
        return unchecked((int)hash);
    }

    private static int CountMonsters(BattleWaveType type, BattleWaveData wave, float spawnFactor) =>
        (int)MathF.Round((type == BattleWaveType.ShortWave ? ShortWaveFactor : 1) * spawnFactor * wave.Goal);

    private static BattleWaveData PlanWave(BattleWaveType type, int chapter, BattleWaveData wave, int index, int waveCount, int count)
    {
        var planned = wave with { Level = index, Goal = count };
        if (type == BattleWaveType.EliteWave)
            return planned with { Mode = BattleMode.Elite, SpawnPattern = SpawnPattern.Ring, Goal = Math.Max(1, (int)MathF.Ceiling(count / 10f)) };
        if (type == BattleWaveType.BossWave)
            return Adjust(planned with { Mode = BattleMode.Boss }, count);
        var (number, half) = (index + 1, waveCount / 2);
        if (number == waveCount)
            return planned.Mode is BattleMode.Boss or BattleMode.Rush ? Adjust(planned, count) : planned;
        if ((half + number) % EventSpacing != 0)
            return planned;
        var eventWave = Adjust(planned with { Mode = GetWaveMode(chapter, number, half, waveCount) }, count);
        // The very first rush comes all at once: in it the player learns what his ultimate skill is for.
        return chapter == 0 && number == EventSpacing ? eventWave with { SpawnPattern = SpawnPattern.Ring } : eventWave;
    }

    private static BattleWaveData Adjust(BattleWaveData wave, int count) => wave.Mode switch
    {
        BattleMode.Boss => wave with { Goal = 1, SpawnPattern = SpawnPattern.RandomRing },
        BattleMode.Rush => wave with { Goal = 10 * (2 * count / 10), SpawnPattern = SpawnPattern.RandomRing },
        BattleMode.Elite => wave with { Goal = Math.Max(1, (int)(count * 1.5f / 20)), SpawnPattern = SpawnPattern.Ring },
        _ => wave,
    };
}
