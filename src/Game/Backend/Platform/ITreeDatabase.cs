namespace Quorvane.Backend;

/// <summary>
/// One tree of values. A node is a value or has children; an empty node does not exist.
/// Whole numbers come back as long, others as double, nodes with children as maps.
/// </summary>
public interface ITreeDatabase
{
    /// <summary>The node's value, or null when it does not exist.</summary>
    Task<object?> Get(DataPath node);

    /// <summary>The matching children in ascending order; ties are in the order of their keys.</summary>
    Task<IReadOnlyList<TreeChild>> List(TreeQuery query);

    /// <summary>Replaces the node and all below it; null removes it.</summary>
    Task Set(DataPath node, object? value);

    /// <summary>Replaces the given children and keeps the others.</summary>
    Task Update(DataPath node, IReadOnlyDictionary<string, object?> children);

    /// <summary>Adds a child under a new key, and gives that key; keys sort by the time at which they were made.</summary>
    Task<string> Push(DataPath node, object value);

    /// <summary>Replaces the value by what <paramref name="change"/> makes of it, as one step. The function may run on any thread and must use its argument only.</summary>
    Task<object?> Transact(DataPath node, Func<object?, object?> change);

    /// <summary>Calls back with the present value, then after each change, until disposed.</summary>
    IDisposable Listen(DataPath node, Action<object?> changed, Action<BackendException>? failed = null);
}

public readonly record struct TreeChild(string Key, object? Value);

/// <summary>The children of a node, ordered by the number that each holds under <paramref name="OrderBy"/>; a missing one sorts first.</summary>
public sealed record TreeQuery(DataPath Node, string OrderBy)
{
    /// <summary>Leaves out children below this value.</summary>
    public double? StartAt { get; init; }

    /// <summary>Leaves out children above this value, and with a key those of the same value whose key is greater.</summary>
    public (double Value, string? Key)? EndAt { get; init; }

    public int? First { get; init; }

    public int? Last { get; init; }
}
