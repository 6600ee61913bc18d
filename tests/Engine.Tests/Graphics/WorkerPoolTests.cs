using Engine.Graphics;

namespace Engine.Tests.Graphics;

public sealed class WorkerPoolTests
{
    [Fact]
    public void It_may_go_home_right_after_its_work()
    {
        for (var i = 0; i < 40; i++)
        {
            var done = 0;
            using var workers = new WorkerPool();
            workers.Run(20, 7, _ => Interlocked.Increment(ref done));
            Assert.Equal(20, done);
        }
    }

    /// <summary>Whoever called it may let go of what they all draw only then.</summary>
    [Fact]
    public void What_fails_is_thrown_when_all_others_are_done()
    {
        var done = 0;
        using var workers = new WorkerPool();
        var failure = Assert.Throws<InvalidOperationException>(() => workers.Run(40, 7, number =>
        {
            if (number % 10 == 0)
                throw new InvalidOperationException("broken");
            Thread.Sleep(1);
            Interlocked.Increment(ref done);
        }));
        Assert.Equal(("broken", 36), (failure.Message, done));
    }
}
