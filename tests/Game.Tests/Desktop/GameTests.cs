using Microsoft.Data.Sqlite;
using Quorvane.Desktop;
using Quorvane.Tests.Dungeons;
using Quorvane.Tests.Startup;

namespace Quorvane.Tests.Desktop;

public sealed class GameTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("screen").FullName;
    private readonly SynchronizationContext? _previousContext = SynchronizationContext.Current;
    private readonly MainLoop _loop = MainLoop.Install();

    public void Dispose()
    {
        SynchronizationContext.SetSynchronizationContext(_previousContext);
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Full_screen_is_restored_at_the_next_start()
    {
        foreach (var isFull in new[] { false, true })
        {
            Play((game, window) =>
            {
                Assert.Equal(isFull, window.IsFullScreen);
                game.KeyChanged(new KeyPress(Key.F11, IsDown: true));
                Assert.NotEqual(isFull, window.IsFullScreen);
            });
        }
    }

    /// <summary>A player who got there by accident doesn't know the key.</summary>
    [Fact]
    public void Escape_leaves_a_full_screen_when_nothing_else_is_left_to_close() => Play(static (game, window) =>
    {
        game.KeyChanged(new KeyPress(Key.F11, IsDown: true));
        UIManager.Instance.Pop<PopupNotice>(static popup => popup.SetData("", ""));
        game.KeyChanged(new KeyPress(Key.Escape, IsDown: true));
        Assert.True(window.IsFullScreen);
        UIManager.Instance.CloseAllPopup();
        game.KeyChanged(new KeyPress(Key.Escape, IsDown: true));
        Assert.True(window.IsFullScreen);
        for (var frame = 0; frame < 40; frame++)
            game.Frame(1f / 30);
        game.KeyChanged(new KeyPress(Key.Escape, IsDown: true));
        Assert.False(window.IsFullScreen);

        game.KeyChanged(new KeyPress(Key.F11, IsDown: true));
        GameSceneConfig.Instance.StartSceneTransition(1, static () => { });
        game.KeyChanged(new KeyPress(Key.Escape, IsDown: true));
        Assert.True(window.IsFullScreen);
    });

    /// <summary>Or saving power would cost some skills a quarter of their damage, and minimizing halve the workshop's speed.</summary>
    [Theory]
    [InlineData(30, 2)]
    [InlineData(10, 1)]
    public void Few_frames_make_no_long_steps(int framesPerSecond, float speed) => Play((game, _) =>
    {
        using var hold = game.Tree.World.HoldTime(() => speed);
        game.Frame(1f / framesPerSecond);
        Assert.InRange(game.Tree.World.DeltaTime, 0.001f, 0.05f);
    });

    [Fact]
    public void A_held_key_counts_once() => Play(static (game, _) =>
    {
        game.KeyChanged(new KeyPress(Key.F3, IsDown: true));
        game.KeyChanged(new KeyPress(Key.F3, IsDown: true, IsRepeat: true));
        Assert.True(game.Tree.Root.All().OfType<ProfilingTool>().Single().IsShowProfiler);
    });

    [Fact]
    public void A_battle_waits_after_the_computer_has_slept()
    {
        StartedGame.Begin(_folder).Dispose();
        Play((game, _) =>
        {
            Waiting.Until(static () => GameManager.Instance is not null && SubscribeData.UserInfo.Value is not null, Step, game.Tree.ListButtons);
            GameManager.Instance!.SetGame(BattleContents.MainStage, 3);
            Waiting.Until(static () => BattleManager.Instance?.Panel is PanelBattle, Step, game.Tree.ListButtons);
            Sleep(TimeSpan.FromSeconds(10));
            Assert.False(game.Tree.Shows("btnResume"));
            Sleep(TimeSpan.FromHours(1));
            Assert.True(game.Tree.Shows("btnResume"));

            UIManager.Instance.CloseAllPopup();
            new ArenaFight().Open(UIManager.Instance);
            Sleep(TimeSpan.FromHours(1));
            Assert.Null(UIManager.Instance.GetTopPopup());

            void Sleep(TimeSpan time)
            {
                game.Tree.World.Clock.SetUtcNow(DateTimeOffset.UtcNow - time);
                Step();
                Step();
            }

            void Step()
            {
                // Leaves time for the backend, even on a single core.
                _loop.PumpFor(TimeSpan.FromMilliseconds(5));
                game.Frame(1f / 30);
            }
        });
    }

    /// <summary>Return cancels leaving. The next attempt asks again, and closing once more leaves.</summary>
    [Fact]
    public void Nobody_leaves_unsaved_progress_without_being_asked()
    {
        StartedGame.Begin(_folder).Dispose();
        // The test runner waits for all work started under its context, and this game leaves some unfinished.
        var (context, loop) = (SynchronizationContext.Current, MainLoop.Install());
        var game = new Quorvane.Desktop.Game(Options.Read(["--remote-control", "--data=" + _folder]), failed: null);
        game.Start(new TestWindow());
        Waiting.Until(static () => GameManager.Instance is not null && SubscribeData.UserInfo.Value is not null, Step, game.Tree.ListButtons);
        using (var connection = new SqliteConnection($"Data Source={Path.Combine(_folder, "backend.db")};Pooling=False"))
        {
            connection.Open();
            using var transaction = connection.BeginTransaction();
            Assert.False(loop.Wait(game.Close()));
            Waiting.Until(() => !game.Tree.Shows("PopupNotice"), PressReturn, game.Tree.ListButtons);
            Assert.False(loop.Wait(game.Close()));
            Assert.True(loop.Wait(game.Close()));
        }
        game.End();
        SynchronizationContext.SetSynchronizationContext(context);

        void PressReturn()
        {
            UIManager.Instance.Confirm();
            Step();
        }

        void Step()
        {
            loop.Pump();
            game.Frame(1f / 30);
        }
    }

    private void Play(Action<Quorvane.Desktop.Game, TestWindow> act)
    {
        var (game, window) = (new Quorvane.Desktop.Game(Options.Read(["--data=" + _folder]), failed: null), new TestWindow());
        game.Start(window);
        act(game, window);
        Assert.True(_loop.Wait(game.Close()));
        game.End();
    }
}
