namespace Quorvane.Backend;

/// <summary>
/// One tree of values. A node is a value or has children; an empty node does not exist.
/// Whole numbers come back as long, others as double, nodes with children as maps.
/// </summary>
public interface ITreeDatabase
{
    /// <summary>The node's value, or null when it does not exist.</summary>
    Task<object?> Get(DataPath node);

    /// <summary>The matching children in ascending order; ties are sorted by key.</summary>
    Task<IReadOnlyList<TreeChild>> List(TreeQuery query);

    /// <summary>Replaces the node and all below it; null removes it.</summary>
    Task Set(DataPath node, object? value);

    /// <summary>Replaces the given children and keeps the others.</summary>
    Task Update(DataPath node, IReadOnlyDictionary<string, object?> children);

    /// <summary>Adds a child under a new key and returns the key; keys sort by creation time.</summary>
    Task<string> Push(DataPath node, object value);

    /// <summary>Atomically sets the value to the result of <paramref name="change"/>, which may run on any thread and must use its argument only.</summary>
    Task<object?> Transact(DataPath node, Func<object?, object?> change);

    /// <summary>Calls back with the current value, then after each change, until disposed.</summary>
    IDisposable Listen(DataPath node, Action<object?> changed, Action<BackendException>? failed = null);
}

public readonly record struct TreeChild(string Key, object? Value);

/// <summary>The children of a node, ordered by the number each has under <paramref name="OrderBy"/>; missing ones sort first.</summary>
public sealed record TreeQuery(DataPath Node, string OrderBy)
{
    /// <summary>Leaves out children below this value.</summary>
    public double? StartAt { get; init; }

    /// <summary>Leaves out children above this value; with a key, also those of equal value with a greater key.</summary>
    public (double Value, string? Key)? EndAt { get; init; }

    public int? First { get; init; }

    public int? Last { get; init; }
}
