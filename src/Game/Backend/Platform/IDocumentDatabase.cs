namespace Quorvane.Backend;

/// <summary>
/// Documents of named fields. A path alternates collections and documents.
/// Values are null, bool, long, double, string, lists and maps of these; times are Unix milliseconds.
/// </summary>
public interface IDocumentDatabase
{
    /// <summary>The document, or null when there is none.</summary>
    Task<Document?> Get(DataPath document);

    /// <summary>Writes the whole document, replacing what was there.</summary>
    Task Set(DataPath document, IReadOnlyDictionary<string, object?> fields);

    /// <summary>Writes the given fields and keeps the others; makes the document when it is missing.</summary>
    Task Merge(DataPath document, IReadOnlyDictionary<string, object?> fields);

    /// <summary>Like <see cref="Merge"/>, but a key such as "subUsers.0.nickname" leads into nested maps, and a missing document is a failure.</summary>
    Task Update(DataPath document, IReadOnlyDictionary<string, object?> fields);

    Task Delete(DataPath document);

    /// <summary>Adds a document under a new id and gives that id.</summary>
    Task<string> Add(DataPath collection, IReadOnlyDictionary<string, object?> fields);

    Task<IReadOnlyList<Document>> List(DocumentQuery query);

    /// <summary>
    /// Carries out reads and the writes that depend on them as one step. <paramref name="work"/> runs again
    /// when somebody else changed what it had read.
    /// </summary>
    Task<T> Transact<T>(Func<IDocumentTransaction, Task<T>> work);

    /// <summary>Calls back with the present document (null when missing), then after each change, until disposed.</summary>
    IDisposable Listen(DataPath document, Action<Document?> changed);

    /// <summary>Calls back with the present documents as added ones, then with the changes, until disposed.</summary>
    IDisposable Listen(DocumentQuery query, Action<IReadOnlyList<DocumentChange>> changed);
}

/// <summary>What a transaction may do; its writes take effect together, after the work has ended.</summary>
public interface IDocumentTransaction
{
    Task<Document?> Get(DataPath document);

    void Set(DataPath document, IReadOnlyDictionary<string, object?> fields);

    void Merge(DataPath document, IReadOnlyDictionary<string, object?> fields);
}

public sealed record Document(string Id, IReadOnlyDictionary<string, object?> Fields);

public enum DocumentChangeKind
{
    Added,
    Modified,
    Removed,
}

public sealed record DocumentChange(DocumentChangeKind Kind, Document Document);

/// <summary>The documents of one collection that match, in the order of their ids unless another field is named.</summary>
public sealed record DocumentQuery(DataPath Collection)
{
    /// <summary>Only documents whose field equals the value, texts in whatever letter case.</summary>
    public (string Field, object Value)? Equal { get; init; }

    /// <summary>Only documents whose field is greater than the value.</summary>
    public (string Field, long Value)? Above { get; init; }

    /// <summary>Greatest value of this field first; documents without it are left out.</summary>
    public string? DescendingBy { get; init; }

    public string? StartAfterId { get; init; }

    public string? EndAtId { get; init; }

    public int? Limit { get; init; }
}
