namespace Quorvane.LocalBackend;

/// <summary>Edits a document's fields in place; null stands for a missing document.</summary>
internal delegate Map? DocumentEdit(Map? document, long now);

internal static class DocumentEdits
{
    public static Map? Delete(Map? document, long now) => null;

    public static DocumentEdit Set(IReadOnlyDictionary<string, object?> fields) =>
        (_, now) => Fill([], fields, now);

    public static DocumentEdit Merge(IReadOnlyDictionary<string, object?> fields) =>
        (document, now) => Fill(document ?? [], fields, now);

    public static DocumentEdit Update(IReadOnlyDictionary<string, object?> fields) => (document, now) =>
    {
        if (document is null)
            throw new BackendException(BackendFailure.NotFound, "The document to update does not exist.");
        foreach (var (path, value) in fields)
            Put(document, path.Split('.'), value, now);
        return document;
    };

    private static Map Fill(Map document, IReadOnlyDictionary<string, object?> fields, long now)
    {
        foreach (var (name, value) in fields)
        {
            if (name.Length == 0 || name.Contains('.'))
                throw new BackendException(BackendFailure.Invalid, $"The field name \"{name}\" is empty or contains a dot.");
            document[name] = Values.Normalize(value, document.GetValueOrDefault(name), now);
        }
        return document;
    }

    private static void Put(Map document, string[] names, object? value, long now)
    {
        if (names.Any(name => name.Length == 0))
            throw new BackendException(BackendFailure.Invalid, "A field path contains an empty name.");
        foreach (var name in names[..^1])
        {
            if (document.GetValueOrDefault(name) is not Map nested)
                document[name] = nested = [];
            document = nested;
        }
        document[names[^1]] = Values.Normalize(value, document.GetValueOrDefault(names[^1]), now);
    }
}
