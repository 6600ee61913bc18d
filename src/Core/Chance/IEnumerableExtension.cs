namespace Quorvane.Core;

public static class IEnumerableExtension
{
    /// <summary>The items, shuffled from the start index on, anew for each enumeration.</summary>
    public static IEnumerable<T> Shuffle<T>(this IEnumerable<T> source, int start)
    {
        var items = source.ToArray();
        Session.Current.World.Random.Shuffle(new ArraySegment<T>(items, Math.Min(start, items.Length), Math.Max(0, items.Length - start)));
        foreach (var item in items)
            yield return item;
    }
}
