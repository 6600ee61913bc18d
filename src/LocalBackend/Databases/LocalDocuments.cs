namespace Quorvane.LocalBackend;

/// <summary>The document database under one path of the store, with one value per document.</summary>
internal sealed class LocalDocuments(Store store, DataPath root, Func<Caller> caller) : IDocumentDatabase
{
    private const int MaxAttempts = 10;

    public Task<Document?> Get(DataPath document)
    {
        var reader = caller();
        return store.Run(transaction => Read(transaction, reader, document).Document);
    }

    public Task Set(DataPath document, IReadOnlyDictionary<string, object?> fields) => Change(document, DocumentEdits.Set(fields));

    public Task Merge(DataPath document, IReadOnlyDictionary<string, object?> fields) => Change(document, DocumentEdits.Merge(fields));

    public Task Update(DataPath document, IReadOnlyDictionary<string, object?> fields) => Change(document, DocumentEdits.Update(fields));

    public Task Delete(DataPath document) => Change(document, DocumentEdits.Delete);

    public async Task<string> Add(DataPath collection, IReadOnlyDictionary<string, object?> fields)
    {
        var id = Guid.NewGuid().ToString("N");
        await Set(collection / id, fields);
        return id;
    }

    public Task<IReadOnlyList<Document>> List(DocumentQuery query)
    {
        var reader = caller();
        return store.Run<IReadOnlyList<Document>>(transaction => Select(transaction, reader, query));
    }

    public async Task<T> Transact<T>(Func<IDocumentTransaction, Task<T>> work)
    {
        for (var attempt = 0; attempt < MaxAttempts; attempt++)
        {
            var plan = new DocumentPlan(this);
            var result = await work(plan);
            if (await TryCommit(plan))
                return result;
        }
        throw new BackendException(BackendFailure.Unavailable, "The documents of a transaction kept changing.");
    }

    public IDisposable Listen(DataPath document, Action<Document?> changed)
    {
        var reader = caller();
        return store.WatchValue(root / document, transaction => Read(transaction, reader, document), changed);
    }

    public IDisposable Listen(DocumentQuery query, Action<IReadOnlyList<DocumentChange>> changed)
    {
        var reader = caller();
        Dictionary<string, (string Text, Document Document)>? lastDocuments = null;
        return store.Watch(root / query.Collection, transaction =>
        {
            var documents = Select(transaction, reader, query);
            var currentById = documents.ToDictionary(document => document.Id, document => (Values.Serialize(document.Fields), document));
            var changes = FindChanges(lastDocuments ?? [], currentById, documents);
            var isFirst = lastDocuments is null;
            lastDocuments = currentById;
            return isFirst || changes.Count > 0 ? () => changed(changes) : null;
        });
    }

    internal Task<(string? Text, Document? Document)> ReadWithText(DataPath document)
    {
        var reader = caller();
        return store.Run(transaction => Read(transaction, reader, document));
    }

    private static List<DocumentChange> FindChanges(
        Dictionary<string, (string Text, Document Document)> before,
        Dictionary<string, (string Text, Document Document)> after,
        List<Document> documents)
    {
        var changes = new List<DocumentChange>();
        foreach (var document in documents)
        {
            if (!before.TryGetValue(document.Id, out var previous))
                changes.Add(new(DocumentChangeKind.Added, document));
            else if (previous.Text != after[document.Id].Text)
                changes.Add(new(DocumentChangeKind.Modified, document));
        }
        changes.AddRange(before.Where(old => !after.ContainsKey(old.Key)).Select(old => new DocumentChange(DocumentChangeKind.Removed, old.Value.Document)));
        return changes;
    }

    private Task Change(DataPath document, DocumentEdit edit)
    {
        var writer = caller();
        return store.Run(transaction => Change(transaction, writer, document, edit));
    }

    private Task<bool> TryCommit(DocumentPlan plan)
    {
        var writer = caller();
        return store.Run(transaction =>
        {
            if (plan.Reads.Any(read => transaction.ReadText(root / read.Document) != read.Text))
                return false;
            foreach (var (document, edit) in plan.Edits)
                Change(transaction, writer, document, edit);
            return true;
        });
    }

    private void Change(Transaction transaction, Caller writer, DataPath document, DocumentEdit edit)
    {
        var path = root / document;
        var after = edit(transaction.ReadMap(path), transaction.Now);
        Permissions.CheckWrite(transaction, writer, path, transaction.ReadMap(path), after);
        transaction.Write(path, after);
    }

    private (string? Text, Document? Document) Read(Transaction transaction, Caller reader, DataPath document)
    {
        var path = root / document;
        Permissions.CheckRead(reader, path);
        var text = transaction.ReadText(path);
        return (text, text is null ? null : new Document(document.Name, (Map)Values.Parse(text)!));
    }

    private List<Document> Select(Transaction transaction, Caller reader, DocumentQuery query)
    {
        var path = root / query.Collection;
        Permissions.CheckRead(reader, path);
        var documents = transaction.ReadBelow(path)
            .Where(entry => !entry.RelativePath.Contains('/'))
            .Select(entry => new Document(entry.RelativePath, (Map)Values.Parse(entry.Text)!));
        return DocumentQueries.Apply(query, documents);
    }
}
