namespace Quorvane.Tests.Registry;

public class MainTests
{
    [Fact]
    public void The_first_service_of_a_type_stays()
    {
        using var game = new RegistrySession();
        var first = new CallRecorder();
        var second = new CallRecorder();

        Main.Instance.Register(first);
        Main.Instance.Register(second);
        game.Saves.InitSaveData();

        Assert.Same(first, Main.Instance.Get<CallRecorder>());
        Assert.Equal(["InitSaveData"], first.Calls);
        Assert.Empty(second.Calls);
    }

    [Fact]
    public void A_missing_service_is_named()
    {
        using var game = new RegistrySession();

        Assert.Null(Main.Instance.Find<CallRecorder>());
        Assert.Contains("Recorder", Assert.Throws<InvalidOperationException>(Main.Instance.Get<CallRecorder>).Message);
    }

    [Fact]
    public void The_end_of_a_scene_keeps_what_is_global()
    {
        using var game = new RegistrySession();
        var local = new CallRecorder();
        var global = new GlobalService();
        Main.Instance.Register(local);
        Main.Instance.Register(global);

        Main.Instance.Clear();

        Assert.Null(Main.Instance.Find<CallRecorder>());
        Assert.Equal(["Dispose"], local.Calls);
        Assert.Same(global, Main.Instance.Get<GlobalService>());
        Assert.False(global.IsDisposed);
    }

    [Fact]
    public void Each_reset_reaches_the_role_that_it_is_for()
    {
        using var game = new RegistrySession();
        var service = new CallRecorder();
        Main.Instance.Register(service);

        foreach (var cycle in Enum.GetValues<ResetCycle>())
            Main.Instance.Reset(cycle, (1L << 32) + 5);

        Assert.Equal(["Daily 4294967301", "Weekly 4294967301", "Monthly 4294967301", "WeekCount 5"], service.Calls);
    }

    [Fact]
    public void An_adopted_save_gets_what_it_lacks()
    {
        using var game = new RegistrySession();
        var save = new SaveData { PlayData = new() };

        Main.Instance.SetSaveData(save);

        Assert.Equal(TimeUtils.GetCurrentTime(), save.PlayData.Info!.CreateTime);
        Assert.NotNull(save.PlayData.Portrait);
        Assert.Equal(Constants.DataVersion.MigrationVersion, save.PlayData.Version!.MigrationVersion);
    }

    private sealed class GlobalService : IGlobalManager
    {
        public bool IsDisposed { get; private set; }

        public void Dispose() => IsDisposed = true;
    }
}
