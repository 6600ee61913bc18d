namespace Engine.Scene;

/// <summary>How each kind of scene object is built, by name. A template is code: it adds components, children and pictures.</summary>
public sealed class TemplateStore
{
    private readonly Dictionary<string, Action<SceneObject>> _templates = [];

    public void Register(string name, Action<SceneObject> build) => _templates[name] = build;

    public bool Contains(string name) => _templates.ContainsKey(name);

    /// <summary>A new object of that kind, still switched off; null where the kind is unknown.</summary>
    public SceneObject? Create(World world, string name)
    {
        if (!_templates.TryGetValue(name, out var build))
            return null;
        var created = world.Create(name);
        build(created);
        return created;
    }
}
