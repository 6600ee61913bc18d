using Microsoft.Data.Sqlite;
using Quorvane.Desktop;
using Quorvane.Tests.Startup;
using Quorvane.Tests.Ui;

namespace Quorvane.Tests.Desktop;

public sealed class GameTests
{
    [Fact]
    public void A_window_that_filled_the_screen_does_so_at_the_next_start()
    {
        var (folder, before) = (Directory.CreateTempSubdirectory("screen").FullName, SynchronizationContext.Current);
        var loop = MainLoop.Install();
        foreach (var isFull in new[] { false, true })
        {
            var (game, window) = (new Quorvane.Desktop.Game(Options.Read(["--data=" + folder]), failed: null), new TestWindow());
            game.Start(window);
            Assert.Equal(isFull, window.FillsScreen);
            game.KeyChanged(new KeyPress(Key.F11, IsDown: true));
            Assert.NotEqual(isFull, window.FillsScreen);
            Assert.True(loop.Wait(game.Close()));
            game.End();
        }
        SynchronizationContext.SetSynchronizationContext(before);
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Whoever has thought better of it once is asked again the next time, but nobody is held back who insists.</summary>
    [Fact]
    public void Nobody_leaves_unsaved_progress_without_being_asked()
    {
        var folder = Directory.CreateTempSubdirectory("unsaved").FullName;
        using (var before = new StartedGame(folder))
        {
            before.AgreeToTerms();
            before.Enter();
        }
        var (context, loop) = (SynchronizationContext.Current, MainLoop.Install());
        var game = new Quorvane.Desktop.Game(Options.Read(["--steered", "--data=" + folder]), failed: null);
        game.Start(new TestWindow());
        Waiting.Until(static () => GameManager.Instance is not null && SubscribeData.UserInfo.Value is not null, Step, game.Tree.ListButtons);
        using (var other = new SqliteConnection($"Data Source={Path.Combine(folder, "backend.db")};Pooling=False"))
        {
            other.Open();
            using var hold = other.BeginTransaction();
            Assert.False(loop.Wait(game.Close()));
            Assert.True(game.Tree.Press("btnCancel"));
            Waiting.Until(() => !game.Tree.Shows("PopupNotice"), Step, game.Tree.ListButtons);
            Assert.False(loop.Wait(game.Close()));
            Assert.True(loop.Wait(game.Close()));
        }
        game.End();
        SynchronizationContext.SetSynchronizationContext(context);
        Directory.Delete(folder, recursive: true);

        void Step()
        {
            loop.Pump();
            game.Frame(1f / 30);
        }
    }
}
