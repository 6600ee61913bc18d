namespace Quorvane.Bench;

/// <summary>How much faster than real time battles are simulated, without drawing.</summary>
internal static class BattleSpeed
{
    private const int Chapter = 28;
    private const int MonsterCount = 300;

    /// <summary>Nobody dies before the time is up.</summary>
    private const double Health = 1e15;

    /// <summary>As many as a run can have.</summary>
    private const int CardCount = 30;

    private const int Seconds = 60;

    /// <summary>Long enough for the JIT to optimize the hot code.</summary>
    private const int WarmUpSeconds = 540;

    public static void Measure()
    {
        Figures.Print("battle.idle_frame", MeasureIdleFrame(), "ms");
        Figures.Print("battle.realtime_factor", MeasureFullStage(), "x");
        Figures.Print("combat.realtime_factor", MeasureFight(), "x");
    }

    /// <summary>The fight behind the lobby.</summary>
    private static double MeasureIdleFrame()
    {
        using var game = new HeadlessGame(1);
        game.Start<IdleBattleManager>(BattleContents.IdleStage, 0);
        game.Run(Seconds);
        return MeasureCpuTime(() => game.Run(Seconds)) / (Seconds * HeadlessGame.FramesPerSecond);
    }

    /// <summary>As many enemies as allowed, too strong to die, around a hero who has learned all that one run can teach.</summary>
    private static double MeasureFullStage()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, Chapter);
        (game.Hero.Invincibilities, battle.BattleRemainTime) = (1, 100_000);
        game.Run(1);
        // Only a rush may stay this crowded; any other wave would soon go berserk and strike four times as often.
        var wave = battle.GetCurrentWave()!;
        wave.WaveData = wave.WaveData with { Mode = BattleMode.Rush };
        for (var i = battle.Enemies.Count; i < MonsterCount; i++)
            battle.SpawnLogic(Chapter, i % 10, battle.GetRandomPointInDonut(Vector3.Zero, 5, 20), CharacterType.Monster_Normal, 0);
        foreach (var enemy in battle.Enemies)
        {
            enemy.Stats.SetBaseStat(StatType.Hp, Health);
            enemy.Stats.CurrentHp = Health;
        }
        game.Hero.PlayerState.Level = CardCount - 1;
        for (var card = 0; card < CardCount; card++)
            battle.Choices.Add(new SkillCardChoice(SelectType.Free));
        game.Run(WarmUpSeconds);
        Console.Error.WriteLine($"{battle.Enemies.Count} enemies, {game.Hero.OwnSkills.Count} skills");
        return Seconds / MeasureCpuTime(() => game.Run(Seconds)) * 1000;
    }

    private static double MeasureFight()
    {
        using var fight = new Fight();
        // There is less code to optimize than in a whole stage.
        fight.Run(240);
        return Seconds / MeasureCpuTime(() => fight.Run(Seconds)) * 1000;
    }

    /// <summary>Milliseconds of CPU time, however busy the machine is.</summary>
    private static double MeasureCpuTime(Action play)
    {
        // Otherwise, the warm-up's garbage might be collected meanwhile, or might not.
        GC.Collect();
        var before = Environment.CpuUsage.TotalTime;
        play();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }
}
