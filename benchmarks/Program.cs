using Engine;
using Quorvane.Bench;
using Quorvane.Desktop;

switch (args)
{
    case ["save"]:
        SaveBenchmark.Run();
        return;
    case ["battle"]:
        BattleSpeed.Measure();
        return;
    case ["frames", .. var picture]:
        Frames.Measure(picture.FirstOrDefault());
        return;
    case ["arena", .. var names]:
        var loop = MainLoop.Install();
        using (var window = new Window("Arena", new Arena(names), loop, usesGl: true))
            window.Run();
        return;
    case ["players", var players, var battles]:
        NewPlayer.Play(int.Parse(players), int.Parse(battles));
        return;
}

using (var fight = new Fight())
    Figures.Print("combat.realtime_factor", Simulation.RealtimeFactor(fight.World), "x");
BattleSpeed.Measure();

// With a file name it also leaves a picture of the fight there.
using (var crowd = new Crowd())
{
    Figures.Print("battle.realtime_factor", Simulation.RealtimeFactor(crowd.World), "x");
    Console.Error.WriteLine($"{crowd.Hits / crowd.World.Time} hits/s");
}
Frames.Measure(args.FirstOrDefault());
