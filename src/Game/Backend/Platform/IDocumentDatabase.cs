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

    /// <summary>Writes the given fields and keeps the others; creates the document if missing.</summary>
    Task Merge(DataPath document, IReadOnlyDictionary<string, object?> fields);

    /// <summary>Like <see cref="Merge"/>, but a key such as "subUsers.0.nickname" leads into nested maps, and a missing document is a failure.</summary>
    Task Update(DataPath document, IReadOnlyDictionary<string, object?> fields);

    Task Delete(DataPath document);

    /// <summary>Adds a document and returns its new id.</summary>
    Task<string> Add(DataPath collection, IReadOnlyDictionary<string, object?> fields);

    Task<IReadOnlyList<Document>> List(DocumentQuery query);

    /// <summary>Runs reads and the writes that depend on them atomically. <paramref name="work"/> runs again if what it read has changed.</summary>
    Task<T> Transact<T>(Func<IDocumentTransaction, Task<T>> work);

    /// <summary>Calls back with the current document (null if missing), then after each change, until disposed.</summary>
    IDisposable Listen(DataPath document, Action<Document?> changed);

    /// <summary>Calls back with the current documents as added ones, then with the changes, until disposed.</summary>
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

/// <summary>Selects documents of one collection, sorted by id unless another field is named.</summary>
public sealed record DocumentQuery(DataPath Collection)
{
    /// <summary>Only documents whose field equals the value; strings ignore case.</summary>
    public (string Field, object Value)? Equal { get; init; }

    /// <summary>Only documents whose field is greater than the value.</summary>
    public (string Field, long Value)? Above { get; init; }

    /// <summary>Greatest value of this field first; documents without it are left out.</summary>
    public string? DescendingBy { get; init; }

    public string? StartAfterId { get; init; }

    public string? EndAtId { get; init; }

    public int? Limit { get; init; }
}
