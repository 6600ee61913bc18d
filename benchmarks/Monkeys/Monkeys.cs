namespace Quorvane.Bench;

/// <summary>Lets a monkey into each place for ten minutes, side by side.</summary>
internal static class Monkeys
{
    private const float TenMinutes = 600;

    public static void Play(int seed)
    {
        var monkeys = Array.ConvertAll(Enum.GetValues<MonkeyPlace>(), place => new Thread(() => Play(place, seed)));
        foreach (var monkey in monkeys)
            monkey.Start();
        foreach (var monkey in monkeys)
            monkey.Join();
    }

    private static void Play(MonkeyPlace place, int seed)
    {
        using var monkey = new Monkey(place, seed);
        monkey.Play(TenMinutes);
        foreach (var (finding, acts) in monkey.Findings)
            Console.WriteLine($"{place}: {finding}\n    after {acts}\n");
        Console.WriteLine($"{place}: {monkey.Findings.Count} findings behind {monkey.Pressed.Count} buttons");
    }
}
