using Quorvane.Desktop;
using Quorvane.Tests.Startup;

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
}
