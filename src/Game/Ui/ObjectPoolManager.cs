namespace Quorvane.Ui;

public enum PoolType
{
    IngamePool = 0,
    Others = 1,
}

/// <summary>
/// Keeps scene objects for reuse, by the name of their template. A name without a template gives none, so pictures
/// and effects cost nothing where nobody has registered them.
/// </summary>
public sealed class ObjectPoolManager
{
    private const int MostIdle = 1000;

    private readonly Dictionary<string, Stack<SceneObject>>[] _idle = [[], []];
    private readonly HashSet<SceneObject>[] _inUse = [[], []];
    private readonly Dictionary<string, List<SceneObject>> _bounded = [];
    private bool _isClearing;

    public static ObjectPoolManager Instance => Session.State<ObjectPoolManager>();

    public TemplateStore Templates { get; } = new();

    /// <summary>An object of that kind, switched off, so that it can be placed and set up first.</summary>
    public SceneObject? GetObject(PoolType pool, string name)
    {
        if (_isClearing || !Templates.Knows(name))
            return null;
        if (!_idle[(int)pool].TryGetValue(name, out var idle))
            _idle[(int)pool][name] = idle = new Stack<SceneObject>();
        SceneObject? found = null;
        while (!found.Exists() && idle.TryPop(out found)) { }
        if (!found.Exists())
            found = Templates.Create(Session.Current.World, name);
        if (found is not null)
            _inUse[(int)pool].Add(found);
        return found;
    }

    /// <summary>A copy of an effect of which only so many may show at once; the oldest makes room.</summary>
    public SceneObject? GetVfxObject(string name, int maxSize = 30)
    {
        if (_isClearing || !Templates.Knows(name))
            return null;
        if (!_bounded.TryGetValue(name, out var shown))
            _bounded[name] = shown = new List<SceneObject>(maxSize);
        shown.RemoveAll(static effect => !effect.Exists() || !effect.IsActiveInScene);
        if (shown.Count >= maxSize)
        {
            ReleaseObject(PoolType.IngamePool, shown[0]);
            shown.RemoveAt(0);
        }
        var effect = GetObject(PoolType.IngamePool, name);
        if (effect is not null)
            shown.Add(effect);
        return effect;
    }

    /// <summary>Takes back what <see cref="GetObject"/> gave; anything else is ignored.</summary>
    public void ReleaseObject(PoolType pool, SceneObject? released)
    {
        if (_isClearing || released is null || !_inUse[(int)pool].Remove(released) || released.IsDestroyed)
            return;
        released.IsActive = false;
        released.SetParent(null, keepWorldPlace: false);
        var idle = _idle[(int)pool][released.Name];
        if (idle.Count < MostIdle)
            idle.Push(released);
        else
            released.Destroy();
    }

    /// <summary>Drops the idle objects of one kind; those in use stay.</summary>
    public void RemovePool(PoolType pool, string name)
    {
        if (!_idle[(int)pool].Remove(name, out var idle))
            return;
        foreach (var left in idle)
            left.Destroy();
        _idle[(int)pool][name] = new Stack<SceneObject>();
    }

    public void ClearPool(PoolType pool)
    {
        _isClearing = true;
        foreach (var used in _inUse[(int)pool].ToArray())
            used.Destroy();
        foreach (var idle in _idle[(int)pool].Values)
        {
            foreach (var left in idle)
                left.Destroy();
        }
        _inUse[(int)pool].Clear();
        _idle[(int)pool].Clear();
        if (pool == PoolType.IngamePool)
            _bounded.Clear();
        _isClearing = false;
    }
}
