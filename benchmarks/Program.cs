using Quorvane.Bench;
using Quorvane.Desktop;

switch (args)
{
    case ["hour"]:
        new HourOfPlay().Measure();
        return;
    case ["save"]:
        SaveBenchmark.Run();
        return;
    case ["battle"]:
        BattleSpeed.Measure();
        return;
    case ["memory"]:
        Memory.Measure();
        return;
    case ["start"]:
        StartTime.Measure();
        return;
    case ["pace"]:
        Pace.Measure();
        return;
    // With a file name, also saves a picture of the fight there.
    case ["frames", .. var picture]:
        Frames.Measure(picture.FirstOrDefault());
        return;
    case ["skills", .. var names]:
        var loop = MainLoop.Install();
        using (var window = new Window("Skills", new SkillWindow(names), loop))
            window.Run();
        return;
    case ["players", var players, var battles, .. var options]:
        NewPlayer.Play(int.Parse(players), int.Parse(battles), options.FirstOrDefault("chance"), options.ElementAtOrDefault(1));
        return;
    case ["choices", var chapter, var battles]:
        Choices.Compare(int.Parse(chapter), int.Parse(battles));
        return;
    case ["days", var days, .. var options]:
        LongGame.Play(int.Parse(days), int.Parse(options.FirstOrDefault("1")), options.ElementAtOrDefault(1) ?? "chance");
        return;
    case ["walls", var days, var accounts]:
        Walls.Find(int.Parse(days), int.Parse(accounts));
        return;
    case ["climb", var weeks, var accounts, var extraMatches]:
        Climb.Watch(int.Parse(weeks), int.Parse(accounts), int.Parse(extraMatches));
        return;
    case ["dungeons", var file]:
        Dungeons.Measure(file);
        return;
    case ["labels", var accounts]:
        Dungeons.Check(int.Parse(accounts));
        return;
    case ["weapons", var days, var accounts, var matches]:
        Weapons.Compare(int.Parse(days), int.Parse(accounts), int.Parse(matches));
        return;
    case ["strengths", var first, var last, var accounts]:
        Strengths.Find(int.Parse(first), int.Parse(last), int.Parse(accounts));
        return;
    case ["accidents", var count]:
        Parallel.For(0, Environment.ProcessorCount, seed => Accidents.Survive(int.Parse(count) / Environment.ProcessorCount + 1, seed));
        Console.WriteLine($"Nothing was lost in {count} kills and {count} power failures.");
        return;
    case ["hunt", var minutes, .. var seed]:
        Hunt.Run(int.Parse(minutes), int.Parse(seed.FirstOrDefault("1")));
        return;
    case ["runs", var file]:
        KnightRuns.Write(file);
        return;
    default:
        Console.Error.WriteLine("Unknown benchmark or wrong arguments. For a list, see benchmarks/README.md.");
        return;
}
