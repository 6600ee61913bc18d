namespace Quorvane.Tests;

internal sealed class FaultyDocuments(FaultyBackend backend, IDocumentDatabase documents) : IDocumentDatabase
{
    public Task<Document?> Get(DataPath document) => backend.Answer($"Get {document}", () => documents.Get(document));

    public Task Set(DataPath document, IReadOnlyDictionary<string, object?> fields) => backend.Answer($"Set {document}", () => documents.Set(document, fields));

    public Task Merge(DataPath document, IReadOnlyDictionary<string, object?> fields) =>
        backend.Answer($"Set {document}", () => documents.Merge(document, fields));

    public Task Update(DataPath document, IReadOnlyDictionary<string, object?> fields) =>
        backend.Answer($"Set {document}", () => documents.Update(document, fields));

    public Task Delete(DataPath document) => backend.Answer($"Delete {document}", () => documents.Delete(document));

    public Task<string> Add(DataPath collection, IReadOnlyDictionary<string, object?> fields) =>
        backend.Answer($"Set {collection}", () => documents.Add(collection, fields));

    public Task<IReadOnlyList<Document>> List(DocumentQuery query) => backend.Answer($"List {query.Collection}", () => documents.List(query));

    public Task<T> Transact<T>(Func<IDocumentTransaction, Task<T>> work) => backend.Answer("Transact", () => documents.Transact(work));

    public IDisposable Listen(DataPath document, Action<Document?> changed) =>
        backend.Listen(document, changed, callback => documents.Listen(document, callback));

    public IDisposable Listen(DocumentQuery query, Action<IReadOnlyList<DocumentChange>> changed) =>
        backend.Listen(query.Collection, changed, callback => documents.Listen(query, callback));
}

internal sealed class FaultyTree(FaultyBackend backend, ITreeDatabase tree) : ITreeDatabase
{
    public Task<object?> Get(DataPath node) => backend.Answer($"Get {node}", () => tree.Get(node));

    public Task<IReadOnlyList<TreeChild>> List(TreeQuery query) => backend.Answer($"List {query.Node}", () => tree.List(query));

    public Task Set(DataPath node, object? value) => backend.Answer($"Set {node}", () => tree.Set(node, value));

    public Task Update(DataPath node, IReadOnlyDictionary<string, object?> children) => backend.Answer($"Set {node}", () => tree.Update(node, children));

    public Task<string> Push(DataPath node, object value) => backend.Answer($"Set {node}", () => tree.Push(node, value));

    public Task<object?> Transact(DataPath node, Func<object?, object?> change) => backend.Answer($"Transact {node}", () => tree.Transact(node, change));

    public IDisposable Listen(DataPath node, Action<object?> changed, Action<BackendException>? failed = null) =>
        backend.Listen(node, changed, callback => tree.Listen(node, callback, failed));
}
