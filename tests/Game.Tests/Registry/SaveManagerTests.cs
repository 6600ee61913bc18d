using Quorvane.Tests.Economy;

namespace Quorvane.Tests.Registry;

public class SaveManagerTests
{
    [Fact]
    public void Many_small_changes_are_one_save_three_seconds_after_the_last()
    {
        using var game = new SaveGame();
        for (var i = 0; i < 3; i++)
        {
            game.Saves.LateSaveData();
            game.AdvanceTime(1);
        }
        game.AdvanceTime(1.9f);
        Assert.Empty(game.Backend.Saves);

        game.AdvanceTime(0.2f);
        Assert.Single(game.Backend.Saves);
    }

    [Fact]
    public void Constant_clicking_is_saved_after_ten_seconds()
    {
        using var game = new SaveGame();
        for (var second = 0; second < 21; second++)
        {
            game.Saves.LateSaveData();
            game.AdvanceTime(1);
        }
        Assert.Equal(2, game.Backend.Saves.Count);
    }

    [Fact]
    public void Changes_during_a_save_trigger_one_more()
    {
        using var game = new SaveGame();
        game.Backend.Gate = new TaskCompletionSource();
        _ = game.Saves.Save();
        game.Wait(game.WaitForSaves(1));
        var later = new List<Task<bool>>();
        for (var i = 0; i < 5; i++)
        {
            game.Saves.AddPlayTime(2);
            later.Add(game.Saves.Save());
        }

        game.Backend.Gate.SetResult();
        game.Wait(Task.WhenAll(later));
        Assert.All(later, save => Assert.True(save.Result));

        Assert.Equal(2, game.Backend.Saves.Count);
        Assert.Contains("\"PlayTime\":0", game.Backend.Saves[0]);
        Assert.Contains("\"PlayTime\":10", game.Backend.Saves[1]);
    }

    [Fact]
    public void Changes_that_can_wait_follow_soon_after_a_running_save()
    {
        using var game = new SaveGame();
        game.Backend.Gate = new TaskCompletionSource();
        var running = game.Saves.Save();
        game.Wait(game.WaitForSaves(1));
        game.Saves.LateSaveData();

        game.Backend.Gate.SetResult();
        game.Wait(running);
        game.AdvanceTime(4);
        Assert.Equal(2, game.Backend.Saves.Count);
    }

    [Fact]
    public void A_refused_save_is_tried_once_more_before_the_player_hears_of_it()
    {
        using var game = new SaveGame();
        game.Backend.Answer = ResCode.Error;
        var notices = new NoticeRecorder();
        Notices.Current = notices;
        game.Wait(game.Saves.Save());
        Assert.Empty(notices.All);
        game.AdvanceTime(4);
        game.AdvanceTime(4);
        Assert.Equal(2, game.Backend.Saves.Count);
        Assert.Equal(["ShowUnsaved"], notices.All);
        Assert.Empty(game.Exits);
    }

    [Fact]
    public void A_save_of_a_newer_version_ends_the_game_without_another_try()
    {
        using var game = new SaveGame();
        game.Backend.Answer = ResCode.Version;
        game.Wait(game.Saves.Save());
        game.AdvanceTime(4);

        Assert.Equal([ExitType.SaveVersionNewerThanApp], game.Exits);
        Assert.Single(game.Backend.Saves);
    }

    [Fact]
    public void A_service_that_fails_costs_only_that_save()
    {
        using var game = new SaveGame();
        game.Service.OnSave = () => throw new InvalidOperationException("broken");
        game.Wait(game.Saves.Save());
        Assert.Empty(game.Backend.Saves);

        game.Service.OnSave = null;
        game.AdvanceTime(4);
        Assert.Single(game.Backend.Saves);
    }

    [Fact]
    public void A_failed_backup_doesnt_fail_the_save()
    {
        using var game = new SaveGame();
        TimeUtils.PublishTimeData(new TimeChangeData(1, 1, 1, 1, 1));
        Assert.True(game.Wait(game.Saves.Save()));
        Assert.Single(game.Errors, static error => error.Contains("[Backup]"));
    }

    [Fact]
    public void Nothing_is_saved_without_a_network_or_a_real_save()
    {
        using var game = new SaveGame();
        game.Save.IsTemp = true;
        game.Wait(game.Saves.Save());
        Assert.Empty(game.Exits);

        game.Save.IsTemp = false;
        Machine.HasNetwork = false;
        game.Wait(game.Saves.Save());
        Assert.Equal([ExitType.NetworkDisconnect], game.Exits);
        Assert.Empty(game.Backend.Saves);
    }

    /// <summary>Otherwise killing the game would allow another try at a lost battle or a disappointing box.</summary>
    [Theory]
    [InlineData(CurrencyType.Energy, 1)]
    [InlineData(CurrencyType.CatacombTicket, 1)]
    [InlineData(CurrencyType.Gem, 1)]
    [InlineData(CurrencyType.EquipGoldenKey, 1)]
    [InlineData(CurrencyType.RunePickaxe, 1)]
    [InlineData(CurrencyType.Gold, 0)]
    public void Payments_for_battles_and_random_rewards_are_saved_at_once(CurrencyType currency, int saves)
    {
        using var game = new SaveGame();
        Main.Instance.Register(new CurrencyManager(Main.Instance.Get<QuestManager>()));
        game.Saves.InitSaveData();
        var items = Main.Instance.Get<ItemManager>();
        items.Add(currency, 1, default, default, default);

        Assert.True(items.Use(currency, 1, default, default, default));
        // The save starts on the loop's next turn, when the purchase has arrived.
        var turn = new TaskCompletionSource();
        MainThread.Run(turn.SetResult);
        game.Wait(turn.Task);
        game.AdvanceTime(0.1f);

        Assert.Equal(saves, game.Backend.Saves.Count);
    }

    private sealed class SaveGame : IDisposable
    {
        private readonly SynchronizationContext? _previousContext = SynchronizationContext.Current;
        private readonly MainLoop _loop = MainLoop.Install();
        private readonly RegistrySession _session = new();

        public SaveGame()
        {
            BackendHost.Current = Backend;
            Main.Instance.Register(Service);
            SubscribeData.ExitApp.Subscribe(Exits.Add);
        }

        public StubBackend Backend { get; } = new();

        public CallRecorder Service { get; } = new();

        public List<ExitType> Exits { get; } = [];

        public List<string> Errors => _session.Errors;

        public SaveManager Saves => _session.Saves;

        public SaveData Save => _session.Save;

        public void Wait(Task task) => _loop.Wait(task);

        public T Wait<T>(Task<T> task) => _loop.Wait(task);

        /// <summary>Advances time and waits for any save this starts.</summary>
        public void AdvanceTime(float seconds)
        {
            _session.World.Step(seconds);
            Waiting.Until(() => !Saves.IsSaving, _loop.Pump);
        }

        public async Task WaitForSaves(int count)
        {
            while (Backend.Saves.Count < count)
                await Task.Yield();
        }

        public void Dispose()
        {
            _session.Dispose();
            SynchronizationContext.SetSynchronizationContext(_previousContext);
        }
    }
}
