namespace Quorvane.Combat;

/// <summary>Pools scene objects by template name. Unknown names give null, so sprites and effects cost nothing where they aren't registered.</summary>
public sealed class ObjectPoolManager
{
    private const int MaxIdle = 1000;

    private readonly Dictionary<string, Stack<SceneObject>> _idle = [];
    private readonly HashSet<SceneObject> _inUse = [];
    private readonly Dictionary<string, List<SceneObject>> _bounded = [];
    private bool _isClearing;

    public static ObjectPoolManager Instance => Session.State<ObjectPoolManager>();

    public TemplateStore Templates { get; } = new();

    /// <summary>An inactive object, so that it can be placed and set up first.</summary>
    public SceneObject? GetObject(string name)
    {
        if (_isClearing || !Templates.Knows(name))
            return null;
        if (!_idle.TryGetValue(name, out var idle))
            _idle[name] = idle = new Stack<SceneObject>();
        SceneObject? found = null;
        while (!found.Exists() && idle.TryPop(out found)) { }
        if (!found.Exists())
            found = Templates.Create(Session.Current.World, name);
        if (found is not null)
            _inUse.Add(found);
        return found;
    }

    /// <summary>An effect with a limit on how many show at once; the oldest makes room.</summary>
    public SceneObject? GetVfxObject(string name, int maxSize = 30)
    {
        if (_isClearing || !Templates.Knows(name))
            return null;
        if (!_bounded.TryGetValue(name, out var shown))
            _bounded[name] = shown = new List<SceneObject>(maxSize);
        shown.RemoveAll(static effect => !effect.Exists() || !effect.IsActiveInScene);
        if (shown.Count >= maxSize)
        {
            ReleaseObject(shown[0]);
            shown.RemoveAt(0);
        }
        var effect = GetObject(name);
        if (effect is not null)
            shown.Add(effect);
        return effect;
    }

    /// <summary>Takes back what <see cref="GetObject"/> gave; anything else is ignored.</summary>
    public void ReleaseObject(SceneObject? released)
    {
        if (_isClearing || released is null || !_inUse.Remove(released) || released.IsDestroyed)
            return;
        released.IsActive = false;
        released.SetParent(null, keepWorldPlace: false);
        var idle = _idle[released.Name];
        if (idle.Count < MaxIdle)
            idle.Push(released);
        else
            released.Destroy();
    }

    public void ClearPool()
    {
        _isClearing = true;
        foreach (var used in _inUse.ToArray())
            used.Destroy();
        foreach (var idle in _idle.Values)
        {
            foreach (var left in idle)
                left.Destroy();
        }
        _inUse.Clear();
        _idle.Clear();
        _bounded.Clear();
        _isClearing = false;
    }
}
