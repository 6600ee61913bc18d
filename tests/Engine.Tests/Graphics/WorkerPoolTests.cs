using Engine.Graphics;

namespace Engine.Tests.Graphics;

public sealed class WorkerPoolTests
{
    [Fact]
    public void It_can_be_disposed_right_after_its_work()
    {
        for (var i = 0; i < 40; i++)
        {
            var done = 0;
            using var workers = new WorkerPool();
            workers.Run(20, 7, _ => Interlocked.Increment(ref done));
            Assert.Equal(20, done);
        }
    }

    /// <summary>Once Run throws, the caller may free what the workers draw.</summary>
    [Fact]
    public void A_failure_is_thrown_once_all_others_are_done()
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
