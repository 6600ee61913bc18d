using Engine.Interface;
using Engine.Scene;

namespace Engine.Tests.Interface;

public sealed class BindingTests
{
    [Fact]
    public void Values_are_read_while_shown_and_applied_when_changed()
    {
        var (value, reads, changes, isShown, word) = (1, 0, 0, true, "");
        var label = new Label(TestTree.Plain).Named("txt").ShownWhile(() => isShown)
            .Bound(() => { reads++; return value; }, (label, newValue) => { changes++; label.Text = word + newValue; });
        using var test = new TestTree(label);
        test.Step(0.2f);
        Assert.Equal(1, changes);
        value = 2;
        Assert.Equal("2", test.Tree.Read("txt"));

        isShown = false;
        test.Step(0.02f);
        var before = reads;
        value = 3;
        test.Step(0.2f);
        Assert.Equal(before, reads);
        isShown = true;
        Assert.Equal("3", test.Tree.Read("txt"));

        // The language changed while it was hidden.
        isShown = false;
        test.Step(0.02f);
        (isShown, word) = (true, "No. ");
        Assert.Equal("No. 3", test.Tree.Read("txt"));
    }

    [Fact]
    public void Animations_run_in_real_time_until_their_node_is_hidden()
    {
        var (progress, steps, hasCleanedUp) = (0f, 0, false);
        var node = new Node();
        using var test = new TestTree(node);
        test.World.HoldTime();
        node.Animate(1, Easing.Linear, value => progress = value).After(0.5f);
        var routine = node.Start(Count());
        test.Step(1);
        Assert.Equal(0.5f, progress, 0.03f);
        Assert.InRange(steps, 8, 10);

        node.Parent!.IsVisible = false;
        Assert.True(hasCleanedUp);
        Assert.False(routine.IsRunning);
        test.Step(1);
        Assert.Equal(0.5f, progress, 0.03f);

        IEnumerator<Wait> Count()
        {
            try
            {
                for (; ; steps++)
                    yield return Wait.RealSeconds(0.1f);
            }
            finally
            {
                hasCleanedUp = true;
            }
        }
    }

    [Fact]
    public void A_looping_animation_restarts()
    {
        var progress = 0f;
        var node = new Node();
        using var test = new TestTree(node);
        node.Animate(1, Easing.Linear, value => progress = value).Forever();
        test.Step(2.5f);
        Assert.Equal(0.5f, progress, 0.05f);
    }

    [Fact]
    public void Unchanged_screens_allocate_nothing()
    {
        var column = new Flow(isRow: false);
        for (var i = 0; i < 100; i++)
        {
            var number = i;
            column.Add(new Label(TestTree.Plain).Bound(() => number, static (label, value) => label.Text = $"{value}"));
        }
        using var test = new TestTree(column);
        test.Step(0.1f);
        var before = GC.GetAllocatedBytesForCurrentThread();
        test.Step(1);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 2000);
    }
}
