namespace Quorvane.Tests.LocalBackend;

public sealed class FolderTests
{
    [Fact]
    public void A_second_copy_of_the_game_is_turned_away()
    {
        using var test = new TestBackend();
        var second = test.Create();
        Assert.Equal(BackendStatus.InUse, test.Wait(second.Open()));
        Assert.Equal(BackendFailure.Unavailable, test.Failure(() => second.Authentication.SignInAnonymously()));

        test.Wait(test.Backend.DisposeAsync().AsTask());
        Assert.Equal(BackendStatus.Available, test.Wait(second.Open()));
        test.Wait(second.DisposeAsync().AsTask());
    }

    /// <summary>Many network disks and shared folders can't be mapped into memory that programs share.</summary>
    [Fact]
    public void The_database_needs_no_shared_memory_on_Linux()
    {
        using var test = new TestBackend();
        Assert.False(OperatingSystem.IsLinux() && File.Exists(Path.Combine(test.Folder, "backend.db-shm")));
    }

    [Fact]
    public void Data_of_a_newer_version_stays_as_it_is()
    {
        using var test = new TestBackend(isOpen: false);
        var file = Path.Combine(Directory.CreateDirectory(test.Folder).FullName, "backend.db");
        test.Execute("PRAGMA user_version = 99");
        var before = File.ReadAllBytes(file);

        Assert.Equal(BackendStatus.Unreadable, test.Wait(test.Backend.Open()));
        Assert.Equal(before, File.ReadAllBytes(file));
    }

    /// <summary>Only a folder the game created is made private itself. The log comes first.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Other_users_cant_read_the_players_files(bool isShared)
    {
        if (OperatingSystem.IsWindows())
            return;
        const UnixFileMode user = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        const UnixFileMode others = UnixFileMode.GroupRead | UnixFileMode.GroupExecute | UnixFileMode.OtherRead | UnixFileMode.OtherExecute;
        using var test = new TestBackend(isOpen: false);
        if (isShared)
            File.SetUnixFileMode(Directory.CreateDirectory(test.Folder).FullName, user | others);

        using (var log = new Engine.LogFile(Path.Combine(test.Folder, "log.txt")))
            log.Write("Hello");
        Assert.Equal(BackendStatus.Available, test.Wait(test.Backend.Open()));
        test.SignInAsGuest();
        test.Wait(test.Backend.Authentication.LinkPassword("ann@kingdom.example", "secret"));
        Assert.Equal(isShared ? user | others : user, File.GetUnixFileMode(test.Folder));
        string[] files = [Path.Combine(test.Folder, "backend.db"), Path.Combine(test.Folder, "lock"), Path.Combine(test.Folder, "backups", "accounts.json")];
        foreach (var file in files)
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));

        // As an older version of the game left them, or a copy from a disc.
        test.Close();
        foreach (var file in files)
            File.SetUnixFileMode(file, user | others);
        test.Reopen();
        foreach (var file in files)
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }
}
