namespace Quorvane.Combat;

/// <summary>Pools scene objects by template name. Unknown names give null, so sprites and effects cost nothing where they aren't registered.</summary>
public sealed class ObjectPoolManager
{
    private const int MaxIdle = 1000;

    private readonly Dictionary<string, Stack<SceneObject>> _idle = [];
    private readonly HashSet<SceneObject> _inUse = [];
    private readonly Dictionary<string, List<SceneObject>> _limitedEffects = [];
    private bool _isClearing;

    public static ObjectPoolManager Instance => Session.State<ObjectPoolManager>();

    public TemplateStore Templates { get; } = new();

    /// <summary>An inactive object, so that it can be placed and set up first.</summary>
    public SceneObject? GetObject(string name)
    {
        if (_isClearing || !Templates.Contains(name))
            return null;
        if (!_idle.TryGetValue(name, out var idle))
            _idle[name] = idle = new Stack<SceneObject>();
        SceneObject? pooled = null;
        while (!pooled.Exists() && idle.TryPop(out pooled)) { }
        if (!pooled.Exists())
            pooled = Templates.Create(Session.Current.World, name);
        if (pooled is not null)
            _inUse.Add(pooled);
        return pooled;
    }

    /// <summary>An effect with a limit on how many show at once; the oldest makes room.</summary>
    public SceneObject? GetVfxObject(string name, int maxSize = 30)
    {
        if (_isClearing || !Templates.Contains(name))
            return null;
        if (!_limitedEffects.TryGetValue(name, out var activeEffects))
            _limitedEffects[name] = activeEffects = new List<SceneObject>(maxSize);
        activeEffects.RemoveAll(static effect => !effect.Exists() || !effect.IsActiveInScene);
        if (activeEffects.Count >= maxSize)
        {
            ReleaseObject(activeEffects[0]);
            activeEffects.RemoveAt(0);
        }
        var effect = GetObject(name);
        if (effect is not null)
            activeEffects.Add(effect);
        return effect;
    }

    /// <summary>Takes back what <see cref="GetObject"/> gave; anything else is ignored.</summary>
    public void ReleaseObject(SceneObject? pooled)
    {
        if (_isClearing || pooled is null || !_inUse.Remove(pooled) || pooled.IsDestroyed)
            return;
        pooled.IsActive = false;
        pooled.SetParent(null, keepWorldPosition: false);
        var idle = _idle[pooled.Name];
        if (idle.Count < MaxIdle)
            idle.Push(pooled);
        else
            pooled.Destroy();
    }

    public void ClearPool()
    {
        _isClearing = true;
        foreach (var used in _inUse.ToArray())
            used.Destroy();
        foreach (var idle in _idle.Values)
        {
            foreach (var pooled in idle)
                pooled.Destroy();
        }
        _inUse.Clear();
        _idle.Clear();
        _limitedEffects.Clear();
        _isClearing = false;
    }
}
