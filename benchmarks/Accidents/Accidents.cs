namespace Quorvane.Bench;

/// <summary>
/// Lets a game play, and looks at what its files hold if it is killed or the power fails at any moment. Nothing that the
/// game had finished may be gone, and nothing may be there by half.
/// </summary>
public static class Accidents
{
    private const int RoundsOfLife = 6;
    private const int MomentsOfLife = 50;

    /// <param name="count">How many kills, and as many power failures.</param>
    public static void Survive(int count, int seed)
    {
        var random = new Random(seed);
        for (var left = count; left > 0; left -= MomentsOfLife)
        {
            foreach (var (round, killed, unpowered) in Live().Break(Math.Min(left, MomentsOfLife), random))
            {
                Examine(killed, round, "after a kill");
                Examine(unpowered, round, "after a power failure");
            }
        }
    }

    private static RecordedDisk Live() => InFolder(folder =>
    {
        // The first round fills all places; from then on each may be one round ahead, but no more.
        using (var game = new WorkingGame(folder))
            game.Play(1);
        using var disk = new RecordedDisk(folder);
        disk.Finished(1);
        using (var game = new WorkingGame(folder))
        {
            for (var round = 2; round < 2 + RoundsOfLife; round++)
            {
                game.Play(round);
                disk.Finished(round);
            }
        }
        return disk;
    });

    private static void Examine(Dictionary<string, byte[]> files, int done, string when) => InFolder(folder =>
    {
        foreach (var (name, content) in files)
            File.WriteAllBytes(Path.Combine(folder, name), content);
        using var game = new WorkingGame(folder);
        foreach (var (place, found) in game.Read())
        {
            // The round under way may be there already.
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
