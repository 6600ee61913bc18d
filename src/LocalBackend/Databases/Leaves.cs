namespace Quorvane.LocalBackend;

/// <summary>Stores a tree as one value per leaf, so that each write is small.</summary>
internal static class Leaves
{
    public static object? Read(Transaction transaction, DataPath node)
    {
        if (transaction.Read(node) is { } leaf)
            return leaf;
        Map? tree = null;
        foreach (var (relativePath, text) in transaction.ReadBelow(node))
        {
            var names = relativePath.Split('/');
            var branch = tree ??= [];
            foreach (var name in names[..^1])
            {
                if (branch.GetValueOrDefault(name) is not Map child)
                    branch[name] = child = [];
                branch = child;
            }
            branch[names[^1]] = Values.Parse(text);
        }
        return tree;
    }

    /// <summary>Children that have children themselves. Others, which damage may have turned into values, are skipped.</summary>
    public static IEnumerable<(string Name, Map Node)> Branches(object? tree)
    {
        foreach (var (name, child) in tree as Map ?? [])
        {
            if (child is Map node)
                yield return (name, node);
        }
    }

    /// <summary>Replaces a node and its subtree; removes any value above it.</summary>
    public static void Write(Transaction transaction, DataPath node, object? value)
    {
        var normalized = Values.Normalize(value, transaction.Read(node), transaction.Now);
        for (var parent = node.Parent; parent is { } path; parent = path.Parent)
        {
            if (transaction.ReadText(path) is not null)
                transaction.Write(path, null);
        }
        transaction.Clear(node);
        Populate(transaction, node, normalized);
    }

    private static void Populate(Transaction transaction, DataPath node, object? value)
    {
        if (value is Map children)
        {
            foreach (var (name, child) in children)
                Populate(transaction, node / name, child);
        }
        else if (value is not null)
        {
            transaction.Write(node, value);
        }
    }
}
