namespace Quorvane.Tests.LocalBackend;

public sealed class TreeTests : IDisposable
{
    private readonly TestBackend _test = new();
    private readonly ITreeDatabase _tree;

    public TreeTests() => _tree = _test.Backend.OperatorTree(TreeStore.Arena);

    public void Dispose() => _test.Dispose();

    [Fact]
    public void Nodes_are_replaced_updated_and_removed()
    {
        var node = (DataPath)"a" / "b";
        _test.Wait(_tree.Set(node, new Dictionary<string, object?> { ["x"] = 1.0, ["y"] = new[] { "p", "q" }, ["z"] = new Dictionary<string, object?>() }));
        _test.Wait(_tree.Update(node, new Dictionary<string, object?> { ["x"] = 2.5, ["w"] = true }));
        Assert.Equal("""{"w":true,"x":2.5,"y":["p","q"]}""", Json("a", "b"));

        _test.Wait(_tree.Set(node / "w" / "deep", FieldValue.ServerTime));
        Assert.Equal(_test.Now, _test.Wait(_tree.Get(node / "w" / "deep")));

        _test.Wait(_tree.Update(node, new Dictionary<string, object?> { ["w"] = null, ["x"] = null, ["y"] = null }));
        Assert.Null(_test.Wait(_tree.Get("a")));
    }

    [Fact]
    public void Children_are_found_around_a_value()
    {
        var scores = new Dictionary<string, object?> { ["P4"] = 300.9, ["P1"] = 180.9, ["P2"] = 200.9, ["P3"] = 200.9, ["P5"] = 400 };
        foreach (var (key, score) in scores)
            _test.Wait(_tree.Set((DataPath)"board" / key, new Dictionary<string, object?> { ["score"] = score }));

        string Keys(TreeQuery query) => string.Concat(_test.Wait(_tree.List(query)).Select(child => child.Key));
        var all = new TreeQuery("board", "score");

        Assert.Equal("P1P2P3P4P5", Keys(all));
        Assert.Equal("P4P5", Keys(all with { Last = 2 }));
        Assert.Equal("P2P3", Keys(all with { StartAt = 200, First = 2 }));
        Assert.Equal("P1", Keys(all with { EndAt = (200, null), Last = 3 }));
        Assert.Equal("P1P2", Keys(all with { EndAt = (200.9, "P2") }));
    }

    [Fact]
    public void A_listener_hears_of_changes_above_and_below()
    {
        var seen = new List<string>();
        using (_tree.Listen((DataPath)"a" / "b", value => seen.Add(value?.ToString() ?? "none")))
        {
            _test.Wait(_tree.Set((DataPath)"a" / "b", 1));
            _test.Wait(_tree.Set((DataPath)"a" / "c", 1));
            _test.Wait(_tree.Transact((DataPath)"a" / "b", value => (long)value! + 1));
            _test.Wait(_tree.Set("a", null));
        }
        Assert.Equal(["none", "1", "2", "none"], seen);
    }

    private string Json(params string[] names) =>
        System.Text.Json.JsonSerializer.Serialize(_test.Wait(_tree.Get(names.Skip(1).Aggregate((DataPath)names[0], (path, name) => path / name))));
}
