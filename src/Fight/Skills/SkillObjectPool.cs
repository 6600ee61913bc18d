namespace Quorvane.Skills;

/// <summary>The objects of one kind that one skill has made.</summary>
internal sealed class SkillObjectPool
{
    private readonly List<SceneObject> _objects = [];
    private int _nextIndex;

    public IReadOnlyList<SceneObject> Objects => _objects;

    /// <summary>Resumes after the last one found, so the longest unused come first.</summary>
    public SceneObject? FindInactive()
    {
        for (var i = 0; i < _objects.Count; i++)
        {
            if (_nextIndex >= _objects.Count)
                _nextIndex = 0;
            var candidate = _objects[_nextIndex++];
            if (candidate is { IsActive: false, IsDestroyed: false })
                return candidate;
        }
        return null;
    }

    public void Add(SceneObject skillObject)
    {
        _objects.Add(skillObject);
        _nextIndex = _objects.Count;
    }

    public void Destroy()
    {
        for (var i = _objects.Count - 1; i >= 0; i--)
            _objects[i].Destroy();
        _objects.Clear();
        _nextIndex = 0;
    }
}
