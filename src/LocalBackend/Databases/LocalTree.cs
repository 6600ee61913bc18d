namespace Quorvane.LocalBackend;

/// <summary>The tree database under one path of the store, with one value per leaf.</summary>
internal sealed class LocalTree(Store store, DataPath root, Func<Caller> caller) : ITreeDatabase
{
    public Task<object?> Get(DataPath node)
    {
        var reader = caller();
        return store.Run(transaction => Read(transaction, reader, node));
    }

    public Task<IReadOnlyList<TreeChild>> List(TreeQuery query)
    {
        var reader = caller();
        return store.Run<IReadOnlyList<TreeChild>>(transaction =>
            Read(transaction, reader, query.Node) is Map children ? TreeQueries.Apply(query, children) : []);
    }

    public Task Set(DataPath node, object? value)
    {
        var writer = caller();
        return store.Run(transaction =>
        {
            Permissions.CheckWrite(transaction, writer, root / node);
            Leaves.Write(transaction, root / node, value);
        });
    }

    public Task Update(DataPath node, IReadOnlyDictionary<string, object?> children)
    {
        var writer = caller();
        return store.Run(transaction =>
        {
            var before = Leaves.Read(transaction, root / node) as Map;
            var after = new Map(before ?? []);
            foreach (var (name, value) in children)
                after[name] = value;
            Permissions.CheckWrite(transaction, writer, root / node, before, after);
            foreach (var (name, value) in children)
                Leaves.Write(transaction, root / node / name, value);
        });
    }

    public Task<string> Push(DataPath node, object value)
    {
        var writer = caller();
        return store.Run(transaction =>
        {
            var key = Guid.CreateVersion7(DateTimeOffset.FromUnixTimeMilliseconds(transaction.Now)).ToString("N");
            Permissions.CheckWrite(transaction, writer, root / node / key);
            Leaves.Write(transaction, root / node / key, value);
            return key;
        });
    }

    public Task<object?> Transact(DataPath node, Func<object?, object?> change)
    {
        var writer = caller();
        return store.Run(transaction =>
        {
            Permissions.CheckWrite(transaction, writer, root / node);
            Leaves.Write(transaction, root / node, change(Leaves.Read(transaction, root / node)));
            return Leaves.Read(transaction, root / node);
        });
    }

    public IDisposable Listen(DataPath node, Action<object?> changed, Action<BackendException>? failed = null)
    {
        var reader = caller();
        return store.WatchValue(root / node, transaction =>
        {
            var value = Read(transaction, reader, node);
            return (Values.Serialize(value), value);
        }, changed, failed);
    }

    private object? Read(Transaction transaction, Caller reader, DataPath node)
    {
        Permissions.CheckRead(reader, root / node);
        return Leaves.Read(transaction, root / node);
    }
}
