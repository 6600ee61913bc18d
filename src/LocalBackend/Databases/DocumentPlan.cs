namespace Quorvane.LocalBackend;

/// <summary>What a transaction has read, and the writes to apply only if that hasn't changed.</summary>
internal sealed class DocumentPlan(LocalDocuments documents) : IDocumentTransaction
{
    public List<(DataPath Document, string? Text)> Reads { get; } = [];

    public List<(DataPath Document, DocumentEdit Edit)> Edits { get; } = [];

    public async Task<Document?> Get(DataPath document)
    {
        var (text, current) = await documents.ReadWithText(document);
        Reads.Add((document, text));
        return current;
    }

    public void Set(DataPath document, IReadOnlyDictionary<string, object?> fields) => Edits.Add((document, DocumentEdits.Set(fields)));

    public void Merge(DataPath document, IReadOnlyDictionary<string, object?> fields) => Edits.Add((document, DocumentEdits.Merge(fields)));
}
