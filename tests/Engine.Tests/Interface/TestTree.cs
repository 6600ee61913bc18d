using Engine.Graphics;
using Engine.Interface;
using Engine.Scene;
using Engine.Text;

namespace Engine.Tests.Interface;

/// <summary>A canvas in a world whose time the test steps.</summary>
internal sealed class TestTree : IDisposable
{
    public static readonly TextStyle Plain = new(30, SkiaSharp.SKColors.White);

    public TestTree(params Node[] nodes)
    {
        Tree = new NodeTree(World, new SpriteStore(), new FontSet());
        Tree.Root.Add(nodes);
        Tree.Refresh();
    }

    public World World { get; } = new();
    public NodeTree Tree { get; }

    public void Step(float seconds)
    {
        for (var frames = (int)MathF.Round(seconds * 50); frames > 0; frames--)
        {
            World.Step(0.02f);
            Tree.Step();
        }
    }

    public void Drag(float fromX, float fromY, float toX, float toY)
    {
        Tree.Pointer.Press(new(fromX, fromY));
        for (var progress = 0.1f; progress < 1.05f; progress += 0.1f)
        {
            Tree.Pointer.Move(new(float.Lerp(fromX, toX, progress), float.Lerp(fromY, toY, progress)));
            Step(0.02f);
        }
        Tree.Pointer.Release(new(toX, toY));
    }

    public void Click(float x, float y)
    {
        Tree.Pointer.Press(new(x, y));
        Tree.Pointer.Release(new(x, y));
    }

    public void Dispose()
    {
        Tree.Dispose();
        World.Dispose();
    }
}
