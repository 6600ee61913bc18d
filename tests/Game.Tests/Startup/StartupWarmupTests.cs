using System.Collections.Concurrent;

namespace Quorvane.Tests.Startup;

public class StartupWarmupTests
{
    /// <summary>A failure would go unnoticed, but everybody would wait longer. And it must not touch the player's files.</summary>
    [Fact]
    public async Task The_warmup_gets_into_the_lobby_and_leaves_no_file()
    {
        var files = Files();
        var failures = new ConcurrentQueue<string>();
        Log.SendTo(line =>
        {
            if (line.Contains("Exception"))
                failures.Enqueue(line);
        });

        StartupWarmup.CompileSaveAccessors();
        Assert.True(await Task.Factory.StartNew(StartupWarmup.EnterGame, TaskCreationOptions.LongRunning));
        Assert.Empty(failures);
        Assert.Equal(files, Files());

        static string[] Files() => [.. new[]
                { Environment.CurrentDirectory, Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Quorvane") }
            .Where(Directory.Exists).SelectMany(Directory.GetFileSystemEntries).Order(StringComparer.Ordinal)];
    }
}
