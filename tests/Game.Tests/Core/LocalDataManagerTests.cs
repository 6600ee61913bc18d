namespace Quorvane.Tests.Core;

public sealed class LocalDataManagerTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Entries_survive_a_restart_until_they_are_uploaded()
    {
        Play(() =>
        {
            Add("a", "b", "c");
            LocalDataManager.RemoveFirstActionLogs(1);
            LocalDataManager.SaveActionLog();
        });
        Play(() =>
        {
            Add("d");
            LocalDataManager.LoadActionLog();
            LocalDataManager.LoadActionLog();
            Assert.Equal(["b", "c", "d"], Stored());

            LocalDataManager.RemoveFirstActionLogs(9);
            Assert.False(File.Exists(LocalDataManager.SaveFilePath));
        });
    }

    [Fact]
    public void A_damaged_file_is_set_aside_and_new_entries_are_kept() => Play(() =>
    {
        AtomicFile.Write(LocalDataManager.SaveFilePath!, "[{");
        Add("a");

        LocalDataManager.LoadActionLog();
        LocalDataManager.SaveActionLog();

        Assert.Equal(["a"], Stored());
        Assert.Equal(2, Directory.GetFiles(LocalDataManager.FolderPath!).Length);
    });

    private static void Add(params string[] names)
    {
        foreach (var name in names)
            LocalDataManager.AddActionLog(new() { ["name"] = name });
    }

    private static IEnumerable<object?> Stored() =>
        DataConvertManager.JsonToObject<List<Dictionary<string, object?>>>(LocalDataManager.GetActionLog())!.Select(entry => entry["name"]);

    private void Play(Action game)
    {
        using var session = new Session(new World()) { DataFolder = _folder };
        game();
    }
}
