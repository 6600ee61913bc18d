namespace Quorvane.Tests.Combat;

public sealed class HitSkillHistoryTests
{
    [Theory]
    [InlineData(1, 5000)]
    [InlineData(1000, 600)]
    [InlineData(20, 3000)]
    public void The_history_remembers_dense_and_scattered_ids(int step, int count)
    {
        var history = new HitSkillHistory();
        var ids = Enumerable.Range(0, count).Select(i => i * step - 1).ToArray();
        foreach (var id in ids)
        {
            Assert.True(history.Add(id));
            Assert.False(history.Add(id));
        }
        // Newer ids must not displace older ones.
        for (var id = 10_000_000; id < 20_000_000; id += 9000)
            Assert.True(history.Add(id));
        Assert.All(ids, id => Assert.True(history.Contains(id)));
        Assert.False(history.Contains(ids[^1] + step));
        history.Clear();
        Assert.False(history.Contains(ids[0]));
    }
}
