namespace Engine.Tests;

public sealed class LogTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_sink_also_gets_messages_of_tasks_started_later()
    {
        var lines = new List<string>();
        Log.SendTo(lines.Add);
        await Task.Run(static () => Log.Error("elsewhere"), TestContext.Current.CancellationToken);
        Log.SendTo(null);
        Assert.Equal(["elsewhere"], lines);
    }

    [Fact]
    public void The_file_keeps_the_newest_lines_and_no_secrets()
    {
        var path = Path.Combine(_folder, "log.txt");
        var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
        using (var log = new LogFile(path, maxLength: 1000))
        {
            for (var line = 0; line < 100; line++)
                log.Write($"line {line} of ayla@example.org in {home}/game");
        }
        Assert.Equal(2, Directory.GetFiles(_folder).Length);
        Assert.All(Directory.GetFiles(_folder), file => Assert.InRange(new FileInfo(file).Length, 1, 1000));
        // In a container, the home folder may be "/", which names nobody.
        Assert.EndsWith($"line 99 of (e-mail) in {(home == "/" ? home : "~")}/game\n", File.ReadAllText(path));
    }

    [Fact]
    public void Two_games_share_a_file()
    {
        var path = Path.Combine(_folder, "log.txt");
        using (var first = new LogFile(path))
        using (var second = new LogFile(path))
        {
            foreach (var (log, line) in new[] { (first, "one"), (second, "two"), (first, "three") })
                log.Write(line);
        }
        Assert.Equal(["one", "two", "three"], File.ReadLines(path).Select(static line => line.Split(' ')[2]));
    }

    [Fact]
    public void An_error_in_every_frame_leaves_room_for_its_cause()
    {
        var path = Path.Combine(_folder, "log.txt");
        using (var log = new LogFile(path, maxLength: 1000))
        {
            log.Write("the fight begins");
            for (var frame = 0; frame < 2500; frame++)
                log.WriteFailure($"Monster {frame} can't move\n   at Walk");
            log.WriteFailure("The sound fails");
        }
        Assert.Equal(["the fight begins", "! Monster 0 can't move", "at Walk", "! 10 times: Monster 9 can't move",
            "! 100 times: Monster 99 can't move", "! 1000 times: Monster 999 can't move", "! The sound fails"],
            File.ReadLines(path).Select(static line => line.StartsWith(' ') ? line.Trim() : line.Split(' ', 3)[2]));
    }

    [Fact]
    public void An_error_that_the_console_cant_take_stops_nothing()
    {
        if (!OperatingSystem.IsLinux())
            return;
        var console = Console.Error;
        using var fullDisk = new FileStream("/dev/full", FileMode.Open, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
        Console.SetError(new StreamWriter(fullDisk) { AutoFlush = true });
        try { Log.Error("nobody reads this"); }
        finally { Console.SetError(console); }
    }

    [Fact]
    public void Work_that_posts_more_work_leaves_time_for_frames()
    {
        var (loop, done) = (new MainLoop(), 0);
        loop.Post(Again);
        loop.Pump();
        loop.Pump();
        Assert.Equal(2, done);

        void Again()
        {
            if (++done < 100)
                loop.Post(Again);
        }
    }

    [Fact]
    public void A_failure_on_the_loop_is_logged_and_the_rest_continues()
    {
        var (loop, failures, isDone) = (new MainLoop(), new List<string>(), false);
        loop.Post(() => throw new InvalidOperationException("broken"));
        loop.Post(() => isDone = true);
        loop.Failed = failure => failures.Add(failure.Message);
        loop.Pump();
        Assert.Equal((true, "broken"), (isDone, Assert.Single(failures)));
    }
}
