namespace Quorvane.Registry;

/// <summary>Lists of numbers used as arrays that grow as needed.</summary>
internal static class IntListExtensions
{
    public static int At(this List<int>? list, int index, int fallback = 0) =>
        list is not null && (uint)index < (uint)list.Count ? list[index] : fallback;

    /// <summary>Stores a value, padding the list with 0 up to its index.</summary>
    public static void SetAt(this List<int> list, int index, int value)
    {
        while (list.Count <= index)
            list.Add(0);
        list[index] = value;
    }
}
