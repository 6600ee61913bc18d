namespace Engine.Graphics;

/// <summary>Caches the figure found for a view's name until the name changes.</summary>
internal struct FigureSlot
{
    private string? _name;
    private SpriteStore? _store;
    private Figure? _figure;

    public Figure? Get(SpriteStore store, string name)
    {
        if (ReferenceEquals(name, _name) && store == _store)
            return _figure;
        (_name, _store) = (name, store);
        return _figure = name.Length == 0 ? null : store.FindFigure(name);
    }
}
