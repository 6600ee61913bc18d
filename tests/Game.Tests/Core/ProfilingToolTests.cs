using Engine.Text;

namespace Quorvane.Tests.Core;

public class ProfilingToolTests
{
    [Fact]
    public void Shows_its_figures_only_while_switched_on()
    {
        using var world = new World();
        using var fonts = new FontSet();
        using var tree = new NodeTree(world, new SpriteStore(), fonts);
        var overlay = new ProfilingTool();
        tree.Root.Add(overlay);

        Frame();
        Assert.Equal("", overlay.Text);

        overlay.IsShowProfiler = true;
        for (var i = 0; i < 200; i++)
            Frame();
        Assert.Contains("20.0 ms (50 fps)", overlay.Text);
        Assert.True(overlay.Fits);

        void Frame()
        {
            world.Step(0.02f);
            tree.Step();
        }
    }
}
