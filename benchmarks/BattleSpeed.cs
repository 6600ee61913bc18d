namespace Quorvane.Bench;

/// <summary>How much faster than real time battles are simulated, without drawing.</summary>
internal static class BattleSpeed
{
    private const int FullChapter = 28;
    private const int Crowd = 300;

    /// <summary>Nobody dies before the time is up.</summary>
    private const double Health = 1e15;

    /// <summary>As many as a run can have.</summary>
    private const int Cards = 30;

    private const int Seconds = 60;

    /// <summary>Long enough for the JIT to optimize the hot code.</summary>
    private const int WarmUp = 540;

    public static void Measure()
    {
        Figures.Print("battle.idle_frame", IdleFrame(), "ms");
        Figures.Print("battle.realtime_factor", FullStage(), "x");
    }

    /// <summary>The fight behind the lobby.</summary>
    private static double IdleFrame()
    {
        using var game = new HeadlessGame(1);
        game.Start<IdleBattleManager>(BattleContents.IdleStage, 0);
        game.Run(Seconds);
        return Time(() => game.Run(Seconds)) / (Seconds * HeadlessGame.FramesPerSecond);
    }

    /// <summary>As many enemies as allowed, too strong to die, around a hero who has learnt all that one run can teach.</summary>
    private static double FullStage()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, FullChapter);
        (game.Hero.Invincibilities, battle.BattleRemainTime) = (1, 100_000);
        game.Run(1);
        // Only a rush may stay this crowded; any other wave would soon rage, and strike four times as often.
        var wave = battle.GetCurrentWave()!;
        wave.WaveData = wave.WaveData with { Mode = BattleMode.Rush };
        for (var i = battle.Enemies.Count; i < Crowd; i++)
            battle.SpawnLogic(FullChapter, i % 10, battle.GetRandomPointInDonut(Vector3.Zero, 5, 20), CharacterType.Monster_Normal, 0);
        foreach (var enemy in battle.Enemies)
        {
            enemy.Stats.SetBaseStat(StatType.Hp, Health);
            enemy.Stats.CurrentHp = Health;
        }
        game.Hero.PlayerState.Level = Cards - 1;
        for (var card = 0; card < Cards; card++)
            battle.Choices.Add(new SkillCardChoice(SelectType.Free));
        game.Run(WarmUp);
        Console.Error.WriteLine($"{battle.Enemies.Count} enemies, {game.Hero.OwnSkills.Count} skills");
        return Seconds / Time(() => game.Run(Seconds)) * 1000;
    }

    /// <summary>Milliseconds of CPU time, however busy the machine is.</summary>
    private static double Time(Action play)
    {
        var before = Environment.CpuUsage.TotalTime;
        play();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }
}
