using System.Diagnostics;
using Quorvane.Battle;

namespace Quorvane.Bench;

/// <summary>How much faster than life battles are simulated, without drawing anything.</summary>
internal static class BattleSpeed
{
    private const int FullChapter = 5;
    private const int Crowd = 300;
    private const int Seconds = 30;

    public static void Measure()
    {
        Figures.Print("battle.idle_frame", IdleFrame(), "ms");
        Figures.Print("battle.full_stage_realtime_factor", FullStage(), "x");
    }

    /// <summary>The fight behind the lobby.</summary>
    private static double IdleFrame()
    {
        using var game = new HeadlessGame(1);
        game.Start<IdleBattleManager>(BattleContents.IdleStage, 0);
        game.Run(10);
        return Time(() => game.Run(Seconds)) / (Seconds * HeadlessGame.FramesPerSecond);
    }

    /// <summary>A late wave with as many enemies as there may be, and a hero who can't be beaten.</summary>
    private static double FullStage()
    {
        using var game = new HeadlessGame(1);
        var battle = game.Start<StageBattleManager>(BattleContents.MainStage, FullChapter);
        (game.Hero.isInvincible, battle.battleRemainTime) = (1, 100_000);
        game.Run(1000, () => battle.enemies.Count >= Crowd || battle.Result is not null);
        Console.Error.WriteLine($"wave {battle.battleWaveLevel + 1}, {battle.enemies.Count} enemies, {game.Hero.ownSkills.Count} skills");
        return Seconds / Time(() => game.Run(Seconds)) * 1000;
    }

    private static double Time(Action play)
    {
        var watch = Stopwatch.StartNew();
        play();
        return watch.Elapsed.TotalMilliseconds;
    }
}
