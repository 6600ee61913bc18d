namespace Quorvane.LocalBackend;

internal static class DocumentQueries
{
    /// <summary>Filters and sorts documents that arrive sorted by id.</summary>
    public static List<Document> Apply(DocumentQuery query, IEnumerable<Document> documents)
    {
        if (query.Equal is { } equal)
            documents = documents.Where(document => IsEqual(Field(document, equal.Field), Values.Normalize(equal.Value, null, 0)));
        if (query.Above is { } above)
            documents = documents.Where(document =>
                Values.ToNumber(Field(document, above.Field)) is not null && Values.Compare(Field(document, above.Field), above.Value) > 0);
        if (query.StartAfterId is { } start)
            documents = documents.Where(document => string.CompareOrdinal(document.Id, start) > 0);
        if (query.EndAtId is { } end)
            documents = documents.Where(document => string.CompareOrdinal(document.Id, end) <= 0);
        if (query.DescendingBy is { } name)
            documents = documents.Where(document => Field(document, name) is not null)
                .OrderByDescending(document => Field(document, name), Comparer<object?>.Create(Values.Compare));
        return documents.Take(query.Limit ?? int.MaxValue).ToList();
    }

    private static bool IsEqual(object? left, object? right) => left is string leftText && right is string rightText
        ? leftText.Equals(rightText, StringComparison.OrdinalIgnoreCase)
        : Values.Compare(left, right) == 0;

    private static object? Field(Document document, string name) => document.Fields.GetValueOrDefault(name);
}
