namespace Engine.Graphics;

/// <summary>Remembers the character that a view's name led to, until the name changes.</summary>
internal struct FigureSlot
{
    private string? _name;
    private SpriteStore? _store;
    private Figure? _character;

    public Figure? Get(SpriteStore store, string name)
    {
        if (ReferenceEquals(name, _name) && store == _store)
            return _character;
        (_name, _store) = (name, store);
        return _character = name.Length == 0 ? null : store.FindFigure(name);
    }
}
