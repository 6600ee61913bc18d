namespace Engine.Graphics;

/// <summary>All sprites by name.</summary>
public sealed class SpriteStore
{
    private readonly Dictionary<string, Sprite> _sprites = [];

    public void Add(Sprite sprite) => _sprites[sprite.Name] = sprite;

    public Sprite? Find(string name) => _sprites.GetValueOrDefault(name);
}
