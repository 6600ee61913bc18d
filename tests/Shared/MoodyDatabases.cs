namespace Quorvane.Tests;

internal sealed class MoodyDocuments(MoodyBackend mood, IDocumentDatabase documents) : IDocumentDatabase
{
    public Task<Document?> Get(DataPath document) => mood.Answer($"Get {document}", () => documents.Get(document));

    public Task Set(DataPath document, IReadOnlyDictionary<string, object?> fields) => mood.Answer($"Set {document}", () => documents.Set(document, fields));

    public Task Merge(DataPath document, IReadOnlyDictionary<string, object?> fields) => mood.Answer($"Set {document}", () => documents.Merge(document, fields));

    public Task Update(DataPath document, IReadOnlyDictionary<string, object?> fields) => mood.Answer($"Set {document}", () => documents.Update(document, fields));

    public Task Delete(DataPath document) => mood.Answer($"Delete {document}", () => documents.Delete(document));

    public Task<string> Add(DataPath collection, IReadOnlyDictionary<string, object?> fields) => mood.Answer($"Set {collection}", () => documents.Add(collection, fields));

    public Task<IReadOnlyList<Document>> List(DocumentQuery query) => mood.Answer($"List {query.Collection}", () => documents.List(query));

    public Task<T> Transact<T>(Func<IDocumentTransaction, Task<T>> work) => mood.Answer("Transact", () => documents.Transact(work));

    public IDisposable Listen(DataPath document, Action<Document?> changed) => mood.Listen(document, changed, hear => documents.Listen(document, hear));

    public IDisposable Listen(DocumentQuery query, Action<IReadOnlyList<DocumentChange>> changed) => mood.Listen(query.Collection, changed, hear => documents.Listen(query, hear));
}

internal sealed class MoodyTree(MoodyBackend mood, ITreeDatabase tree) : ITreeDatabase
{
    public Task<object?> Get(DataPath node) => mood.Answer($"Get {node}", () => tree.Get(node));

    public Task<IReadOnlyList<TreeChild>> List(TreeQuery query) => mood.Answer($"List {query.Node}", () => tree.List(query));

    public Task Set(DataPath node, object? value) => mood.Answer($"Set {node}", () => tree.Set(node, value));

    public Task Update(DataPath node, IReadOnlyDictionary<string, object?> children) => mood.Answer($"Set {node}", () => tree.Update(node, children));

    public Task<string> Push(DataPath node, object value) => mood.Answer($"Set {node}", () => tree.Push(node, value));

    public Task<object?> Transact(DataPath node, Func<object?, object?> change) => mood.Answer($"Transact {node}", () => tree.Transact(node, change));

    public IDisposable Listen(DataPath node, Action<object?> changed, Action<BackendException>? failed = null) =>
        mood.Listen(node, changed, hear => tree.Listen(node, hear, failed));
}
