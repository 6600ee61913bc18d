using Quorvane.Desktop;

namespace Quorvane.Tests.Desktop;

public sealed unsafe class DeviceTests
{
    [Fact]
    public void The_game_is_silent_while_minimized()
    {
        var device = new Device(null, static () => Viewport.For(1080, 1920));
        foreach (var isMinimized in new[] { true, false })
        {
            device.IsMinimized = isMinimized;
            Assert.Equal(isMinimized, device.Sound.IsMuted);
        }
    }
}
