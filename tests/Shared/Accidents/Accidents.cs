namespace Quorvane.Tests;

/// <summary>
/// Lets a game play, and looks at what its files hold if it is killed or the power fails at any moment. Nothing that the
/// game had finished may be gone, and nothing may be there by half.
/// </summary>
public static class Accidents
{
    private const int RoundsOfLife = 10;
    private const int MomentsOfLife = 50;

    /// <summary>Every other one is that of a new player, from his first moment on. The first round of the others fills all places.</summary>
    private static readonly (int RoundsBefore, Func<string, IWork> Open)[] Lives =
    [
        (1, static folder => new WorkingGame(folder)),
        (0, static folder => new FirstSession(folder, AccountComes.BeforeBattle)),
        (1, static folder => new WorkingGame(folder)),
        (0, static folder => new FirstSession(folder, AccountComes.InBattle)),
        (1, static folder => new WorkingGame(folder)),
        (0, static folder => new FirstSession(folder, AccountComes.AfterBattle)),
    ];

    /// <param name="count">How many kills, and as many power failures.</param>
    public static void Survive(int count, int seed)
    {
        var (random, life) = (new Random(seed), seed);
        for (var left = count; left > 0; left -= MomentsOfLife)
        {
            var (before, open) = Lives[life++ % Lives.Length];
            foreach (var (round, killed, unpowered) in Live(before, open).Break(Math.Min(left, MomentsOfLife), random))
            {
                Examine(open, killed, round, "after a kill");
                Examine(open, unpowered, round, "after a power failure");
            }
        }
    }

    private static RecordedDisk Live(int round, Func<string, IWork> open) => InFolder(folder =>
    {
        for (var before = 1; before <= round; before++)
        {
            using var game = open(folder);
            game.Play(before);
        }
        using var disk = new RecordedDisk(folder);
        disk.Finished(round);
        using (var game = open(folder))
        {
            for (var end = round + RoundsOfLife; round < end;)
            {
                game.Play(++round);
                disk.Finished(round);
            }
        }
        return disk;
    });

    private static void Examine(Func<string, IWork> open, Dictionary<string, byte[]> files, int done, string when) => InFolder(folder =>
    {
        foreach (var (name, content) in files)
            File.WriteAllBytes(Path.Combine(folder, name), content);
        using var game = open(folder);
        foreach (var (place, found) in game.Read())
        {
            // The round under way may be there already, but no more.
            if (found != done && found != done + 1)
                throw new InvalidDataException($"Round {done} was finished, and {found} is there {when}: {place}.");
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
