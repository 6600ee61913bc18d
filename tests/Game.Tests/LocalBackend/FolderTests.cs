using Microsoft.Data.Sqlite;
using Quorvane.Backend;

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

    [Fact]
    public void Data_of_a_newer_version_stays_as_it_is()
    {
        using var test = new TestBackend(isOpen: false);
        var file = Path.Combine(Directory.CreateDirectory(test.Folder).FullName, "backend.db");
        Execute(file, "PRAGMA user_version = 99");
        var before = File.ReadAllBytes(file);

        Assert.Equal(BackendStatus.Unreadable, test.Wait(test.Backend.Open()));
        Assert.Equal(before, File.ReadAllBytes(file));
    }

    [Fact]
    public void Only_the_user_can_read_the_folder()
    {
        using var test = new TestBackend();
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(test.Folder));
    }

    private static void Execute(string file, string sql)
    {
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
