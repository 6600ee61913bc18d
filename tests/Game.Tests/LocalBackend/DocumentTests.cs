namespace Quorvane.Tests.LocalBackend;

public sealed class DocumentTests : IDisposable
{
    private readonly TestBackend _test = new();
    private readonly IDocumentDatabase _documents;
    private readonly DataPath _path;

    public DocumentTests()
    {
        _documents = _test.Documents;
        _path = (DataPath)"Users" / _test.SignInAsGuest();
    }

    public void Dispose() => _test.Dispose();

    [Fact]
    public void Fields_are_set_merged_and_updated_by_path()
    {
        Assert.Equal(BackendFailure.NotFound, _test.Failure(() => _documents.Update(_path, new Dictionary<string, object?> { ["a"] = 1 })));

        _test.Wait(_documents.Set(_path, new Dictionary<string, object?> { ["a"] = 1, ["at"] = FieldValue.ServerTime }));
        _test.Wait(_documents.Merge(_path, new Dictionary<string, object?> { ["b"] = 2.5, ["a"] = FieldValue.Increment(4) }));
        _test.Wait(_documents.Update(_path, new Dictionary<string, object?> { ["subUsers.0.nickname"] = "Ann", ["subUsers.0.loginTime"] = 7 }));

        var fields = _test.Wait(_documents.Get(_path))!.Fields;
        Assert.Equal((5L, 2.5, _test.Now), (fields["a"], fields["b"], fields["at"]));
        var character = (IReadOnlyDictionary<string, object?>)((IReadOnlyDictionary<string, object?>)fields["subUsers"]!)["0"]!;
        Assert.Equal(("Ann", 7L), (character["nickname"], character["loginTime"]));

        _test.Wait(_documents.Delete(_path));
        Assert.Null(_test.Wait(_documents.Get(_path)));
    }

    [Fact]
    public void User_input_never_leads_to_another_path()
    {
        Assert.Throws<BackendException>(() => _path / "../other");
        Assert.Throws<BackendException>(() => _path / "");
        Assert.Equal(BackendFailure.Invalid, _test.Failure(() => _documents.Merge(_path, new Dictionary<string, object?> { ["subUsers.0"] = 1 })));

        const string nasty = "'; DROP TABLE node; --%";
        _test.Wait(_documents.Set(_path / "u0" / nasty, new Dictionary<string, object?> { [nasty] = nasty }));
        Assert.Equal(nasty, _test.Wait(_documents.Get(_path / "u0" / nasty))!.Fields[nasty]);
    }

    [Fact]
    public void Queries_filter_order_and_limit()
    {
        var mails = _path / "u0" / "Mail" / "Mailbox";
        foreach (var (id, time) in new[] { ("a", 30), ("b", 10), ("c", 20), ("d", 40) })
            _test.Wait(_documents.Set(mails / id, new Dictionary<string, object?> { ["Time"] = time, ["Key"] = id }));
        _test.Wait(_documents.Set(mails / "a" / "Below" / "x", new Dictionary<string, object?> { ["Time"] = 99 }));

        string Ids(DocumentQuery query) => string.Concat(_test.Wait(_documents.List(query)).Select(document => document.Id));

        Assert.Equal("abcd", Ids(new(mails)));
        Assert.Equal("b", Ids(new(mails) { Equal = ("Key", "B") }));
        Assert.Equal("da", Ids(new(mails) { Above = ("Time", 20), DescendingBy = "Time" }));
        Assert.Equal("d", Ids(new(mails) { DescendingBy = "Time", Limit = 1 }));
        Assert.Equal("c", Ids(new(mails) { Equal = ("Key", "c") }));
        Assert.Equal("bc", Ids(new(mails) { StartAfterId = "a", EndAtId = "c" }));
    }

    [Fact]
    public void Listeners_get_the_current_state_and_then_each_change()
    {
        var mails = _path / "u0" / "Mail" / "Mailbox";
        var seen = new List<string>();
        _test.Wait(_documents.Set(mails / "a", new Dictionary<string, object?> { ["Time"] = 1 }));
        using (_documents.Listen(new DocumentQuery(mails), changes => seen.AddRange(changes.Select(change => $"{change.Kind} {change.Document.Id}"))))
        using (_documents.Listen(mails / "b", document => seen.Add($"b {document?.Fields["Time"] ?? "none"}")))
        {
            _test.Wait(_documents.Set(mails / "b", new Dictionary<string, object?> { ["Time"] = 2 }));
            _test.Wait(_documents.Set(mails / "b", new Dictionary<string, object?> { ["Time"] = 2 }));
            _test.Wait(_documents.Set(mails / "a", new Dictionary<string, object?> { ["Time"] = 3 }));
            _test.Wait(_documents.Delete(mails / "b"));
        }
        _test.Wait(_documents.Delete(mails / "a"));
        Assert.Equal(["Added a", "b none", "Added b", "b 2", "Modified a", "Removed b", "b none"], seen);
    }

    [Fact]
    public void A_transaction_runs_again_when_what_it_read_has_changed()
    {
        _test.Wait(_documents.Set(_path, new Dictionary<string, object?> { ["count"] = 1 }));
        var runs = 0;
        _test.Wait(_documents.Transact(async transaction =>
        {
            var count = (long)(await transaction.Get(_path))!.Fields["count"]!;
            if (runs++ == 0)
                await _documents.Set(_path, new Dictionary<string, object?> { ["count"] = 10 });
            transaction.Merge(_path, new Dictionary<string, object?> { ["count"] = count + 1 });
            return count;
        }));
        Assert.Equal((2, 11L), (runs, _test.Wait(_documents.Get(_path))!.Fields["count"]));
    }
}
