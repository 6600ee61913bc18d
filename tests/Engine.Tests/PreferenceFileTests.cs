namespace Engine.Tests;

public sealed class PreferenceFileTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    private string FilePath => Path.Combine(_folder, "kept", "preferences.json");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Values_survive_a_restart()
    {
        var preferences = new PreferenceFile(FilePath);
        preferences.Set("level", 7);
        preferences.Set("name", "Ayla");
        preferences.Set("gone", 1);
        preferences.Delete("gone");
        preferences.Set("name", "Ayla");
        preferences.Save();

        var read = new PreferenceFile(FilePath);

        Assert.Equal((7, "Ayla"), (read.Get("level", 0), read.Get("name", "")));
        Assert.Equal(3, read.Get("gone", 3));
        Assert.Equal(5, read.Get("name", 5));
    }

    /// <summary>Happens when the game runs twice.</summary>
    [Fact]
    public void Two_open_at_once_keep_each_others_changes()
    {
        var (first, second) = (new PreferenceFile(FilePath), new PreferenceFile(FilePath));
        first.Set("name", "Ayla");
        first.Set("level", 1);
        first.Save();
        second.Set("level", 2);
        second.Save();

        var read = new PreferenceFile(FilePath);

        Assert.Equal(("Ayla", 2), (read.Get("name", ""), read.Get("level", 0)));
    }

    [Fact]
    public void A_failed_write_is_retried_the_next_time()
    {
        var preferences = new PreferenceFile(FilePath);
        preferences.Set("level", 1);
        var inTheWay = Path.GetDirectoryName(FilePath)!;
        File.WriteAllText(inTheWay, "");
        preferences.Save();

        File.Delete(inTheWay);
        preferences.Save();
        Assert.Equal(1, new PreferenceFile(FilePath).Get("level", 0));
    }

    [Fact]
    public void A_full_disk_leaves_the_old_values()
    {
        if (!OperatingSystem.IsLinux())
            return;
        AtomicFile.Write(FilePath, "old");
        File.CreateSymbolicLink(FilePath + ".new", "/dev/full");
        Assert.Throws<IOException>(() => AtomicFile.Write(FilePath, "new"));
        Assert.Equal("old", File.ReadAllText(FilePath));
    }

    [Fact]
    public void A_locked_file_is_set_aside()
    {
        AtomicFile.Write(FilePath, "{}");
        using (new FileStream(FilePath, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.False(new PreferenceFile(FilePath).Has("level"));
        Assert.False(File.Exists(FilePath) && !OperatingSystem.IsWindows());
    }

    [Fact]
    public void An_unreadable_file_is_set_aside_and_logged()
    {
        AtomicFile.Write(FilePath, "{ torn");
        var lines = new List<string>();
        Log.SendTo(lines.Add);

        var preferences = new PreferenceFile(FilePath);
        preferences.Set("level", 1);
        preferences.Save();
        Log.SendTo(null);

        Assert.Contains("preferences.json", Assert.Single(lines));
        Assert.Equal("{ torn", File.ReadAllText(Directory.GetFiles(Path.GetDirectoryName(FilePath)!, "*.damaged-*").Single()));
        Assert.Equal(1, new PreferenceFile(FilePath).Get("level", 0));
    }
}
