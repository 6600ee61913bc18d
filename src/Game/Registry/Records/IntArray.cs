namespace Quorvane.Registry;

/// <summary>Lists of numbers used like arrays that are as long as they need to be.</summary>
internal static class IntArray
{
    public static int At(this List<int>? list, int index, int missing = 0) =>
        list is not null && (uint)index < (uint)list.Count ? list[index] : missing;

    /// <summary>Stores a value; places up to it that don't exist yet hold 0.</summary>
    public static void Store(this List<int> list, int index, int value)
    {
        while (list.Count <= index)
            list.Add(0);
        list[index] = value;
    }
}
