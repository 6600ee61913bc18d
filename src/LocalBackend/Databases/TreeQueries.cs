namespace Quorvane.LocalBackend;

internal static class TreeQueries
{
    public static List<TreeChild> Apply(TreeQuery query, Map children)
    {
        var ordered = children
            .Select(child => (Child: new TreeChild(child.Key, child.Value), Order: Order(child.Value, query.OrderBy)))
            .Where(entry => IsWithin(query, entry.Child.Key, entry.Order))
            .OrderBy(entry => entry.Order)
            .ThenBy(entry => entry.Child.Key, StringComparer.Ordinal)
            .Select(entry => entry.Child);
        if (query.First is { } first)
            ordered = ordered.Take(first);
        if (query.Last is { } last)
            ordered = ordered.TakeLast(last);
        return ordered.ToList();
    }

    private static double? Order(object? child, string name) => child is Map map ? Values.ToNumber(map.GetValueOrDefault(name)) : null;

    private static bool IsWithin(TreeQuery query, string key, double? order)
    {
        if (query.StartAt is { } start && !(order >= start))
            return false;
        if (query.EndAt is not { } end || order is null || order < end.Value)
            return true;
        return order == end.Value && (end.Key is null || string.CompareOrdinal(key, end.Key) <= 0);
    }
}
