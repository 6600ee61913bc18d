using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Quorvane.Bench;

/// <summary>
/// Lets a game play in a process of its own and stops it at random moments. What its files hold then is what a killed
/// game leaves; after a power failure, any part of what the disk had not confirmed is missing, too. Nothing that the game
/// had finished may be gone, and nothing may be there by half.
/// </summary>
public static class Accidents
{
    private const int Stop = 19;
    private const int Continue = 18;
    private const int Sector = 512;
    private const int MomentsOfLife = 9;

    private static readonly string[] Files = ["backend.db", "backend.db-wal", "backend.db-shm"];

    /// <summary>What the other process does: one round for each line that it gets.</summary>
    public static void Play(string folder)
    {
        using var game = new WorkingGame(folder);
        var round = game.Read().Wealth;
        Console.WriteLine(round);
        while (Console.ReadLine() is not null)
        {
            game.Play(++round);
            Console.WriteLine(round);
        }
    }

    /// <param name="start">Starts the other process on a folder.</param>
    /// <param name="count">How many kills, and as many power failures.</param>
    public static void Survive(Func<string, ProcessStartInfo> start, int count, int seed)
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-accident-").FullName;
        var random = new Random(seed);
        try
        {
            for (var (left, done) = (count, 0); left > 0; left -= MomentsOfLife)
                done = Live(start(folder), folder, Math.Min(left, MomentsOfLife), done, random);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Plays until the process is killed indeed; answers the last round that it finished.</summary>
    private static int Live(ProcessStartInfo start, string folder, int moments, int done, Random random)
    {
        (start.RedirectStandardInput, start.RedirectStandardOutput) = (true, true);
        using var game = Process.Start(start)!;
        try
        {
            Expect(Hear(game), done, "after a kill");
            // What the last life left half done isn't made up for; a whole round brings all places to the same state.
            game.StandardInput.WriteLine();
            done = Hear(game);
            var length = TimeSpan.FromMilliseconds(50);
            for (var moment = 0; moment < moments; moment++)
            {
                var safe = Freeze(game, folder);
                var clock = Stopwatch.StartNew();
                game.StandardInput.WriteLine();
                Thread.Sleep(length * random.NextDouble());
                var present = Freeze(game, folder);
                Examine(present, done, "after a kill");
                Examine(LosePower(safe, present, random), done, "after a power failure");
                done = Hear(game);
                length = clock.Elapsed / 2;
            }
            game.StandardInput.WriteLine();
            Thread.Sleep(length * random.NextDouble());
            return done;
        }
        finally
        {
            game.Kill();
            game.WaitForExit();
        }
    }

    private static int Hear(Process game) =>
        int.Parse(game.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The game ended by itself."));

    /// <summary>Copies the files while the game stands still.</summary>
    private static Dictionary<string, byte[]> Freeze(Process game, string folder)
    {
        _ = Signal(game.Id, Stop);
        while (!File.ReadAllText($"/proc/{game.Id}/stat").Contains(") T"))
            Thread.Yield();
        var files = Files.Where(file => File.Exists(Path.Combine(folder, file)))
            .ToDictionary(static file => file, file => File.ReadAllBytes(Path.Combine(folder, file)));
        _ = Signal(game.Id, Continue);
        return files;
    }

    /// <summary>
    /// SQLite writes its log, waits for the disk, and only then changes the database; so only one of them can be torn. The
    /// log begins anew after the disk has confirmed the database: then both count as they are.
    /// </summary>
    private static Dictionary<string, byte[]> LosePower(Dictionary<string, byte[]> safe, Dictionary<string, byte[]> present, Random random)
    {
        const int header = 32;
        var (database, log) = (Files[0], Files[1]);
        var torn = new Dictionary<string, byte[]> { [database] = present[database], [log] = present[log] };
        if (!safe[log].AsSpan(0, Math.Min(header, safe[log].Length)).SequenceEqual(present[log].AsSpan(0, Math.Min(header, present[log].Length))))
            return torn;
        var file = safe[database].AsSpan().SequenceEqual(present[database]) ? log : database;
        torn[file] = Tear(safe[file], present[file], random);
        return torn;
    }

    /// <summary>Each sector has reached the disk or not.</summary>
    private static byte[] Tear(byte[] safe, byte[] present, Random random)
    {
        var torn = (byte[])present.Clone();
        for (var at = 0; at < torn.Length; at += Sector)
        {
            var sector = torn.AsSpan(at, Math.Min(Sector, torn.Length - at));
            if (random.Next(2) == 0)
                continue;
            sector.Clear();
            if (at < safe.Length)
                safe.AsSpan(at, Math.Min(sector.Length, safe.Length - at)).CopyTo(sector);
        }
        return torn;
    }

    private static void Examine(Dictionary<string, byte[]> files, int done, string when)
    {
        var folder = Directory.CreateTempSubdirectory("quorvane-accident-").FullName;
        try
        {
            foreach (var (name, content) in files)
                File.WriteAllBytes(Path.Combine(folder, name), content);
            using var game = new WorkingGame(folder);
            var (wealth, title, board) = game.Read();
            Expect(wealth, done, when + ": mails, wallet and boxes");
            Expect(title, done, when + ": the name");
            Expect(board, done, when + ": the board");
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>The round under way may be there already.</summary>
    private static void Expect(int found, int done, string when)
    {
        if (found != done && found != done + 1)
            throw new InvalidDataException($"Round {done} was finished, and {found} is there {when}.");
    }

    [DllImport("libc", EntryPoint = "kill")]
    private static extern int Signal(int process, int signal);
}
