namespace Quorvane.Core;

/// <summary>Hands out used objects again instead of making new ones.</summary>
public sealed class MemoryPool<T> : IDisposable where T : class, new()
{
    public const int DefaultCapacity = 10;

    private readonly List<T> _allObjects = [];
    private readonly Stack<T> _pool = new();
    private readonly Action<T>? _onGet;
    private readonly Action<T>? _onRelease;
    private readonly int _initialCapacity;

    public MemoryPool(Action<T>? onGet = null, Action<T>? onRelease = null, int initialCapacity = DefaultCapacity)
    {
        (_onGet, _onRelease, _initialCapacity) = (onGet, onRelease, initialCapacity);
        for (var i = 0; i < initialCapacity; i++)
            _pool.Push(Create());
    }

    /// <summary>How many objects wait to be handed out.</summary>
    public int Count => _pool.Count;

    public T Get()
    {
        var next = _pool.TryPop(out var used) ? used : Create();
        _onGet?.Invoke(next);
        return next;
    }

    public void Release(T obj)
    {
        if (obj is null)
            throw new ArgumentNullException(nameof(obj), "Returned object cannot be null");
        _onRelease?.Invoke(obj);
        _pool.Push(obj);
    }

    /// <summary>Takes back the first objects, handed out or not, and forgets those made beyond the initial capacity.</summary>
    public void Reset()
    {
        _pool.Clear();
        if (_allObjects.Count > _initialCapacity)
            _allObjects.RemoveRange(_initialCapacity, _allObjects.Count - _initialCapacity);
        _allObjects.ForEach(Release);
    }

    public void Dispose()
    {
        _allObjects.Clear();
        _pool.Clear();
    }

    private T Create()
    {
        var created = new T();
        _allObjects.Add(created);
        return created;
    }
}
