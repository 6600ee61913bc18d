namespace Quorvane.Tests.Registry;

public sealed class SaveManagerTests : IDisposable
{
    private readonly SynchronizationContext? _before = SynchronizationContext.Current;
    private readonly MainLoop _loop = MainLoop.Install();
    private readonly RegistrySession _game = new();
    private readonly StubBackend _backend = new();
    private readonly Recorder _service = new();
    private readonly List<ExitType> _exits = [];

    public SaveManagerTests()
    {
        BackendHost.Current = _backend;
        Main.Instance.Register(_service);
        SubScribeData.ExitApp.Subscribe(_exits.Add);
    }

    [Fact]
    public void Many_small_changes_are_one_save_three_seconds_after_the_last()
    {
        for (var i = 0; i < 3; i++)
        {
            _game.Saves.LateSaveData();
            Pass(1);
        }
        Pass(1.9f);
        Assert.Empty(_backend.Saves);

        Pass(0.2f);
        Assert.Single(_backend.Saves);
    }

    [Fact]
    public void What_changes_during_a_save_goes_out_with_one_more()
    {
        _backend.Gate = new TaskCompletionSource();
        var first = _game.Saves.Save();
        _loop.RunUntil(Arrived(1));
        for (var i = 0; i < 5; i++)
        {
            _game.Saves.AddPlayTime(2);
            Assert.True(_game.Saves.Save().IsCompleted);
        }

        _backend.Gate.SetResult();
        _loop.RunUntil(first);

        Assert.Equal(2, _backend.Saves.Count);
        Assert.Contains("\"PlayTime\":0", _backend.Saves[0]);
        Assert.Contains("\"PlayTime\":10", _backend.Saves[1]);
    }

    [Fact]
    public void A_refused_save_is_tried_once_more()
    {
        _backend.Answer = ResCode.Error;
        _loop.RunUntil(_game.Saves.Save());
        Pass(4);
        Pass(4);
        Assert.Equal(2, _backend.Saves.Count);
        Assert.Empty(_exits);
    }

    [Fact]
    public void A_save_of_a_newer_version_ends_the_game_without_another_try()
    {
        _backend.Answer = ResCode.Version;
        _loop.RunUntil(_game.Saves.Save());
        Pass(4);

        Assert.Equal([ExitType.SaveVersionNewerThanApp], _exits);
        Assert.Single(_backend.Saves);
    }

    [Fact]
    public void A_service_that_fails_costs_only_that_save()
    {
        _service.OnSave = () => throw new InvalidOperationException("broken");
        _loop.RunUntil(_game.Saves.Save());
        Assert.Empty(_backend.Saves);

        _service.OnSave = null;
        Pass(4);
        Assert.Single(_backend.Saves);
    }

    [Fact]
    public void Nothing_is_saved_without_a_network_or_a_real_save()
    {
        _game.Save.IsTemp = true;
        _loop.RunUntil(_game.Saves.Save());
        Assert.Empty(_exits);

        _game.Save.IsTemp = false;
        Device.HasNetwork = false;
        _loop.RunUntil(_game.Saves.Save());
        Assert.Equal([ExitType.NetworkDisconnect], _exits);
        Assert.Empty(_backend.Saves);
    }

    public void Dispose()
    {
        _game.Dispose();
        SynchronizationContext.SetSynchronizationContext(_before);
    }

    /// <summary>Lets time pass and a save that it starts come to its end.</summary>
    private void Pass(float seconds)
    {
        _game.World.Step(seconds);
        while (_game.Saves.IsSaving)
            _loop.Pump();
    }

    private async Task Arrived(int count)
    {
        while (_backend.Saves.Count < count)
            await Task.Yield();
    }
}
