namespace Quorvane.Tests;

/// <summary>
/// Runs a game and checks its files as if it had been killed, or the power had failed, at any moment. Nothing the game
/// had finished may be lost, and nothing may be half there.
/// </summary>
public static class Accidents
{
    private const int RoundsPerRun = 10;
    private const int AccidentsPerRun = 50;

    /// <summary>Every other one starts with a new player; the others begin with a round that fills every place.</summary>
    private static readonly (int RoundsBefore, Func<string, IRoundGame> Open)[] Runs =
    [
        (1, static folder => new BackendGame(folder)),
        (0, static folder => new FirstSession(folder, AccountArrival.BeforeBattle)),
        (1, static folder => new BackendGame(folder)),
        (0, static folder => new FirstSession(folder, AccountArrival.InBattle)),
        (1, static folder => new BackendGame(folder)),
        (0, static folder => new FirstSession(folder, AccountArrival.AfterBattle)),
    ];

    /// <param name="count">How many kills, and as many power failures.</param>
    public static void Survive(int count, int seed)
    {
        var (random, run) = (new Random(seed), seed);
        for (var remaining = count; remaining > 0; remaining -= AccidentsPerRun)
        {
            var (roundsBefore, open) = Runs[run++ % Runs.Length];
            foreach (var (round, killed, unpowered) in Record(roundsBefore, open).SimulateAccidents(Math.Min(remaining, AccidentsPerRun), random))
            {
                Examine(open, killed, round, "after a kill");
                Examine(open, unpowered, round, "after a power failure");
            }
        }
    }

    private static RecordedDisk Record(int round, Func<string, IRoundGame> open) => InFolder(folder =>
    {
        for (var earlierRound = 1; earlierRound <= round; earlierRound++)
        {
            using var game = open(folder);
            game.Play(earlierRound);
        }
        using var disk = new RecordedDisk(folder);
        disk.Finished(round);
        using (var game = open(folder))
        {
            for (var end = round + RoundsPerRun; round < end;)
            {
                game.Play(++round);
                disk.Finished(round);
            }
        }
        return disk;
    });

    private static void Examine(Func<string, IRoundGame> open, Dictionary<string, byte[]> files, int finishedRound, string when) => InFolder(folder =>
    {
        foreach (var (name, content) in files)
            File.WriteAllBytes(Path.Combine(folder, name), content);
        using var game = open(folder);
        foreach (var (store, storedRound) in game.Read())
        {
            // The round under way may be there already, but no more.
            if (storedRound != finishedRound && storedRound != finishedRound + 1)
                throw new InvalidDataException($"Round {finishedRound} was finished, but {when} the stored round is {storedRound}: {store}.");
        }
        return true;
    });

    private static T InFolder<T>(Func<string, T> act)
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-accident-").FullName;
        try
        {
            return act(folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
