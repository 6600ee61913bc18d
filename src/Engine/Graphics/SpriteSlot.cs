namespace Engine.Graphics;

/// <summary>Caches the sprite found for a view's name until the name changes.</summary>
internal struct SpriteSlot
{
    private string? _name;
    private SpriteStore? _store;
    private Sprite? _sprite;

    /// <summary>Null for the empty name, which shows nothing.</summary>
    public Sprite? Get(SpriteStore store, string name)
    {
        if (ReferenceEquals(name, _name) && store == _store)
            return _sprite;
        (_name, _store) = (name, store);
        return _sprite = name.Length == 0 ? null : store.Find(name);
    }
}
