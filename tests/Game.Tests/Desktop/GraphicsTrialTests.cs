using Quorvane.Desktop;

namespace Quorvane.Tests.Desktop;

public sealed class GraphicsTrialTests : IDisposable
{
    private readonly SynchronizationContext? _previousContext = SynchronizationContext.Current;
    private readonly MainLoop _loop = MainLoop.Install();
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory();

    public void Dispose()
    {
        SynchronizationContext.SetSynchronizationContext(_previousContext);
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void After_a_crash_or_freeze_the_game_does_without_the_graphics_card_for_a_week()
    {
        // The loop never runs.
        _ = new GraphicsTrial(_folder.FullName);
        using (var next = new GraphicsTrial(_folder.FullName))
            Assert.True(next.HasFailed);
        File.SetLastWriteTimeUtc(Assert.Single(_folder.GetFiles()).FullName, DateTime.UtcNow.AddDays(-8));
        using (var later = new GraphicsTrial(_folder.FullName))
            Assert.False(later.HasFailed);
        Assert.Empty(_folder.GetFiles());
    }

    [Fact]
    public void A_game_that_has_run_for_a_while_may_crash_for_other_reasons()
    {
        _ = new GraphicsTrial(_folder.FullName);
        Assert.True(SpinWait.SpinUntil(HasEnded, TestEnvironment.TimeLimit));

        bool HasEnded()
        {
            _loop.PumpFor(TimeSpan.FromMilliseconds(100));
            return _folder.GetFiles().Length == 0;
        }
    }
}
